/*
 * Checks how a Skill turns the values of its effects into damage, mana cost and highest level, and
 * how SkillGrowth reads such values from text. With builds a skill on level 1 from pairs of kind
 * and values, and At moves that same skill to another level before something is read from it. The
 * tests of skills open a TestGame first, since the highest level depends on how often the game has
 * been played through; those of SkillGrowth do without one.
 */
namespace FiveChairs.Game.Tests;

public sealed class SkillValueTests
{
    private static readonly float[] Growing = [.. Enumerable.Range(1, 15).Select(level => (float)level)];

    [Fact]
    public void Values_follow_the_level_and_repeat_the_last()
    {
        using var game = new TestGame();
        var skill = With((SkillsEnum.Damage, [10, 20, 30]), (SkillsEnum.Cover, [0]));
        // Levels 0 to 4 reach past both ends of the three values. Each Damage is read before the
        // next level is set, as all five come from one skill.
        int[] damages = [.. Enumerable.Range(0, 5).Select(level => At(skill, level).Damage)];
        Assert.Equal([10, 10, 20, 30, 30], damages); // not learnt yet: as on level 1
        Assert.False(At(skill, 0).Cover);
        Assert.True(At(skill, 1).Cover); // whatever the value
        // At puts the skill on level 3 first, and IsMaxLevel is then read from the same object.
        Assert.Equal((3, true), (At(skill, 3).MaxLevel, skill.IsMaxLevel));
        Assert.Equal(0, skill.GetSkillValue(SkillsEnum.Heal));
    }

    [Fact]
    public void Values_of_a_kind_are_added_before_they_are_rounded()
    {
        using var game = new TestGame();
        Assert.Equal(5, With((SkillsEnum.Heal, [2.4f]), (SkillsEnum.Heal, [2.6f])).Heal);
    }

    /// <summary>
    /// Each round adds three levels, up to 39: round 2 gives 24 + 6 = 30, while round 7 would give
    /// 45 and is held at 39.
    /// </summary>
    [Theory]
    [InlineData(0, 24)]
    [InlineData(1, 27)]
    [InlineData(2, 30)]
    [InlineData(7, 39)]
    public void A_skill_that_keeps_growing_gains_levels_with_each_new_game(int round, int highest)
    {
        using var game = new TestGame();
        game.PlayThrough(round);
        Assert.Equal(highest, With((SkillsEnum.Damage, Growing)).MaxLevel);
    }

    [Fact]
    public void The_levels_of_followers_count_only_for_a_skill_without_effects()
    {
        using var game = new TestGame();
        var follower = With((SkillsEnum.Damage, [1, 2, 3]));
        var skill = With();
        Assert.Equal(1, skill.MaxLevel);
        skill.CallbackSkills.Add(follower);
        Assert.Equal(3, skill.MaxLevel);
        skill.ChildSkills.Add(new() { Skill = SkillsEnum.Range, SkillLevelValues = [1, 1] });
        // Its own two values now decide, although the follower still has three.
        Assert.Equal(2, skill.MaxLevel);
    }

    [Fact]
    public void Damage_strays_by_a_tenth_rounded_to_even()
    {
        using var game = new TestGame();
        var skill = With((SkillsEnum.Damage, [25]));
        // A tenth of 25 is 2.5, so the ends are 22.5 and 27.5; halves go to the even neighbour, 22
        // and 28.
        Assert.Equal((22, 28), (skill.MinDamage, skill.MaxDamage));
        skill.DamageHasNoRange = true;
        Assert.Equal((25, 25), (skill.MinDamage, skill.MaxDamage));
    }

    /// <summary>
    /// A level above the first adds 20 mana, so a cost of 10 becomes 10 + 2 * 20 = 50 on level 3. A
    /// cost of zero or less skips that and is 0.
    /// </summary>
    [Theory]
    [InlineData(10, 3, 50)]
    [InlineData(10, 1, 10)]
    [InlineData(0, 3, 0)] // free skills stay free
    [InlineData(-5, 3, 0)]
    public void Mana_costs_grow_with_the_level(int cost, int level, int paid)
    {
        using var game = new TestGame();
        var skill = With((SkillsEnum.Damage, Growing));
        skill.BaseManaCost = cost;
        Assert.Equal(paid, At(skill, level).ManaCost);
    }

    [Fact]
    public void A_free_skill_shows_what_its_follower_costs()
    {
        using var game = new TestGame();
        var skill = With((SkillsEnum.Damage, Growing));
        skill.CallbackSkills.AddRange([new Skill(), new Skill { BaseManaCost = 30 }]);
        // The follower's 30 grows with the level of the skill before it: 30 + 20 on level 2, 30 +
        // 40 on the next.
        Assert.Equal((0, 50, 70), (At(skill, 2).ManaCost, skill.ManaCostWithCb, skill.ManaCostWithCbNextLevel));
    }

    [Fact]
    public void A_copy_shares_no_values_with_its_template()
    {
        using var game = new TestGame();
        var template = With((SkillsEnum.Damage, [1]));
        // Writes through the list, the effect and its array, so a copy that shared one of the
        // three would change the template.
        template.Copy().ChildSkills[0].SkillLevelValues[0] = 9;
        Assert.Equal(1, template.Damage);
    }

    [Theory]
    [InlineData("20 +8", 20, 28)]
    [InlineData("-1 -0.5", -1, -1.5)]
    public void Content_writes_growth_as_a_start_and_a_step(string text, float first, float second) =>
        Assert.Equal([first, second], SkillGrowth.Parse(text)!.Values[..2]);

    /// <summary>
    /// The first step leads up to the fifth value, 52; from there the second step counts, 52 + 3 =
    /// 55.
    /// </summary>
    [Fact]
    public void From_the_sixth_level_on_another_step_may_hold() =>
        Assert.Equal([20, 28, 36, 44, 52, 55, 58], SkillGrowth.Parse("20 +8 +3")!.Values[..7]);

    [Theory]
    [InlineData("20")]
    [InlineData("20 +8 3")]
    [InlineData("20 +8 +3 +1")]
    [InlineData("20 8")]
    [InlineData("many +8")]
    public void Other_texts_are_no_growth(string text) => Assert.Null(SkillGrowth.Parse(text));

    private static Skill With(params (SkillsEnum Kind, float[] Values)[] effects) => new()
    {
        Name = "Trick",
        LearntLevel = 1,
        ChildSkills = [.. effects.Select(effect => new Skill.ChildSkill { Skill = effect.Kind, SkillLevelValues = effect.Values })],
    };

    /// <summary>
    /// Changes the skill it is given and returns it, so the level stays set for whatever is read
    /// afterwards.
    /// </summary>
    private static Skill At(Skill skill, int level)
    {
        skill.LearntLevel = level;
        return skill;
    }
}
