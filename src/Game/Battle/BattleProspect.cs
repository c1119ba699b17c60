namespace FiveChairs.Game;

/// <summary>
/// What a battle is likely to cost the party. <see cref="BattleDifficulty"/> weighs both sides; this one looks at what they would
/// do to each other. No die is rolled: the monsters fall one after the other, and luck spreads the harm around its mean.
/// <c>benchmarks/Battles -- danger</c> tells how true it is.
/// </summary>
public sealed partial class BattleProspect
{
    // Of its health, on average: from the first on some fights are lost, from the second on many.
    private const float SafelyLost = 0.3f;
    private const float MostLost = 0.57f;

    private const float FirstFall = 0.3f;
    private const float FirstDefeat = 0.87f;
    private const float Hopeless = 0.98f; // nine in ten are lost

    // Healing, stuns and taunts spare the party the rest. They hold a few better than many, and run out in long fights.
    private const float Suffered = 0.74f;
    private const float SparedByEach = 0.06f;
    private const float MostSuffered = 4;
    private const float SufferedPerRound = 0.08f;
    private const float ShortRounds = 8;

    private const int Passes = 3;
    private const int MostHits = 40;
    private const float HitsVary = 0.15f;
    private const float LeastTaken = 0.1f;

    private readonly List<PlayerCharacter> _party = Party.Current.GetAlivePlayers();
    private readonly float[] _harm;
    private readonly float[] _squares;
    private readonly BattleProspect? _before;

    /// <param name="before">Another fight, after which nobody rests: its harm counts, too.</param>
    public BattleProspect(IReadOnlyCollection<MonsterCharacter> monsters, BattleProspect? before = null)
    {
        _before = before;
        (_harm, _squares) = (new float[_party.Count], new float[_party.Count]);
        Lost = _party.Count == 0 ? 1 : 0; // a fight without anybody is lost
        if (_party.Count == 0 || monsters.Count == 0)
            return;
        // A sensible party fells those first who do the most harm for their health.
        var foes = monsters.GroupBy(static monster => monster.Name)
            .SelectMany(kind => Enumerable.Repeat(new Foe(kind.First(), _party, monsters.Count), kind.Count()))
            .OrderByDescending(static foe => (foe.Harm.Sum() + 1) * foe.Taken / foe.Health).ToList();
        // Who falls early strikes no more, and the fight lasts longer.
        for (var pass = 0; pass < Passes; pass++)
            Fight(foes, standing: 1 - (0.5f * Fallen / _party.Count));
    }

    /// <summary>How many friends fall, on average.</summary>
    public float Fallen { get; private set; }

    /// <summary>Of all the health that the party has now, on average.</summary>
    public float Lost { get; private set; }

    /// <summary>How long it lasts, on average.</summary>
    public float Rounds { get; private set; }

    /// <summary>0 to 1, the same for the same risk, whatever the monsters do.</summary>
    public float Danger => DangerOf(1 - MathF.Exp(-Fallen), Lost);

    public static string WordsFor(float danger) => Texts.Current.Get($"CreateBattle_Outlook_{OutlookAt(danger)}");

    /// <summary>What a player should expect at this danger.</summary>
    public static BattleOutlook OutlookAt(float danger) => danger switch
    {
        < FirstFall => BattleOutlook.NobodyFalls,
        < 0.65f => BattleOutlook.SomebodyMayFall,
        < FirstDefeat => BattleOutlook.SomeWillFall,
        < Hopeless => BattleOutlook.MayBeLost,
        _ => BattleOutlook.WillBeLost,
    };

    /// <summary>Harm alone is no danger, a fallen friend is one, and only a defeat without hope is the greatest.</summary>
    /// <param name="fall">The chance that somebody falls.</param>
    /// <param name="lost">The party's loss of health, as a share.</param>
    public static float DangerOf(float fall, float lost)
    {
        const float justBelow = 0.01f;
        var (harm, defeat) = (lost / MostLost, (lost - SafelyLost) / (MostLost - SafelyLost));
        // From there on many are lost: the rest tells how many.
        if (defeat > FirstDefeat)
        {
            var first = SafelyLost + (FirstDefeat * (MostLost - SafelyLost));
            defeat = FirstDefeat + ((1 - FirstDefeat) * (lost - first) / (1 - first));
        }

        return Math.Min(1, Math.Max(defeat, Math.Max(Math.Min(FirstFall - justBelow, harm), Math.Min(FirstDefeat - justBelow, MathF.Sqrt(fall)))));
    }

    private void Fight(List<Foe> foes, float standing)
    {
        for (var i = 0; i < _party.Count; i++)
            (_harm[i], _squares[i]) = (_before?._harm[i] ?? 0, _before?._squares[i] ?? 0);
        var (expected, now) = (Rounds, 0f);
        for (var next = 0; next < foes.Count; next++)
        {
            var (foe, left) = (foes[next], foes[next..]);
            var taken = foe.TakenIn(expected) * standing * MathF.Exp(-left.Sum(static other => other.TurnsTaken));
            now += foe.Health / Math.Max(foe.Taken * LeastTaken, taken - left.Sum(static other => other.Healing));
            for (var i = 0; i < _party.Count; i++)
            {
                _harm[i] += foe.Harm[i] * now;
                _squares[i] += foe.Squares[i] * now;
            }
        }

        Rounds = now;
        Count(Math.Clamp(Suffered + (SufferedPerRound * (now - ShortRounds)), Suffered, MostSuffered) - (SparedByEach * _party.Count / foes.Count));
    }

    // The same harm comes in many small hits or in a few hard ones, and only these fell somebody by bad luck.
    private void Count(float suffered)
    {
        (Fallen, Lost) = (0, 0);
        for (var i = 0; i < _party.Count; i++)
        {
            var (harm, health) = (_harm[i] * suffered, (float)_party[i].HpTarget);
            var hit = Math.Max(health / MostHits, _squares[i] / Math.Max(1, _harm[i]));
            var chance = MathF.Exp(-harm / hit); // of so many hits: none at first
            var (stands, left) = (0f, 0f);
            for (var hits = 0; hits * hit < health * (1 + HitsVary); hits++)
            {
                var falls = Math.Clamp((hits * hit / health / (2 * HitsVary)) + 0.5f - (0.5f / HitsVary), 0, 1);
                stands += chance * (1 - falls);
                left += chance * (1 - falls) * Math.Max(0, health - (hits * hit));
                chance *= harm / hit / (hits + 1);
            }

            Fallen += Math.Max(0, 1 - stands);
            Lost += Math.Max(0, health - left);
        }

        Lost /= _party.Sum(static member => member.HpTarget);
    }
}
