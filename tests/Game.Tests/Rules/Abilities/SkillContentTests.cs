/*
 * Holds the real skills of the content folder to their rules: valid data, complete texts, levels
 * that make a difference, and an effect when used. Most tests collect the names of the offenders
 * and assert that the list is empty, so that one run shows them all. The last tests build small
 * skills by hand and check Skill.Problems itself, on which the first one relies.
 */
using System.Text.RegularExpressions;

namespace FiveChairs.Game.Tests;

public sealed partial class SkillContentTests
{
    [Fact]
    public void All_skills_keep_the_rules_and_have_their_texts()
    {
        using var game = new TestGame();
        var content = new ContentFolder(TestGame.ContentFolder);
        var skills = content.Load<Skill>("skills").ToDictionary(skill => skill.Name);
        Assert.Empty(content.Problems);
        // Without this, a folder from which nothing is read would pass, as every check below is
        // content with an empty list.
        Assert.Contains("Regen", skills.Keys);
        Assert.Empty(skills.Values.SelectMany(skill => skill.Problems(skills.GetValueOrDefault).Select(problem => $"{skill.Name}: {problem}")));

        _ = game.Table; // brings the texts
        game.Library.Add(skills.Values.Select(skill => skill.Copy()));
        // Only after all skills are in the library, because one may refer to another that comes
        // later.
        game.Library.Skills.ForEach(skill => skill.RestoreReferences(game.Library));
        var owner = game.Member();
        List<string> complaints = [];
        // Followers that run only by callback are left out; their texts aren't asked for.
        foreach (var skill in game.Library.Skills.Where(skill => !skill.ActivatedViaCallback))
        {
            skill.Caster = owner;
            var texts = skill.MaxLevel > 1 && Texts.Current.Has("Skill_" + skill.Name, "Skills")
                ? [skill.SkillName, skill.Description, skill.UpgradeDescription]
                : new[] { skill.SkillName, skill.Description };
            // A text fails when it is missing or when a tag in brackets is left in it, which means
            // that no value was put in its place.
            complaints.AddRange(texts.Where(text => Texts.IsMissing(text) || LeftTag().IsMatch(text)));
        }

        Assert.Empty(complaints);
    }

    [Fact]
    public void A_text_leaves_out_nothing_that_hurts_and_no_throw_that_saves()
    {
        using var game = new TestGame();
        _ = game.Table; // brings the texts
        // Looks at each skill under both prefixes and skips those without a text. The raw text
        // must hold a tag for each effect that hurts, and [AttributeRoll] if a throw can save. An
        // Attack whose only level value is 1 counts as a usual hit and may stay unnamed.
        var silent = from skill in new ContentFolder(TestGame.ContentFolder).Load<Skill>("skills")
                     from side in (string[])["Skill_", "Skill_Monster_"]
                     where Texts.Current.Has(side + skill.Name, "Skills")
                     let text = Texts.Current.Get(side + skill.Name, "Skills")
                     from tag in skill.ChildSkills.Where(static child => !IsPlain(child)).Select(static child => Skill.TagName(child.Skill)).Append(skill.AttributeRoll == AttributeRollType.None ? null : nameof(Skill.AttributeRoll))
                     where tag is not null && !text.Contains($"[{tag}]", StringComparison.Ordinal)
                     select $"{side}{skill.Name} doesn't tell [{tag}]";
        Assert.Empty(silent);

        // A usual hit needs no number.
        static bool IsPlain(Skill.ChildSkill child) => child.Skill is not (SkillsEnum.Attack or SkillsEnum.Damage or SkillsEnum.DamageMP or SkillsEnum.ConditionDamage or SkillsEnum.RandomDamagingCondition)
            || (child.Skill == SkillsEnum.Attack && child.SkillLevelValues is [1]);
    }

    [Fact]
    public void Each_level_of_a_skill_is_felt()
    {
        // The share of the first value by which levels 2 to 5 must differ from the level before;
        // level 6 needs only the smaller one. If a skill starts at 100, the step to level 5 must
        // be at least 8 and the step to level 6 at least 2.5.
        const float FeltShare = 0.08f;
        const float FeltLater = 0.025f; // whoever knows a skill well learns more from another one
        using var game = new TestGame();
        var library = GameLibrary.Load(new ContentFolder(TestGame.ContentFolder));
        // One growing effect is enough for a level, be it the skill's own or a follower's. Skills
        // with a single level give an empty range and are never dull.
        var dull = from type in library.PlayerClasses
                   from skill in type.Skills
                   from level in Enumerable.Range(1, skill.MaxLevel > 1 ? 5 : 0)
                   where !skill.CallbackSkills.Append(skill).SelectMany(static source => source.ChildSkills).Any(child => Grows(child.SkillLevelValues, level))
                   select $"{skill.Name}, level {level + 1}";
        Assert.Empty(dull);

        // What counts in whole points must grow by one.
        static bool Grows(float[] values, int level) => values.Length > level
            && MathF.Abs(values[level] - values[level - 1]) >= (values[0] == 0 ? 1 : (level < 5 ? FeltShare : FeltLater) * MathF.Abs(values[0]));
    }

