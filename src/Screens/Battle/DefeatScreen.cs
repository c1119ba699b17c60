/*
 * Shows a board, a skull and a few lines of advice after a lost fight. Wake builds the pieces,
 * while Activated picks the hints, lays everything out to fit them and restarts the timer at each
 * showing. EachFrame advances that timer, and Close, which the button calls, leads on to the
 * background only once enough time has passed. Leaving the screen starts the place's music again.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The party has lost; the table waits for those who get up again.</summary>
public sealed class DefeatScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-Defeat", ScreenList.ResultDepth, static () => [new DefeatScreen()], PanelStates.Defeat);

    private const float ClosableSeconds = 1;
    private const float FadeSeconds = 0.8f;
    private const float HintWidth = 330;
    private const int MostHints = 3;
    private const float LineHeight = 16;
    private const float HintTop = -22; // just below the board

    private readonly Sprite _shade = new(Sprite.Plain, new Vector2(4000)) { Colour = Skin.Shade, Depth = -10 };
    private readonly Sprite _skull = new("dmg-skull_idle01") { Name = "Skull" };
    private readonly Sprite _hintCard = Skin.Frame(Skin.DarkPanel, HintWidth, 26);
    private readonly Label _hint = new Line { FontSize = Skin.ButtonText, MaxLines = 0, Depth = 1 }.OnPicture();
    private SceneObject? _board;
    private SimpleButton? _goOn;
    private float _timerToClose;

    public override void Wake()
    {
        Add(_shade).Object.Attach(new HitBox()); // whoever still presses on from the fight has yet to read the advice
        var board = Add(new Sprite("ui-board") { Name = "Board", Position = new(0, 20) });
        _board = board.Object;
        board.Add(new Label("Defeat_Title") { FontSize = 28, OutlineWidth = 1.6f, Depth = 1 }.OnPicture()).Position = new(0, -1);
        _skull.Object.Attach(new SpriteAnimation("dmg-skull_idle", 4));
        Add(_skull).Position = new(0, 78);
        Add(_hintCard);
        _hintCard.Add(_hint);
        Add(_goOn = new("GameOver_Continue_Button", this, nameof(Close)) { Size = Skin.WideButton });
    }

    // Else nobody would understand why the fight is over while somebody still lives.
    private static string WhyLost =>
        Party.Current.Players.Values.Any(static member => member is { IsFeared: true, IsDead: false }) ? Texts.Current.Get("Defeat_Hint_Hiding") : "";

    /// <summary>
    /// A least cost of 0 gives the hint that it is free. A higher one gives the hint with the cost
    /// and the gold at hand, but not when revival is for listening, nor when one of the dead costs
    /// nothing and the purse can afford the least cost. An empty text here is dropped by Activated.
    /// </summary>
    private static string HowToGetUp => Revival.LeastCost switch
    {
        0 => Texts.Current.Get("Defeat_Hint_Free"),
        { } cost when !Revival.IsForListening && (!IsOneFree || !Purse.Current.CanAfford(cost)) =>
            Texts.Current.Get("Defeat_Hint", Texts.DefaultSheet, Helper.GoldToHuman(cost), Helper.GoldToHuman(SaveManager.Shared?.Gold ?? 0)),
        _ => "", // each gravestone tells its price
    };

    private static bool IsOneFree => Party.Current.Players.Values.Any(static member => member.IsDead && Revival.CostOf(member) == 0);

    public override void Activated()
    {
        base.Activated();
        _timerToClose = 0;
        string[] hints = [WhyLost, HowToGetUp, .. Hindsight.Advice];
        // Empty texts go before the cut, so they use up none of the three places; the order above
        // decides which hints stay.
        hints = [.. hints.Where(static hint => hint.Length > 0).Take(MostHints)];
        _hint.Text = string.Join('\n', hints);
        _hint.Size = new(HintWidth - 20, LineHeight * hints.Length);
        _hintCard.Size = new(HintWidth, _hint.Size.Y + 10);
        // The card's top edge stays at HintTop and the card grows downwards: three hints make it
        // 58 high, so its centre lies at -22 - 29 = -51.
        _hintCard.Position = new(0, HintTop - (_hintCard.Size.Y / 2));
        _hintCard.Active = hints.Length > 0;
        // Keeps the button 20 below the card, but no higher than -84. Three hints give -22 - 58 -
        // 20 = -100; one hint gives -68, so -84 holds.
        _goOn?.Position = new(0, Math.Min(-84, HintTop - _hintCard.Size.Y - 20));
        _shade.Alpha = 0;
        _shade.AlphaTo(Skin.Shade.A, FadeSeconds);
        _board?.Position = new(0, 150);
        _board?.MoveTo(new(0, 20), FadeSeconds, Ease.BounceOut, realTime: true);
        ControllerSelector.Instance.WaitingReset = true;
    }

    public override void Deactivated()
    {
        base.Deactivated();
        Journey.Current.PlayMusicFromPlace(forceStart: true);
    }

    public override void EachFrame() => _timerToClose += Clock.Current.GameDelta;

    public override void Close()
    {
        // Presses within the first second do nothing, and the screen stays open for a later one.
        if (_timerToClose > ClosableSeconds)
            ScreenHelper.Instance.Trigger(PanelStates.Background);
    }

    /// <summary>A party that has just lost.</summary>
    [Setup("defeat-party")]
    private static void Show()
    {
        GameManager.Instance.CreateNewGame(0);
        Purse.Current.GainGold(300);
        GameManager.Instance.DelayedAction(
            static () =>
            {
                foreach (var member in Party.Current.Players.Values)
                {
                    member.Level = 5;
                    member.ApplyDamage(9999, armorPiercing: true);
                }

                // The defeat screen opens two frames after the blows, as its hints are read from
                // the party's state at that moment.
                HUD.Instance?.UpdateHUD();
                GameManager.Instance.AfterFrames(static () => ScreenHelper.Instance.Trigger(PanelStates.Defeat), 2);
            },
            1.5f);
    }
}
