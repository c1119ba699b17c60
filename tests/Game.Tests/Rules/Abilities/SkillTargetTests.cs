/*
 * Checks whom a skill reaches when it is aimed at one character. Monsters are counted in slots
 * over two rows, party members in chairs along the table, so the same Range value spans different
 * distances on the two sides. Most tests use a skill and read off the health who was touched; the
 * last two ask Range and TargetsInReach directly, without using the skill. Terrain and random
 * choice can change the reach, and the aim itself has to survive the use.
 */
namespace FiveChairs.Game.Tests;

public sealed class SkillTargetTests
{
    // Seven monsters stand in slots 0 to 6; even slots are the front row.
    [Theory]
    [InlineData(0, false, 3, "3")]
    [InlineData(1, false, 3, "12345")]
    [InlineData(1, false, 0, "012")]
    [InlineData(2, false, 3, "0123456")]
    [InlineData(6, false, 3, "0123456")]
    [InlineData(1, true, 3, "135")]
    [InlineData(5, true, 3, "135")]
    [InlineData(5, true, 2, "0246")]
    public void A_skill_reaches_so_many_neighbours_on_each_side(int range, bool row, int aim, string slots)
    {
        using var game = new TestGame();
        var member = game.Member();
        // Monsters don't fill the slots from left to right, so sorting by SeatIndex makes the list
        // index equal the slot; aim relies on that.
        var monsters = Enumerable.Range(0, 7).Select(i => game.Monster($"Rat {i}", level: 10, body: 4)).OrderBy(m => m.SeatIndex).ToList();
        var skill = TestGame.Skill(member, "Wave", effects: [(SkillsEnum.Damage, 1), (SkillsEnum.Range, range)]);
        skill.RowTargeting = row;
        game.RollFreely();
        game.Use(skill, monsters[aim]);
        Assert.Equal(slots, string.Concat(monsters.Where(m => m.HpTarget < m.MaxHP).Select(m => m.SeatIndex)));
    }

    /// <summary>
    /// Here one step of range is one chair: from chair 2, range 1 gives 1 to 3, where monsters
    /// would be reached two slots away.
    /// </summary>
    [Theory]
    [InlineData(SkillTargetType.TargetParty, 6, "01234")]
    [InlineData(SkillTargetType.TargetParty, 1, "123")]
    [InlineData(SkillTargetType.TargetOthers, 6, "0134")] // all but its user on chair 2
    [InlineData(SkillTargetType.TargetOthers, 1, "13")]
    public void A_skill_for_the_party_counts_chairs(SkillTargetType type, int range, string chairs)
    {
        using var game = new TestGame();
        var members = Enumerable.Range(0, 5).Select(i => game.Member($"Member {i}")).ToList();
        // Whoever is at full health couldn't show that he was healed. From 10, the 5 points make
        // HpTarget > 10 a sure sign.
        members.ForEach(m => m.SetHealth(10, instant: true));
        var skill = TestGame.Skill(members[2], "Hug", effects: [(SkillsEnum.Heal, 5), (SkillsEnum.Range, range)]);
        skill.TargetType = type;
        game.Use(skill, members[2]);
        Assert.Equal(chairs, string.Concat(members.Where(m => m.HpTarget > 10).Select(m => m.SeatIndex)));
    }

    [Fact]
    public void A_skill_stays_aimed_while_its_attacks_go_round()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        var monsters = Enumerable.Range(0, 7).Select(i => game.Monster($"Rat {i}", level: 10, body: 4)).OrderBy(m => m.SeatIndex).ToList();
        var skill = TestGame.Skill(member, "Swing", effects: [(SkillsEnum.Attack, 1), (SkillsEnum.Range, 1)]);
        skill.PerformAttack = true;
        game.Use(skill, monsters[3]);
        // Were the reach counted anew from each monster struck, slots 1 and 5 would bring in 0 and
        // 6 as well.
        Assert.Equal([1, 2, 3, 4, 5], monsters.Where(m => m.HpTarget < m.MaxHP).Select(m => m.SeatIndex));
        Assert.Same(monsters[3], member.Target);
    }

    [Fact]
    public void Random_targets_are_drawn_once_each_unless_they_may_repeat()
    {
        using var game = new TestGame(0, 0, 1, 1, 1).RollFreely(); // which of those left?
        var member = game.Member();
        var (first, second) = (game.Monster("Rat", level: 10, body: 4), game.Monster("Bat", level: 10, body: 4));
        // For random targets the range is the number of draws. Five are allowed but only two
        // monsters are there, so without repeats it ends after two hits of 10.
        var skill = TestGame.Skill(member, "Darts", effects: [(SkillsEnum.Damage, 10), (SkillsEnum.Range, 5)]);
        skill.TargetRandomEnemy = true;
        member.Senses = -2; // no criticals
        game.Use(skill, first);
        Assert.Equal((10, 10), (TestGame.Loss(first), TestGame.Loss(second)));

        skill.CanAttackSameRandomTarget = true;
        // ChildSkills[1] is the range, now 3 draws. Three more hits of 10 on top of the earlier 20
        // make 50, however they are spread.
        skill.ChildSkills[1].SkillLevelValues = [3];
        game.Use(skill, first);
        Assert.Equal(50, TestGame.Loss(first) + TestGame.Loss(second));
    }

    [Fact]
    public void Narrow_ground_keeps_the_party_from_reaching_neighbours_but_not_the_monsters()
    {
        using var game = new TestGame();
        var (member, monster) = (game.Member(), game.Monster());
        game.Battle.UseTerrainEffects = true;
        game.Battle.TerrainEffects.Add(new TerrainEffect { Name = "Ledge", LimitAttackRange = true });
        // Both aim at the same monster, so the side of the user is all that can make the ranges
        // differ.
        member.Target = monster;
        monster.Target = monster;
        Assert.Equal(0, TestGame.Skill(member, "Swing", effects: [(SkillsEnum.Range, 1)]).Range);
        Assert.Equal(1, TestGame.Skill(monster, "Howl", effects: [(SkillsEnum.Range, 1)]).Range);
    }

    [Fact]
    public void Who_is_marked_while_aiming_is_who_will_be_hit()
    {
        using var game = new TestGame();
        var member = game.Member();
        var (first, second) = (game.Monster("Rat"), game.Monster("Bat"));
        var skill = TestGame.Skill(member, "Swing", effects: [(SkillsEnum.Damage, 1), (SkillsEnum.Range, 1)]);
        Assert.Equal(2, skill.TargetsInReach(first).Count);

        game.Battle.UseTerrainEffects = true;
        game.Battle.TerrainEffects.Add(new TerrainEffect { Name = "Ledge", LimitAttackRange = true });
        // The limit has to hold for the target handed in, without help from member.Target, because
        // the marking is shown before a choice is made.
        member.Target = null; // nobody is chosen yet
        Assert.Equal([first], skill.TargetsInReach(first));
    }
}
