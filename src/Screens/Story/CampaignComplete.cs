/*
 * Shows the closing board of a finished campaign and hangs the beast over the table. Wake builds
 * the board once; each activation resets the timer, hides the lines and the button, and starts
 * Animation, which brings them back one by one. Close leads on to the parade, but not before
 * ClosableSeconds have passed. The guests and the disabled master lie outside this screen, so
 * Deactivated has to undo both.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The last quest is delivered: everybody sits at the table, the beast as well. Then the parade begins.</summary>
public sealed class CampaignComplete : GameScreen
{
    public static ScreenRow Row => new(PanelName, ScreenList.ScreenDepth, static () => [new CampaignComplete()]);

    public const string PanelName = "Panel-CampaignComplete";

    // Whoever still presses keys from before should see it.
    private const float ClosableSeconds = 2.35f;
    private const float DaysSeconds = 1;
    private const float DescriptionSeconds = 1.1f;
    /// <summary>
    /// The three waits add up to 1 + 1.1 + 0.3 = 2.4 seconds, just over ClosableSeconds, so the
    /// button works as soon as it is seen. Keep that order when changing any of them.
    /// </summary>
    private const float ButtonSeconds = 0.3f;
    private const float PunchSeconds = 0.5f;
    private const float GrowSeconds = 25;
    /// <summary>
    /// Counted from the start of the punch, so it must not be shorter than PunchSeconds: the
    /// growing waits 0.6 - 0.5 = 0.1 seconds after the punch has landed.
    /// </summary>
    private const float GrowDelay = 0.6f;
    private const float BeastAboveEdge = 16;

    // Behind the party, before everything else at the table.
    private const int ConfettiDepth = PlayerCharacter.SeatDepth - 2;
    /// <summary>
    /// One above the confetti, so the paper falls behind the beast, and one below the party.
    /// </summary>
    private const int BeastDepth = PlayerCharacter.SeatDepth - 1;

    private readonly Sprite _titleSprite = new("ui-board-wide", new Vector2(311, 86)) { Name = "Board", Position = new(0, 4) };
    private readonly Label _title = new Line("CampaignComplete_Title")
    {
        Name = "Title", FontSize = 20, OutlineWidth = 1.2f,
        Position = new(0, 17), Size = new(270, 22), Depth = 1,
    }.OnPicture();
    private readonly Line _congratulationsLabel = new()
    {
        Name = "Days", FontSize = Skin.TitleText, Colour = Skin.Gold, Outline = Skin.Outline,
        Position = new(0, -1.5f), Size = new(270, 15), Depth = 1,
    };
    private readonly Label _descriptionLabel = new Line("CampaignComplete_Description")
    {
        Name = "Description", Position = new(0, -18.5f), Size = new(270, 13), Depth = 1,
    }.OnPicture();
    private SceneObject? _guests;
    private SimpleButton? _closeButton;
    /// <summary>
    /// Game seconds since the last activation; Close compares it with ClosableSeconds.
    /// </summary>
    private float _timerToClose;

    private static GameManager Session => GameManager.Instance;

    public override void Wake()
    {
        Object.Add(new SceneObject("Ground", new HitBox(new Vector2(4000))));
        Add(_titleSprite);
        // The lines are children of the board, so they punch and grow together with it.
        foreach (var line in (Label[])[_title, _congratulationsLabel, _descriptionLabel])
            _titleSprite.Add(line);
        _closeButton = Add(new SimpleButton("CampaignComplete_Parade", this, nameof(Close)) { Size = new(128, 30), Position = new(0, -46) });
    }

    public override void Activated()
    {
        SceneSubPanels.Instance?.HidePlaceName();
        base.Activated();
        _timerToClose = 0;
        _congratulationsLabel.Text = Texts.Current.Get("CampaignComplete_Days", parameters: SaveManager.Current?.CampaignSave?.CampaignDuration);
        (_congratulationsLabel.Active, _descriptionLabel.Active, _closeButton!.Active) = (false, false, false); // made when the screen woke
        foreach (var panel in (string[])["Panel-HUD", "Panel-StatusBar"])
            TableLayers.Find(panel)?.Active = false;
        DrawBackground.Instance?.DoBackgroundSwapString(Game.Place.DefaultImage);
        Session.IsMasterEnabled = false; // somebody else sits there
        SeatBeast();
        Run(Animation());
    }

    public override void Deactivated()
    {
        base.Deactivated();
        // The guests hang in the table's room and not under this screen, so they would stay there
        // if they weren't destroyed here. There are none when no room was found.
        _guests?.Destroy();
        Session.IsMasterEnabled = true;
    }

    public override void EachFrame() => _timerToClose += Clock.Current.GameDelta;

    public override void Close()
    {
        // Also stops a second call: once the screen is inactive, the parade isn't started again.
        if (!Active || _timerToClose <= ClosableSeconds)
            return;
        Active = false;
        // Cleared before Show, because Show leaves the game with saving on.
        SaveManager.Campaign?.ParadeAfter = null;
        CreditsMonsters.Show();
    }

    private IEnumerator<Wait> Animation()
    {
        // A former showing may have left the board half grown or still growing for up to 25
        // seconds, so tweens and scale are reset before the punch.
        _titleSprite.Object.StopTweens();
        _titleSprite.Scale = Vector2.One;
        _titleSprite.Object.PunchScale(new(0.2f), PunchSeconds, realTime: true).Landed = () =>
            _titleSprite.Object.ScaleTo(new(1.1f), GrowSeconds, Ease.Linear, realTime: true, GrowDelay - PunchSeconds);
        yield return Wait.Seconds(DaysSeconds);
        PopUp(_congratulationsLabel);
        yield return Wait.Seconds(DescriptionSeconds);
        PopUp(_descriptionLabel);
        yield return Wait.Seconds(ButtonSeconds);
        _closeButton?.Active = true;
        // The button has only now become active, so the selector is refreshed after it and not
        // before.
        ControllerSelector.Instance.ShowAnew();
    }

    private static void PopUp(Label label)
    {
        label.Active = true;
        label.Object.PunchScale(new(0.3f), PunchSeconds, realTime: true);
    }

    private void SeatBeast()
    {
        // Without a room the board is shown alone, and _guests stays as it was.
        if (TableLayers.Room is not { } room)
            return;
        _guests = room.Add(new SceneObject("Guests"));
        _guests.Add(new Confetti(70, ConfettiDepth, goesOn: false));
        var beast = _guests.Add(new Sprite("tarrastuv-hanging-kind") { Name = "Beast", Pivot = new(0.5f, 1), Depth = BeastDepth });
        // The pivot is the middle of the upper edge, so the figure hangs down from a point 16
        // above the window's top.
        beast.Position = new(0, (Devices.Current.Window.CanvasSize.Y / 2) + BeastAboveEdge);
    }

    /// <summary>
    /// Seats a party of level 20 and sets a duration of 123 first, so that the board has a table
    /// behind it and a number to show.
    /// </summary>
    [Setup("campaign-complete")]
    private static void ShowComplete()
    {
        BattleSetups.SeatParty("Place_SpawnPointVillage", level: 20);
        SaveManager.Instance.CampaignSave?.CampaignDuration = 123;
        Session.DelayedAction(static () => ScreenHelper.Instance.GetScreen(PanelName)?.Active = true, 1.5f);
    }
}
