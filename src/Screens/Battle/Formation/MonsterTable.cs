using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The part of the table where the monsters stand, with a place to tap for each of the seven slots.</summary>
public sealed partial class MonsterTable : Component, IMonsterTable
{
    // Over the screen on which a battle is put together, else below all screens.
    private const int DepthBefore = 61;
    private const int DepthInBattle = 10;

    // Feet of the two rows. The one behind looks smaller.
    private const float FrontRow = 2;
    private const float BackRow = 77;
    private const float SizeBehind = 0.86f;
    private const float SizeOfBigBehind = 0.78f;
    private const int BackRowDepth = -8;
    private const int FrontRowDepth = -4;
    private const int PiecesDepth = -12; // whoever a boss in pieces calls stands before him

    private static readonly Vector2 Touched = new(24, 60);

    private readonly Panel _panel = new() { Depth = DepthBefore };

    public IReadOnlyList<SimpleButton> Slots { get; } = [.. Enumerable.Range(0, Constants.MaxMonsters).Select(static _ => new SimpleButton())];

    public IReadOnlyList<IMonsterSpot> Spots => Slots;

    /// <summary>How far apart two columns are drawn. Each row is seen between the figures of the other.</summary>
    public float StepFor(Character.EnemySize largest) => largest switch
    {
        Character.EnemySize.M => 42,
        Character.EnemySize.L => 62,
        Character.EnemySize.XL => 90,
        _ => 100,
    };

    public void Fit(MonsterCharacter monster, MonsterManager.Place place)
    {
        var isBoss = monster == Boss;
        if (monster.Sprite is { } sprite)
        {
            sprite.Depth = monster switch
            {
                { IsKingCookie: true } => PiecesDepth,
                _ when isBoss => DepthOfBoss(place),
                _ => place.IsInFrontRow ? FrontRowDepth : BackRowDepth,
            };
        }

        if (!monster.FillsScene)
            monster.Scale = new(isBoss ? SizeOfBoss(monster, place) : SizeIn(place.IsInFrontRow, monster));
        MonsterStand.AddTo(monster);
    }

    private static float SizeIn(bool isInFront, MonsterCharacter monster) => monster switch
    {
        { IsKingCookie: true } => 1,
        _ when isInFront => 1,
        { Size: Character.EnemySize.XL } => SizeOfBigBehind,
        _ => SizeBehind,
    };

    public override void Wake()
    {
        Object.Attach(_panel);
        for (var i = 0; i < Slots.Count; i++)
        {
            var slot = Slots[i];
            slot.Name = $"Monster slot {i + 1}";
            slot.Position = new(0, i % 2 == 0 ? FrontRow : BackRow);
            slot.Object.Attach(new HitBox(Touched) { Centre = Touched with { X = 0 } / 2, Depth = i % 2 == 0 ? 1 : 0 });
            slot.SetClickDelegate(nameof(Tap), this, i);
            slot.Object.Attach(new MonsterSlotHover(i));
            Add(slot).Active = false;
        }

        Add(new FriendsAtTable { Name = "Friends" });
        BattleEvents.Current.FightersChanged += LetBossForward;
    }

    public override void Destroyed() => BattleEvents.Current.FightersChanged -= LetBossForward;

    /// <summary>In a fight somebody aims; while one is put together, the monster goes.</summary>
    public void Tap(int index)
    {
        if (MasterManager.Instance is { IsInBattleMode: true })
            BattleManager.Instance?.MonsterTap(index);
        else if (ScreenHelper.Instance.CurrentPanelState == PanelStates.CreateBattleMenu)
            Scene.Current.Find<BattleScreen>()?.SendAway(index);
    }

    public void UpdateDepth(bool inBattle)
    {
        _panel.Depth = inBattle ? DepthInBattle : DepthBefore;
        TableLayers.Room?.Find<Room>()?.SetTable(inBattle, inBattle && BattleManager.HasBoss ? "board-mars" : "");
    }
}
