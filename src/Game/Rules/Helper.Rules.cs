namespace FiveChairs.Game;

public static partial class Helper
{
    // A new member sits in the middle first, so that the party looks balanced.
    private static readonly int[] ChairsByPreference = [2, 3, 1, 4, 0];

    public static int ExpToNextLevel(int level)
    {
        var experience = GameConfiguration.Current.Experience;
        var needed = (int)((experience.LevelRequirementMultiplier * (level * level)) + experience.LevelRequirementFlat);
        return Math.Max(1, needed); // a free level would be gained for ever
    }

    /// <summary>Damage after resistance, which takes off at most the share <paramref name="drCap"/> and always leaves 1.</summary>
    public static int GetResistedDamage(int damage, int damageResistance, float drCap) =>
        Math.Max(1, Math.Max(damage - damageResistance, (int)MathF.Round((1 - drCap) * damage)));

    /// <summary>
    /// The share of the enemies' attention that this party member draws. <paramref name="sample"/> asks for one who isn't
    /// at the table, as if it sat in the place of the selected one.
    /// </summary>
    /// <param name="more">Threat that it would have besides.</param>
    public static float Exposure(Character? target, bool sample, int more = 0)
    {
        if (target is not PlayerCharacter)
            return 0;
        var total = more + (sample ? target.Aggro : 0);
        var selected = sample ? TableState.Current?.SelectedPlayer : null;
        foreach (var member in Party.Current.Players.Values)
        {
            if (member is { IsDead: false, IsFeared: false } && member != selected)
                total += member.Aggro;
        }

        return total == 0 ? 1 : (target.Aggro + more) / (float)total;
    }

    /// <summary>The share of the enemies' attacks that this one can expect: its <see cref="Exposure"/>, unless they can't see whom they hit.</summary>
    public static float ShareOfAttacks(Character? target, bool sample, int more = 0) =>
        BattleManager.Instance is { InBattle: true, DisableThreat: true } ? 1f / Math.Max(1, Party.Current.PlayersAlive()) : Exposure(target, sample, more);

    /// <summary>The next occupied seat. Seats from 5 on are places in the tavern.</summary>
    public static int GetNextPlayer(int playerSelected, bool isNext)
    {
        const int chairs = Constants.MaxPlayerCharacters;
        var party = Party.Current;
        var step = isNext ? 1 : -1;
        if (playerSelected >= chairs)
        {
            var guests = party.TavernPlayers.Count;
            return guests == 0 ? playerSelected : chairs + ((playerSelected - chairs + step + guests) % guests);
        }

        var chair = playerSelected;
        for (var tries = 0; tries < chairs; tries++)
        {
            chair = (chair + step + chairs) % chairs;
            if (party.Players.ContainsKey(chair))
                return chair;
        }

        Log.Error("No player characters!");
        return 0;
    }

    public static bool CanCyclePlayer(int playerSelected) => GetNextPlayer(playerSelected, isNext: true) != playerSelected;

    /// <returns>-1 when all that the table has are taken.</returns>
    public static int GetFirstEmptyChair()
    {
        foreach (var chair in ChairsByPreference)
        {
            if (Party.Current.IsFreeChair(chair))
                return chair;
        }

        return -1;
    }
}
