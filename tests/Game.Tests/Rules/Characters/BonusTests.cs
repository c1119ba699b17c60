/*
 * Pins down how a character's totals are put together from learnt skills, buffs, worn items,
 * conditions, race and level. Each test builds its own TestGame, adds a member or a monster, gives
 * it sources of bonuses and then reads a computed property such as PassiveCritical or BodyTotal.
 * The sources carry small different numbers, so a wrong total shows which of them was left out or
 * counted twice. Several tests read the same property before and after a change, which shows that
 * totals follow the current state. The last test also holds these reads to a rule of cost: once
 * warmed up, they allocate no memory.
 */
namespace FiveChairs.Game.Tests;

public sealed class BonusTests
{
    [Fact]
    public void Monsters_gain_from_buffs_alone_and_members_from_everything()
    {
        using var game = new TestGame();
        var monster = game.Monster();
        var member = game.Member();
        foreach (var character in new Character[] { monster, member })
        {
            character.AddBuff(new Buff { Name = "one", Critical = 3 }, false);
            character.AddBuff(new Buff { Name = "two", Critical = 4 }, false);
            TestGame.Skill(character, "Keen eye", effects: [(SkillsEnum.Critical, 5)]).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        }

        TestGame.Wear(member, new ItemAttribute { Type = ItemAttributeType.Critical, IntValue = 2 });
        // Both characters carry the same buffs and skill. The monster gets 3 + 4 = 7 from the
        // buffs alone; the member adds 5 from the skill and 2 from the item, which makes 14.
        Assert.Equal((7, 14), (monster.PassiveCritical, member.PassiveCritical));
    }

    [Fact]
    public void An_unlearnt_skill_gives_nothing_and_a_learnt_one_only_while_its_condition_lasts()
    {
        using var game = new TestGame();
        var member = game.Member();
        var skill = TestGame.Skill(member, "Fury", level: 0, effects: [(SkillsEnum.AttackStat, 9)]);
        skill.TriggerType = SkillTriggerType.PassiveAlwaysOn;
        skill.ActivationCondition = Condition.ConditionType.Rage;
        Assert.Equal(0, member.PassiveAttack);
        // Learning alone is not enough: the bonus stays 0 until Rage is inflicted as well, and
        // only then do the 9 points count.
        skill.LearntLevel = 1;
        Assert.Equal(0, member.PassiveAttack);
        game.Inflict(member, Condition.ConditionType.Rage);
        Assert.Equal(9, member.PassiveAttack);
    }

    [Fact]
    public void A_skill_that_acts_for_another_does_so_at_its_level()
    {
        using var game = new TestGame();
        var member = game.Member();
        var parent = TestGame.Skill(member, "Parent", level: 3, effects: [(SkillsEnum.Heal, 1)]);
        parent.ChildSkills[0].SkillLevelValues = [1, 2, 3, 4];
        parent.CallbackSkills.Add(new Skill { Name = "Child", LearntLevel = 1, ChildSkills = [new() { Skill = SkillsEnum.Heal, SkillLevelValues = [1, 2, 3, 4] }] });
        var template = parent.CallbackSkills[0];
        // The child that is found reports the parent's level 3, while its template keeps
        // LearntLevel 1. A lookup must not write the parent's level into the template.
        Assert.Equal(3, member.FindLearnedSkills(skill => skill.Name == "Child").Single().Level);
        Assert.Equal(1, template.LearntLevel);
    }

    [Fact]
    public void Heavy_armour_costs_mana_unless_one_knows_better()
    {
        using var game = new TestGame();
        var member = game.Member();
        TestGame.Wear(member, new ItemAttribute { Type = ItemAttributeType.ExtraMp, IntValue = -20 }, new ItemAttribute { Type = ItemAttributeType.ExtraHP, IntValue = -20 });
        Assert.Equal((-20, -20), (member.PassiveMaxMP, member.PassiveMaxHP));
        TestGame.Skill(member, "Runes in steel", effects: [(SkillsEnum.IgnoreArmorManaPenalty, 1)]);
        // The skill lifts only the loss of mana, from -20 to 0. The loss of health from the same
        // armour stays.
        Assert.Equal((0, -20), (member.PassiveMaxMP, member.PassiveMaxHP));
    }

    [Fact]
    public void Race_attributes_can_be_multiplied()
    {
        using var game = new TestGame();
        var member = game.Member(body: 3); // 2 for everyone, 1 of its own
        member.CharacterClass = new() { Body = 3 };
        member.CharacterRace = new() { Body = 2 };
        TestGame.Wear(member, new ItemAttribute { Type = ItemAttributeType.BonusToRacialAttribute, IntValue = 1 }, new ItemAttribute { Type = ItemAttributeType.Body, IntValue = 1 });
        // The item that multiplies counts the race's 2 once more: 3 of the member, 3 of the class,
        // 2 × 2 of the race and 1 from the other item make 11. Without it the sum would be 9.
        Assert.Equal(11, member.BodyTotal);
    }

