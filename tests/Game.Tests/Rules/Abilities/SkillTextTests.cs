/*
 * Checks the words and numbers that players read about a skill: its description, the preview of
 * the next level, the upgrade text, the damage shown while aiming and its name. The sentences come
 * from the content texts and are found through the skill's name, so names such as "HotTake" can't
 * be changed freely. Several tests compare a text with what the game then really does, so that a
 * promise and its outcome can't drift apart. Numbers stand in colour tags; Markup strips these
 * where a test looks at the bare sentence.
 */
using System.Text.RegularExpressions;

namespace FiveChairs.Game.Tests;

public sealed partial class SkillTextTests
{
    /// <summary>
    /// The kind decides the form. Shares such as 0.25 are multiplied by 100, while Critical is in
    /// percent already and only gets its sign. A minus is kept for RollBonus but dropped for Aggro,
    /// and 0 is written out instead of being left empty.
    /// </summary>
    [Theory]
    [InlineData(SkillsEnum.HpSteal, 0.25f, "25%")]
    [InlineData(SkillsEnum.Critical, 5, "5%")]
    [InlineData(SkillsEnum.HealPercentage, 0.3f, "30%")]
    [InlineData(SkillsEnum.RollBonus, -2, "-2")]
    [InlineData(SkillsEnum.Aggro, -2, "2")] // the text says that it's less
    [InlineData(SkillsEnum.Damage, 0, "0")]
    public void Values_are_written_as_players_read_them(SkillsEnum kind, float value, string text)
    {
        using var game = new TestGame();
        game.Scene.Provide(new Texts(TestGame.ContentTexts));
        var child = new Skill.ChildSkill { Skill = kind, SkillLevelValues = [value] };
        Assert.Equal(text, new Skill { Name = "Trick", ChildSkills = [child] }.GetValueFor(child, isUpgrade: false));
    }

    [Fact]
    public void Tags_become_green_numbers_also_for_a_skill_that_follows()
    {
        using var game = new TestGame();
        var skill = TestGame.Skill(game.Member(), "RighteousThump", effects: [(SkillsEnum.Attack, 1.2f)]);
        // The 14 belongs to the follower alone, yet it has to turn up in the description of the
        // skill that it hangs on.
        skill.CallbackSkills.Add(new() { ChildSkills = [new() { Skill = SkillsEnum.Heal, SkillLevelValues = [14] }] });
        Assert.Contains("[30ffa1]120%[-]", skill.Description, StringComparison.Ordinal);
        Assert.Contains("[30ffa1]14[-]", skill.Description, StringComparison.Ordinal);
    }

    /// <summary>
    /// An unlearnt skill starts from 0, also in its price. The price grows from the base of 30 to
    /// 50 at level 2, while the healing is read from the list: 20, then 35.
    /// </summary>
    [Theory]
    [InlineData(0, "0", "20", "0", "30")]
    [InlineData(1, "20", "35", "30", "50")]
    public void Before_a_point_is_spent_each_number_tells_what_becomes_of_it(int level, string heals, string healsThen, string costs, string costsThen)
    {
        using var game = new TestGame();
        var skill = TestGame.Skill(game.Member(), "WarmHands", level, (SkillsEnum.Heal, 0));
        (skill.ChildSkills[0].SkillLevelValues, skill.BaseManaCost) = ([20, 35], 30);
        Assert.Equal([(heals, healsThen, false), (costs, costsThen, true)], skill.NextLevel.Select(static step => (step.Now, step.Then, step.IsPrice)));
        // Two values mean two levels, so at level 2 nothing is left to preview.
        skill.LearntLevel = 2;
        Assert.Empty(skill.NextLevel);
    }

    [Fact]
    public void Whoever_has_not_learnt_a_skill_begins_with_nothing_whatever_he_wears()
    {
        using var game = new TestGame().RollFreely();
        var skill = TestGame.Skill(game.Member(), "PassTheCup", level: 0);
        skill.PrefiredSkill = new() { ChildSkills = [new() { Skill = SkillsEnum.Damage, SkillLevelValues = [40, 60, 80] }] };
        TestGame.Wear(skill.Caster!, new ItemAttribute { Type = ItemAttributeType.IncreaseAllSkills, IntValue = 1 });
        // The preview goes by the learnt level, which is 0. There is a single step because the
        // skill has no mana price.
        Assert.Equal(["0"], skill.NextLevel.Select(static step => step.Now));
        var victim = game.Monster(level: 10, body: 20);
        var told = Markup().Replace(skill.Description, "");
        game.Use(skill, victim);
        // The worn bonus does count for the description and the use. The spaces around the number
        // keep a loss of 40 from matching inside 140.
        Assert.Contains($" {TestGame.Loss(victim)} ", told, StringComparison.Ordinal); // what he wears lets him use it
    }

    [Fact]
    public void Who_draws_the_enemies_knows_how_many_of_their_attacks_will_come()
    {
        using var game = new TestGame().StartFight("Bat");
        var party = Party.Current.Players.Values.ToList();
        var skill = TestGame.Skill(party[0], "LookAtMe", effects: [(SkillsEnum.Duration, 3), (SkillsEnum.Aggro, 12)]);
        // Read before the buff is there, so the text has to foresee the share that the buff will
        // bring.
        var told = Markup().Replace(skill.Description, "");
        party[0].AddBuff(Buff.Create(skill, party[0]), canStack: false);
        // The expected share is worked out with the buff on: own aggro of the party's sum in whole
        // percent, so 14 of 20 would read 70. The 100f keeps the division from dropping the
        // fraction.
        Assert.Contains($" {party[0].Aggro * 100f / party.Sum(static member => member.Aggro):0}% ", told, StringComparison.Ordinal);
        // The running buff must not be counted a second time on top of itself.
        Assert.Equal(told, Markup().Replace(skill.Description, "")); // while it lasts, too
        party[0].Buffs[0].SetBonus(SkillsEnum.Aggro, 1);
        Assert.Equal(told, Markup().Replace(skill.Description, "")); // worn off, it can begin anew
    }

