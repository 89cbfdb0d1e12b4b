namespace Amberlyn.Framework;

/// <summary>The root of the one canvas on which all windows live. Its children are the containers, from back to front.</summary>
public sealed class UIBehaviour : Component
{
    public const string DefaultContainer = FormLayerNames.Default;

    public UiNode? GetContainer(string containerName) =>
        Node.Find(containerName == "" ? DefaultContainer : containerName) as UiNode;
}