    [Fact]
    public void Chances_combine_as_independent_ones()
    {
        using var game = new TestGame();
        var member = game.Member();
        TestGame.Wear(member, new ItemAttribute { Type = ItemAttributeType.DamageNullify, FloatValue = 0.5f });
        TestGame.Wear(member, new ItemAttribute { Type = ItemAttributeType.DamageNullify, FloatValue = 0.5f });
        // Two halves give 1 - 0.5 × 0.5 = 0.75. Adding them would give 1, and the character could
        // not be hurt at all.
        Assert.Equal(0.75f, member.GetAllPassiveBonusesMultiplicative(SkillsEnum.None, ItemAttributeType.DamageNullify));
    }

    [Fact]
    public void Frost_slows()
    {
        using var game = new TestGame();
        var member = game.Member();
        member.AddBuff(new Buff { Name = "haste", Initiative = 2 }, false);
        game.Inflict(member, Condition.ConditionType.Freeze, level: 3);
        // The level of the frost is taken from the initiative: 2 from haste less 3 gives -1, so
        // the total may fall below zero.
        Assert.Equal(-1, member.PassiveInitiative);
    }

    [Fact]
    public void Critical_chance_counts_a_monsters_own_senses_again()
    {
        using var game = new TestGame();
        var monster = game.Monster(senses: 6, more: m => m.CriticalChanceMultiplier = 2);
        // Senses are changed after the monster is made, to tell the two values apart: 22 is 10 now
        // plus 2 × 6 from its making. Using 10 for both would give 30.
        monster.Senses = 10;
        Assert.Equal(22, monster.CriticalChance);
        // Nerf takes away the whole chance and not just a part of it.
        game.Inflict(monster, Condition.ConditionType.Nerf);
        Assert.Equal(0, monster.CriticalChance);
    }

    [Fact]
    public void Skill_points_come_with_levels()
    {
        using var game = new TestGame();
        var member = game.Member(level: 5);
        // Level 5 brings four points, one for each level after the first, and the passive skill
        // adds 2, which makes 6.
        member.PassiveSkill = new Skill { LearntLevel = 1, ChildSkills = [new() { Skill = SkillsEnum.Lucky, SkillLevelValues = [2] }] };
        TestGame.Skill(member, "A", level: 1);
        // It once had more levels: those above the two that are left come back.
        TestGame.Skill(member, "B", level: 9).ChildSkills = [new() { Skill = SkillsEnum.Hp, SkillLevelValues = [1, 2] }];
        var fresh = TestGame.Skill(member, "C", level: 0);
        fresh.ChildSkills = [new() { Skill = SkillsEnum.Hp, SkillLevelValues = new float[15] }];
        // A uses one point. B was learnt to 9 but has values for two levels, so it uses only 2.
        // That leaves 3 of the 6.
        Assert.Equal((6, 3, 3), (member.SkillPoints, member.UsedSkillPoints, member.AvailableSkillPoints));
        // C has room for 15 levels, so it is the lack of points that refuses the fourth upgrade.
        Assert.True(member.UpgradeSkill(fresh) && member.UpgradeSkill(fresh) && member.UpgradeSkill(fresh));
        Assert.False(member.UpgradeSkill(fresh));
    }

    [Fact]
    public void Asking_for_bonuses_allocates_nothing()
    {
        using var game = new TestGame();
        var member = game.Member();
        TestGame.Skill(member, "Keen eye", effects: [(SkillsEnum.Critical, 5)]).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        member.AddBuff(new Buff { Name = "one", Critical = 3 }, false);
        TestGame.Wear(member, new ItemAttribute { Type = ItemAttributeType.Critical, IntValue = 2 });
        var sum = 0;
        for (var i = 0; i < 2; i++)
            sum += Ask(member); // the first time makes what lasts
        // This counter covers the current thread only, so tests that run beside this one can't
        // disturb the difference.
        var before = GC.GetAllocatedBytesForCurrentThread();
        sum += Ask(member);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.True(sum > 0);

        // Being static, the function can't capture anything, so calling it adds no closure to the
        // bytes measured.
        static int Ask(Character member) => member.CriticalChance + member.AttackMax + member.Aggro + member.Initiative
            + member.ResistDamage + member.GetBaseMaxHP() + member.PassiveMaxMP + (member.CanAttackBackRow ? 1 : 0);
    }
}
