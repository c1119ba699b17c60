/*
 * Plays chosen dungeon events with the game's own content and checks what they do to health, gold,
 * bag, map, traps and table talk. The usual path is Begin, which enters a dungeon and finishes its
 * first room, then Meet, which puts events into a neighbouring room, walks in and waits until the
 * party can go on. Results are then read from the party, the dungeon and the save, largely through
 * static instances, so the game must still be running. Outcome turns tag text into an event, the
 * dice given to Begin settle who fails, and Listener takes the place of the talk to record it. A
 * few tests look at the catalogue or the trap sheet without playing a room.
 */
namespace FiveChairs.Game.Tests;

public class RoomEventTests
{
    [Fact]
    public void What_is_said_in_empty_rooms_comes_back_only_when_all_was_said()
    {
        using var game = new TestGame().StartCampaign().RollFreely();
        var lines = DungeonEventsContainer.Instance;
        // Each round draws as many lines as there are and all must differ; the second round shows
        // that the supply begins anew. With 3 lines, draws 1 to 3 differ among themselves, and so
        // do draws 4 to 6. An earlier draw from this list would shift the rounds.
        for (var round = 0; round < 2; round++)
            Assert.Equal(lines.EmptyRoomChats.Count, lines.EmptyRoomChats.Select(_ => lines.Pick(lines.EmptyRoomChats)).Distinct().Count());
    }

    [Fact]
    public void A_trap_hurts_who_fails_and_remembers_them_by_chair()
    {
        using var game = Begin(out var dungeon, failing: [0, 2, 4]);
        var party = Party.Current.Players;
        party[0]!.SetHealth(1, instant: true); // dies of it: nobody may take its place
        Meet(game, dungeon, DungeonEventsContainer.Instance.Traps[0].Clone());

        // The order of the divisions matters, as whole-number division drops the remainder: at
        // level 5 it is 25 * 85 = 2125, then 425, then 38.
        var damage = 25 * (60 + (5 * dungeon.Level)) / 5 / 11;
        // Chairs 1 and 3 pass and stay at full health, 2 and 4 lose the damage. Chair 0 is checked
        // apart, because it had just 1 health to lose.
        Assert.Equal([0, -damage, 0, -damage], new[] { 1, 2, 3, 4 }.Select(chair => party[chair]!.HpTarget - party[chair]!.MaxHP));
        Assert.True(party[0]!.HpTarget == 0);
        // The dead member's chair stays listed. Had the failures been matched to the living by
        // position after the damage, they would have slipped to other chairs.
        Assert.Equal([0, 2, 4], dungeon.PendingConditions.Single().Chairs.Order());
    }

    [Fact]
    public void A_trap_does_nothing_to_whoever_is_immune_to_it()
    {
        // Both chairs fail the roll, so the skill given to chair 0 is all that can make a
        // difference between them.
        using var game = Begin(out var dungeon, failing: [0, 1]);
        var party = Party.Current.Players;
        party[0]!.Skills.Add(new() { Name = "Iron Stomach", LearntLevel = 1, ImmuneCondition = Condition.ConditionType.Poison });
        Meet(game, dungeon, DungeonEventsContainer.Instance.Traps[0].Clone()); // poison
        Assert.Equal((true, false), (party[0]!.HpTarget == party[0]!.MaxHP, party[1]!.HpTarget == party[1]!.MaxHP));
        Assert.Equal([1], dungeon.PendingConditions.Single().Chairs);
    }

    [Fact]
    public void What_saves_from_an_ailment_saves_from_its_traps()
    {
        using var game = new TestGame();
        game.UseContent();
        // Traps are numbered from 1 without gaps, since the first missing number ends the loop.
        for (var i = 1; Texts.Current.Has($"Trap_{i}_Attributes", DungeonEventsContainer.Sheet); i++)
        {
            var pieces = DungeonEventsContainer.Pieces(Texts.Current.Get($"Trap_{i}_Attributes", DungeonEventsContainer.Sheet));
            // Piece 2 names the ailment and piece 0 the attribute rolled against the trap.
            // Ailments without a roll are skipped, and the trap's number is part of the comparison
            // so that a failure tells which one it was.
            if (GameLibrary.Instance.FindCondition(pieces[2])!.AttributeRoll is not Condition.AttributeRollType.None and var roll) // a trap names one
                Assert.Equal((i, $"{roll}"), (i, pieces[0]));
        }
    }

