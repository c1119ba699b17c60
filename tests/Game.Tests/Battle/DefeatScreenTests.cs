/*
 * Checks what a beaten party is told: the price on the defeat screen and the list in
 * Hindsight.Advice. The first test kills the party and opens the screen, while the others only
 * prepare health, bag, gold, chairs or opponent and read the list directly. Expected texts are
 * fetched by key from Texts.Current, so the tests follow changes in wording.
 */
namespace FiveChairs.Game.Tests;

public class DefeatScreenTests
{
    [Theory]
    [InlineData(1, 2, "Defeat_Hint_Free")]
    [InlineData(1, 4, "Defeat_Hint")] // 150 gold
    [InlineData(4, 4, "Defeat_Hint")]
    [InlineData(4, 4, "Defeat_Hint", true)]
    public void Whoever_lost_is_told_the_least_price_unless_there_is_none(int level, int other, string hint, bool isForListening = false)
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Shared!.OwedByMerchant[SpecialAdRewards.Resurrect] = isForListening ? 1 : 0;
        var members = Party.Current.Players.Values;
        (members[0].Level, members[1].Level) = (level, other);
        members.ToList().ForEach(static member => member.Die());
        ScreenHelper.Instance.Trigger(PanelStates.Defeat);
        game.Advance(1);
        var said = Texts.Current.Get(hint, Texts.DefaultSheet, "150", Helper.GoldToHuman(SaveManager.Shared!.Gold));
        // If the merchant owes a resurrection, the sentence about the price must be missing;
        // otherwise a visible label has to contain it.
        Assert.Equal(!isForListening, game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(label => label.Text.Contains(said, StringComparison.Ordinal)));
    }

    /// <summary>
    /// The advice is expected in just this order. Rows without any give an empty array, so nothing
    /// at all may be said there.
    /// </summary>
    [Theory]
    [InlineData(0.4f, false, "", "Defeat_Hint_Tired", "Defeat_Hint_Hungry")]
    [InlineData(1, true, "Carrot", "Defeat_Hint_Points", "Defeat_Hint_Uneaten")]
    [InlineData(1, false, "Carrot", "Defeat_Hint_Uneaten")]
    [InlineData(1, false, "Wake-Up Pancake")]
    [InlineData(1, false, "Fortune Cookie")]
    [InlineData(1, true, "Rusty Rapier", "Defeat_Hint_Unworn", "Defeat_Hint_Points", "Defeat_Hint_Hungry")]
    public void Whoever_lost_learns_what_to_do_better(float health, bool hasPoints, string food, params string[] advice)
    {
        using var game = new TestGame().StartCampaign();
        Bag.Current.ItemInventory.Clear();
        if (food.Length > 0)
            Bag.Current.AddItemToInventory(TestGame.Thing(food), 1);
        foreach (var member in Party.Current.Players.Values)
        {
            // All the work is done in the condition: it raises the first skill that isn't at its
            // maximum until no points or no such skills are left. With hasPoints it stops at once
            // and the points remain.
            while (!hasPoints && member.Skills.Find(static skill => !skill.IsMaxLevel) is { } skill && member.UpgradeSkill(skill))
            {
            }

            member.SetHealth((int)(health * member.MaxHP), instant: true);
        }

        MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster("Rat")!);
        BattleManager.Instance!.StartBattle(0);
        string[] known = ["Defeat_Hint_Tired", "Defeat_Hint_Unworn", "Defeat_Hint_Points", "Defeat_Hint_Uneaten", "Defeat_Hint_Hungry"];
        // Turns each piece of advice back into its key. Placeholders are already filled in, so
        // only the text after the last brace is compared: of "{0} is tired" that is " is tired".
        // First throws on advice that matches no key.
        Assert.Equal(advice, Hindsight.Advice.Select(told => known.First(key => told.EndsWith(Texts.Current.Get(key).Split('}')[^1], StringComparison.Ordinal))));
    }

    [Theory]
    [InlineData(0, "Defeat_Hint_Chairs")]
    [InlineData(-1, "")] // no gold for it
    [InlineData(-1, "Master_FriendWaits", 1)]
    public void Whoever_lost_beside_free_chairs_learns_of_them(int change, string hint, int guests = 0)
    {
        using var game = new TestGame().StartWithParty(guests);
        Party.Current.Players.Remove(3);
        Party.Current.Players.Remove(4);
        SaveManager.Instance.SharedSave.Gold = Recruiting.UsualCost + change;
        // Keeps those of the two keys whose finished text is among the advice; other advice is
        // ignored. If both were given, the joined string would match no row.
        string[] known = [.. ((string[])["Defeat_Hint_Chairs", "Master_FriendWaits"]).Where(static key => Hindsight.Advice.Contains(Texts.Current.Get(key, Texts.DefaultSheet, Helper.GoldToHuman(Recruiting.UsualCost))))];
        Assert.Equal(hint, string.Concat(known));
    }

    [Theory]
    [InlineData("Forest Dragon")]
    [InlineData("King Cookie")] // in pieces
    public void Whoever_lost_to_a_boss_learns_his_weakness_first(string boss)
    {
        using var game = new TestGame().StartCampaign();
        MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster(boss)!);
        BattleManager.Instance!.StartBattle(0);
        Assert.Equal(Texts.Current.Get($"Boss_Hint_{boss}", "Monsters"), Hindsight.Advice.First());
    }
}