    [Fact]
    public void Every_skill_can_be_used()
    {
        using var game = new TestGame().RollFreely();
        var library = game.Library;
        // The conditions are made here under the names of their types, without the first enum
        // value, so that skills which name one find it when the references are restored.
        library.Add(Enum.GetValues<Condition.ConditionType>().Skip(1).Select(type => new Condition { Name = $"{type}", Type = type, BaseDamage = 1, Timer = 3 }));
        library.Add(new ContentFolder(TestGame.ContentFolder).Load<Skill>("skills").Select(skill => skill.Copy()));
        // Whatever a skill summons must exist as well. A name with a space becomes a summon of the
        // party, one without becomes a monster.
        library.Add(library.Skills.Select(skill => skill.SummonMinion).Where(name => name.Length > 0).Distinct().Select(name =>
            name.Contains(' ', StringComparison.Ordinal) ? new PlayerSummon { Name = name } : new MonsterCharacter { Name = name }));
        library.RestoreReferences();

        List<PlayerCharacter> party = [.. Enumerable.Range(0, 3).Select(i => game.Member($"Member {i}", level: 10))];
        List<MonsterCharacter> monsters = [.. Enumerable.Range(0, 3).Select(i => game.Monster($"Rat {i}", level: 10, body: 6))];
        var extraTurns = 0;
        // A turn given to a member is counted and ended at once. The count is part of State, so a
        // skill that only grants a turn isn't taken for idle.
        game.Command(member =>
        {
            extraTurns++;
            member.EndTurn = true;
        });
        List<string> idle = [];
        foreach (var template in library.Skills)
        {
            // Only the party pays.
            Character user = template.BaseManaCost > 0 ? party[0] : monsters[0];
            // Earlier skills may have summoned monsters. They are removed, the dead included, so
            // that each skill meets the same three.
            foreach (var extra in MonsterManager.Current.GetAllMonsters(includingDead: true).Except(monsters))
                MonsterManager.Current.RemoveMonster(extra.SeatIndex, false);
            foreach (var character in (Character[])[.. party, .. monsters])
                Refresh(character);
            var skill = template.Copy();
            skill.Caster = user;
            skill.LearntLevel = 5;
            // Both sides are served by one comparison: a member who targets enemies and a monster
            // who doesn't both get monsters[1], the two other cases get party[1].
            user.Target = skill.TargetsSelf ? user : skill.TargetsEnemies == (user == party[0]) ? monsters[1] : party[1];
            // Gives skills that remove conditions something to remove. It must come before the
            // state is noted, or the wound itself would look like an effect.
            game.Inflict(party[1], Condition.ConditionType.Wound, damage: 1);
            var before = State();
            // Ends at the first visible change. Repeating is needed because the dice are free and
            // a single use may come to nothing.
            for (var uses = 0; uses < 20 && State() == before; uses++) // most can be resisted
                game.Finish(skill.UseSkill());
            if (skill.IsActivable && State() == before)
                idle.Add(skill.Name);
        }

        Assert.Empty(idle);

        // Everything by which an effect is noticed: turns, seats, health, mana, fear, cover,
        // number of buffs, and conditions. A skill that changes only something else would be
        // reported as idle, so a new kind of effect needs a place here.
        string State() => extraTurns + string.Join('\n', Party.Current.GetAllCharacters().Select(static one =>
            $"{one.Name} {one.SeatIndex} {one.HpTarget} {one.MpTarget} {one.IsFeared} {one.UnderCover} {one.Buffs.Count} {string.Concat(one.Conditions)}"));
    }

    [Fact]
    public void Misuse_is_told_with_what_would_be_right()
    {
        using var game = new TestGame();
        var skill = new Skill { Name = "Odd", PerformAttack = true, AttributeRollDamage = true, TargetRandomEnemy = true, CallbackSkillNames = ["Loose"] };
        // The lookup answers for the follower's name with a bare skill, so the name is found and
        // only what is wrong beyond that is counted.
        Assert.Equal(4, skill.Problems(name => name == "Loose" ? new Skill() : null).Count());
    }

    [Theory]
    [InlineData(SkillTriggerType.TriggerOnReceivingDamage, SkillsEnum.AttackStat, false)]
    [InlineData(SkillTriggerType.TriggerOnDamageReceived, SkillsEnum.AttackStat, true)]
    [InlineData(SkillTriggerType.TriggerOnDamageReceived, SkillsEnum.DivideDamageParty, false)]
    [InlineData(SkillTriggerType.TriggerOnReceivingDamage, SkillsEnum.DivideDamageParty, true)]
    [InlineData(SkillTriggerType.PassiveAlwaysOn, SkillsEnum.Heal, false)]
    [InlineData(SkillTriggerType.PassiveAlwaysOn, SkillsEnum.Hp, true)]
    [InlineData(SkillTriggerType.TriggerOnSpendMana, SkillsEnum.Heal, false)]
    public void An_effect_needs_a_trigger_that_runs_it(SkillTriggerType trigger, SkillsEnum effect, bool fits)
    {
        var skill = new Skill { TriggerType = trigger, ChildSkills = [new() { Skill = effect }] };
        Assert.Equal(fits, !skill.Problems(_ => null).Any());
        // A counter is exempt from the rule: even the pairs that don't fit, such as
        // PassiveAlwaysOn with Heal, must now be without a problem.
        skill.Counter = true;
        Assert.Empty(skill.Problems(_ => null));
    }

    /// <summary>
    /// Brings a character back to the same start before each skill. Buffs go first, since they can
    /// raise the maximum from which health is then set. Health and mana end 100 below their
    /// maximum, so that gains show as well as losses.
    /// </summary>
    private static void Refresh(Character character)
    {
        character.RemoveAllConditions();
        character.Buffs.ToList().ForEach(buff => buff.Deactivate());
        character.IsDead = character.IsFeared = false;
        character.SetHealth(character.MaxHP - 100, instant: true);
        character.SetMana(character.MaxMP - 100, instant: true);
    }

    // Conditions aren't loaded here; all other tags must have become numbers.
    [GeneratedRegex(@"\[(?!-\]|30ffa1\]|Condition\])[^\]]+\]")]
    private static partial Regex LeftTag();
}
