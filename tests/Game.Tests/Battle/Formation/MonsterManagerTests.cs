/*
 * Checks how monsters are seated: the order in which slots fill, sorting, shielding, and what
 * death, a change of shape, pulling and a reset do to the seats. Monsters are added through the
 * game or the formation, UpdateAllPositions arranges them anew, and the slots are then read back.
 * There are seven slots, 0 at the left to 6 at the right, filled from 3 outwards. Odd slots lie
 * behind, even ones in front, and a monster behind is shielded by its two neighbours.
 */
namespace FiveChairs.Game.Tests;

public sealed class MonsterManagerTests
{
    [Fact]
    public void A_large_monster_makes_all_move_closer_to_the_middle()
    {
        using var game = new TestGame();
        var formation = MonsterManager.Current;
        game.Monster("A");
        game.Monster("B");
        Assert.Equal((3, 2), (Slot("A"), Slot("B")));
        game.Monster("Large", more: static monster => monster.Size = Character.EnemySize.L);
        formation.UpdateAllPositions(sort: false);
        // Without sorting, the order from left to right is kept: B, then A, then the large one,
        // which ends in the middle while the others each move one slot to the left.
        Assert.Equal((2, 1, 3), (Slot("A"), Slot("B"), Slot("Large")));
        // Filling begins in the middle and goes outwards in steps of 32, left before right.
        Assert.Equal([0f, -32, 32, -64, 64, -96, 96], formation.PlacesInFillOrder.Select(static place => place.Position.X));
        Assert.Equal((5, 3), (formation.TrueMaxMonsterCount, MonsterManager.GetMaxMonsters(formation.LargestMonster)));

        int Slot(string name) => formation.GetAllMonsters(includingDead: false).Find(monster => monster.Name == name)!.SeatIndex; // seated above
    }

    [Fact]
    public void Clever_ones_stand_behind_and_are_shielded_by_those_in_front()
    {
        using var game = new TestGame();
        var formation = MonsterManager.Current;
        // They join in an order unlike that of their minds, so the arrangement below can only come
        // from sorting.
        foreach (var mind in (int[])[1, 9, 2, 3])
            game.Monster($"Mind {mind}", mind: mind);
        formation.UpdateAllPositions(sort: true);
        // Minds 3 and 9 get the odd slots 1 and 3, and 1 and 2 the even slots 2 and 4. Null is an
        // empty place.
        Assert.Equal([null, "Mind 3", "Mind 1", "Mind 9", "Mind 2", null, null], formation.PlacesLeftToRight.Select(static place => place.Monster?.Name));
        Assert.False(formation.IsOpenToAttack(3));
        // Slots 2 and 4 both shield slot 3, so the first death must change nothing and only the
        // second opens it.
        formation.GetMonster(2)!.Die();
        Assert.False(formation.IsOpenToAttack(3));
        formation.GetMonster(4)!.Die();
        Assert.True(formation.IsOpenToAttack(3));
    }

    [Fact]
    public void A_change_of_shape_costs_nobody_the_seat()
    {
        using var game = new TestGame();
        var formation = MonsterManager.Current;
        var shifter = game.Monster("Large", more: static monster => monster.Size = Character.EnemySize.L);
        game.Monster("A");
        game.Monster("B");
        formation.UpdateAllPositions(sort: false);
        game.Battle.Initiative.Reset();
        // The shifter alone is in the order, so it has the turn, and its new shape must take that
        // over together with the seat.
        game.Battle.Initiative.AddCharacter(shifter);
        game.Battle.Initiative.NextTurn();
        game.Finish(game.Battle.ShapeChange(shifter, new MonsterCharacter { Name = "Small", Body = 1, Mind = 1 }));
        Assert.Equal(["A", "B", "Small"], formation.GetAllMonsters(includingDead: false).Select(static monster => monster.Name).Order());
        Assert.Equal("Small", game.Battle.ActiveCharacter?.Name);

        // Too big for the company.
        var small = (MonsterCharacter)game.Battle.ActiveCharacter!;
        // A shape that doesn't fit is refused: the small one keeps its place and its turn, and the
        // count stays at 3.
        game.Finish(game.Battle.ShapeChange(small, new MonsterCharacter { Name = "Giant", Size = Character.EnemySize.XXL }));
        Assert.Equal(small, game.Battle.ActiveCharacter);
        Assert.Equal(3, formation.MonstersAlive);
    }

