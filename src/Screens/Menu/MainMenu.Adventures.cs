using System.Numerics;

namespace FiveChairs.Screens;

// A sticker on the game's name: there is more in the box. It leads to where one learns about that.
public sealed partial class MainMenu
{
    private const float StickerDelay = 2;
    private const float StickerSeconds = 0.5f;
    private const float StickerStart = 3;

    private static readonly Vector2 StickerPlace = new(171, 10);
    private static readonly Vector2 StickerSize = new(89, 24);

    private SimpleButton? _sticker;

    public void ExpLogoClicked()
    {
        ScreenHelper.Instance.Trigger(PanelStates.MallScreen);
        IMall.Current?.ChangeTab(MallTab.Adventures);
    }

    // The game comes first. The sticker is a little late, but then it can be reached.
    protected override IReadOnlyList<SimpleButton> FocusButtons()
    {
        SimpleButton?[] all = [.. _buttons, _achievements, _leaderboards, _sticker, _aboutDiamonds];
        return [.. all.OfType<SimpleButton>().Where(button => button is { Active: true, IsEnabled: true } || button == _sticker)];
    }

    private void AddSticker()
    {
        _sticker = _board.Add(new SimpleButton("Menu_Adventures_Button", this, nameof(ExpLogoClicked)) { Look = "menu-sticker", Position = StickerPlace });
        _sticker.Object.Rotation = 5;
        _sticker.ButtonSprite?.Fill = SpriteFill.Simple;
        _sticker.Size = StickerSize;
        _sticker.Label?.OnYellow().Size = new(68, 14);
        _sticker.Label?.Position = new(0, 3);
        WidgetTools.RaiseDepths(_sticker.Object, 4);
    }

    /// <summary>Somebody slaps it on when the name has come to rest.</summary>
    private IEnumerator<Wait> ShowSticker()
    {
        _sticker?.Active = false;
        yield return Wait.RealSeconds(StickerDelay);
        if (_sticker is not { } sticker)
            yield break;
        sticker.Active = true;
        sticker.Scale = new(StickerStart);
        sticker.Object.ScaleTo(Vector2.One, StickerSeconds, Ease.Spring, realTime: true);
    }
}
