/*
 * Checks that what a player reads before striking, such as damage ranges, saves and warnings, fits
 * what the fight's rules would do. Each test starts a fight through TestGame, gives the fighters
 * armour, skills, buffs or conditions, and then reads the target prompt, the menu's labels or the
 * description methods. The menu, the prompt and the monsters are reached through static members,
 * so the fight must be started before they are used. Setup has to come before the step that builds
 * the text: where a test changes a fighter later, it opens the command again or moves the focus
 * before reading again.
 */
namespace FiveChairs.Game.Tests;

public sealed class DamageForecastTests
{
    /// <summary>
    /// Gets the expected numbers from real blows instead of working them out: the lowest attack
    /// hits one bat and the highest another. Both have the same armour, so their two losses
    /// together are the range the prompt should have told.
    /// </summary>
    [Fact]
    public void The_damage_told_for_an_enemy_in_focus_is_what_a_blow_takes_from_it()
    {
        using var game = new TestGame().StartFight("Bat", "Bat", "Bat");
        var monsters = MonsterManager.Current.GetAllMonsters(includingDead: false);
        monsters.ForEach(static monster => monster.BaseResistDamage = 4);
        var member = TestGame.Menu.ActivePlayer!;
        // The range without armour. It must not turn up in the prompt once an enemy is in focus.
        var unseen = $"{member.AttackMin} - {member.AttackMax}";
        game.Strike(Key.Digit1);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        game.Advance(0.3f);
        // Read before the blows below, so the text is a real forecast and can't have been drawn
        // from their outcome.
        var told = Words();
        Assert.DoesNotContain(unseen, told, StringComparison.Ordinal);
        member.DamageTarget(monsters[0], member.AttackMin, "", null);
        member.DamageTarget(monsters[1], member.AttackMax, "", null);
        Assert.Contains($"{monsters[0].LastDamageReceived} - {monsters[1].LastDamageReceived}", told, StringComparison.Ordinal);
        Assert.Contains("after armour (4)", told, StringComparison.Ordinal); // and why it is less than the menu said
    }

    /// <summary>
    /// With a fixed 40 and armour of 0, 4 and 8 the losses are 40, 36 and 32, so one range of 32-40
    /// covers all three bats, whichever is in focus.
    /// </summary>
    [Fact]
    public void A_skill_tells_one_damage_and_keeps_it_for_all_whom_it_reaches()
    {
        using var game = new TestGame().StartFight("Bat", "Bat", "Bat");
        var monsters = MonsterManager.Current.GetAllMonsters(includingDead: false);
        (monsters[0].BaseResistDamage, monsters[1].BaseResistDamage, monsters[2].BaseResistDamage) = (0, 4, 8);
        var member = TestGame.Menu.ActivePlayer!;
        var skill = TestGame.Skill(member, "ColdShoulder", effects: [(SkillsEnum.Damage, 40), (SkillsEnum.Range, 5)]);
        (skill.DamageHasNoRange, skill.CanTargetBackRow) = (true, true);
        TestGame.Menu.UseSkill(skill);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        TestGame.Prompt.LookAt(monsters[0]);
        // Splitting gives one piece more than there are matches, so this demands that the range
        // stands there exactly twice. A Contains would also pass if it were told once or for every
        // bat.
        Assert.Equal(2, Words().Split("32-40").Length - 1);
    }

    /// <summary>
    /// The forecast is read on one bat and the blow lands on the other: what is learnt from the
    /// first must count for its fellow, too.
    /// </summary>
    [Fact]
    public void A_weakness_counts_as_soon_as_it_was_seen()
    {
        using var game = new TestGame().StartFight("Bat", "Bat");
        var bats = MonsterManager.Current.GetAllMonsters(includingDead: false);
        var member = TestGame.Menu.ActivePlayer!;
        var skill = TestGame.Skill(member, "ColdShoulder", effects: [(SkillsEnum.Damage, 40)]);
        skill.DamageHasNoRange = true;
        // The list of weaknesses holds skills, so the very skill that is cast serves as the
        // weakness. Armour is 0 to leave the multiplied damage bare.
        bats.ForEach(bat => (bat.Vulnerabilities, bat.BaseResistDamage) = ([skill], 0));
        // The weakness is already there but nobody has seen it work, so the plain 40 is told.
        Assert.Contains("40", skill.DynamicDescriptionDamage(bats[1]), StringComparison.Ordinal);
        member.Target = bats[0];
        game.Finish(skill.DealDamage(bats[0], null));
        Assert.Contains($"{bats[0].LastDamageReceived}", skill.DynamicDescriptionDamage(bats[1]), StringComparison.Ordinal);
        // 40 times 1.5. Without this fixed number the check above would also pass if the weakness
        // did nothing and both sides said 40.
        Assert.Equal(60, bats[0].LastDamageReceived);
    }