    [Fact]
    public void Who_fails_one_of_two_equal_traps_is_spared_in_the_next_battle()
    {
        using var game = Begin(out var dungeon);
        var rolls = 0;
        // Five living members roll per trap, so rolls 0 to 4 belong to the first trap, where
        // chairs 0 and 2 fail, and the later ones to the second, where 0 and 1 fail. Chair 0 alone
        // fails both and keeps the condition. Set after Begin, so that the first room uses up no
        // rolls.
        game.Scene.Provide<IPartyDice>(new TestGame.PartyDice(chair => rolls++ < 5 ? chair is not (0 or 2) : chair is not (0 or 1)));
        var trap = DungeonEventsContainer.Instance.Traps[0];
        Meet(game, dungeon, trap.Clone(), trap.Clone());
        Assert.Equal([0], dungeon.PendingConditions.Single().Chairs);
    }

    /// <summary>
    /// A single number serves as both borders, so [Gold][30] pays exactly 30. The last two rows
    /// show that other tags leave the gold as it was.
    /// </summary>
    [Theory]
    [InlineData("[Gold][10][20]", 10, 20)]
    [InlineData("[Gold][30]", 30, 30)]
    [InlineData("[XP][50]", 0, 0)]
    [InlineData("[Nothing]", 0, 0)]
    public void Gold_lies_between_its_borders(string reward, int least, int most)
    {
        using var game = Begin(out var dungeon);
        // Read after Begin, so that gold from the first room does not count.
        var before = SaveManager.Instance.SharedSave.Gold;
        Meet(game, dungeon, Outcome(reward));
        Assert.InRange(SaveManager.Instance.SharedSave.Gold - before, least, most);
    }

    [Fact]
    public void Rewards_heal_hurt_show_the_map_and_end_the_traps()
    {
        // Everybody fails, so at the end of the test nothing but the removal of the traps can keep
        // the last one from hurting.
        using var game = Begin(out var dungeon, failing: [0, 1, 2, 3, 4]);
        var mira = Party.Current.Players[0]!;
        Meet(game, dungeon, Outcome("[Damage][40]"), Outcome("[DamageEnergy][30]"));
        Assert.Equal((-40, -30), (mira.HpTarget - mira.MaxHP, mira.MpTarget - mira.MaxMP));
        // Health goes from -40 to -15. Energy lacks 30 and is offered 99, but stops at its
        // maximum, hence the 0 below.
        Meet(game, dungeon, Outcome("[Heal][25]"), Outcome("[HealEnergy][99]"), Outcome("[ShowMap]"), Outcome("[RemoveTraps]"), Outcome("[Item][Carrot][3]"));
        Assert.Equal((-15, 0), (mira.HpTarget - mira.MaxHP, mira.MpTarget - mira.MaxMP));
        Assert.True(dungeon is { ShowMap: true, TrapsRemoved: true });
        Assert.Equal(3, Bag.Current.ItemInventory[GameLibrary.Instance.FindItem("Carrot")!]); // in the content

        // This is a later room than the one that removed the traps, so the removal has to hold for
        // the dungeon and not just for its room.
        Meet(game, dungeon, DungeonEventsContainer.Instance.Traps[0].Clone());
        Assert.Equal(-15, mira.HpTarget - mira.MaxHP);
    }

    [Fact]
    public void A_party_that_a_trap_wipes_out_leaves_the_dungeon()
    {
        using var game = Begin(out var dungeon, failing: [0, 1, 2, 3, 4]);
        foreach (var member in Party.Current.Players.Values)
            member.SetHealth(1, instant: true);
        // The party never becomes free to go on here; the wait in PlayRoom ends because the
        // current place is no longer this dungeon.
        Meet(game, dungeon, DungeonEventsContainer.Instance.Traps[0].Clone());
        Assert.Equal("Place_SpawnPointVillage", Journey.Current.Place);
        Assert.Null(SaveManager.Instance.CampaignSave!.CurrentDungeon); // begun with the test
    }

    [Fact]
    public void Answers_and_rolls_lead_to_their_own_outcomes()
    {
        using var game = Begin(out _);
        var catalogue = DungeonEventsContainer.Instance;
        var queue = catalogue.Events[2];
        Assert.Equal((DungeonEventType.MultilineOption, 3), (queue.Type, queue.EventOptions.Count));
        // The counts cut the flat list of outcomes into one stretch per answer: the first leads to
        // Heal, the second to DamageEnergy or Battle, the third to Gold. Their sum must match the
        // number of outcomes.
        Assert.Equal([1, 2, 1], queue.SubEventCounts);
        Assert.Equal(["Heal", "DamageEnergy", "Battle", "Gold"], queue.SubEvents.Select(outcome => $"{outcome.Reward}"));
        var door = catalogue.Events[1];
        Assert.Equal((DungeonEventType.Roll, "Mind 1"), (door.Type, string.Join(' ', door.EventOptions)));
        Assert.Equal([1, 2], door.SubEventCounts);
        Assert.True(catalogue.Events.Count >= 25 && catalogue.Traps.Count >= 12 && catalogue.Battles.Count >= 15 && catalogue.Treasures.Count >= 12);
    }

