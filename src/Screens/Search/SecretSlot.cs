using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One secret of a place: what it was, or how many clues it still takes.</summary>
public sealed class SecretSlot : Component
{
    public const float Size = 44;

    private const float FlipSeconds = 0.12f;

    private static readonly Vector2 PlateSize = new(32, 15);

    private readonly Sprite _face = Skin.Frame(Skin.Slot, Size, Size);
    private readonly Sprite _icon = new("", new Vector2(28)) { Name = "Icon", Depth = 2 };
    private readonly Sprite _tick = new("icon_symbol_tick", new Vector2(15)) { Name = "Tick", Depth = 3, Position = new(19, 18) };
    private readonly Label _question = Label.Of("?").OnPicture();
    private readonly Sprite _plate = Skin.Frame(Skin.DarkPanel, PlateSize.X, PlateSize.Y);
    private readonly Label _difficulty = Label.Of("").OnPicture();
    private readonly Secret _secret;

    public SecretSlot(Secret secret, SearchScreen search, int index)
    {
        _secret = secret;
        Name = $"Secret {index + 1}";
        Object.Attach(_face);
        var box = Object.Attach(new HitBox());
        Button = Object.Attach(new SimpleButton { KeepsColours = true });
        Button.SetClickDelegate(nameof(SearchScreen.UpdateInfo), search, index);
        Button.SetMouseOverEnterDelegate(nameof(SearchScreen.Highlight), search, index);
        Button.SetMouseOverLeftDelegate(nameof(SearchScreen.RemoveHighlight), search);
        box.Hovered += isOver =>
        {
            if (isOver)
                search.Highlight(index);
            else
                search.RemoveHighlight();
        };

        (_question.FontSize, _question.Colour, _question.Depth, _question.Position) = (18, Colour.Hex("E0BE94"), 2, new(0, 1));
        (_plate.Position, _plate.Depth) = (new(0, -21), 3);
        (_difficulty.FontSize, _difficulty.Depth, _difficulty.Position) = (Skin.SmallText, 4, new(6, 0));
        _difficulty.Text = $"{secret.SuccessRate}";
        _plate.Add(_difficulty);
        _plate.Add(new Sprite("map_info_investigation", new Vector2(11)) { Depth = 4, Position = new(-7, 0) });
        foreach (var part in (Widget[])[_icon, _tick, _question, _plate])
            Add(part);
        Show(secret.Found);
    }

    public SimpleButton Button { get; }

    /// <summary>The player has seen what it was.</summary>
    public bool Revealed { get; private set; }

    public bool IsSelected { set => _face.Picture = value ? Skin.SlotSelected : Skin.Slot; }

    /// <summary>Turns over.</summary>
    public void Reveal()
    {
        Object.StopTweens();
        Object.ScaleTo(new(0, 1), FlipSeconds, Ease.SineIn, realTime: true).Landed = () =>
        {
            Show(true);
            Object.ScaleTo(Vector2.One, FlipSeconds * 2, Ease.BackOut, realTime: true);
        };
        Revealed = true;
    }

    /// <summary>Not yet: it only trembles.</summary>
    public void Tremble() => _question.Object.PunchPosition(new(2, 0), 0.3f, realTime: true);

    private void Show(bool found)
    {
        Revealed = found;
        _icon.Picture = _secret is { Type: Secret.SecretType.treasure } && _secret.GetItem() is { } item ? item.SpriteName : _secret.Icon;
        (_icon.Active, _tick.Active, _question.Active, _plate.Active) = (found, found, !found, !found);
    }
}
