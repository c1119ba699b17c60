namespace FiveChairs.Game;

/// <summary>A night of the party: in beds where there is an inn, else in tents, where somebody has to keep watch.</summary>
public sealed class Night
{
    private const int MostTicks = 10;
    private const float ShareATick = 0.1f;

    /// <summary>Somebody crept up to the tents; as <see cref="Trip.Attack"/>.</summary>
    public const string Attack = "night";

    private int _ticks;
    private bool _isWatched = true;

    private Night()
    {
    }

    public static bool IsInn => Journey.Current.CurrentPlace is { Elements.HaveInn: true };

    /// <summary>Somebody would wake up fresher; the dead don't.</summary>
    public static bool IsNeeded => Party.Current.Players.Values.Any(static member =>
        !member.IsDead && (member.HpTarget < member.MaxHP || member.MpTarget < member.MaxMP));

    /// <summary>Nobody kept watch. Where no monsters live, nobody attacks.</summary>
    public bool IsAttacked => !_isWatched && Journey.Current.CurrentPlace is { Monsters.Count: > 0 };

    /// <summary>How likely it is, from 0 to 1, that the next night is interrupted; none where nobody lives who would.</summary>
    public static float? AttackRisk => IsInn || Journey.Current.CurrentPlace is not { Monsters.Count: > 0 } ? null
        : Party.Current.Players.Values.Where(static member => !member.IsDead)
            .Aggregate(1f, static (risk, member) => risk * (1 - PartyDie.ChanceOf(member, AttributeRollType.Senses, member.BonusToRestRoll)));

    /// <summary>Who waits in the tavern sleeps well at once.</summary>
    public static Night Begin()
    {
        Journey.Current.IncreaseCampaignDuration(1);
        foreach (var member in Party.Current.TavernPlayers)
            member.RestShare(1f);
        return new();
    }

    /// <summary>In tents each member tries to stay awake. Whoever leaves the game before the attack has only put it off.</summary>
    public void Watch(IReadOnlyList<bool> successes)
    {
        _isWatched = successes.Contains(true);
        if (IsAttacked)
            SaveManager.Campaign?.AheadOnRoad = Attack;
    }

    /// <summary>Everybody is well, or it dawns.</summary>
    public bool IsOver => _ticks == MostTicks || !IsNeeded;

    /// <summary>Heals everybody a little.</summary>
    public void Tick()
    {
        _ticks++;
        foreach (var member in Party.Current.Players.Values)
            member.RestShare(ShareATick);
    }
}
