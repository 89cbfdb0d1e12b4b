namespace Amberlyn.Framework;

/// <summary>Root of the canvas that holds all windows. Its children are the containers, from back to front.</summary>
public sealed class UIBehaviour : Component
{
    public const string DefaultContainer = FormLayerNames.Default;

    public UiNode? GetContainer(string containerName) =>
        Node.Find(containerName == "" ? DefaultContainer : containerName) as UiNode;
}
