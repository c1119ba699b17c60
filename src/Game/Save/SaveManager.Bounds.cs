/*
 * Brings the values of loaded saves into the range the rules can handle, changing the records in
 * place. One KeepInBounds overload each serves the campaign, the shared save and the ledger. The
 * campaign's starts with KeepOnChairs, which moves surplus party members to the tavern, and then
 * goes through members, items, the secret encounter and the buffs.
 */
namespace FiveChairs.Game;

// A save can hold any number; the rules count on those that can be reached by playing.
public sealed partial class SaveManager
{
    private const int HighestLevel = 999;
    private const int MostExperience = 1_000_000_000;
    private const int MostRounds = 99;
    private const int MostChests = 10;
    /// <summary>
    /// 366 days of 1,440 minutes each, 527,040 in all.
    /// </summary>
    private const int LongestBuffMinutes = 366 * 24 * 60;

    /// <summary>Who finds no chair waits in the tavern.</summary>
    internal static void KeepOnChairs(SaveData.Campaign campaign)
    {
        var party = campaign.TableCharacters;
        // Skip and Take split the same list at the same place, so nobody is lost or doubled and
        // the order stays.
        campaign.TavernCharacters.AddRange(party.Skip(Constants.MaxPlayerCharacters));
        campaign.TableCharacters = [.. party.Take(Constants.MaxPlayerCharacters)];
    }

    private static void KeepInBounds(SaveData.Campaign campaign)
    {
        KeepOnChairs(campaign);
        campaign.NewGamePlus = Math.Clamp(campaign.NewGamePlus, 0, MostRounds);
        foreach (var member in campaign.TableCharacters.Concat(campaign.TavernCharacters))
        {
            // Only the top is capped: a negative level must get through, as MemberFrom takes it as
            // the sign to work the level out from the skills.
            member.Level = Math.Min(member.Level, HighestLevel);
            member.XP = Math.Min(member.XP, MostExperience);
            for (var i = 0; i < member.SkillLevels.Count; i++)
                member.SkillLevels[i] = Math.Clamp(member.SkillLevels[i], 0, HighestLevel);
            foreach (var worn in member.Weapons.Concat(member.Armor).Concat(member.Trinkets))
                worn.EnchantmentLevel = Math.Clamp(worn.EnchantmentLevel, 0, HighestLevel);
        }

        foreach (var item in campaign.Inventory.Concat(campaign.Stash))
            item.EnchantmentLevel = Math.Clamp(item.EnchantmentLevel, 0, HighestLevel);

        // One that runs has begun; else nothing would ever end it.
        if (campaign.CurrentSecretEncounter is { State: SecretEncounterState.None } encounter)
            encounter.State = SecretEncounterState.Started;

        // The clock may have been ahead when they began.
        var now = Clock.Current.UtcNow;
        foreach (var buff in campaign.TimedBuffs)
        {
            // A start in the future becomes now, so the buff lasts no longer than its duration
            // from here on; an earlier start stays.
            buff.StartTime = buff.StartTime < now ? buff.StartTime : now;
            buff.Duration = Math.Clamp(buff.Duration, 0, LongestBuffMinutes);
        }
    }

    private static void KeepInBounds(SaveData.General shared) => shared.Gold = Math.Max(0, shared.Gold);

    private static LedgerState KeepInBounds(LedgerState ledger)
    {
        ledger.Diamonds = Math.Max(0, ledger.Diamonds);
        ledger.VipTokens = Math.Max(0, ledger.VipTokens);
        ledger.NGPlusLevel = Math.Max(0, ledger.NGPlusLevel);
        // Goes first: with a negative count, the Clamp below would have a maximum under its
        // minimum and throw.
        ledger.UnopenedChests.RemoveAll(static chests => chests.Count < 1);
        foreach (var chests in ledger.UnopenedChests)
        {
            chests.Count = Math.Min(chests.Count, MostChests);
            // Measured against the count already capped: 12 chests with 12 forced legendaries
            // become 10 with 10.
            chests.ForcedLegendaries = Math.Clamp(chests.ForcedLegendaries, 0, chests.Count);
        }

        return ledger;
    }
}
