/*
 * Shows one piece of furniture and keeps no record of it: the drawer hands a piece to Show and
 * then sets IsSelected whenever something changes. The constructor puts all parts together once;
 * Show only switches, fades and refills them. Presses go through Button, whose delegates the
 * drawer sets.
 */
namespace FiveChairs.Screens;

/// <summary>A piece in the furniture shop's drawer: a tick when it stands in the room, faded until it is bought, its level below.</summary>
public sealed class FurnitureSlot : Component
{
    public const float Side = 42;

    private const float IconSide = 30;

    private readonly Sprite _frame = Skin.Frame(Skin.Slot, Side, Side);
    private readonly Sprite _icon = new() { Name = "Icon", Depth = 1 };
    private readonly Sprite _tick = new("icon_symbol_tick", new(15, 15)) { Name = "Tick", Position = new(16, 15), Depth = 3 };
    private readonly Bar _level = new(Side - 2, Bar.Immortal, 7) { Name = "Level", Position = new(0, -27.5f) };
    private readonly Line _levelText = new() { FontSize = Skin.SmallText, Colour = Skin.SoftInk, Position = new(0, -39), Size = new(Side + 2, 11) };

    public FurnitureSlot()
    {
        Object.Attach(_frame);
        Object.Attach(new HitBox());
        Object.Attach(Button);
        Add(_icon);
        Add(_tick);
        Add(_level);
        Add(_levelText);
    }

    public SimpleButton Button { get; } = new() { HighlightOnPress = false, HoverAsClick = true, KeepsColours = true };

    /// <summary>
    /// Swaps only the frame's picture; its fading belongs to Show, so neither undoes the other.
    /// </summary>
    public bool IsSelected { set => _frame.Picture = value ? Skin.SlotSelected : Skin.Slot; }

    /// <summary>None leaves the place empty.</summary>
    public void Show(Goodie? piece)
    {
        Button.IsEnabled = _level.Active = _levelText.Active = piece is not null;
        _icon.Picture = piece?.IconName ?? "";
        _frame.Alpha = piece is null ? 0.45f : 1;
        var isOwned = piece is not null && GoodieManager.Instance?.IsGoodieUnlocked(piece) == true;
        _tick.Active = isOwned && GoodieManager.Instance?.IsGoodieActive(piece!) == true; // owned, so there is one
        // Bar and text still hold the last piece's values here, but they were switched off above,
        // so nothing old is seen.
        if (piece is null)
            return;
        _icon.FitInto(new(IconSide));
        _icon.Alpha = isOwned ? 1 : 0.5f;
        _level.Value = piece.LevelShare;
        _levelText.Text = piece.LevelText;
    }
}