    [Fact]
    public void The_boss_in_pieces_takes_no_seat_from_others()
    {
        using var game = new TestGame().RollFreely();
        var library = game.UseContent();
        var formation = MonsterManager.Current;
        for (var i = 0; i < 3; i++)
            formation.AddMonster(library.GetMonster("Rat")!);
        var boss = library.MonsterTypes.OfType<KingCookieBossCharacter>().First();
        formation.AddMonster(boss);
        // The boss himself isn't counted, only the pieces of his first phase: with four pieces it
        // would be 3 + 4 = 7.
        Assert.Equal(3 + boss.Phases[0].SubMonsters.Count, formation.MonstersAlive);
        Assert.Equal(3, formation.GetAllMonsters(includingDead: false).Count(static monster => monster.Name == "Rat"));
        formation.Reset();
        // The objects are gone from the scene only after a frame, so the search has to wait for
        // one.
        game.Frame();
        Assert.Empty(game.Scene.Root.AllBelow<KingCookieBossCharacter>());
    }

    /// <summary>The boss in pieces sorts the formation anew where his legs lie.</summary>
    [Fact]
    public void The_fallen_leave_with_the_others_however_these_were_sorted()
    {
        using var game = new TestGame();
        var fallen = game.Monster();
        game.Monster();
        fallen.Die();
        // Sorting happens with a dead one still among them; the reset must find that one as well.
        MonsterManager.Current.UpdateAllPositions(sort: true);
        MonsterManager.Current.Reset();
        game.Frame();
        Assert.Empty(game.Scene.Root.AllBelow<MonsterCharacter>());
    }

    [Fact]
    public void Others_can_be_called_to_where_somebody_fell_once_the_turn_is_over()
    {
        using var game = new TestGame().RollFreely();
        game.UseContent();
        game.Battle.InBattle = false;
        game.Member(level: 30);
        // A negative FirstFreeSlot means that no place is free.
        while (MonsterManager.Current.FirstFreeSlot >= 0)
            game.Monster();
        List<bool> hasRoom = [];
        // Runs at each turn of the member and notes two answers: full before the blows, still full
        // right after them. The third answer comes from the next turn, when the places have become
        // free. Later ones are ignored.
        game.Command(member =>
        {
            hasRoom.Add(MonsterManager.Current.FirstFreeSlot >= 0);
            MonsterManager.Current.GetAllMonsters(includingDead: false).Take(4).ToList().ForEach(static monster => monster.ApplyDamage(9999));
            hasRoom.Add(MonsterManager.Current.FirstFreeSlot >= 0);
            member.EndTurn = true;
        });
        game.Fight(60, "the end");
        Assert.Equal([false, false, true], hasRoom.Take(3));
    }

    [Fact]
    public void A_pulled_monster_stands_in_nobodys_way_if_it_can()
    {
        using var game = new TestGame().RollFreely();
        var formation = MonsterManager.Current;
        for (var i = 0; i < 4; i++)
            game.Monster($"{i}"); // in the slots 3, 2, 4, 1
        formation.GetMonster(2)!.Die();
        Assert.True(formation.CanPullToFrontRow(formation.GetMonster(3)!));
        formation.PullToFrontRow(3);
        // Of the front slots, 4 is held by monster 2, and 6 is the one with nobody living beside
        // it.
        Assert.Equal("0", formation.GetMonster(6)?.Name); // 0 and 2 would shield slot 1
    }
}
