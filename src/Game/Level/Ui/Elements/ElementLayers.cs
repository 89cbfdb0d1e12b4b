namespace Amberlyn.Level.Ui;

/// <summary>Creates the layers on which small elements pop up over a scene. The layers are invisible and let presses through.</summary>
internal static class ElementLayers
{
    [Template(UIManager.Folder + FormNames.ElementsBottomUI)]
    public static Node Bottom() => Create(FormNames.ElementsBottomUI);

    [Template(UIManager.Folder + FormNames.ElementsMiddleUI)]
    public static Node Middle() => Create(FormNames.ElementsMiddleUI);

    [Template(UIManager.Folder + FormNames.ElementsTopUI)]
    public static Node Top() => Create(FormNames.ElementsTopUI);

    [Template(UIManager.Folder + FormNames.MapViewElementsUI)]
    public static Node Map() => Create(FormNames.MapViewElementsUI);

    private static UiNode Create(string name)
    {
        var elements = new UiNode("elements").Stretch();
        return new UiNode().With(new Form(), new UIElementsBehaviour { Name = name, ElementsContainer = elements }).Add(elements).Stretch();
    }
}
