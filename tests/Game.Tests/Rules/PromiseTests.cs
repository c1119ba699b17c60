/*
 * Holds the numbers that labels, skill descriptions, quest promises and the board give against
 * what then happens in a running game. Each test sets up its own TestGame, notes the told figure
 * first and only then plays the turn, use or fight whose effect on health, gold or experience it
 * measures. Where the figure stands in a text, Markup strips the bracketed parts if need be, and
 * Numbers and Number read the digits. The tests that go through much content gather their
 * mismatches in a list and assert once at the end, so that one run names them all.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace FiveChairs.Game.Tests;

/// <summary>What labels and skills say in numbers is what happens, for all that the content has.</summary>
public sealed partial class PromiseTests
{
    [Fact]
    public void Supplies_give_what_their_label_says_and_for_as_long()
    {
        using var game = new TestGame().RollFreely();
        // The two attributes are added up so that one of them is enough: a thing that only heals
        // and one that only strengthens blows both stay in.
        var supplies = game.UseContent().Items.FindAll(static item => item is { ItemType: ItemType.Usable, TargetType: not ItemTargetType.TargetEnemies }
            && item.GetIntAttribute(ItemAttributeType.Heal) + item.GetIntAttribute(ItemAttributeType.Damage) > 0 && !item.GetBoolAttribute(ItemAttributeType.FearAll));
        game.Monster();
        var member = game.Member(level: 30);
        // The label is asked for this wearer, so it has to count the bonus in. Thing stores 0.22
        // as FloatValue, while the IntValue beside it is cut to 0.
        game.Wear(member, TestGame.Thing("Spoon", ItemType.Trinket, (ItemAttributeType.ExtraPotionEffect, 0.22f)));
        var attack = 0;
        // The attack is noted from within the member's own turn, while a buff is at work, and the
        // turn ends at once. The value stays in the local after game.Turn returns.
        game.Command(acting => (attack, acting.EndTurn) = (acting.AttackMax, true));
        // Taken before anything is used, as the measure for "hits harder".
        var usual = member.AttackMax;
        List<string> wrong = [];
        foreach (var item in supplies)
        {
            // One point of health leaves the most room for healing and makes HpTarget - 1 the
            // total healed.
            member.SetHealth(1, instant: true);
            var lines = item.EffectFor(member).Split('\n');
            // The last line of a lasting item's label is the one that names the turns; other items
            // count as 0 turns.
            var turns = item.Duration > 0 ? Number(lines[^1]) : 0;
            item.UseItem(member, member, showFX: false);
            var (healings, blows) = (0, 0);
            // One turn more than the item lasts, so that an effect which goes on too long is
            // counted as well.
            for (var turn = 0; turn < item.Duration + 1; turn++)
            {
                var before = member.HpTarget;
                game.Turn(member);
                healings += member.HpTarget > before ? 1 : 0;
                blows += attack > usual ? 1 : 0;
            }

            // Told 10 and healed in 3 turns, the member must stand at 41, since 40 is 10 * (1 +
            // 3). Items without a Heal attribute give null and skip this check.
            if (Told(ItemAttributeType.Heal) is { } health && member.HpTarget - 1 != health * (1 + healings)) // the first bite helps at once
                wrong.Add($"{item.Name}: told {string.Join(", ", lines)}, healed {member.HpTarget - 1} in {healings} turns");
            // Harder blows decide when there were any; the healings count only for items that
            // leave the attack as it was.
            if (item.Duration > 0 && turns != (blows > 0 ? blows : healings))
                wrong.Add($"{item.Name}: told {turns} turns, hit harder in {blows} and healed in {healings}");

            // Relies on the label having its lines in the order of OwnAttributes, so that an
            // attribute's index is also that of its line. FindIndex gives -1 for a missing
            // attribute, which becomes null.
            int? Told(ItemAttributeType type) => item.OwnAttributes.FindIndex(attribute => attribute.Type == type) is >= 0 and var line ? Number(lines[line]) : null;
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    [Fact]
    public void Lasting_skills_last_as_long_as_they_say()
    {
        using var game = new TestGame().RollFreely();
        var skills = game.UseContent().Skills.FindAll(static skill => skill is { Duration: > 0, IsPassive: false, ActivatedViaCallback: false });
        game.Monster();
        var member = game.Member(level: 10);
        // Worn by the caster, so the told duration has to include what the gear adds.
        TestGame.Wear(member, new ItemAttribute { Type = ItemAttributeType.ExtraSkillDuration, IntValue = 1 });
        var isFelt = false;
        game.Command(acting => (isFelt, acting.EndTurn) = (acting.Buffs.Count > 0, true));
        List<string> wrong = [];
        // Caster and level are set on copies, so the library's templates keep theirs.
        foreach (var skill in skills.ConvertAll(static template => template.Copy()))
        {
            (skill.Caster, skill.LearntLevel) = (member, 1);
            var told = Number(skill.GetValueFor(skill.ChildSkills.Find(static child => child.Skill == SkillsEnum.Duration)!, isUpgrade: false)); // it has one
            member.AddBuff(Buff.Create(skill, member), canStack: false);
            var (healed, acted) = (0, 0);
            // Two turns beyond the duration leave room for the extra one from the gear and for
            // noticing a buff that doesn't end.
            for (var turn = 0; turn < skill.Duration + 2; turn++)
            {
                // Back to 1 before each turn, so that healed counts turns instead of points and a
                // full bar can't hide a healing.
                member.SetHealth(1, instant: true);
                game.Turn(member);
                healed += member.HpTarget > 1 ? 1 : 0;
                acted += isFelt ? 1 : 0;
            }

            // The kind of skill chooses the counter: turns acted with it for attack, turns healed
            // for healing. For the rest one is added, so a skill that tells 3 must be felt in 2
            // turns of acting.
            if (told != (skill.AttackStats != 0 ? acted : skill.Heal > 0 ? healed : acted + 1)) // armour helps until the turn in which it ends
                wrong.Add($"{skill.Name}: told {told}, acted with it {acted} times, healed {healed} times");
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    [Fact]
    public void An_ailment_costs_those_whom_a_skill_reaches_what_was_told()
    {
        using var game = new TestGame().RollFreely();
        var library = game.UseContent();
        // The skills are described and aimed at the middle rat, with armour 6, but the pains of
        // all three are compared. The told range therefore has to span the armour of those beside
        // the target, from 0 to 20.
        List<MonsterCharacter> victims = [.. ((int[])[0, 6, 20]).Select(armour => game.Monster("Rat", level: 30, body: 9, more: rat => rat.BaseResistDamage = armour))];
        List<string> wrong = [];
        foreach (var type in library.PlayerClasses)
        {
            // The party is emptied so that each class fights alone, without the members of earlier
            // rounds.
            Party.Current.Players.Clear();
            var member = game.Member(type, level: 12);
            foreach (var skill in member.Skills.Where(static skill => skill.ForecastPain(null).High > 0))
            {
                victims.ForEach(static victim => victim.RemoveAllConditions());
                var told = Markup().Replace(skill.DescribeInFight(victims[1]), "");
                List<int> pains = [];
                // The range is compared exactly, so there must be enough uses for its lowest and
                // highest value both to turn up.
                for (var use = 0; use < 60; use++)
                {
                    game.Use(skill, victims[1]);
                    // Each ailment is forecast on the victim that bears it, and so with that
                    // victim's own armour.
                    pains.AddRange(victims.SelectMany(static victim => victim.Conditions.Where(static ailment => Condition.IsDamagingType(ailment.Type)).Select(ailment => victim.ForecastAilment(ailment))));
                    // Ailments and wounds are taken away after each use, so that nothing piles up
                    // and no rat dies of the sixty.
                    victims.ForEach(static victim => victim.RemoveAllConditions());
                    victims.ForEach(static victim => victim.FullHeal());
                }

                var range = pains.Min() == pains.Max() ? $"{pains.Min()}" : $"{pains.Min()}-{pains.Max()}";
                // The spaces on both sides keep "5-9" from being found within "15-90".
                if (!told.Contains($" {range} ", StringComparison.Ordinal))
                    wrong.Add($"{skill.Name}: told \"{told}\", cost {range}");
            }
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    [Theory]
    [InlineData("Bag of Bees")]
    [InlineData("Firecracker")]
    [InlineData("Mystery Casserole")]
    public void What_is_thrown_costs_the_armoured_what_was_told(string thing)
    {
        using var game = new TestGame();
        var item = game.UseContent().FindItem(thing)!; // in the content
        var (member, boar) = (game.Member(), game.Monster(level: 30, body: 9, more: static boar => boar.BaseResistDamage = 24));
        var told = item.EffectFor(member, boar);
        // Nothing is thrown here: the item's first condition is laid on the boar directly, and a
        // single update that does only damage brings the loss to compare.
        Condition.Create(boar, item.PassiveConditions[0].Condition, item.PassiveConditions[0].Level);
        game.Finish(boar.UpdateCharacter(playerRollSuccess: false, doOnlyDamage: true));
        // The leading space keeps a loss of 2 from being found in "12". What follows the number is
        // left open.
        Assert.Contains($" {TestGame.Loss(boar)}", told, StringComparison.Ordinal);
    }

    [Fact]
    public void Whoever_has_just_as_much_mana_as_a_skill_costs_can_use_it()
    {
        using var game = new TestGame();
        foreach (var type in game.UseContent().PlayerClasses)
        {
            Party.Current.Players.Clear();
            var member = game.Member(type, level: 12);
            var skills = member.Skills.FindAll(static skill => skill is { IsPassive: false, ActivatedViaCallback: false, ManaCost: > 0 });
            // With a cost of 10, 10 mana must always do, and 9 just for those who can pay with
            // health instead. Costs of 0 are filtered out above, so the mana set is never
            // negative.
            Assert.All(skills, skill => Assert.Equal((true, member.CanUseHpAsMp), (CanUse(skill, skill.ManaCost), CanUse(skill, skill.ManaCost - 1))));

            bool CanUse(Skill skill, int mana)
            {
                member.SetMana(mana, instant: true);
                return member.CanUseSkill(skill);
            }
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_stab_tells_what_it_does_to_the_healthy_and_to_the_ailing(bool isAiling)
    {
        using var game = new TestGame().RollFreely();
        var ninja = game.Member(game.UseContent().PlayerClasses.Find(static type => type.ClassName == "Ninja")!, level: 12); // the content has one
        var skill = ninja.Skills.Find(static skill => skill.Name == "BehindYou")!;
        var victim = game.Monster("Rat", level: 30, body: 9, more: static rat => rat.BaseResistDamage = 7);
        if (isAiling)
            game.Inflict(victim, Condition.ConditionType.Toothache);
        // The ailment has to be there already, as the text is made for the victim in its present
        // state. The first number is the damage to the healthy, the second that to the ailing.
        var numbers = Numbers().Matches(Markup().Replace(skill.DescribeInFight(victim), "")).Select(static match => Number(match.Value)).ToList();
        game.Use(skill, victim);
        Assert.False(victim.LatestBlow!.IsCritical); // with these dice
        Assert.Equal(numbers[isAiling ? 1 : 0], TestGame.Loss(victim));
    }

    [Theory]
    [InlineData("SoulSip")]
    [InlineData("PassTheCup")]
    public void Who_drinks_from_a_hit_gets_as_much_as_is_told(string name)
    {
        using var game = new TestGame().RollFreely();
        var warlock = game.Member(game.UseContent().PlayerClasses.Find(type => type.Skills.Exists(skill => skill.Name == name))!, level: 12); // content has one
        var friend = game.Member(level: 12);
        TestGame.Wear(warlock, new() { Type = ItemAttributeType.SpellDamageBonusPercentage, FloatValue = 1.1f }, new() { Type = ItemAttributeType.IncreaseAllSkills, IntValue = 1 });
        var victim = game.Monster(level: 30, body: 9);
        var skill = warlock.Skills.Find(skill => skill.Name == name)!;
        var numbers = Numbers().Matches(Markup().Replace(skill.DescribeInFight(), "")).Select(static match => Number(match.Value)).ToList();
        // A skill that is aimed at the party heals the friend it is used on, any other its caster.
        // The wound is looked for on the same monster in both cases.
        var drinker = skill.TargetsParty ? friend : warlock;
        drinker.SetHealth(1, instant: true);
        game.Use(skill, skill.TargetsParty ? friend : victim);
        Assert.Equal(numbers[0], TestGame.Loss(victim));
        Assert.Equal(numbers[1], drinker.HpTarget - 1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // a beginner sits down before the party reports back
    public void A_quest_pays_and_teaches_what_the_party_was_told(bool isJoined)
    {
        var errand = new Quest { Name = "Errand", QuestType = QuestType.Travel, OriginPlace = QuestPlaces.Place_SpawnPointVillage, WherePlace = QuestPlaces.Place_Meadows, DeliveryPlace = QuestPlaces.Place_SpawnPointVillage };
        using var game = new TestGame().StartAdventure(errand);
        // A list of its own, so whoever joins later isn't counted in Learnt.
        var party = Party.Current.Players.Values.ToList();
        TestGame.Wear(party[0], new() { Type = ItemAttributeType.ExtraGold, FloatValue = 0.3f }, new() { Type = ItemAttributeType.ExtraXP, FloatValue = 0.4f });
        TimedGlobalBuffs.AddBuff(GlobalBuffType.ExtraXp, game.Scene.Clock.UtcNow, 30);
        QuestBook.Current.TakeQuest(errand);
        var quest = QuestBook.Current.CurrentQuest!; // just taken
        // Set by hand, which spares the test the journey; Finish is then called directly.
        quest.QuestState = QuestState.Delivered;
        party.ForEach(static member => member.Level = 6);
        var told = quest.Promise();
        // The newcomer sits down after the promise was made, so the gold must still be the same
        // and the experience may grow by at most 2.
        if (isJoined)
            game.Member();
        var (gold, learnt) = (SaveManager.Instance.SharedSave.Gold, Learnt());
        var shown = quest.Finish()!; // nothing follows
        Assert.Equal((told.Gold, told.Gold), (shown.Gold, SaveManager.Instance.SharedSave.Gold - gold));
        Assert.InRange(shown.Experience, told.Experience, told.Experience + (isJoined ? 2 : 0));
        if (!isJoined) // who rises counts anew
            Assert.InRange(Learnt() - learnt, shown.Experience - party.Count, shown.Experience + party.Count); // each in whole points

        // Points that are still being counted stand in GainedXP, so only the sum of both shows
        // what was learnt.
        int Learnt() => party.Sum(static member => member.Experience + member.GainedXP);
    }

    [Theory]
    [InlineData("Cultist", "High Cultist")] // they look alike
    [InlineData("Wolf", "Wolf", "Goblin")]
    [InlineData("Skeleton Guard", "Grave Marshal", "Skeleton Guard")]
    public void A_fight_pays_and_teaches_what_the_board_says(params string[] monsters)
    {
        using var game = new TestGame().RollFreely();
        var library = game.UseContent();
        game.Battle.InBattle = false;
        var member = game.Member(level: 12);
        TestGame.Wear(member, new() { Type = ItemAttributeType.ExtraGold, FloatValue = 0.3f }, new() { Type = ItemAttributeType.ExtraXP, FloatValue = 0.4f });
        // Asked before the fight, about the very monsters that are then fought; the pair is
        // experience first, gold second.
        var told = BattleScreen.CountGoldAndExp([.. monsters.Select(name => game.Monster((MonsterCharacter)library.FindMonster(name)!))]); // all are in the content
        var gold = 0;
        StatsCenter.Events.GoldGainedEvent += gain => gold += gain.Amount;
        // Ends the fight in one command, with damage that ignores armour.
        game.Command(static _ => MonsterManager.Current.GetAllMonsters(includingDead: false).ForEach(static monster => monster.ApplyDamage(99_999, armorPiercing: true)));
        game.Fight(30, "the end");
        Assert.Equal(told, (member.Experience + member.GainedXP, gold));
    }

    /// <summary>
    /// Reads the first number only, so "1,250 gold in 3 turns" gives 1250. A text without digits
    /// makes int.Parse throw, which fails the test.
    /// </summary>
    private static int Number(string text) => int.Parse(Numbers().Match(text).Value, NumberStyles.AllowThousands, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\d[\d,]*")]
    private static partial Regex Numbers();

    /// <summary>
    /// Without this, digits inside brackets would be taken for told numbers.
    /// </summary>
    [GeneratedRegex(@"\[[^\]]*\]")]
    private static partial Regex Markup();
}
