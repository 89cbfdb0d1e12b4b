namespace Amberlyn.Flows;

/// <summary>A window that leads back to where the player came from when it closes.</summary>
public class BackForm : Form
{
    protected override void OnClose() => MessageRouter.Publish(new BackMessage());
}