    /// <summary>
    /// The order meant is that in which the tags are looked for, not that of the text: Gold wins
    /// though Item stands before it. Treasure counts as an item, and HealEnergy must not be taken
    /// for Heal.
    /// </summary>
    [Theory]
    [InlineData("[HealEnergy][5]", DungeonRewardType.HealEnergy)]
    [InlineData("[Item][Carrot] and [Gold]", DungeonRewardType.Gold)]
    [InlineData("[Treasure][Carrot][1]", DungeonRewardType.Item)]
    [InlineData("#!#", DungeonRewardType.None)]
    public void The_first_tag_in_order_decides_the_reward(string text, DungeonRewardType reward) =>
        Assert.Equal(reward, DungeonEventsContainer.GetEventType(text));

    [Fact]
    public void What_happened_in_a_room_is_talked_about_once_all_is_over()
    {
        using var game = Begin(out var dungeon, failing: [0]);
        var table = new Listener();
        // Takes over after Begin, so remarks about the first room are not recorded.
        game.Scene.Provide<ITalk>(table);
        var catalogue = DungeonEventsContainer.Instance;
        DungeonEvent Trap(string condition) => catalogue.Traps.First(trap => trap.SubEvents[0].Attribute1.Contains(condition, StringComparison.Ordinal)).Clone();
        // Wraps one outcome from the catalogue in an event of its own, so that no other outcome
        // can be rolled instead.
        DungeonEvent Found(ChatCategory what) => new(DungeonEventType.RandomRoll)
        {
            SubEvents = [catalogue.Events.SelectMany(static happening => happening.SubEvents).First(outcome => outcome.Occasion == what)],
        };
        (ChatCategory, DungeonEvent[])[] rooms =
        [
            (ChatCategory.DungeonTrapPoison, [Trap("Poison")]),
            (ChatCategory.DungeonTrapFire, [Outcome("[Gold][5]"), Trap("Burn")]),
            (ChatCategory.DungeonTrap, [Trap("Wound")]),
            (ChatCategory.DungeonTreasure, [catalogue.Treasures[1].Clone()]),
            (ChatCategory.DungeonHeal, [Outcome("[Heal][5000]")]),
            (ChatCategory.Master_Dungeon, [Outcome("[Heal][5]")]), // nobody is wounded any more
            (ChatCategory.Master_Dungeon, [Outcome("[HealEnergy][5]")]),
            (ChatCategory.DungeonKey, [Found(ChatCategory.DungeonKey)]),
            (ChatCategory.DungeonVendor, [Found(ChatCategory.DungeonVendor)]),
            (ChatCategory.DungeonTrapDisarm, [Outcome("[RemoveTraps]")]),
            (ChatCategory.Master_Dungeon, []),
        ];
        // The rooms share one dungeon, so their order counts: the large heal must come before the
        // small one that finds nobody wounded, and the removal of the traps after all rooms that
        // need a working trap. Comparing the last remark shows what is said once the room is over.
        foreach (var (occasion, events) in rooms)
        {
            Meet(game, dungeon, [.. events]);
            Assert.Equal(occasion, table.Occasions[^1]);
        }
    }

    [Fact]
    public void Where_the_traps_are_gone_nobody_tells_how_one_goes_off()
    {
        using var game = Begin(out var dungeon);
        var table = new Listener();
        game.Scene.Provide<ITalk>(table);
        var caught = DungeonEventsContainer.Instance.Events.SelectMany(static happening => happening.SubEvents).First(static outcome => outcome.Reward == DungeonRewardType.Trap);
        var story = new DungeonEvent(DungeonEventType.RandomRoll) { SubEvents = [caught] };
        Meet(game, dungeon, story);
        Assert.Contains(caught.Chats[0], table.Said);

        // Said keeps growing, so without this the line from the first telling would still be found
        // below.
        table.Said.Clear();
        // The removal stands before the story in the same room and must already count when the
        // story is told.
        Meet(game, dungeon, Outcome("[RemoveTraps]"), story);
        Assert.DoesNotContain(caught.Chats[0], table.Said);
        Assert.Single(DungeonEventsContainer.Instance.TrapRemovedChats.Intersect(table.Said));
    }

