using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// The game's button. Screens bind public methods of theirs by name: <c>new SimpleButton("Rest_Camp", this, nameof(Camp))</c>.
/// Attached to an object that has a sprite already, it makes that one a button.
/// </summary>
/// <remarks>What nobody calls is there for whoever adds a screen.</remarks>
public partial class SimpleButton : Component, IMonsterSpot
{
    private const float DisabledAlpha = 0.55f;

    private readonly bool _hasCaption;
    private bool _enabled = true;
    private Colour? _outline;

    /// <summary>For an object with a sprite of its own.</summary>
    public SimpleButton()
    {
    }

    /// <summary>With a face and a caption; the caption's key becomes the name.</summary>
    public SimpleButton(string captionKey, Component? target = null, string methodName = "", params object[] arguments)
    {
        if (captionKey.Length > 0)
            Name = captionKey;
        Object.Attach(Skin.Frame(ButtonLook.Green, Skin.Button.X, Skin.Button.Y));
        Object.Attach(new HitBox());
        Add(new Label(captionKey) { Name = "Label", FontSize = Skin.ButtonText, Fit = TextFit.Shrink }.OnPicture());
        _hasCaption = true;
        DefaultLabelColor = Skin.Paper;
        GrayscaleWhenDisabled = true; // no colour of a caption could be read on a face that stays bright
        FitCaption();
        if (target is not null)
            SetClickDelegate(methodName, target, arguments);
    }

    public Colour DefaultLabelColor { get; set; } = Colour.Black;

    /// <summary>Disabled, it loses its colours rather than its caption's.</summary>
    public bool GrayscaleWhenDisabled { get; set; }

    public bool HighlightOnPress { get; set; } = true;

    /// <summary>Answers to the focus of keys and pad.</summary>
    public bool HighlightOnMouseOver { get; set; } = true;

    /// <summary>The frame alone tells that it has the focus: for a card with more on it than a caption.</summary>
    public bool KeepsColours { get; set; }

    /// <summary>The focus clicks it.</summary>
    public bool HoverAsClick { get; set; }

    /// <summary>It spends gold or sends the party off: who taps on presses it only when it has stood there long enough to be read. Else it hops.</summary>
    public bool NeedsCalm
    {
        get;
        set
        {
            if (value && !field)
                _shownSince = Clock.Current.Real;
            field = value;
        }
    }

    /// <summary>Its leave handlers run also when it is hidden, so that no tooltip stays behind.</summary>
    public bool HoverAsToolTip { get; set; }

    public Sprite? ButtonSprite => field ??= Find<Sprite>();

    /// <summary>Its caption: the first label on it or below.</summary>
    public Label? Label => field ??= Object.AllBelow<Label>().FirstOrDefault(label => !label.IsStandIn);

    public HitBox? Collider => field ??= Find<HitBox>();

    public SpriteAnimation? SpriteAnimation => field ??= Object.FindBelow<SpriteAnimation>(hiddenToo: false);

    private bool ShowsEar => Text.Contains("[icon_listen]", StringComparison.Ordinal);

    /// <summary>The caption as written, tags included.</summary>
    public string Text
    {
        get => Label?.Text ?? "";
        set
        {
            Label?.Text = value;
            // Wherever an ear stands, somebody may wonder what it wants.
            if (ShowsEar && Collider is not null && Find<Hint>() is null)
                Object.Attach(new Hint(() => ShowsEar ? ("", Texts.Current.Get("Merchant_Ear")) : ("", "")));
        }
    }

    /// <summary>The picture of its face; see <see cref="ButtonLook"/>.</summary>
    public string Look
    {
        get => ButtonSprite?.Picture ?? "";
        set
        {
            var wasBright = IsBright;
            ButtonSprite?.Picture = value;
            if (_hasCaption && IsBright != wasBright && Label is { } label)
                LabelHighlighter.Dress(label, IsBright ? Skin.Ink : Skin.Paper, IsBright ? Skin.Gold : Skin.Outline);
        }
    }

    // Nothing white can be read on it, however it is outlined.
    private bool IsBright => BaseLook == ButtonLook.Yellow;

    public Vector2 Size
    {
        get => ButtonSprite?.Size ?? default;
        set
        {
            ButtonSprite?.Size = value;
            FitCaption();
        }
    }

    public bool IsEnabled
    {
        get => _enabled;
        set
        {
            _enabled = value;
            Collider?.IsEnabled = value;
            if (ButtonSprite is not { } sprite)
                return;
            if (GrayscaleWhenDisabled)
            {
                SpriteGrayscaler.SetGrayState(sprite, !value, includeChildren: false);
                sprite.Alpha = value ? 1 : DisabledAlpha; // for whoever sees no colours
            }
            else if (Label is { } label)
            {
                ColourLabel(label, value);
            }

            if (!value)
                ShowState("");
        }
    }

    public static Colour RgbToColor(int r, int g, int b) => new(r / 255f, g / 255f, b / 255f);

    /// <summary>The caption's colour while enabled or disabled.</summary>
    public Colour GetColor(bool enabled) => enabled
        ? DefaultLabelColor
        : BaseLook.ToLowerInvariant() switch
        {
            ButtonLook.Green => RgbToColor(77, 133, 70),
            ButtonLook.Blue => RgbToColor(102, 152, 218),
            ButtonLook.Brown => RgbToColor(199, 161, 118),
            ButtonLook.Red => RgbToColor(145, 81, 78),
            _ => new(0.5f, 0.5f, 0.5f),
        };

    /// <summary>Makes the face as wide as the caption asks for; never narrower.</summary>
    public void ResizeToFit(float margin)
    {
        if (Label is not { } label || ButtonSprite is not { } sprite)
            return;
        label.Fit = TextFit.Free;
        sprite.Size = sprite.Size with { X = Math.Max(sprite.Size.X, label.PrintedSize.X + margin) };
    }

    public override void Wake()
    {
        var box = Collider ?? Object.Attach(new HitBox());
        box.IsEnabled = _enabled;
        box.Clicked += Click;
        box.Pressed += OnPress;
        box.Pulled += OnPulled;
        box.DragStarted += OnPulled;
        box.Hovered += OnHover;
    }

    public override void Activated() => _shownSince = Clock.Current.Real;

    public override void Deactivated()
    {
        if (HighlightOnMouseOver)
            ClearHover();
        ShowState("");
        if (!HighlightOnPress)
            return;
        if (HoverAsToolTip)
            Run(OnMouseOverLeft);
        FinishFade();
        EndPress();
    }

    // The dim colours of disabled captions can't be read within an outline.
    private void ColourLabel(Label label, bool enabled)
    {
        label.Colour = GetColor(enabled);
        if (!enabled)
            (_outline, label.Outline) = (label.Outline ?? _outline, null);
        else
            label.Outline ??= _outline;
    }

    private void FitCaption()
    {
        if (Label is not { Fit: TextFit.Shrink } label)
            return;
        label.Size = Size - new Vector2(10, 6);
        label.Position = new(0, 1); // the face's lower edge is its side
    }
}