    /// <summary>
    /// The bonus is applied before armour: 40 × 1.5 = 60, of which 20 is the bonus, and 60 - 4 =
    /// 56. Taking armour off first would give (40 - 4) × 1.5 = 54.
    /// </summary>
    [Fact]
    public void Armour_and_what_the_victim_suffers_from_are_told_apart()
    {
        using var game = new TestGame().StartFight("Bat", "Bat");
        var bat = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        bat.BaseResistDamage = 4;
        game.Inflict(bat, Condition.ConditionType.Toothache);
        var skill = TestGame.Skill(TestGame.Menu.ActivePlayer!, "BehindYou", effects: [(SkillsEnum.Damage, 40), (SkillsEnum.DamageBonusOnConditions, 1.5f)]);
        skill.DamageHasNoRange = true;
        TestGame.Menu.UseSkill(skill);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        TestGame.Prompt.LookAt(bat);
        Assert.Contains("56 · 20 of it: caught out · after armour (4)", Words(), StringComparison.Ordinal);
    }

    /// <summary>
    /// The skills pile up on the same bat: it shares damage first, and then can't be hurt either,
    /// as the second bat still stands as its helper.
    /// </summary>
    [Fact]
    public void What_is_thrown_tells_who_loses_less_than_its_label_says()
    {
        using var game = new TestGame().StartFight("Bat", "Bat");
        var bat = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        TestGame.Skill(bat, "SharedMisery", effects: (SkillsEnum.DivideDamageParty, 1)).TriggerType = SkillTriggerType.TriggerOnReceivingDamage;
        Assert.Contains("shared by 2", Told(), StringComparison.Ordinal);
        TestGame.Skill(bat, "OneBigCookie", effects: (SkillsEnum.Immortality, 1)).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        Assert.Contains("Bat: can’t be hurt while a helper stands", Told(), StringComparison.Ordinal);

        // Sets the prompt up anew on each call, so that the text is built with the skills the bat
        // has by then.
        string Told()
        {
            TestGame.Prompt.SetupForItem(TestGame.Thing("Pepper Bomb"));
            TestGame.Prompt.LookAt(bat);
            return Words();
        }
    }

    /// <summary>
    /// The boss has to go through the stun and a turn of his own before the same ailment is aimed
    /// at him again; only then is the +20 expected in the prompt.
    /// </summary>
    [Fact]
    public void Nobody_casts_in_vain_at_a_boss_who_knows_the_ailment()
    {
        using var game = new TestGame().StartFight("Bat");
        var boss = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        boss.IsEndBoss = true;
        game.Inflict(boss, Condition.ConditionType.Stun);
        game.Turn(boss);
        var skill = TestGame.Skill(TestGame.Menu.ActivePlayer!, "ColdShoulder", effects: [(SkillsEnum.Damage, 40)]);
        (skill.Condition, skill.AttributeRoll) = (new() { Type = Condition.ConditionType.Stun }, AttributeRollType.Senses);
        TestGame.Menu.UseSkill(skill);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        TestGame.Prompt.LookAt(boss);
        Assert.Contains("(wary of it: +20)", Words(), StringComparison.Ordinal);
    }

    /// <summary>
    /// A save succeeds when die plus attribute comes to at least 21. Senses 5 needs 16 (16 + 5 =
    /// 21) and Body 6 needs 15. If the first save is on Body as well, both throws need the same
    /// roll and the text shortens to "twice".
    /// </summary>
    [Theory]
    [InlineData(AttributeRollType.Senses, "Senses save: 16-20, then each turn Body 15-20 shakes it off")]
    [InlineData(AttributeRollType.Body, "Body save: 15-20, twice")]
    public void Every_throw_against_an_ailment_is_told_before_it_is_cast(AttributeRollType type, string told)
    {
        using var game = new TestGame().StartFight("Bat");
        // Shifts the base value by whatever the total is off, so the totals end at 5 and 6 no
        // matter what else counts towards them.
        var bat = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        (bat.Senses, bat.Body) = (bat.Senses + 5 - bat.SensesTotal, bat.Body + 6 - bat.BodyTotal);
        var skill = TestGame.Skill(TestGame.Menu.ActivePlayer!, "ColdShoulder", effects: [(SkillsEnum.Damage, 40)]);
        (skill.Condition, skill.AttributeRoll) = (GameLibrary.Instance.FindCondition(Condition.ConditionType.Weakness), type);
        TestGame.Menu.UseSkill(skill);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        TestGame.Prompt.LookAt(bat);
        Assert.Contains(told, Words(), StringComparison.Ordinal);
    }

