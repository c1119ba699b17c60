using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A place for furniture in the room. It shows what stands there; in the furniture shop it can be pressed.</summary>
public sealed class GoodieSelector(FurniturePlace place, Sprite sprite) : Component
{
    private const float BlinkSeconds = 0.25f;
    private const float Glow = 0.22f;
    private const float CordWidth = 1.2f;
    private const float CordLength = 400; // up to the edge of any window

    private static readonly Colour HighlightColor = Colour.Hex("E6E6FF");
    private static readonly Vector2 Hop = new(0, 3);

    private readonly Sprite _support = place.IsRaised
        ? new("furniture-plinth") { Name = "Plinth", Pivot = new(0.5f, 1), Scale = new(place.Scale + 0.1f) }
        : new(Sprite.Plain, new(CordWidth, CordLength)) { Name = "Cord", Pivot = new(0.5f, 0), Colour = Skin.Ink.WithAlpha(0.8f) };
    private readonly Sprite _free = new("mark-plus", new(18, 18)) { Name = "Free", Active = false, Depth = Room.LightDepth + 1 };
    private Routine? _highlightRoutine;
    private bool _isShopOpen;

    public GoodieSlot Slot => place.Slot;

    /// <summary>How far the room must go up to show it in the furniture shop.</summary>
    public float Lift => place.Lift;

    public Vector2 SceneMiddle => Object.ToScene(place.Middle);

    /// <summary>In the furniture shop.</summary>
    public SimpleButton Button { get; } = new() { HighlightOnMouseOver = false };

    /// <summary>Replaces what stands there, as long as it is set: the table is cleared for a fight.</summary>
    public string? Instead
    {
        get;
        set
        {
            field = value;
            UpdateGoodieSprite();
        }
    }

    /// <summary>Something hangs here.</summary>
    public bool IsHanging => place.Hangs && sprite.Picture.Length > 0;

    /// <summary>There is neither a ceiling for a cord nor a wall for paper.</summary>
    public bool IsOutdoors
    {
        get;
        set
        {
            field = value;
            ShowSupport();
            if (Slot == GoodieSlot.Walls)
                sprite.Active = !value;
        }
    }

    private static GoodieManager? Furniture => GoodieManager.Instance;

    public override void Wake()
    {
        Position = place.Position;
        if (place.Hangs || place.IsRaised)
            Add(_support).Depth = sprite.Depth;
        Add(_free).Position = place.Middle;
        Object.Attach(new HitBox(place.Touched) { Centre = place.Middle, Depth = sprite.Depth });
        Object.Attach(Button).SetClickDelegate(nameof(OnClick), this);
        Button.IsEnabled = false;
        if (!place.Fills)
            Object.Attach(new Hint(Describe));
    }

    public override void Activated()
    {
        Furniture?.RoomChanged += UpdateGoodieSprite;
        UpdateGoodieSprite();
    }

    public override void Deactivated() => Furniture?.RoomChanged -= UpdateGoodieSprite;

    public void OnClick()
    {
        if (_highlightRoutine is null && Furniture?.GoodieSlotVisible(Slot) == true)
            ScreenHelper.Instance.GetScreen<GoodieShopScreen>()?.SelectSlot(this);
    }

    /// <summary>Shows the piece that was chosen for this place.</summary>
    public void UpdateGoodieSprite()
    {
        // Games without furniture keep what the room was built with.
        if (Instead is not null)
            Picture = Instead;
        else if (Furniture?.GetActiveGoodieForSlot(Slot) is { } piece)
            Preview(piece);
    }

    /// <summary>Shows a piece as if it stood here.</summary>
    public void Preview(Goodie piece) => Picture = piece.SpriteName;

    /// <summary>The piece has just come.</summary>
    public void Put()
    {
        UpdateGoodieSprite();
        if (place.Fills)
            return;
        sprite.Object.StopTweens();
        sprite.Position = default;
        sprite.Object.PunchPosition(Hop, 0.3f, realTime: true);
    }

    public void Open(bool isShopOpen)
    {
        _isShopOpen = isShopOpen;
        Button.IsEnabled = isShopOpen && !place.Fills;
        ShowFree();
    }

    public void StartHighlight() => _highlightRoutine ??= Run(Blink());

    public void EndHighlight()
    {
        _highlightRoutine?.Stop();
        _highlightRoutine = null;
        (sprite.Colour, sprite.Brightness) = (Colour.White, 0);
    }

    private string Picture
    {
        set
        {
            sprite.Picture = value;
            ShowSupport();
            ShowFree();
        }
    }

    // The drawer tells of the chosen place.
    private (string Title, string Text) Describe() =>
        _highlightRoutine is null && Furniture?.GetActiveGoodieForSlot(Slot) is { IsPlaceholder: false } piece
            ? (piece.TranslatedName, piece.GetDescriptionTexts().Effect)
            : ("", "");

    private void ShowSupport() => _support.Active = sprite.Picture.Length > 0 && !(place.Hangs && IsOutdoors);

    private void ShowFree() => _free.Active = _isShopOpen && !place.Fills && sprite.Picture.Length == 0 && Furniture?.GoodieSlotVisible(Slot) == true;

    private IEnumerator<Wait> Blink()
    {
        while (true)
        {
            (sprite.Colour, sprite.Brightness) = (HighlightColor, place.Fills ? Glow / 2 : Glow);
            yield return Wait.RealSeconds(BlinkSeconds);
            (sprite.Colour, sprite.Brightness) = (Colour.White, 0);
            yield return Wait.RealSeconds(BlinkSeconds);
        }
    }
}