    [Theory]
    [InlineData("Poltergeist", ChatCategory.DungeonMonsterElite)]
    [InlineData("Polite Mummy", ChatCategory.DungeonBoss)]
    public void Whoever_a_dungeon_ends_with_is_worth_a_remark(string leader, ChatCategory occasion)
    {
        using var game = new TestGame().StartParty();
        // GoDown returns when the first room is finished. The listener comes in after that, so its
        // first remark belongs to the fight.
        var (room, table) = (game.GoDown("Place_Sewer").CurrentRoom!, new Listener()); // it has entered one
        game.Scene.Provide<ITalk>(table);
        (room.DungeonEvents, room.RoomType) = ([new(DungeonEventType.Battle) { SubEvents = [new(DungeonSubEventType.Battle) { Attribute1 = $"[Battle][{leader}]" }] }], 0);
        MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster(leader)!); // one of the game's
        BattleManager.Instance!.StartBattle(0);
        game.Until(() => table.Occasions.Count > 0, "a remark");
        Assert.Equal(occasion, table.Occasions[0]);
    }

    /// <summary>A table at which nobody needs time to talk.</summary>
    private sealed class Listener : ITalk
    {
        public List<ChatCategory> Occasions { get; } = [];

        public List<Chat> Said { get; } = [];

        public bool IsInChat => false;

        public bool IsStoryAhead => false;

        public bool IsChoosing => false;

        public bool IsAnybodyTalking => false;

        public Talk AddChat(IReadOnlyList<Chat> lines, IChatOwner? owner = null)
        {
            Said.AddRange(lines);
            return new(owner, 0);
        }

        /// <summary>
        /// Ends the talk at once, so whoever waits for it goes on. These lines do not get into
        /// Said.
        /// </summary>
        public void AddChat(IReadOnlyList<Chat> chats, Action ended) => ended();

        /// <summary>
        /// Ignores the probability and notes the occasion each time, which keeps chance out of the
        /// tests.
        /// </summary>
        public void RandomChat(ChatCategory category, float probability, int index = -1) => Occasions.Add(category);

        public void ShowRandomChat(ChatCategory category) => Occasions.Add(category);

        public void RenewRemarks()
        {
        }

        public void Abort()
        {
        }

        public void SendGuestsAway()
        {
        }

        /// <summary>
        /// A test that uses this listener must not lead to a question.
        /// </summary>
        public AsyncValue<int> Choose(Func<IReadOnlyList<string>> answers, Chat? question, int firstAnswer = 0) => throw new NotSupportedException();

        public void AskForQuest(Func<IReadOnlyList<string>> answers, bool isFake, IReadOnlyList<Chat> talk) => throw new NotSupportedException();
    }

    /// <summary>
    /// The first piece is the tag, the next two become the attributes, and missing ones become
    /// empty: [Gold][30] gives "30" and "". With a single outcome, RandomRoll leaves nothing to
    /// chance.
    /// </summary>
    private static DungeonEvent Outcome(string reward)
    {
        var pieces = DungeonEventsContainer.Pieces(reward);
        return new(DungeonEventType.RandomRoll)
        {
            SubEvents =
            [
                new(DungeonSubEventType.DungeonEvent)
                {
                    Reward = DungeonEventsContainer.GetEventType(reward),
                    Attribute1 = pieces.ElementAtOrDefault(1) ?? "", Attribute2 = pieces.ElementAtOrDefault(2) ?? "",
                },
            ],
        };
    }

    private static TestGame Begin(out Dungeon dungeon, params List<int> failing)
    {
        var game = new TestGame().RollFreely();
        // Must be set before the dungeon is entered, because the first room is already played with
        // these dice. An empty list means that nobody fails.
        game.Scene.Provide<IPartyDice>(new TestGame.PartyDice(chair => !failing.Contains(chair)));
        dungeon = game.EnterDungeon();
        game.PlayRoom(dungeon);
        return game;
    }

    /// <summary>
    /// Replaces whatever the first neighbouring room held. It returns when the party may go on or
    /// has left the dungeon, so results can be read right away.
    /// </summary>
    private static void Meet(TestGame game, Dungeon dungeon, params List<DungeonEvent> events)
    {
        var room = dungeon.CurrentRoom!.NearbyRooms[0]; // it is in one
        (room.DungeonEvents, room.RoomType) = (events, 0);
        dungeon.GoToRoom(room.RoomId);
        game.PlayRoom(dungeon);
    }
}