    /// <summary>
    /// Nobody is asked for a target here, so the numbers must stand in the menu itself. The
    /// expected range comes from ForecastDamage: the test proves that the label agrees with the
    /// forecast, not that the forecast is right.
    /// </summary>
    [Fact]
    public void Arrows_at_anybody_tell_what_each_takes()
    {
        using var game = new TestGame().StartFight("Bat", "Bat");
        var skill = TestGame.Skill(TestGame.Menu.ActivePlayer!, "ArrowsPlural", effects: [(SkillsEnum.Attack, 0.5f), (SkillsEnum.Range, 3)]);
        (skill.PerformAttack, skill.TargetRandomEnemy) = (true, true);
        TestGame.Menu.UseSkill(skill);
        game.Advance(0.3f);
        var (low, high) = skill.ForecastDamage(MonsterManager.Current.GetAllMonsters(includingDead: false)[0]);
        Assert.Contains(TestGame.Menu.Object.AllBelow<Label>(hiddenToo: false), label => label.PlainText.Contains($"usual damage · Damage: {low}-{high}", StringComparison.Ordinal));
    }

    /// <summary>
    /// Armour of 3 and 8 turns the fixed 40 into 37 and 32, hence 32-37.
    /// </summary>
    [Fact]
    public void What_hits_everyone_tells_at_once_what_they_will_lose()
    {
        using var game = new TestGame().StartFight("Bat", "Bat");
        var bats = MonsterManager.Current.GetAllMonsters(includingDead: false);
        (bats[0].BaseResistDamage, bats[1].BaseResistDamage) = (3, 8);
        var skill = TestGame.Skill(TestGame.Menu.ActivePlayer!, "ChainLightning", effects: [(SkillsEnum.Damage, 40), (SkillsEnum.Range, 6)]);
        skill.DamageHasNoRange = true;
        Assert.Contains("32-37", skill.DescriptionInFight, StringComparison.Ordinal);
        // The skill was added after the fight began; the buttons are laid out again so that the
        // second key reaches it.
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit2);
        game.Advance(0.3f);
        Assert.Contains(TestGame.Menu.Object.AllBelow<Label>(hiddenToo: false), static label => label.PlainText.EndsWith("after armour", StringComparison.Ordinal)); // and why
        // The order matters, as the skills stay. After the first round only one bat shares damage
        // and is named; after the second it holds for both, so the name is dropped. Closing and
        // reopening the command has the text built again.
        foreach (var (bat, told) in new[] { (bats[1], "Bat: shared by 2"), (bats[0], "after armour · shared by 2") }) // then both do
        {
            TestGame.Skill(bat, "SharedMisery", effects: (SkillsEnum.DivideDamageParty, 1)).TriggerType = SkillTriggerType.TriggerOnReceivingDamage;
            game.Strike(Key.Escape);
            game.Advance(0.5f);
            game.Strike(Key.Digit2);
            game.Advance(0.3f);
            Assert.Contains(TestGame.Menu.Object.AllBelow<Label>(hiddenToo: false), label => label.PlainText.EndsWith(told, StringComparison.Ordinal));
        }

