namespace Amberlyn.Framework;

/// <summary>Content that a <see cref="FormDialog"/> shows in its frame.</summary>
public abstract class FormContent : View
{
    public FormDialog? Dialog { get; internal set; }
}

/// <summary>Shows a content template, found by its name, in a frame that adapts to the content's size.</summary>
public class FormDialog : Form
{
    private const string Folder = "UI/Contents/";

    private Vector2 _oversize;

    public event Action? ContentLoadedEvent;

    /// <summary>Frame around the content.</summary>
    public UiNode Dialog { get; private set; } = null!;

    /// <summary>
    /// Node that holds the content. The form's template places this node in the frame. When content is loaded, the node is resized to fit it.
    /// </summary>
    public UiNode ContentContainer { get; } = new("content");

    /// <summary>Whether the content is shown only after its pictures have been loaded.</summary>
    public bool ContentAsyncLoading { get; init; }

    public FormContent? Content { get; private set; }

    public bool IsContentLoading { get; private set; }

    public bool IsContentLoaded => Content is not null;

    public string ContentName
    {
        get;
        set
        {
            field = value;
            Node.Name = $"{GetType().Name} - {(value == "" ? "[EMPTY]" : value)}";
        }
    } = "";

    public override void Open(params IReadOnlyList<object?> args)
    {
        base.Open(args);
        if (IsContentLoaded || IsContentLoading) return;
        if (ContentName == "") Log.Warning($"{GetType().Name}, ContentName is empty");
        else Node.Run(LoadContent);
    }

    protected override void OnWake()
    {
        base.OnWake();
        Dialog = (UiNode)Node.Children[0];
        _oversize = Dialog.Size - ContentContainer.Size;
    }

    /// <summary>Connects the dialog with its content, which was loaded or is part of the form's template.</summary>
    protected void Adopt(FormContent content)
    {
        Content = content;
        content.Dialog = this;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // If the form closed while its content was loading, the next opening must load it again.
        IsContentLoading = false;
    }

    private async Task LoadContent()
    {
        if (World.Content.Create(Folder + ContentName) is not UiNode ui || ui.Get<FormContent>() is not { } content) return;
        if (ContentAsyncLoading && World.Content.Preload(ui) is { IsDone: false } pictures)
        {
            IsContentLoading = true;
            await Wait.Until(() => pictures.IsDone);
            IsContentLoading = false;
        }
        ui.Name = $"Content - {ContentName}";
        Adopt(content);
        Dialog.Size = ui.Size + _oversize;
        ContentContainer.Size = ui.Size;
        ContentContainer.Add(ui);
        ContentLoadedEvent?.Invoke();
    }
}

/// <summary>Connects the content of a dialog with services and messages while the dialog is shown.</summary>
public abstract class FormContentMediator<TForm, TView> : FormListener<TView> where TForm : FormDialog where TView : View
{
    private bool _initialized;

    public TForm? Form { get; private set; }

    protected override void OnStart()
    {
        base.OnStart();
        if (!_initialized) Initialize();
    }

    protected override void OnEnable() => Initialize();

    protected override void OnDisable()
    {
        _initialized = false;
        if (Form is not null) StopListening(Form);
    }

    private void Initialize()
    {
        Form = Node.GetAbove<TForm>();
        if (Form is null) return;
        Listen(Form);
        _initialized = true;
        // If the dialog opened before its content was loaded, the content has missed these calls: make them now.
        if (Form.IsOpen) Open();
        if (Form.State == FormState.Opened) OnFormOpened();
    }
}

public abstract class FormContentMediator<TView> : FormContentMediator<FormDialog, TView> where TView : View;
