namespace Amberlyn.Engine;

/// <summary>Rows and columns that are due are laid out once, at the end of the frame.</summary>
public static class Layout
{
    /// <summary>Lays out everything around and below this node at once, for code that reads positions in the same call.</summary>
    public static void Rebuild(UiNode node) => throw new NotImplementedException();

    internal static void Touch(UiNode node) { }

    internal static void Run() { }
}