        // The sheet knows it, too.
        var member = TestGame.Menu.ActivePlayer!;
        // Leaves this skill as the member's only one, so that the index used on the sheet below
        // doesn't depend on what the member brought along.
        member.Skills.RemoveAll(other => other != skill);
        MasterManager.Instance!.LastSelectedChair = member.SeatIndex;
        var sheet = game.OpenScreen<PlayerSheet>(PanelStates.CharacterSheet);
        sheet.Stats.SelectSkill(2); // after the passive ones
        Assert.Contains(sheet.Object.AllBelow<Label>(), static label => label.Text.Contains("32-37", StringComparison.Ordinal));
    }

    /// <summary>
    /// A blocked hit also costs less than the menu says, but the reason told must be the buff and
    /// not armour. The first bat carries the buff; the second shows that the sign isn't told of
    /// everyone.
    /// </summary>
    [Fact]
    public void Whoever_is_spared_the_next_hit_is_no_armoured_one_and_his_signs_are_told()
    {
        using var game = new TestGame().StartFight("Bat", "Bat");
        var (tenor, other) = (MonsterManager.Current.GetAllMonsters(includingDead: false)[0], MonsterManager.Current.GetAllMonsters(includingDead: false)[1]);
        tenor.AddBuff(new() { Skill = TestGame.Skill(tenor, "OpeningNumber", effects: (SkillsEnum.BlockAllDamage, 1)), EndsOn = Buff.DeactivateCondition.WaitForAnyDamage }, canStack: false);
        var skill = TestGame.Skill(TestGame.Menu.ActivePlayer!, "ChainLightning", effects: [(SkillsEnum.Damage, 40), (SkillsEnum.Range, 6)]);
        skill.DamageHasNoRange = true;
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit2);
        game.Advance(0.3f);
        Assert.Contains(TestGame.Menu.Object.AllBelow<Label>(hiddenToo: false), static label => label.PlainText.EndsWith("the next hit costs no health", StringComparison.Ordinal));
        // Described directly, without a button: a summoned helper's damage has to carry the same
        // warning as the member's own skill.
        var wolf = TestGame.Skill(TestGame.Menu.ActivePlayer!, "LoyalWolf", effects: (SkillsEnum.SummonMinionDamage, 40));
        (wolf.SummonMinion, wolf.TargetType) = ("Loyal Wolf", SkillTargetType.TargetSelf);
        Assert.EndsWith("the next hit costs no health", FightWords.Describe(wolf), StringComparison.Ordinal);
        game.Strike(Key.Escape);
        game.Advance(0.5f);
        game.Strike(Key.Digit1);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        TestGame.Prompt.LookAt(tenor);
        Assert.Contains("Opening Number: the next hit costs no health", Words(), StringComparison.Ordinal);
        Assert.DoesNotContain("armour", Words(), StringComparison.Ordinal);
        TestGame.Prompt.LookAt(other);
        Assert.DoesNotContain("Opening", Words(), StringComparison.Ordinal);

        // As long as friends stand beside him.
        TestGame.Skill(other, "OneBigCookie", effects: (SkillsEnum.Immortality, 1)).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        // The other bat is already in focus. Looking away and back makes the second look a change
        // of focus, now that the bat has its new skill.
        TestGame.Prompt.LookAt(tenor);
        TestGame.Prompt.LookAt(other);
        Assert.Contains("One Big Cookie: Nothing hurts it while another piece", Words(), StringComparison.Ordinal);
        Assert.DoesNotContain("armour", Words(), StringComparison.Ordinal);
        game.Strike(Key.Escape);
        game.Advance(0.5f);
        game.Strike(Key.Digit2);
        game.Advance(0.3f);
        Assert.Contains(TestGame.Menu.Object.AllBelow<Label>(hiddenToo: false), static label => label.PlainText.EndsWith("Bat: can’t be hurt while a helper stands", StringComparison.Ordinal));
    }

    /// <summary>
    /// Only the Ghost can dodge, and only once the attacker has a condition. The count is 2 because
    /// the line is expected once for the plain attack and once for the skill.
    /// </summary>
    [Fact]
    public void Whoever_suffers_from_something_knows_who_may_dodge_him()
    {
        using var game = new TestGame().StartFight("Ghost", "Bat");
        var (member, enemies) = (TestGame.Menu.ActivePlayer!, MonsterManager.Current.GetAllMonsters(includingDead: false));
        var skill = TestGame.Skill(member, "ColdShoulder", effects: [(SkillsEnum.Damage, 40)]);
        Assert.Equal([0, 0], enemies.Select(Told));
        game.Inflict(member, Condition.ConditionType.Toothache);
        // Goes by name, so the order in which the monsters are listed doesn't matter.
        Assert.Equal(enemies.Select(static enemy => enemy.Name == "Ghost" ? 2 : 0), enemies.Select(Told));

        int Told(Character victim) => (FightWords.OfAttack(member, victim) + FightWords.OfSkill(skill, victim)).Split("Mostly Air: 50%").Length - 1;
    }

    /// <summary>
    /// Runs once with the plain attack and once with the skill. The first tap on an enemy who can't
    /// be hurt only warns and leaves the prompt open; the second tap on the same one goes through
    /// and closes it.
    /// </summary>
    [Theory]
    [InlineData(Key.Digit1)]
    [InlineData(Key.Digit2)]
    public void Nobody_strikes_in_vain_without_a_word(Key command)
    {
        using var game = new TestGame().StartFight("Bat", "Bat", "Bat");
        var bat = MonsterManager.Current.GetFirstTargetableMonster()!; // three came
        TestGame.Skill(bat, "OneBigCookie", effects: (SkillsEnum.Immortality, 1)).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        var member = TestGame.Menu.ActivePlayer!;
        TestGame.Skill(member, "TrickShot", effects: [(SkillsEnum.Damage, 40)]).CanTargetBackRow = true;
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(command);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        game.Advance(0.3f);
        BattleManager.Instance!.MonsterTap(bat.SeatIndex);
        game.Advance(0.3f);
        Assert.True(TestGame.Prompt.IsShown);
        Assert.Contains("Nothing hurts this one", Words(), StringComparison.Ordinal);
        BattleManager.Instance.MonsterTap(bat.SeatIndex); // he means it
        game.Advance(0.3f);
        Assert.False(TestGame.Prompt.IsShown);
    }

    /// <summary>
    /// The skill's bonus of 2 goes to the victim's save. Body 18 passes even with a 1 (1 + 18 + 2 =
    /// 21), while Body 17 reaches just 20 and fails. Each bat shows one of the two signs and must
    /// lack the other.
    /// </summary>
    [Fact]
    public void Aiming_tells_who_shares_the_damage_and_whose_save_no_die_can_fail()
    {
        using var game = new TestGame().StartFight("Bat", "Bat");
        var bats = MonsterManager.Current.GetAllMonsters(includingDead: false);
        var skill = TestGame.Skill(TestGame.Menu.ActivePlayer!, "ShieldToTheFace", effects: [(SkillsEnum.Damage, 40), (SkillsEnum.RollBonus, 2)]);
        (skill.Condition, skill.AttributeRoll) = (GameLibrary.Instance.FindCondition(Condition.ConditionType.Stun), AttributeRollType.Body);
        bats[0].Body += SavedThrow.DieFaces - 2 - bats[0].BodyTotal;
        bats[1].Body += SavedThrow.DieFaces - 3 - bats[1].BodyTotal; // a 20 fails
        TestGame.Skill(bats[1], "SharedMisery", effects: (SkillsEnum.DivideDamageParty, 1)).TriggerType = SkillTriggerType.TriggerOnReceivingDamage;
        TestGame.Menu.UseSkill(skill);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        Assert.Equal((true, false), Told(bats[0]));
        Assert.Equal((false, true), Told(bats[1]));

        static (bool Sure, bool Shared) Told(Character victim)
        {
            TestGame.Prompt.LookAt(victim);
            return (Words().Contains("Body save: can’t fail", StringComparison.Ordinal), Words().Contains("shared by 2", StringComparison.Ordinal));
        }
    }

    /// <summary>
    /// With Body 6 the bonus decides: at +2 a 13 is enough (13 + 6 + 2 = 21), at -6 even a 20 stays
    /// at 20 and no roll helps. The critical hit doubles 40 to 80, with armour at 0 so that nothing
    /// is taken off.
    /// </summary>
    [Theory]
    [InlineData(-6, "Body: not enough to resist")]
    [InlineData(2, "Body save: 13-20")]
    public void Aiming_tells_what_the_die_of_the_victim_must_show_and_what_a_critical_hit_would_do(int bonus, string save)
    {
        using var game = new TestGame().StartFight("Bat");
        var bat = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        (bat.BaseResistDamage, bat.Body) = (0, bat.Body + 6 - bat.BodyTotal);
        var member = TestGame.Menu.ActivePlayer!;
        var skill = TestGame.Skill(member, "ShieldToTheFace", effects: [(SkillsEnum.Damage, 40), (SkillsEnum.RollBonus, bonus)]);
        (skill.Condition, skill.AttributeRoll) = (GameLibrary.Instance.FindCondition(Condition.ConditionType.Stun), AttributeRollType.Body);
        TestGame.Menu.UseSkill(skill);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        TestGame.Prompt.LookAt(bat);
        Assert.Contains(save, Words(), StringComparison.Ordinal);
        Assert.Contains("critical: up to 80", Words(), StringComparison.Ordinal);
    }

    /// <summary>
    /// Joins the visible labels with single spaces, so a phrase may be found across two labels. It
    /// reads the prompt as it stands at the call; look at the victim first.
    /// </summary>
    private static string Words() => string.Join(' ', TestGame.Prompt.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.PlainText));
}
