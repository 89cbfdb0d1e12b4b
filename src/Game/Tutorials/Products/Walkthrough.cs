namespace Amberlyn.Tutorials.Products;

/// <summary>Leads through what is new in a level, from the order to the sale.</summary>
public abstract class Walkthrough : TutorialBaseState
{
    /// <summary>Bubbles are named after the lesson: the end of the name will do.</summary>
    protected new Action Show(string step) => () => base.Show(Id + step)();

    /// <summary>Whether garments can scorch.</summary>
    protected static Action Danger(bool on) => () => _gameSystem.DisableDangerProgress = !on;
}
