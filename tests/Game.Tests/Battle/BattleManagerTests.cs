/*
 * Follows battles through their beginning, their outcome and the return to the table, including
 * starts that are refused and battles cut short. Some tests use StartFight, which brings a
 * campaign party against named monsters, others use Table and seat both sides themselves. Battles
 * run over many frames, so tests wait with Until, Finish or Fight and then compare Outcome,
 * InBattle, the screen and the monsters that are left. What has to survive is read from the save
 * after the window was closed.
 */
namespace FiveChairs.Game.Tests;

/// <summary>From the first step of a battle to the last: it ends as it should, and the table is free for the next.</summary>
public sealed class BattleManagerTests
{
    private static BattleManager Battle => BattleManager.Instance!; // part of every game

    private static MonsterManager Formation => MonsterManager.Current;

    [Fact]
    public void Going_elsewhere_in_the_middle_of_a_turn_ends_the_battle_without_an_outcome()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Until(static () => !Battle.InBattle, "the table", 1);
        Assert.Equal((BattleOutcome.None, 0, PanelStates.Background), (Battle.Outcome, Formation.MonsterCount, ScreenHelper.Instance.CurrentPanelState));
        Assert.All(Party.Current.Players.Values, static member => Assert.False(member.MyTurn));
        // A new battle that reaches the command menu proves that nothing of the broken one is left
        // to block it.
        Formation.AddMonster(GameLibrary.Instance.GetMonster("Rat")!);
        Battle.StartBattle(0);
        game.AwaitMenu();
    }

    [Fact]
    public void A_second_battle_waits_for_no_end_but_is_refused()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        // Announces the text with which the battle manager turns a second start down.
        game.Expected.Add("A battle runs already");
        var first = Battle.ActiveCharacter;
        Battle.StartBattle(0);
        game.Finish(Battle.RandomEncounter("", 1), 1);
        // Neither attempt has changed whose turn it is or added to the bat and the rat.
        Assert.Equal((first, 2), (Battle.ActiveCharacter, Formation.MonstersAlive));
        Assert.True(TestGame.Menu.IsActiveInScene);
    }

    [Fact]
    public void Nobody_falls_upon_a_party_that_lies_on_the_floor()
    {
        using var game = new TestGame().StartCampaign();
        Party.Current.Players.Values.ToList().ForEach(static member => member.Die());
        game.Finish(Battle.RandomEncounter("", 1), 1);
        // With nobody standing no monsters are set up, and the table is free at once.
        Assert.Equal((0, true), (Formation.MonsterCount, TableState.Current!.IsAvailable));
    }

    [Fact]
    public void When_nobody_else_is_left_whoever_hides_is_beaten()
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        var party = Party.Current.Players.Values;
        // Only the first member stays up, so when it hides the monsters have nobody to aim at.
        party.Skip(1).ToList().ForEach(static member => member.Die());
        game.Command(member =>
        {
            TestGame.Thing("Large Cardboard Box").UseItem(member, member, showFX: false);
            member.EndTurn = true;
        });
        Formation.AddMonster(GameLibrary.Instance.GetMonster("Boar")!);
        Battle.StartBattle(0);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Defeat, "the defeat, which isn't the end of the game: one will be up again");
        // Lost although one member still lives: hiding alone doesn't keep a battle going.
        Assert.Equal(BattleOutcome.Lost, Battle.Outcome);
        game.Advance(2);
        Assert.Contains(game.Scene.Root.AllBelow<Label>(hiddenToo: false), static label => label.Text.StartsWith(Texts.Current.Get("Defeat_Hint_Hiding"), StringComparison.Ordinal));
        game.Strike(Key.Escape);
        game.Until(static () => !Battle.InBattle, "the table");
        Assert.Equal(1, Party.Current.PlayersAlive());
    }

    [Theory]
    [InlineData(false, "I’m back!")]
    [InlineData(true, "")] // raised for this battle alone
    public void Only_who_lives_comes_out_from_under_the_table(bool isDead, string said)
    {
        using var game = new TestGame().StartCampaign();
        game.UseLines("Chat_FearOff_1,I’m back!,Player");
        (Party.Current.Players.Values[0].IsFeared, Party.Current.Players.Values[0].IsDead) = (true, isDead);
        // Ending the battle takes the fear from the living and the dead, but only a living member
        // speaks. With no line used, the joined text is empty.
        Battle.EndBattle();
        Assert.Equal((said, false), (string.Concat(TestGame.Chat.UsedChatsInCurrentScene), Party.Current.Players.Values[0].IsFeared));
    }

    [Fact]
    public void Who_leaves_the_campaign_before_the_attackers_are_seen_is_followed_by_nobody()
    {
        using var game = new TestGame().StartCampaign();
        Battle.StartRandomEncounter("", 0.5f);
        // Shorter than the attackers need to appear, which the next check makes sure of, so the
        // campaign is left while the encounter is still on its way.
        game.Advance(0.3f);
        Assert.False(Battle.InBattle);
        GameManager.Instance.ExitGame(save: true);
        // Time enough for the encounter to start if leaving had not called it off.
        game.Advance(3);
        Assert.Equal((false, PanelStates.MainMenu), (Battle.InBattle, ScreenHelper.Instance.CurrentPanelState));
    }

    [Fact]
    public void When_the_terrain_fells_both_sides_at_once_the_battle_is_lost()
    {
        using var game = Table();
        game.Member();
        game.Monster();
        Journey.Current.ChangePlace("Place_Forest", changeMusic: false);
        // 9999 is more than either side can bear, so both fall from the same effect and no side is
        // left to win.
        Journey.Current.CurrentPlace!.TerrainEffects = [new() { Name = "Doom", DamageAll = 9999 }];
        game.Fight(10, "the end of all");
        Assert.Equal(BattleOutcome.Lost, game.Battle.Outcome);
    }

    [Fact]
    public void Whoever_falls_as_a_round_begins_has_no_turn_any_more()
    {
        using var game = Table();
        var member = game.Member();
        // Strikes in every round, but spares the party. It does no damage until the first command
        // arms it.
        var storm = new TerrainEffect { Name = "Storm", EveryRound = true, Chance = 100, DoNotAffectCharacters = true };
        var commands = 0;
        game.Command(hero =>
        {
            commands++;
            storm.DamageAll = 9999;
            hero.StartCover(endTurn: true);
        });
        game.Monster();
        Cheats.PlayersAlwaysGoFirst = true;
        Journey.Current.ChangePlace("Place_Forest", changeMusic: false);
        Journey.Current.CurrentPlace!.TerrainEffects = [storm];
        game.Fight(60, "the storm");
        // In round 1 the hero commands once and arms the storm. As round 2 begins the storm fells
        // the monster, and the battle is won before the hero is asked again: one command, two
        // rounds.
        Assert.Equal((BattleOutcome.Won, 1, 2), (game.Battle.Outcome, commands, game.Battle.Initiative.RoundNumber));
        Assert.False(member.IsDead);
    }

    [Fact]
    public void What_was_won_is_safe_before_it_is_shown()
    {
        using var game = new TestGame().StartFight("Rat");
        var gold = SaveManager.Instance.SharedSave.Gold;
        Formation.GetFirstTargetableMonster()!.ApplyDamage(9999, armorPiercing: true); // the rat
        game.Until(static () => Battle.Outcome == BattleOutcome.Won, "the victory");
        // The window closes in the gap between the decision and the victory screen, so a reward
        // given only by that screen would be missing from the save.
        Assert.NotEqual(PanelStates.Victory, ScreenHelper.Instance.CurrentPanelState);
        Devices.Current.Window.Close();
        Assert.All(SaveManager.Instance.CampaignSave!.TableCharacters, static member => Assert.True(member.XP > 0)); // in a campaign
        Assert.True(SaveManager.Instance.SharedSave.Gold > gold);
    }

    [Fact]
    public void A_lost_battle_cannot_be_undone_by_closing_the_window()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        foreach (var member in Party.Current.Players.Values)
            member.ApplyDamage(9999, armorPiercing: true);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState is PanelStates.Defeat or PanelStates.GameOver, "the defeat", 10);
        Devices.Current.Window.Close();
        // The save already holds the fallen party, so loading it doesn't bring back the state from
        // before the fight.
        Assert.All(SaveManager.Instance.CampaignSave!.TableCharacters, static member => Assert.True(member.IsDead)); // in a campaign
    }

    [Fact]
    public void An_effect_that_never_ends_holds_nobody_up()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        // The battle gives up waiting for the effect and says so with this text.
        game.Expected.Add("The battle goes on without");
        EffectTemplates.Current!["endless"] = new Effect { Name = "endless" };
        var done = game.Run(Battle.ApplyTerrainEffect(new() { Name = "Endless", Effect = "endless", EveryRound = true }, isTutor: true));
        game.Until(() => done.IsDone, "the effect", 15);
        // The removed effect leaves the scene by the next frame.
        game.Frame();
        Assert.DoesNotContain(ScreenHelper.Instance.GetScreen("Panel-CombatEffects")!.AllBelow<Effect>(), static effect => effect.Name == "endless");
    }

    private static TestGame Table()
    {
        var game = new TestGame().RollFreely();
        game.UseContent();
        // A battle that counts as running would make the manager refuse the one a test starts.
        game.Battle.InBattle = false;
        return game;
    }
}