    /// <summary>
    /// The text gives differences: 55 - 40 = 15 damage, and 50 - 30 = 20 mana. The burn has only
    /// one value, which holds for later levels too, hence 0 more.
    /// </summary>
    [Fact]
    public void An_upgrade_tells_only_what_is_new()
    {
        using var game = new TestGame();
        var skill = TestGame.Skill(game.Member(), "HotTake");
        skill.ChildSkills = [new() { Skill = SkillsEnum.Damage, SkillLevelValues = [40, 55] }, new() { Skill = SkillsEnum.ConditionDamage, SkillLevelValues = [6] }];
        skill.BaseManaCost = 30;
        var text = Markup().Replace(skill.UpgradeDescription, "");
        Assert.Equal("15 more damage, and 0 more from the burn. Costs 20 more mana.", text);
        TestGame.Wear(skill.Caster!, new ItemAttribute { Type = ItemAttributeType.IncreaseAllSkills, IntValue = 1 }); // it is at its end already
        Assert.Equal("0 more damage, and 0 more from the burn. Costs 0 more mana.", Markup().Replace(skill.UpgradeDescription, ""));
    }

    [Fact]
    public void An_upgrade_names_the_damage_that_the_page_tells_and_its_price_once()
    {
        using var game = new TestGame();
        var member = game.Member();
        // This passive raises spell damage by half, so the follower's 40 and 60 become 60 and 90,
        // and the upgrade has to speak of 30 more instead of 20.
        TestGame.Skill(member, "Footnotes", effects: [(SkillsEnum.SpellDamageBonusPercentage, 0.5f)]).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        var skill = TestGame.Skill(member, "MusicalChairs");
        skill.BaseManaCost = 30;
        skill.CallbackSkills.Add(new() { BaseManaCost = 20, IsSpell = true, ChildSkills = [new() { Skill = SkillsEnum.DamageToShuffled, SkillLevelValues = [40, 60] }] });
        Texts.Current.Language = Language.Japanese;
        var text = Markup().Replace(skill.UpgradeDescription, "");
        Assert.Equal(("60", "90"), skill.NextLevel.Where(static step => !step.IsPrice).Select(static step => (step.Now, step.Then)).Single());
        Assert.Contains("60", Markup().Replace(skill.DescribeInFight(), ""), StringComparison.Ordinal);
        Assert.Contains("30", text, StringComparison.Ordinal);
        // One sentence for the damage and one for the price. The follower has a mana cost of its
        // own, which must not add a third.
        Assert.Equal(2, text.Count(static letter => letter == '。'));
        Assert.DoesNotContain(' ', text);
    }

    /// <summary>
    /// With Damage at 0 the weapon's range is shown; a Damage value takes its place and spreads by
    /// one around 10. The zeros for min and max in the second row aren't compared.
    /// </summary>
    [Theory]
    [InlineData(0, 19, 31, "19-31")]
    [InlineData(10, 0, 0, "9-11")]
    public void The_choice_of_a_target_shows_what_a_hit_would_do(int damage, int min, int max, string expected)
    {
        using var game = new TestGame();
        var member = game.Member(body: 4);
        var skill = TestGame.Skill(member, "Hit", effects: [(SkillsEnum.Damage, damage), (SkillsEnum.Attack, 1)]);
        skill.PerformAttack = true;
        // Makes sure that a member with body 4 still strikes for 19 to 31, on which the first row
        // rests.
        Assert.True(damage > 0 || (member.AttackMin, member.AttackMax) == (min, max));
        Assert.Contains(expected, skill.DescriptionDamage, StringComparison.Ordinal);
        // A skill that neither harms nor attacks has an empty text here.
        Assert.Equal("", TestGame.Skill(member, "Hug").DescriptionDamage);
    }

    /// <summary>
    /// The remark differs by language, a space and plain brackets in English but full-width
    /// brackets without a space in Chinese, so cutting off one fixed ending wouldn't do.
    /// </summary>
    [Theory]
    [InlineData("English", "Thick Skull (passive)", "Thick Skull")]
    [InlineData("China", "铁头（被动）", "铁头")]
    public void The_name_of_a_passive_skill_loses_its_remark_when_it_is_learnt(string language, string name, string learnt)
    {
        using var game = new TestGame();
        game.Scene.Provide(new Texts(TestGame.ContentTexts) { Language = Language.Named(language) });
        var skill = TestGame.Skill(game.Member(), "ThickSkull");
        skill.TriggerType = SkillTriggerType.PassiveAlwaysOn;
        Assert.Equal((name, learnt), (skill.SkillName, skill.SkillNameUpgrade));
    }

    /// <summary>
    /// Matches from an opening bracket to the next closing one, so "[30ffa1]120%[-]" becomes
    /// "120%". The class is partial because the method's body is generated.
    /// </summary>
    [GeneratedRegex(@"\[[^\]]*\]")]
    private static partial Regex Markup();
}
