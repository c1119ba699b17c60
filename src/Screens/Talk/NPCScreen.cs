using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Those who talk without sitting at the table: they stand at its left or right, dragons rise behind it.</summary>
public sealed partial class NPCScreen : Component
{
    public static ScreenRow Row => new(PanelName, ScreenList.ScreenDepth, static () => [new NPCScreen()]) { ShowsItself = true };

    public const string PanelName = "Panel-Npc";

    /// <summary>Somebody who isn't seen.</summary>
    public const string EmptySprite = "emptysprite";

    private const string UnknownFoe = "bandit-idle-1";
    private const string UnknownFriend = "npc_ms_bling";
    private const float FigureScale = 1.4f;

    private const float AsideOfMaster = -178;
    private const float StepAsideSeconds = 0.5f;
    private const float SitDownSeconds = 0.6f;

    private const float RockSeconds = 0.45f;
    private const float RockDegrees = 3;

    // A dragon's words come from its head: below the top and left of the middle of its picture.
    private const float HeadShare = 0.25f;

    private static readonly Vector2 SidePlace = new(230, -67);

    private Sprite? _lastShown;
    private Sprite? _masterAmongFriends;

    /// <summary>None in games without screens.</summary>
    public static NPCScreen? Instance => Scene.Current.Root.Child(PanelName)?.Find<NPCScreen>();

    public static Vector2 LeftPlace => SidePlace * new Vector2(-1, 1);

    public Sprite Left { get; } = Figure("Left", -1);

    public Sprite Right { get; } = Figure("Right", 1);

    public Sprite Center { get; } = new() { Name = "Center", Pivot = new(0.5f, 1), Active = false };

    /// <summary>Who came up last.</summary>
    public SceneObject? LastShown => _lastShown?.Object;

    /// <summary>The beast sits where the game master sat.</summary>
    public bool HasBeastInMastersChair => IsActiveInScene && Center.Active && Center.Picture.Contains("tarrastuv", StringComparison.Ordinal);

    /// <summary>For each frame: it allocates nothing.</summary>
    public int ShownCount => IsActiveInScene ? (Left.Active ? 1 : 0) + (Right.Active ? 1 : 0) + (Center.Active ? 1 : 0) : 0;

    public IEnumerable<SceneObject> ShownFigures =>
        IsActiveInScene ? new[] { Left, Right, Center }.Where(static figure => figure.Active).Select(static figure => figure.Object) : [];

    /// <summary>The picture of a monster, or of somebody else, by the name that scripts use.</summary>
    public static string PictureOf(string spriteName, bool isEnemy)
    {
        if (spriteName is EmptySprite or "")
            return Helper.EmptySprite;
        var picture = spriteName.ToLowerInvariant() + (isEnemy ? "-idle-1" : "");
        if (Scene.Current.Find<Atlas>() is not { } atlas || atlas.Find(picture) is not null)
            return picture;
        Log.Warning($"{(isEnemy ? "Monster" : "Npc")} atlas doesn't contain sprite: {spriteName}");
        Log.Warning("Using place holder sprite");
        return isEnemy ? UnknownFoe : UnknownFriend;
    }

    /// <summary>Who that is; empty when nobody knows.</summary>
    public static string NameOf(string spriteName)
    {
        // People change their clothes: "npc_dennis_sailor" is Dennis.
        for (var name = spriteName; name.Length > 0; name = name.Contains('_', StringComparison.Ordinal) ? name[..name.LastIndexOf('_')] : "")
        {
            if (Texts.Current.Has(name, "Characters"))
                return Texts.Current.Get(name, "Characters");
        }

        return GameLibrary.Instance.MonsterTypes.Find(monster => monster.BaseSpriteName == spriteName)?.CharacterName(1) ?? "";
    }

    public override void Wake()
    {
        Add(Left);
        Add(Right);
        Add(Center);
    }

    public override void Activated()
    {
        UpdateDepth();
        Journey.Current.PlaceChanged += StayBehind;
    }

    public override void Deactivated()
    {
        Journey.Current.PlaceChanged -= StayBehind;
        _masterAmongFriends?.Object.Destroy();
        _masterAmongFriends = null;
        SceneSubPanels.Instance?.ShowMaster();
    }

    /// <summary>Shows somebody.</summary>
    /// <returns>Where the words come from, in the scene.</returns>
    public Vector2 ShowNpc(bool isLeft, string spriteName, bool isEnemy)
    {
        ActivateNPC(isLeft, spriteName, isEnemy);
        return Anchor(_lastShown ?? Left);
    }

