namespace Amberlyn.Level.Customers.Pawns;

/// <summary>Shows effects around a customer of <see cref="PawnView2"/>. Nothing uses it yet.</summary>
public sealed class PawnFx2(Node storm, Node makeup) : Component
{
    public void ShowStorm(bool isShown) => storm.Active = isShown;

    public void ShowInteractFx(CharacterInteractState state, bool isShown)
    {
        if (state == CharacterInteractState.Makeup) makeup.Active = isShown;
    }

    protected override void OnWake() => storm.Active = makeup.Active = false;
}
