namespace Amberlyn.UiKit;

public static partial class Kit
{
    /// <summary>
    /// A term of the text tables, else the words themselves. With <paramref name="wrap"/> it breaks into lines of that width, with
    /// <paramref name="room"/> it stays in one line that shrinks when it gets longer than this.
    /// </summary>
    public static Ui<Label> Text(string words, TextStyle? style = null, float wrap = 0, float room = 0, TextAlign align = TextAlign.Centre)
    {
        var maxWidth = room > 0 ? room : float.PositiveInfinity;
        var label = new Label("", style ?? Styles.Body) { Align = align, Wrap = wrap > 0, Fit = true, MaxWidth = maxWidth };
        return Make(Write(label, words), wrap, 0);
    }

    /// <summary>Shows a term, or the words themselves when the tables don't have them.</summary>
    public static Label Write(Label label, string words)
    {
        if (World.Terms.Translate(words) is null) label.Text = words;
        else label.Term = words;
        return label;
    }

    /// <summary>A line to type into.</summary>
    public static Ui<TextField> Field(float width, string placeholder = "", bool integersOnly = false)
    {
        var words = new Label("", Styles.Small) { Align = TextAlign.Left };
        var sheet = Image(Art + "card", 0, 0, Styles.CardLocked).Stretch();
        return Make(new TextField(words) { Placeholder = placeholder, IntegersOnly = integersOnly }, width, 56).With(new HitArea())
            .Add(sheet, new UiNode("words").With(words).Stretch(18, 0, 18, 0));
    }

    /// <summary>The first label here or below: the caption of a button, the number on a bar.</summary>
    public static Label Caption(this Node node) => node.GetAll<Label>(withInactive: true).First();
}
