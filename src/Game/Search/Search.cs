namespace FiveChairs.Game;

/// <summary>The party looks around for what a place hides. Each who succeeds finds a clue, and each secret gives itself up at its number of clues.</summary>
public sealed class Search(Place place)
{
    /// <summary>Gold for one search.</summary>
    public const int Cost = 300;

    private const float TalkChance = 0.5f;

    public IReadOnlyList<Secret> Secrets => place.Secrets;

    public int Clues
    {
        get => Journey.Current.GetCluesFound(place);
        private set => Journey.Current.UpdateCluesFound(place, value);
    }

    /// <summary>With them everything here is found.</summary>
    public int MaxClues => place.Secrets.Select(static secret => secret.SuccessRate).DefaultIfEmpty(0).Max();

    public bool IsDone => place.Secrets.TrueForAll(static secret => secret.Found);

    /// <summary>There is something to find, somebody to look for it, and gold enough.</summary>
    public bool IsPossible => !IsDone && Party.Current.PlayersAlive() > 0 && Purse.Current.CanAfford(Cost);

    /// <summary>Each living member's chance to find a clue, in the order of the chairs.</summary>
    public static IReadOnlyList<(PlayerCharacter Member, float Chance)> ChancesOfParty() =>
    [
        .. Party.Current.Players.Values.Where(static member => !member.IsDead)
            .Select(static member => (member, PartyDie.ChanceOf(member, AttributeRollType.Mind, member.BonusToInvestigateRoll))),
    ];

    /// <summary>Gold, clues and finds change in one moment: nothing is lost when the game ends before the player has seen them.</summary>
    /// <param name="successes">How many of the party's dice succeeded.</param>
    /// <returns>What came to light.</returns>
    public IReadOnlyList<Secret> Find(int successes)
    {
        if (!IsPossible || !Purse.Current.SpendGold(Cost))
            return [];
        StatsCenter.PartyUsedGold(new(Cost, "investicate", place.Name, 1));
        var clues = Clues = Math.Clamp(Clues + successes, 0, MaxClues);
        var found = place.Secrets.FindAll(secret => !secret.Found && secret.SuccessRate <= clues && Take(secret));
        foreach (var secret in found)
            StatsCenter.Searched(secret.SecretKey);
        if (found.Count == 0)
            StatsCenter.Searched(null);
        if (place.IsRock && (found.Count > 0 || successes == 0)) // a clue is neither
            ITalk.Current?.RandomChat(found.Count > 0 ? ChatCategory.MiningSuccess : ChatCategory.MiningFailure, TalkChance);
        if (clues == MaxClues)
            StatsCenter.AllSearchCluesFound();
        return found;
    }

    private static bool Take(Secret secret)
    {
        const string source = "investigate";
        switch (secret.Type)
        {
            case Secret.SecretType.gold:
                Purse.Current.GainGold(secret.Amount);
                StatsCenter.PartyGainedGold(new(secret.Amount, source, "gold", 1));
                break;
            case Secret.SecretType.recipe:
                Journey.Current.AddRecipeUnlocked(secret.Parameter);
                break;
            case Secret.SecretType.treasure when secret.GetItem() is { } item:
                Bag.Current.AddItemToInventory(item, secret.Amount, ignoreNotice: true); // it is seen first
                StatsCenter.PartyGainedNewItem(item, secret.Amount);
                StatsCenter.PartyGainedItem(item, source, secret.Amount);
                break;
            default:
                Log.Error($"Secret {secret.SecretKey} is a {secret.Type}, which nobody can find");
                return false;
        }

        Journey.Current.AddSecretFound(secret.SecretKey);
        return true;
    }
}