    public void ActivateNPC(bool isLeft, string spriteName, bool isEnemy)
    {
        Active = true;
        UpdateDepth();
        if (IsHuge(spriteName))
        {
            if (isEnemy && IsDragon(spriteName))
                RevealDragon();
            Center.Object.StopTweens();
            Center.Position = new(0, Devices.Current.Window.CanvasSize.Y / 2);
            Show(Center, PictureOf(spriteName, isEnemy));
            if (HasBeastInMastersChair)
                SeatMasterAmongFriends();
            return;
        }

        var isPink = isEnemy && spriteName.Contains("troglodyte", StringComparison.OrdinalIgnoreCase)
            && SaveManager.Current?.CampaignSave is { PinkTroglodytes: true };
        Show(isLeft ? Left : Right, PictureOf(isPink ? "pink-troglodyte" : spriteName, isEnemy));
    }

    // His own chair is taken, so he comes round.
    private void SeatMasterAmongFriends()
    {
        SceneSubPanels.Instance?.ShowMaster();
        if (_masterAmongFriends is not null || TableLayers.Room is not { } room)
            return;
        _masterAmongFriends = room.Add(new Sprite("master-behind")
        {
            Name = "Game master",
            Pivot = new(0.5f, 1),
            Position = ChatManager.AmongFriends - new Vector2(0, 100),
            Depth = PlayerCharacter.SeatDepth - 1,
        });
        _masterAmongFriends.Object.MoveTo(ChatManager.AmongFriends, SitDownSeconds, Ease.BackOut, realTime: true);
    }

    /// <summary>Where somebody's words would come from at the left side.</summary>
    public Vector2 GetNpcOffset(string spriteName, bool isEnemy)
    {
        Left.Picture = PictureOf(spriteName, isEnemy);
        return Anchor(Left);
    }

    public void HideNpc(bool isLeft, bool isDragon)
    {
        (isDragon ? Center : isLeft ? Left : Right).Active = false;
        if (isDragon)
            HideDragon();
    }

    /// <summary>Those at the sides leave, but for the one who speaks.</summary>
    public void KeepOnly(SceneObject? speaker)
    {
        foreach (var figure in new[] { Left, Right })
            figure.Active &= figure.Object == speaker;
    }

    /// <summary>The game master speaks: whoever rose in front of him moves over.</summary>
    public void MakeWayForMaster()
    {
        if (IsActiveInScene && Center.Active && !HasBeastInMastersChair)
            Center.Object.MoveTo(Center.Position with { X = AsideOfMaster }, StepAsideSeconds, Ease.CubicOut, realTime: true);
    }

    /// <summary>Everybody leaves. A dragon that the party still has to fight keeps its sky.</summary>
    public void Close()
    {
        if (Center.Active && IsDragon(Center.Picture) && !HasDragonAhead())
            HideDragon();
        Active = Left.Active = Right.Active = Center.Active = false;
    }

    /// <summary>Before or behind the others, as the moment asks.</summary>
    public void UpdateDepth() => Get<Panel>().Depth = MasterManager.Instance is { IsInBattleMode: true }
        ? 55
        : MonsterManager.Current.GetAllMonsters(includingDead: false).Count > 0
            ? 64
            : ScreenHelper.Instance.CurrentPanelState == PanelStates.Credits ? ScreenList.ScreenDepth + 2 : 10;

    private static Sprite Figure(string name, int side) => new()
    {
        Name = name, Pivot = new(0.5f, 0), Position = SidePlace * new Vector2(side, 1), Scale = new(FigureScale), FlipX = side < 0, Active = false,
    };

    // Whoever steps up comes to a rest first.
    private static void Rock(Sprite figure) => Scene.Current.Tweens.Start(
        figure, RockSeconds, share => figure.Object.Rotation = RockDegrees * (1 - share) * MathF.Sin(share * 3 * MathF.PI), realTime: true);

    private static Vector2 Anchor(Sprite figure)
    {
        var top = figure.Object.ToScene(new(figure.Bounds.Centre.X, figure.Bounds.Top));
        return figure.Name == "Center" ? top - Vector2.Round(figure.Size * HeadShare) : top;
    }

    // The party travels while the story is still being told.
    private void StayBehind(Place next) => Left.Active = Right.Active = false;

    private void Show(Sprite figure, string picture)
    {
        if (!figure.Active || figure.Picture != picture)
            Rock(figure);
        figure.Picture = picture;
        figure.Active = true;
        _lastShown = figure;
    }
}
