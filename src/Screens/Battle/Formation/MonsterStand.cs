namespace FiveChairs.Screens;

/// <summary>What a monster's figure stands on: a disc, with a rod for flyers, and a red ring while it can be aimed at.</summary>
public sealed class MonsterStand : Component
{
    private const float FlightHeight = 12;
    private const float RingIsWider = 1.55f;
    private const float BossRingIsWider = 1.27f; // than the whole figure

    private static readonly float[] DiscWidths = [42, 52, 64];

    private readonly Sprite _ring = new("battle-reach") { Name = "Reach", Active = false };
    private readonly Sprite _disc = new("standee-base") { Name = "Base" };
    private readonly Sprite _rod = new("flight-stand") { Name = "Rod", Pivot = new(0.5f, 0) };

    /// <summary>How high above its place the figure hangs.</summary>
    public float Lift { get; private set; }

    public bool IsInReach { set => _ring.Active = value; }

    private MonsterCharacter Monster => field ??= Get<MonsterCharacter>();

    /// <summary>Once for each figure.</summary>
    public static void AddTo(MonsterCharacter monster)
    {
        if (monster.Sprite is not null && monster.Find<MonsterStand>() is null)
            monster.Object.Attach(new MonsterStand());
    }

    public override void Wake()
    {
        Add(_ring);
        if (Monster.Size == Character.EnemySize.XXL)
        {
            _ring.Picture = "battle-reach-large"; // and no disc could carry it
            return;
        }

        if (Monster.IsKingCookie)
        {
            _ring.Size = _ring.NaturalSize * 1.5f;
            return; // he is his own ground
        }

        var width = DiscWidths[(int)Monster.Size];
        _disc.Size = _disc.NaturalSize * (width / _disc.NaturalSize.X);
        if (BattleManager.IsVillain(Monster))
            (_ring.Picture, width) = ("battle-reach-large", (Monster.Sprite?.Size.X ?? width) * BossRingIsWider / RingIsWider);
        _ring.Size = _ring.NaturalSize * (width * RingIsWider / _ring.NaturalSize.X);
        Add(_disc);
        if (Monster.MonsterType != MonsterType.Aerial)
            return;
        Lift = FlightHeight;
        Add(_rod);
        Monster.Sprite?.Position = new(0, Lift);
    }

    public override void EachFrame()
    {
        if (Monster.Sprite is not { } figure)
            return;
        _ring.Depth = _disc.Depth = _rod.Depth = figure.Depth - 1;
        _disc.Active = figure.Active;
        _rod.Active = figure.Active && Lift > 0;
        _ring.Active &= figure.Active;
    }
}
