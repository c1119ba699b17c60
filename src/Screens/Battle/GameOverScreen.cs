/*
 * Covers the table once the party is lost: the scene darkens, a board drops in, hats fall on the
 * gravestones, and the player can go on or buy gold. Wake builds the lasting parts, Activated
 * resets and animates them at each showing, and Deactivated destroys the hats, which DropHats
 * makes anew. Closing and the continue button share one popup; agreeing runs GoOn, which lets
 * Revival act before Leave changes the screens, while refusing runs Leave alone. The setups at the
 * end bring the screen up with a party that has really been killed.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Nobody stands, and there is no gold to raise anybody. The evening goes on all the same, for the experience of the last level.</summary>
public sealed class GameOverScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-GameOver", ScreenList.ScreenDepth, static () => [new GameOverScreen()], PanelStates.GameOver);

    private const float FadeSeconds = 0.8f;
    private const float DropSeconds = 0.5f;

    // Of a hat and the shoulders below it, the upper part is the hat.
    private const float HatShare = 0.45f;
    private const float HatDropHeight = 150;
    private const float HatDropSeconds = 0.45f;
    private const float NextHatSeconds = 0.12f;
    private const float ButtonHeight = 29;
    private const float ButtonGap = 10;

    private static readonly Vector2 HatOnStone = new(0, -15);

    private static readonly Colour Night = Colour.Hex("241B4A").WithAlpha(0.5f);
    private static readonly Vector2 BoardPlace = new(0, 37);
    private static readonly Vector2 ContinuePlace = new(0, -20);

    private readonly Sprite _shade = new(Sprite.Plain, new Vector2(4000)) { Name = "Night", Colour = Night, Depth = -10 };
    private readonly Sprite _gameover = new("ui-board-wide", new Vector2(264, 74)) { Name = "Board" };
    private readonly Panel _hats = new() { Name = "Hats", Depth = ScreenList.HudDepth + 1 }; // the stones stand among the party's cards
    private SimpleButton? _continueButton;
    private SimpleButton? _buyButton;

    private static GameManager Session => GameManager.Instance;

    // Nobody who has just lost is sent to a stall where he can't pay. There is no mall before its first visit.
    private static bool IsGoldForSale => GoldExchange.CanBuyAny && IMall.Current?.Has(MallTab.Gold) != false;

    public override void Wake()
    {
        _shade.Object.Attach(new HitBox());
        Add(_shade);
        Add(_gameover);
        Add(_hats);
        _gameover.Add(new Line("GameOver_Title") { FontSize = 28, OutlineWidth = 1.6f, Position = new(0, -1), Size = new(220, 44), Depth = 1 }.OnPicture());
        _continueButton = Add(new SimpleButton("GameOver_Continue_Button", this, nameof(Continue)) { Size = new(100, ButtonHeight) });
        _buyButton = Add(new SimpleButton("GameOver_Gold_Button", this, nameof(BuyGold)) { Look = ButtonLook.Brown, Size = new(85, ButtonHeight) });
    }

    public override void Activated()
    {
        base.Activated();
        // The shade is built with Night's half opacity, so it has to be cleared first, or the fade
        // would have nowhere to go.
        _shade.Alpha = 0;
        _shade.AlphaTo(Night.A, FadeSeconds);
        _gameover.Position = BoardPlace + new Vector2(0, 150);
        _gameover.Object.MoveTo(BoardPlace, DropSeconds, Ease.BounceOut, realTime: true);
        // Asked at each showing, and before PlaceButtons, which lays out just the active buttons.
        // While no mall exists, the comparison with false gives true, so CanBuyAny alone decides.
        _buyButton?.Active = IsGoldForSale;
        PlaceButtons();
        ControllerSelector.Instance.WaitingReset = true;
        DungeonMasterAnimationController.Instance?.ChangeMood(DungeonMasterAnimationController.DmMood.ClosedEyes);
        HUD.Instance?.HideMonsterHUDs(); // they would lie on the board
        DropHats();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        _hats.Object.DestroyAllChildren();
        DungeonMasterAnimationController.Instance?.ChangeMoodToDefault();
    }

    /// <summary>There is no way round the question.</summary>
    public override void Close() => Continue();

    /// <summary>Asks whether to go on, and says what it costs.</summary>
    public void Continue()
    {
        var texts = Texts.Current;
        // HelpFromBag gets this same list while the message is built, so a way it adds also
        // appears in the popup.
        List<Popup.Way> ways = [new(texts.Get("GameOver_Continue_Button"), ButtonLook.Green, GoOn)];
        PopupWays.Show(new()
        {
            Title = texts.Get("GameOver_Continue_Title"),
            Message = texts.Get("GameOver_Continue", Texts.DefaultSheet, GameLibrary.Instance.GetPlace(Revival.NextPlace, returnDefaultIfNull: true)?.PlaceName)
                + MasterManager.Instance?.HelpFromBag(Party.Current.Players.Values[0], ways),
            Ways = ways,
            Answered = static yes =>
            {
                // GoOn leaves by itself, so just a refusal is handled here; leaving after both
                // answers would switch the screens twice.
                if (!yes)
                    Leave();
            },
        });
    }

    /// <summary>Shows where gold can be had. From there the way leads to the graves: they can be paid for now.</summary>
    public void BuyGold()
    {
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        // The mall is opened before its tab is chosen, since IMall.Current can be null until the
        // first visit.
        ScreenHelper.Instance.Trigger(PanelStates.MallScreen);
        IMall.Current?.ChangeTab(MallTab.Gold);
    }

    private void PlaceButtons()
    {
        SimpleButton[] shown = [.. new[] { _continueButton, _buyButton }.OfType<SimpleButton>().Where(static button => button.Active)];
        // Centres the row on ContinuePlace; the subtraction removes the gap behind the last
        // button. With both shown, 100 and 85 wide, the row measures 195 and starts at -97.5,
        // which puts the centres at -47.5 and 55. The first alone is centred at 0.
        var left = -(shown.Sum(static button => button.Size.X + ButtonGap) - ButtonGap) / 2;
        foreach (var button in shown)
        {
            button.Position = ContinuePlace + new Vector2(left + (button.Size.X / 2), 0);
            left += button.Size.X + ButtonGap;
        }
    }

    // Each stone wears its owner's hat.
    private void DropHats()
    {
        // The first hat waits for the shade to darken, 0.8 seconds, and the following ones come
        // 0.12 apart. The delay grows just for hats that fall, so a skipped member leaves no
        // pause.
        var delay = FadeSeconds;
        foreach (var member in Party.Current.Players.Seated)
        {
            // An empty ClassSprite would give no picture name to load, and without a chair there
            // is no place to aim at.
            if (!member.IsDead || member.CharacterClass.ClassSprite.Length == 0 || Party.Current.Chairs.ElementAtOrDefault(member.SeatIndex) is not { } chair)
                continue;
            var hat = _hats.Object.Add(new SceneObject("Hat"));
            foreach (var part in (string[])["edge", "fill"])
                hat.Add(new Sprite($"class-back-{member.CharacterClass.ClassSprite}-{part}") { Shown = new(0, 1 - HatShare, 1, HatShare) });
            // Hats belong to the panel, not to the chair, so the chair's scene position is turned
            // into the panel's coordinates first.
            var place = _hats.Object.FromScene(chair.ScenePosition) + PlayerCharacter.SeatPlace + HatOnStone;
            hat.Position = place + new Vector2(0, HatDropHeight + Units.Height);
            hat.MoveTo(place, HatDropSeconds, Ease.BounceOut, realTime: true, delay);
            delay += NextHatSeconds;
        }
    }

    private static void GoOn()
    {
        Revival.GoOnWithoutGold();
        Leave();
    }

    private static void Leave()
    {
        ChatManager.Instance?.ShowRandomChat(ChatCategory.GameOver);
        ScreenHelper.Instance.Trigger(PanelStates.Background); // a menu that was open has nothing to offer to the fallen
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
    }

    [Setup("game-over")]
    private static void ShowGameOver() => ShowLost(static () => ScreenHelper.Instance.Trigger(PanelStates.GameOver));

    [Setup("game-over-question")]
    private static void ShowQuestion() => ShowLost(static () =>
    {
        ScreenHelper.Instance.Trigger(PanelStates.GameOver);
        ScreenHelper.Instance.GetScreen<GameOverScreen>()?.Continue();
    });

    private static void ShowLost(Action show)
    {
        BattleSetups.SeatParty("Place_Graveyard", level: 8);
        Session.CurrentCampaign = GameLibrary.Instance.Campaigns[0];
        SaveManager.Instance.CampaignSave?.InitialQuestCompleted = true;
        Session.DelayedAction(
            () =>
            {
                // DropHats takes just the dead, so the members are killed for real instead of
                // merely showing the screen.
                foreach (var member in Party.Current.Players.Values)
                    member.ApplyDamage(9999, armorPiercing: true);
                // Counted from the blow, so the screen appears about 3.5 seconds after this setup
                // asked for the first delay.
                Session.DelayedAction(show, 2f);
            },
            1.5f);
    }
}
