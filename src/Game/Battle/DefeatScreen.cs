/*
 * Shows the board, skull and close button over a darkened background. Wake builds the pieces, and
 * Activated restarts the timer and the entrance at each showing. EachFrame counts the time that
 * Close checks before it lets the player leave.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>The party has lost; the table waits for those who get up again.</summary>
public sealed class DefeatScreen : GameScreen
{
    private const float ClosableSeconds = 1;
    private const float FadeSeconds = 0.8f;

    private readonly Sprite _shade = new(Sprite.Plain, new Vector2(4000)) { Colour = Skin.Shade, Depth = -10 };
    private readonly Sprite _skull = new("dmg-skull_idle01") { Name = "Skull" };
    private SceneObject? _board;
    private float _timerToClose;

    public override void Wake()
    {
        Add(_shade);
        var board = Add(new Sprite("ui-board") { Name = "Board", Position = new(0, 20) });
        _board = board.Object;
        board.Add(new Label("Defeat_Title") { FontSize = 28, OutlineWidth = 1.6f, Depth = 1 }.OnPicture()).Position = new(0, -1);
        _skull.Object.Attach(new SpriteAnimation("dmg-skull_idle", 4));
        Add(_skull).Position = new(0, 78);
        Add(new SimpleButton("Defeat_Close_Button", this, nameof(Close)) { Position = new(0, -44) });
    }

    public override void Activated()
    {
        base.Activated();
        _timerToClose = 0;
        // Transparent first, or a later showing would start from the alpha that the last fade
        // reached.
        _shade.Alpha = 0;
        _shade.AlphaTo(Skin.Shade.A, FadeSeconds);
        // Lifted 130 above its resting place at 20, so that it has a way to fall.
        _board?.Position = new(0, 150);
        _board?.MoveTo(new(0, 20), FadeSeconds, Ease.BounceOut, realTime: true);
        ControllerSelector.Instance.WaitingReset = true;
    }

    public override void Deactivated()
    {
        base.Deactivated();
        GameManager.Instance.PlayMusicFromPlace(true);
    }

    public override void EachFrame() => _timerToClose += Clock.Current.GameDelta;

    public override void Close()
    {
        // A press within the first second after Activated is ignored, so a hasty tap can't skip
        // the screen.
        if (_timerToClose > ClosableSeconds)
            ScreenHelper.Instance.Trigger(PanelStates.Background);
    }
}
