using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What lies over the table: the name of a place on arrival, and the trophy of those who begin the story again.</summary>
public sealed class SceneSubPanels : Component
{
    internal const int DrawnTrophies = 5;
    private const float SparkSeconds = 60;
    private const float PunchSeconds = 0.8f;
    private const float BannerHeight = 143; // on his hat, clear of his eyes
    private const float BannerHeightInFight = 132; // below the purse, clear of whoever stands in his place
    private const float PatienceSeconds = 1;
    private const float ClosedSeconds = 0.4f;

    private static readonly Vector2 InvitationSize = new(130, 20);

    private readonly Sprite _trophy = new() { Name = "Trophy", Active = false, Position = new(150, 30) };
    private readonly Label _trophyText = new Line { Name = "TrophyText", FontSize = Skin.HeadingText, Depth = Room.FurnitureDepth + 1 }.OnPicture();
    private readonly TurnMarker _invitation = new() { Name = "Invitation", Active = false, Position = new(0, 90) };
    private readonly SimpleButton _invitationButton = new() { KeepsColours = true };
    private readonly Label _invitationText = new Line("Master_Invitation")
    {
        FontSize = Skin.ButtonText, Size = InvitationSize - new Vector2(16, 6), Depth = 31,
    }.OnPicture();
    private LocationNameAnimation? _banner;
    private float _idle;
    private Routine? _sparkling;

    /// <summary>None before the room was first seen.</summary>
    public static SceneSubPanels? Instance => Scene.Current.Find<SceneSubPanels>();

    /// <summary>The game master's figure.</summary>
    public SceneObject? MasterPanel => Object.Child("Master");

    /// <summary>Monsters stand where he sits.</summary>
    public bool HasRoomForMaster
    {
        get;
        set
        {
            field = value;
            ShowMaster();
            if (_banner.IsAlive())
                _banner.IsAside = !value;
        }
    } = true;

    /// <summary>Pressing him opens his menu.</summary>
    public SimpleButton? MasterButton { get; private set; }

    public override void Wake()
    {
        Scene.Current.Provide(this);
        _trophy.Depth = Room.FurnitureDepth;
        Add(_trophy).Add(_trophyText);
        Add(_invitation).Object.Rotation = 180;
        _invitation.Object.Attach(new HitBox(InvitationSize with { Y = 42 }) { Centre = new(0, 19), Depth = 30 });
        var plate = _invitation.Add(Skin.Frame(Skin.DarkPanel, InvitationSize.X, InvitationSize.Y));
        (plate.Position, plate.Object.Rotation, plate.Depth) = (new(0, 32), 180, 30);
        plate.Add(_invitationText);
        _invitation.Object.Attach(_invitationButton);
        if (MasterPanel?.FindBelow<Sprite>() is not { } figure || MasterManager.Instance is not { } master)
            return;
        MasterButton = figure.Object.Attach(new SimpleButton());
        MasterButton.IsEnabled = false;
        MasterButton.SetClickDelegate(nameof(MasterManager.ToggleMenu), master);
        _invitationButton.SetClickDelegate(nameof(MasterManager.ToggleMenu), master);
    }

    /// <summary>At an empty table an arrow tells who has something to offer.</summary>
    public override void EachFrame()
    {
        var isFree = ScreenHelper.Instance.CurrentPanelState == PanelStates.Background && !DrawBackground.ChangingBackground
            && InputManager.InputEnabled // dice may be rolling
            && MasterManager.Instance is { IsAvailable: true } && GameManager.Instance is { IsCampaignLoaded: true, IsInCutScene: false }
            && !GreatMoment.IsShown && !ScreenHelper.Instance.IsPanelActive(CampaignComplete.PanelName);
        _idle = isFree ? _idle + Clock.Current.GameDelta : 0;
        // Whoever has just closed the menu by mistake looks for the way back.
        var isInviting = _idle > (ScreenHelper.Instance.RealPreviousPanelState == PanelStates.DungeonMasterMenu ? ClosedSeconds : PatienceSeconds);
        if (isInviting && InputManager.Instance.LastAxisMovement != default)
            MasterManager.Instance?.ToggleMenu(); // an arrow key has nothing else to move over
        if (_invitation.Active != isInviting)
        {
            _invitation.Active = isInviting;
            // Who left the menu by keys sees what they would press now.
            _invitationButton.ControllerHighlight(isInviting && Devices.Current.Pointer.IsAside);
        }
        else if (isInviting && Devices.Current.Pointer.HasMoved)
        {
            _invitationButton.ControllerHighlight(false);
        }
    }

    public override void Destroyed() => Scene.Current.Withdraw(this);

    /// <summary>The story may have sent him away, monsters may stand where he sits, and once somebody else has his chair.</summary>
    public void ShowMaster() => MasterPanel?.Active = HasRoomForMaster && GameManager.Current is null or { IsMasterEnabled: true }
        && NPCScreen.Instance is not { HasBeastInMastersChair: true };

    /// <summary>Announces a place. Another one that comes meanwhile isn't announced.</summary>
    public void ShowPlaceName(string text)
    {
        if (!_banner.IsAlive() && !ScreenHelper.Instance.IsPanelActive(CampaignComplete.PanelName)) // which has another scene
            _banner = Add(new LocationNameAnimation(text, BannerHeight, BannerHeightInFight) { IsAside = !HasRoomForMaster });
    }

    public bool IsNamingPlace => _banner.IsAlive();

    /// <summary>Where the name of the place is read now.</summary>
    public Rect? PlaceNameInSight => _banner.IsAlive() && _banner.IsActiveInScene ? _banner.Bounds : null;

    /// <summary>Somebody stands where it hangs.</summary>
    public void HidePlaceName()
    {
        if (_banner.IsAlive())
            _banner.Destroy();
    }

    /// <summary>One for each time that the campaign was begun again; the best one has the number on it and sparkles now and then.</summary>
    public void ShowNewGameTrophy(int id)
    {
        HideNewGameTrophy();
        if (id < 1)
            return;
        _trophy.Active = true;
        _trophy.Picture = $"ngtrophy_{Math.Min(id, DrawnTrophies)}";
        if (id < DrawnTrophies)
            return;
        _trophyText.Text = $"{id}";
        _sparkling = Run(Sparkle());
    }

    public void HideNewGameTrophy()
    {
        _trophy.Active = false;
        _trophyText.Text = "";
        _sparkling?.Stop();
    }

    private IEnumerator<Wait> Sparkle()
    {
        while (true)
        {
            yield return Wait.Seconds(SparkSeconds);
            _trophy.Object.PunchScale(new(0.25f), PunchSeconds);
        }
    }
}
