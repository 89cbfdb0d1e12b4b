namespace Amberlyn.Engine;

/// <summary>Shows a part of a larger content that drag and wheel move. Its node clips.</summary>
public class ScrollView(UiNode content) : Component
{
    public UiNode Content { get; } = content;

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    public bool Inertia { get; set; } = true;

    /// <summary>1 = top, 0 = bottom.</summary>
    public float VerticalShare { get; set; } = 1;

    public float HorizontalShare { get; set; }
}
