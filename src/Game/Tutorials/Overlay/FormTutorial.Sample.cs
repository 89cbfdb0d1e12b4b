using Amberlyn.Data.Balance;
using Amberlyn.Level.Ui;

namespace Amberlyn.Tutorials.Overlay;

/// <content>Shows a sample of this window: a step of a lesson that points at the pause button.</content>
public sealed partial class FormTutorial
{
    [Sample(FormNames.Tutorial)]
    internal static void Show()
    {
        SampleLevel.Begin();
        UIManager.CreateForm(FormNames.GameHUD, FormLayerNames.Bottom)!.Open();
        var form = UIManager.CreateForm<FormTutorial>(FormNames.Tutorial, FormLayerNames.Tutorial)!;
        form.Open();
        TutorialPointerIdentityData Name(string group, string id) => new() { Group = group, Id = id };
        form.ShowTutorial(new TutorialStepData
        {
            Global = true,
            Pointer = new() { Identity = Name("UI_Button", "Pause"), SizeByIdentity = true, Padding = new Vector2(20), ShowStroke = true,
                ShowFinger = true, FingerDelay = 0 },
            Highlighters = [new() { Identity = Name("UI_GameHUD", "ConditionPanel"), SizeByIdentity = true,
                Padding = new Vector2(20), ShowStroke = true }],
            Bubble = new(),
            Arrow = new() { BeginIdentity = Name("UI_GameHUD", "TargetIcon"), EndIdentity = Name("UI_GameHUD", "ConditionPanel"),
                BeginPosition = new Vector2(60, -40), EndPosition = new Vector2(-120, -20) },
        }, null, Term.Text("TUTORIAL/GAME_LOSE_CONDITION_ORDER_FAILED_01"));
    }
}
