/*
 * Fights battles put together at random and expects each to end and leave nothing behind.
 * Every_battle_comes_to_an_end calls Fight for a row of seeds; it builds party, place and
 * monsters, and lets Act decide each turn, with Aim for skills that want a target and Pockets for
 * items. The_table_always_becomes_free_again instead runs the game with its screens, has Disturb
 * interrupt it, and uses AwaitTable to see that the next battle could start. The choices of a case
 * come from one Dice made from its seed, so adding, removing or reordering a choice changes what
 * each seed plays.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Whatever meets whatever, wherever: each battle comes to an end, and nothing fails on the way.</summary>
public sealed class RandomBattleTests
{
    /// <summary>
    /// In game seconds. The pauses that TestGame.Fight skips count towards it.
    /// </summary>
    private const float MostSeconds = 3600;
    /// <summary>
    /// In rounds. Beyond it the party does nothing but try to run, so that two sides who cannot
    /// beat each other still come to an end.
    /// </summary>
    private const int LongestStand = 30;

    /// <summary>For a long search: how many battles each case fights.</summary>
    private static readonly int Battles = int.TryParse(Environment.GetEnvironmentVariable("RANDOM_BATTLES"), out var count) ? count : 40;

    /// <summary>
    /// Filtered anew at each use. Summons of the player and the KingCookieSubCharacter are left
    /// out, so neither is drawn as an enemy.
    /// </summary>
    private static List<Character> Enemies =>
        GameLibrary.Instance.MonsterTypes.FindAll(static monster => monster is MonsterCharacter and not PlayerSummon and not KingCookieSubCharacter);

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Every_battle_comes_to_an_end(int group)
    {
        // Each group has a range of its own: with 40 battles, group 2 plays the seeds 2000000 to
        // 2000039. A failure names its seed, which can then be played alone.
        for (var seed = group * 1_000_000; seed < (group * 1_000_000) + Battles; seed++)
            Fight(seed);
    }

    /// <summary>Screens, dialogs, ambushes, new campaigns and a closing window come at the worst of moments.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_table_always_becomes_free_again(int seed)
    {
        using var game = new TestGame().RollFreely(seed);
        // Disturb may start a battle while another one runs, which is what this complaint is
        // about.
        game.Expected.Add("A battle runs already");
        var choice = new Dice(seed);
        game.Scene.Provide<IBattleMenu>(new AutoPlayer());
        game.StartGame();
        // Either 0 or 1. Disturb changes it when it moves on to a new campaign.
        var slot = 0;
        GameManager.Instance.CreateNewGame(slot);
        for (var i = 0; i < Battles; i++)
        {
            // Nothing is started before the table is free, so a battle that hangs is reported
            // under the number of the one waiting behind it.
            AwaitTable(game, $"{i} of {seed}");
            Log.Info($"Battle {i}");
            var place = choice.Pick(GameLibrary.Instance.Places.FindAll(static place => place.Monsters.Count > 0));
            Journey.Current.ChangePlace(place.Name, changeMusic: false, forceChange: true);
            // About half of the battles take two monsters from the whole library, possibly the
            // same one twice, instead of those that live here.
            if (choice.Next(0, 2) == 0)
                Journey.Current.CurrentPlace!.Monsters = [choice.Pick(Enemies).Name, choice.Pick(Enemies).Name]; // just entered
            // A lost battle or Disturb can leave the whole party dead, so everyone is raised
            // before the next one. Healing comes last, when the level is set and nobody counts as
            // dead.
            foreach (var member in Party.Current.Players.Values)
            {
                (member.IsDead, member.Level) = (false, choice.Next(1, 20));
                member.FullHeal();
            }

            BattleManager.Instance!.StartRandomEncounter("", choice.Range(0.1f, 1.5f)); // part of every game
            for (var pranks = choice.Next(0, 4); pranks > 0; pranks--)
            {
                Pass(game, choice.Range(0, 12));
                Disturb(choice, ref slot);
            }
        }

        // The loop waits only ahead of each battle, so the last one needs a wait of its own.
        AwaitTable(game, $"the last of {seed}");
    }

    /// <summary>
    /// Plays one prank. A number whose condition does not hold matches no case, and nothing
    /// happens.
    /// </summary>
    private static void Disturb(Dice choice, ref int slot)
    {
        var screens = ScreenHelper.Instance;
        var isFighting = screens.CurrentPanelState == PanelStates.BattleMode; // the bar with its buttons is closed at other times
        switch (choice.Next(0, 9))
        {
            case 0:
                GameManager.Instance.ExitGame(save: choice.Next(0, 2) == 0);
                // Switches between 0 and 1. The other slot may still hold a campaign from an
                // earlier prank, so its save is deleted before a new one is made there.
                slot = 1 - slot;
                SaveManager.Instance.DeleteSave(slot);
                GameManager.Instance.CreateNewGame(slot);
                break;
            case 1:
                BattleManager.Instance?.StartBattle(0);
                break;
            case 2:
                BattleManager.Instance?.StartRandomEncounter("", 0.5f);
                break;
            case 3:
                screens.Trigger(PanelStates.Background);
                break;
            case 4:
                screens.Trigger(PanelStates.Settings);
                break;
            case 5 when isFighting:
                screens.Trigger(PanelStates.Handbook);
                break;
            case 6 when isFighting:
                screens.Trigger(PanelStates.CharacterSheet);
                break;
            case 7:
                Devices.Current.Window.Close();
                break;
            case 8:
                // The whole party falls at once, whether or not a battle is running.
                foreach (var character in Party.Current.GetAllCharacters())
                    character.ApplyDamage(9999, armorPiercing: true);
                break;
        }
    }

    // As an impatient player: whatever is open is closed.
    private static void AwaitTable(TestGame game, string which)
    {
        // Gives up after 600 game seconds, looked at every two seconds.
        for (var seconds = 0f; seconds < 600; seconds += 2)
        {
            Pass(game, 2);
            var state = ScreenHelper.Instance.CurrentPanelState;
            // Free means all of this at once: no battle, a master who is available, and one of the
            // two screens from which play goes on. A battle that is over but still shows its
            // victory is not enough.
            if (BattleManager.Instance is { InBattle: false } && MasterManager.Instance is { IsAvailable: true } && state is PanelStates.Background or PanelStates.DungeonMasterMenu)
                return;
            // During a battle no key is struck, as the battle has to end by itself.
            if (state != PanelStates.BattleMode)
                game.Strike(Key.Escape);
        }

        Assert.Fail($"Battle {which} holds the table up: {ScreenHelper.Instance.CurrentPanelState}, turn of {BattleManager.Instance?.ActiveCharacter}, round {BattleManager.Instance?.Initiative.RoundNumber}.");
    }

    private static void Pass(TestGame game, float seconds)
    {
        // Goes in small frames, about 40 for two seconds, so that timers and animations run in
        // steps as they would in play. Zero seconds give no frame at all.
        for (var left = seconds; left > 0; left -= 0.05f)
            game.Scene.Frame(0.05f);
    }

    /// <summary>
    /// One whole battle from one seed. Setup comes first, then the fight, then a look at what is
    /// left over.
    /// </summary>
    private static void Fight(int seed)
    {
        using var game = new TestGame().RollFreely(seed);
        var library = game.UseContent();
        var choice = new Dice(seed);
        // TestGame.Fight starts the battle itself and takes a lowered InBattle for its end, so the
        // flag has to be down beforehand.
        var battle = game.Battle;
        (battle.InBattle, battle.Seed) = (false, seed);
        if (choice.Next(0, 4) == 0)
            game.Scene.Provide(new DelayManager());

        // Classes without skills are left out, as Act would seldom have anything but a plain
        // attack for them.
        var classes = library.PlayerClasses.FindAll(static type => type.Skills.Count > 0);
        var level = choice.Next(1, 25);
        for (var members = choice.Next(1, 6); members > 0; members--)
            game.Member(choice.Pick(classes), level);
        Journey.Current.ChangePlace(choice.Pick([.. library.Places]).Name, changeMusic: false);
        game.Command(member => Act(game, choice, member));
        game.Scene.Provide<IItemMenu>(new Pockets(choice));
        // About every third battle has one more terrain effect, possibly one the place has
        // already. It is added after ChangePlace, which decides what CurrentPlace is.
        if (choice.Next(0, 3) == 0)
            Journey.Current.CurrentPlace!.TerrainEffects = [.. Journey.Current.CurrentPlace.TerrainEffects, choice.Pick([.. library.TerrainEffects])]; // just entered

        List<string> names = [];
        for (var count = choice.Next(1, 8); count > 0; count--)
        {
            var template = choice.Pick(Enemies);
            // A negative result means that the monster was not placed. It is then left out of the
            // names, so the report lists only who really fights.
            if (MonsterManager.Current.AddMonster(template) >= 0)
                names.Add(template.Name);
        }

        MonsterManager.Current.UpdateAllPositions(sort: true);
        var what = $"battle {seed} in {Journey.Current.Place} at level {level} with {string.Join(", ", names)}";
        try
        {
            game.Fight(MostSeconds, what);
            // TestGame.Fight has already made sure that the battle is over. What follows asks
            // whether it ended properly: with an outcome, an empty table, no summon under way and
            // no complaint in the log.
            Assert.True(battle.Outcome != BattleOutcome.None, "It has no outcome.");
            Assert.Equal(0, MonsterManager.Current.MonsterCount);
            Assert.Equal(0, battle.ResolvingSummons);
            game.CheckLog();
        }
        catch (Exception error) when (!error.Message.StartsWith("In ", StringComparison.Ordinal))
        {
            // Adds the seed and the state of the battle to whatever went wrong. A message that
            // starts with "In " passes the filter untouched, so none is wrapped twice.
            Assert.Fail($"In {what}: round {battle.Initiative.RoundNumber}, {battle.ActiveCharacter} with {(battle.ActiveCharacter as PlayerCharacter)?.SelectedSkill}: {error.Message}");
        }
    }

    /// <summary>
    /// Plays one turn of a party member. Each way through has to end the turn or leave it to
    /// something that does, or the battle would stand still.
    /// </summary>
    private static void Act(TestGame game, Dice choice, PlayerCharacter member)
    {
        var formation = MonsterManager.Current;
        if (game.Battle.Initiative.RoundNumber > LongestStand || choice.Next(0, 100) == 0)
        {
            member.StartRun();
            return;
        }

        // 0 takes cover, 1 uses an item, and 2 to 6 use a skill. From 7 on, or when no skill can
        // be used, the turn goes on to the attack below.
        switch (choice.Next(0, 10))
        {
            case 0:
                member.StartCover(endTurn: true);
                return;
            case 1:
                member.StartUseItem();
                return;
            case < 7 when member.Skills.FindAll(skill => skill.IsActivable && member.CanUseSkill(skill)) is { Count: > 0 } skills:
                var skill = choice.Pick(skills);
                member.StartUseSkill(skill);
                // A skill that needs no target, or has ended the turn already, must not be aimed
                // any more.
                if (!member.EndTurn && member.WaitingForTarget)
                    Aim(game, member);
                return;
        }

        // Without a chosen skill, the message alone makes the member attack. If nobody can be
        // targeted, cover ends the turn instead.
        if (formation.GetFirstTargetableMonster() is { } monster)
            Messenger.Send(new MessageChooseMonster(monster.SeatIndex));
        else
            member.StartCover(endTurn: true);
    }

    // At the first who will do; a skill that suits nobody is given up.
    private static void Aim(TestGame game, PlayerCharacter member)
    {
        if (MonsterManager.Current.GetFirstTargetableMonster() is { } monster)
            Messenger.Send(new MessageChooseMonster(monster.SeatIndex));
        // WaitingForTarget is asked again before each message, so nothing more is sent once
        // somebody was accepted.
        foreach (var other in Party.Current.Players.Values)
        {
            if (member.WaitingForTarget)
                Messenger.Send(new MessageChoosePlayer(other.SeatIndex));
        }

        if (!member.WaitingForTarget)
            return;
        // Nobody was accepted. The skill is taken back first, and cover then ends a turn that
        // would otherwise wait for ever.
        member.StartUseSkill(null);
        member.StartCover(endTurn: true);
    }

    /// <summary>Every pocket holds everything.</summary>
    private sealed class Pockets(Dice choice) : IItemMenu
    {
        public IEnumerator<Wait> UseItem(PlayerCharacter user)
        {
            yield return Wait.NextFrame;
            // Picks from the library and not from the bag, so an item need not be owned.
            var item = choice.Pick(GameLibrary.Instance.Items.FindAll(static item => item is { ItemType: ItemType.Usable, UsableInsideBattle: true }));
            Character? target = item.TargetType switch
            {
                ItemTargetType.TargetEnemies => MonsterManager.Current.GetRandomAliveMonster(),
                ItemTargetType.TargetSelf => user,
                _ => choice.Pick([.. Party.Current.Players.Values]),
            };
            // No living monster is left to use it on. UsedItem stays as it was, so the turn does
            // not count as spent on an item.
            if (target is null)
                yield break;
            item.UseItem(user, target, showFX: true);
            user.UsedItem = true;
        }
    }
}
