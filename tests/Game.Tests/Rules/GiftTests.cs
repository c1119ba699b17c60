/*
 * Measures gifts by their effect. A table gives each attribute type a value, a probe that plays a
 * small scene and returns a number, and a function from the number without the gift to the one
 * expected with it. Check probes, gives, probes again and takes back; the four tests differ in how
 * they give: a ring, a piece of furniture, a passive skill or a buff. The types come from the
 * loaded content, and one without a row in the table fails. The probes share one hero, one foe and
 * one battle, so each must leave these usable for the next.
 */
using static FiveChairs.Game.ItemAttributeType;

namespace FiveChairs.Game.Tests;

/// <summary>Whatever things, furniture, skills and buffs give changes what it names, by as much as they say.</summary>
public sealed class GiftTests : IDisposable
{
    /// <summary>
    /// Gives names this condition and the probes inflict it, so a gift that is tied to a condition
    /// meets the same one in battle.
    /// </summary>
    private const Condition.ConditionType Ailment = Condition.ConditionType.Burn;

    // What skills and buffs give, too.
    private static readonly Dictionary<ItemAttributeType, SkillsEnum> AsSkill = new()
    {
        [Damage] = SkillsEnum.AttackStat,
        [ResistDamage] = SkillsEnum.DamageResistance,
        [ExtraHP] = SkillsEnum.Hp,
        [ExtraMp] = SkillsEnum.Mp,
        [Threat] = SkillsEnum.Aggro,
        [Critical] = SkillsEnum.Critical,
        [ItemAttributeType.Initiative] = SkillsEnum.Initiative,
        [Body] = SkillsEnum.Body,
        [Senses] = SkillsEnum.Senses,
        [Mind] = SkillsEnum.Mind,
        [HpSteal] = SkillsEnum.HpSteal,
        [MpSteal] = SkillsEnum.MpSteal,
        [ExtraGold] = SkillsEnum.ExtraGold,
        [ExtraXP] = SkillsEnum.ExtraXp,
        [ExtraPotionEffect] = SkillsEnum.ExtraPotionEffect,
        [SpellDamageBonus] = SkillsEnum.SpellDamageBonus,
        [SpellDamageBonusPercentage] = SkillsEnum.SpellDamageBonusPercentage,
        [BonusToSkillCosts] = SkillsEnum.BonusToSkillCosts,
    };

    private readonly TestGame _game = new();
    private readonly PlayerCharacter _hero;
    /// <summary>
    /// Spell casts it and SpellOnWeakSpot makes it the foe's weakness; the buff duration row builds
    /// its buff from it as well.
    /// </summary>
    private readonly Skill _spell;
    private readonly Dictionary<ItemAttributeType, Gift> _gifts;
    /// <summary>
    /// Some probes kill this foe or clear the field and then put a new one here, so read the field
    /// each time instead of keeping a reference.
    /// </summary>
    private MonsterCharacter _foe;

    public GiftTests()
    {
        _game.UseContent();
        _game.Scene.Root.Add(new SaveManager(new MemoryDisk()));
        _game.Scene.Root.Add(new GoodieManager());
        Journey.Current.ChangePlace("Place_Forest", changeMusic: false);
        // Two numbers here feed the table. The race's Body of 2 is what BonusToRacialAttribute
        // works on, so its value of 1 is expected to add 2. The resistance of 20 is what
        // DRPercentage works on, so its 0.5 is expected to save 10.
        _hero = _game.Member(level: 20, body: 8, senses: 8, mind: 8);
        (_hero.CharacterRace, _hero.BaseResistDamage) = (new() { Body = 2 }, 20);
        // The two levels, 90 and 130, are why IncreaseAllSkills is expected to add 40. The cost of
        // 50 gives BonusToSkillCosts something to lower, and a random target means that Spell only
        // has to start the skill, without choosing a monster.
        _spell = TestGame.Skill(_hero, "Spark", effects: [(SkillsEnum.Damage, 90)]);
        _spell.ChildSkills[0].SkillLevelValues = [90, 130];
        (_spell.IsSpell, _spell.BaseManaCost, _spell.TargetRandomEnemy) = (true, 50, true);
        // With the party first, the command in Win can fell the foes before they strike, so their
        // blows do not blur what the after-battle rows measure.
        Cheats.PlayersAlwaysGoFirst = true;
        _foe = Foe();
        // The expectations lean on what the probes set up. BlowOnArmour lends the foe 20
        // resistance, so ArmorPiercing adds 20 and EnemyResistDamage of -8 adds 8. SpellOnWeakSpot
        // already contains a factor of 1.5, which SuperEffectiveBonus of 0.5 raises to 2: a harm
        // of 150 becomes 150 * 2 / 1.5 = 200. HpSteal and MpSteal look at _foe only when Check
        // calls Then, after the second probe, and so take half of the blow that was struck with
        // the gift.
        _gifts = new()
        {
            [Damage] = new(7, Blow, static blow => blow + 7),
            [DamagePercentage] = new(0.5f, Blow, static blow => blow * 1.5f),
            [DamageRange] = new(-1, static who => who.AttackMax - who.AttackMin, static _ => 0),
            [AlwaysFullDamage] = new(1, Blow, _ => _hero.AttackMax),
            [AttackBonusToDragon] = new(0.5f, Blow, static blow => blow * 1.5f),
            [UseMpForBasicAttackDamage] = new(30, Blow, static blow => blow + 30),
            [ArmorPiercing] = new(1, BlowOnArmour, static blow => blow + 20),
            [EnemyResistDamage] = new(-8, BlowOnArmour, static blow => blow + 8),
            [Critical] = new(9, static who => who.ChanceOfCritical(0), static chance => chance + 9),
            [SpellDamageBonus] = new(7, Spell, static harm => harm + 7),
            [SpellDamageBonusPercentage] = new(0.5f, Spell, static harm => harm * 1.5f),
            [SuperVulnerability] = new(1, Spell, static harm => harm * 1.5f),
            [SuperEffectiveBonus] = new(0.5f, SpellOnWeakSpot, static harm => harm * 2 / 1.5f),
            [AttackBonusToCondition] = new(0.5f, BlowOnAiling, static blow => blow * 1.5f),
            [ConditionSoak] = new(1, PassesOn, static times => times + 1),
            [CanAttackBackRow] = new(1, ReachesBack, static times => times + 1),
            [AdjancentEnemiesToAllEnemies] = new(1, BombReaches, static _ => 5),
            [ThrowSnowball] = new(1, SnowballHurts, static times => times + 1),
            [BonusToSkillCosts] = new(-20, ManaFrom(Spell), static gain => gain + 20),
            [ExtraSkillDuration] = new(1, who => Buff.Create(_spell, who).Timer, static turns => turns + 1),
            [IncreaseAllSkills] = new(1, Spell, static harm => harm + 40),
            [HealHpOnAttack] = new(30, HealthFrom(Blow), static gain => gain + 30),
            [HpSteal] = new(0.5f, HealthFrom(Blow), gain => gain + (TestGame.Loss(_foe) / 2)),
            [MpSteal] = new(0.5f, ManaFrom(Blow), gain => gain + (TestGame.Loss(_foe) / 2)),
            [HealHpOnCritical] = new(30, HealthFrom(CriticalBlow), static gain => gain + 30),
            [RecoverHpMpOnCover] = new(30, HealthFrom(Cover), static gain => gain + 30),
            [Heal] = new(30, HealthFrom(Cover), static gain => gain + 30),
            [ExtraPotionEffect] = new(0.5f, HealthFrom(Drink), static gain => gain * 1.5f),
            [HealHpAfterBattle] = new(30, HealthFrom(Gold), static gain => gain + 30),
            [HealMpAfterBattle] = new(30, ManaFrom(Gold), static gain => gain + 30),
            [HealHpMpAfterBattle] = new(30, HealthFrom(Gold), static gain => gain + 30),
            [ExtraGold] = new(0.5f, Gold, static gold => gold * 1.5f),
            [GroupGoldBonus] = new(0.5f, Gold, static gold => gold * 1.5f),
            [BattleGoldXpBonusOnFirstRound] = new(0.5f, Gold, static gold => gold * 1.5f),
            [ExtraXP] = new(0.5f, Experience, static experience => experience * 1.5f),
            [GroupXPBonus] = new(0.5f, Experience, static experience => experience * 1.5f),
            [ResistDamage] = new(8, Hurt, static loss => loss - 8),
            [DRPercentage] = new(0.5f, Hurt, static loss => loss - 10),
            [DamageNullify] = new(1, Hurt, static _ => 0),
            [DamageRedirect] = new(1, Hurt, static _ => 0),
            [LifeSaver] = new(1, HealthAfterDeadlyBlow, static _ => 1),
            [ExtraHP] = new(50, static who => who.MaxHP, static health => health + 50),
            [ExtraHpPercentage] = new(0.5f, static who => who.MaxHP, static health => health * 1.5f),
            [DoubleHp] = new(1, static who => who.MaxHP, static health => health * 2),
            [ExtraMp] = new(50, static who => who.MaxMP, static mana => mana + 50),
            [ExtraMpPercentage] = new(0.5f, static who => who.MaxMP, static mana => mana * 1.5f),
            [DoubleMp] = new(1, static who => who.MaxMP, static mana => mana * 2),
            [Body] = new(2, Throws(AttributeRollType.Body), static highest => highest + 2),
            [Senses] = new(2, Throws(AttributeRollType.Senses), static highest => highest + 2),
            [Mind] = new(2, Throws(AttributeRollType.Mind), static highest => highest + 2),
            [BonusToRacialAttribute] = new(1, Throws(AttributeRollType.Body), static highest => highest + 2),
            [BonusToResistRoll] = new(3, Throws(AttributeRollType.Body), static highest => highest + 3),
            [AlwaysRollMax] = new(1, Throws(AttributeRollType.Body), static highest => highest + 25),
            [BonusToConditionResistRoll] = new(3, ThrowsInTurn, static highest => highest + 3),
            [EnemyRollPenalty] = new(-3, _ => Throws(AttributeRollType.Body)(_foe), static highest => highest - 3),
            [ImmuneToBurn] = new(1, Catches(Condition.ConditionType.Burn), static times => times - 1),
            [ImmuneToFreeze] = new(1, Catches(Condition.ConditionType.Freeze), static times => times - 1),
            [ImmuneToPoison] = new(1, Catches(Condition.ConditionType.Poison), static times => times - 1),
            [ImmuneToRage] = new(1, Catches(Condition.ConditionType.Rage), static times => times - 1),
            [ImmuneToStun] = new(1, Catches(Condition.ConditionType.Stun), static times => times - 1),
            [ImmuneToToothache] = new(1, Catches(Condition.ConditionType.Toothache), static times => times - 1),
            [ItemAttributeType.Initiative] = new(3, static who => who.Initiative, static initiative => initiative + 3),
            [Threat] = new(3, static who => who.Aggro, static threat => threat + 3),
            [BonusToEscapeRoll] = new(3, static _ => Party.Current.GetBonusesToEscapeRoll()[0], static bonus => bonus + 3),
            [BonusToInvestigateRoll] = new(3, static _ => Party.Current.GetBonusToInvestigateRoll()[0], static bonus => bonus + 3),
            [BonusToRestRoll] = new(3, static _ => Party.Current.GetBonusToRestRoll()[0], static bonus => bonus + 3),
            [BonusToTravelRoll] = new(3, static _ => Party.Current.GetBonusToTravelRoll(), static bonus => bonus + 3),
            [IncreasedSecretEncounterChance] = new(999, Encounters, static _ => 20),
            [StartOfBattleConfusionBoth] = new(1, ConfusedFoes, static times => times + 1),
            [SuddenDeathLessCondition] = new(1, AilmentsToDieOf, static ailments => ailments - 1),
            [AddsTerrainEffect] = new(1, TerrainEffects, static times => times + 1),
            [PreventEnvironmentEffects] = new(1, IsExposed, static times => times - 1),
            [DungeonCamping] = new(1, RestsInDungeon, static times => times + 1),
            [CharmsAsItemDrops] = new(1, FindsCharms, static times => times + 1),
            [BetterItemDropBonus] = new(99, FindsBetterThings, static times => times + 1),
            [BestiaryXpBonus] = new(2, static _ => new MonsterManualEntry("Rat") { KillCount = 1 }.TotalExperience, static experience => experience + 2),
            [Reroll] = new(1, ShakesOff, static times => times + 1),
            [IncreaseSellingPrice] = new(0.5f, static _ => TestGame.Thing("Thunder Bow").SellPrice, static price => price * 1.5f),
            [ShopLevelBonus] = new(2, static _ => Merchant.Current.MaxShopItemLevel, static level => level + 2),
            [LessResurrectCost] = new(0.5f, _ => Revival.CostOf(_hero), static cost => cost / 2),
            [ReplenishConsumable] = new(1, SpendsSnack, static times => times - 1),
            [ExtraEnemyCount] = new(1, static _ => MonsterManager.GetMaxMonsters(Character.EnemySize.M), static monsters => monsters + 1),
        };
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_the_party_wears_does_what_it_says()
    {
        var things = _game.Library.Items;
        IEnumerable<ItemAttribute> given =
        [
            .. things.Where(static thing => thing is { IsEquippable: true, IsInstrument: false }).SelectMany(static thing => thing.OwnAttributes),
            .. things.OfType<NewCharm>().Select(static charm => charm.EnchantAttribute),
            .. things.OfType<CharmStone>().SelectMany(static stone => stone.OffensiveAttributes.Concat(stone.DefensiveAttributes)),
        ];
        // Only the types are taken from the content. The value on the ring is the table's, so a
        // change of numbers in the content does not upset the expectations.
        Check(_hero, given.Select(static gift => gift.Type), (type, value) =>
        {
            var ring = _game.Wear(_hero, new Item { Name = "Ring", ItemType = ItemType.Trinket, OwnAttributes = [Gives(type, value)] }, 0);
            return () => _hero.Unequip(ring, 0);
        });
    }

    [Fact]
    public void What_stands_in_the_room_does_what_it_says()
    {
        var room = GoodieManager.Instance!;
        // ToList is needed here: the callback adds pieces to AllGoodies while Check is still
        // looping, and a lazy query over that list would break when it changes.
        Check(_hero, room.AllGoodies.Where(static piece => !piece.IsPlaceholder).Select(static piece => piece.Stats.Type).ToList(), (type, value) =>
        {
            var piece = new Goodie { Name = $"{type}", Slot = GoodieSlot.Walls, Stats = Gives(type, value) };
            // The piece has to be in the refreshed list and unlocked under its name in the save
            // before it is set active, and the assert stops the test if that is refused.
            room.AllGoodies.Add(piece);
            room.RefreshList();
            SaveManager.Instance.SharedSave.Goodies.UnlockedGoodies.Add(piece.Name);
            SaveManager.Instance.SharedSave.Goodies.GoodieLevels[piece.Name] = 2;
            Assert.True(room.SetGoodieActive(piece));
            // Only the slot is emptied. The piece stays in AllGoodies and in the save, which does
            // no harm to the next one because each is named after its type.
            return () => room.DeactivateGoodieForSlot(piece.Slot);
        });
    }

    [Fact]
    public void What_a_hero_has_learnt_does_what_it_says() =>
        Check(_hero, GiftsOf(static skill => skill.TriggerType == SkillTriggerType.PassiveAlwaysOn), (type, value) =>
        {
            // The skill becomes passive only after the hero has it, so the stats are worked out
            // once more before the second probe.
            var skill = TestGame.Skill(_hero, "Talent", effects: [(AsSkill[type], value)]);
            skill.TriggerType = SkillTriggerType.PassiveAlwaysOn;
            _hero.UpdateStats();
            return () => _hero.Skills.Remove(skill);
        });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_strengthens_somebody_for_a_while_does_what_it_says(bool isHero)
    {
        // The probes take any Character and find the other side through Opponent, which lets the
        // same table serve for hero and foe.
        Character who = isHero ? _hero : _foe;
        // Monsters pay no mana, and nobody sees what they steal.
        var given = GiftsOf(static skill => skill.Duration > 0).Where(type => isHero || type is not (BonusToSkillCosts or HpSteal or MpSteal or Threat));
        Check(who, given, (type, value) =>
        {
            // A skill with just the effect under test. Its duration of 9 leaves the buff in force
            // through the turn that a probe may play.
            var song = TestGame.Follower(default, (AsSkill[type], value), (SkillsEnum.Duration, 9));
            var buff = Buff.Create(song, who);
            who.AddBuff(buff, canStack: false);
            return buff.Deactivate;
        });
    }

    /// <summary>
    /// Looks for the types whose counterpart in AsSkill is an effect of some skill that passes the
    /// filter. Effects that have no row in AsSkill are left out silently here, whereas a type
    /// without a row in _gifts is reported by Check.
    /// </summary>
    private IEnumerable<ItemAttributeType> GiftsOf(Predicate<Skill> which)
    {
        var given = _game.Library.Skills.FindAll(which).SelectMany(static skill => skill.ChildSkills).Select(static effect => effect.Skill).ToHashSet();
        return AsSkill.Keys.Where(type => given.Contains(AsSkill[type]));
    }

    /// <summary>
    /// Fills every kind of value from one number, so that each type finds the kind it reads: 0.5
    /// becomes IntValue 0, FloatValue 0.5 and BoolValue true, while -8 becomes BoolValue false. The
    /// text and the condition are for types that need more than a number, such as
    /// AttackBonusToCondition.
    /// </summary>
    private static ItemAttribute Gives(ItemAttributeType type, float value) => new()
    {
        Type = type, IntValue = (int)value, FloatValue = value, BoolValue = value > 0, StringValue = "Thunderstorm",
        Condition = GameLibrary.Instance.FindCondition(Ailment),
    };

    /// <summary>
    /// Takes each type once and gathers the mistakes, so that one run reports them all. The
    /// callback must put the gift in force and return the action that undoes it; whatever it leaves
    /// in force is added to the readings of the types that follow.
    /// </summary>
    private void Check(Character who, IEnumerable<ItemAttributeType> given, Func<ItemAttributeType, float, Action> give)
    {
        List<string> wrong = [];
        foreach (var type in given.Distinct())
        {
            if (!_gifts.TryGetValue(type, out var gift))
            {
                wrong.Add($"{type}: say here where it is felt");
                continue;
            }

            var before = Felt();
            var takeBack = give(type, gift.Value);
            var after = Felt();
            takeBack();
            // Then must run before the next Rest, because some rows read the harm that the second
            // probe has left on the foe.
            var wanted = gift.Then(before);
            // Whole values must match exactly, while fractional ones may miss by 1 plus a
            // hundredth of what is wanted. With a gift of 0.5 and 150 wanted the margin is 2.5, so
            // 148 passes and 147 does not.
            if (MathF.Abs(after - wanted) > (gift.Value % 1 == 0 ? 0 : 1 + (wanted * 0.01f))) // shares are rounded
                wrong.Add($"{type} {gift.Value}: {before} became {after} instead of {wanted}");

            float Felt()
            {
                // Rest comes before the probe and not after it, so both readings start alike and
                // the traces of the last one can still be looked at.
                Rest();
                return gift.Felt(who);
            }
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>
    /// A dragon, so that AttackBonusToDragon has somebody to work on. Its level is also the mark
    /// that FindsBetterThings compares finds with.
    /// </summary>
    private MonsterCharacter Foe() => _game.Monster("Wyrm", level: 12, body: 8, senses: 8, mind: 8, more: static foe => foe.MonsterType = MonsterType.Dragon);

    /// <summary>Both are as they were, and so are the dice.</summary>
    private void Rest()
    {
        // The same number each time gives both readings of a gift the same rolls, so a difference
        // between them comes from the gift.
        _game.RollFreely(2);
        foreach (var one in (Character[])[_hero, _foe])
        {
            one.RemoveAllConditions();
            // The maximum is read anew, so somebody whose gift raises it also starts the probe
            // with the raised health.
            one.SetHealth(one.MaxHP, instant: true);
            one.SetMana(one.MaxMP, instant: true);
        }
    }

    private Character Opponent(Character who) => who == _hero ? _foe : _hero;

    private float Blow(Character who)
    {
        _game.Attack(who, Opponent(who));
        return TestGame.Loss(Opponent(who));
    }

    /// <summary>
    /// Rest does not touch the resistance, so it is lent for this one blow and set back to 0 for
    /// the other probes.
    /// </summary>
    private float BlowOnArmour(Character who)
    {
        _foe.BaseResistDamage = 20;
        var loss = Blow(who);
        _foe.BaseResistDamage = 0;
        return loss;
    }

    private float CriticalBlow(Character who)
    {
        _game.Finish(who.AttackTarget(Opponent(who), 1, 100, "", "", basicAttack: true));
        return TestGame.Loss(Opponent(who));
    }

    /// <summary>
    /// Blow returns the loss of its striker's opponent; with the opponent striking, that is the one
    /// who was asked about.
    /// </summary>
    private float Hurt(Character who) => Blow(Opponent(who));

    /// <summary>
    /// Deals 9999 to somebody with 2 health; LifeSaver must leave exactly 1. Without it the blow is
    /// deadly, and as Rest does not reset IsDead, it is cleared here.
    /// </summary>
    private float HealthAfterDeadlyBlow(Character who)
    {
        who.SetHealth(2, instant: true);
        who.ApplyDamage(9999);
        var left = who.HpTarget;
        who.IsDead = false;
        return left;
    }

    private float BlowOnAiling(Character who)
    {
        _game.Inflict(_foe, Ailment);
        return Blow(who);
    }

    /// <summary>
    /// The ailment is inflicted anew before each of nine blows, and the foe is healed after each so
    /// that it outlives them. What counts is the number of conditions it has at the end, one more
    /// with the gift.
    /// </summary>
    private float PassesOn(Character who)
    {
        for (var blow = 0; blow < 9; blow++)
        {
            _game.Inflict(who, Ailment);
            Blow(who);
            _foe.FullHeal();
        }

        return _foe.Conditions.Count;
    }

    private float ReachesBack(Character who)
    {
        var front = _game.Monster();
        _game.Command(member =>
        {
            Messenger.Send(new MessageChooseMonster(_foe.SeatIndex));
            // If the choice was refused, the hero still waits for a target. Covering ends the turn
            // all the same, the foe stays unhurt and the result is 0.
            if (member.WaitingForTarget)
                member.StartCover(endTurn: true);
        });
        _game.Turn(who);
        // Rest knows only the hero and _foe, so the extra monster has to be taken away here or it
        // would stand in the way of later probes.
        MonsterManager.Current.RemoveMonster(front.SeatIndex, updateFillOrder: true);
        return TestGame.Loss(_foe) > 0 ? 1 : 0;
    }

    /// <summary>
    /// The order of turns is rebuilt with one name in it, so NextTurn can only pick the caster. The
    /// spell takes a random enemy but the loss is read from _foe, which is why no other monster may
    /// be left standing by earlier probes.
    /// </summary>
    private float Spell(Character who)
    {
        var order = _game.Battle.Initiative;
        order.Reset();
        order.AddCharacter(who);
        order.NextTurn();
        _game.Command(member => member.StartUseSkill(_spell));
        _game.Turn(who);
        return TestGame.Loss(_foe);
    }

    private float SpellOnWeakSpot(Character who)
    {
        _foe.Vulnerabilities = [_spell];
        var loss = Spell(who);
        _foe.Vulnerabilities = [];
        return loss;
    }

    /// <summary>
    /// Always returns 0, because the effect is read elsewhere: HealthFrom compares health around
    /// the turn, and ThrowsInTurn looks at the throw made in it.
    /// </summary>
    private float Cover(Character who)
    {
        _game.Command(static member => member.StartCover(endTurn: true));
        _game.Turn(who);
        return 0;
    }

    /// <summary>
    /// The potion heals 40, so ExtraPotionEffect of 0.5 should make it 60. HealthFrom does the
    /// measuring, and the 0 returned here is ignored.
    /// </summary>
    private float Drink(Character who)
    {
        TestGame.Potion(ItemTargetType.TargetParty, (Heal, 40)).UseItem(who, who, showFX: false);
        return 0;
    }

    private static float SpendsSnack(Character who)
    {
        var snack = TestGame.Thing("Carrot");
        Bag.Current.AddItemToInventory(snack, 1);
        snack.UseItem(who, who, showFX: true);
        // One snack went in, so this is 1 if it was used up and 0 if it is still there or was
        // replaced. A snack missing from the inventory counts as 0.
        var spent = 1 - Bag.Current.ItemInventory.GetValueOrDefault(snack);
        Bag.Current.RemoveAllSpecificItemsFromInventory(snack);
        return spent;
    }

    private float Gold(Character who)
    {
        var before = SaveManager.Instance.SharedSave.Gold;
        Win();
        return SaveManager.Instance.SharedSave.Gold - before;
    }

    private float Experience(Character who)
    {
        // Both counters are added up, so a point counts the same in whichever of them the battle
        // leaves it.
        var before = who.Experience + who.GainedXP;
        Win();
        return who.Experience + who.GainedXP - before;
    }

    /// <summary>
    /// Plays a whole battle that the first command decides, with damage far above any health here.
    /// The optional look runs just before the blow, while the foes still live. Afterwards InBattle
    /// is set again and a new foe is made, so that the next probe finds a running battle.
    /// </summary>
    private void Win(Action? look = null)
    {
        _game.Command(_ =>
        {
            look?.Invoke();
            MonsterManager.Current.GetAllMonsters(includingDead: false).ForEach(static monster => monster.ApplyDamage(99_999, armorPiercing: true));
        });
        _game.Battle.InBattle = false;
        _game.Fight(30, "the end");
        _game.Battle.InBattle = true;
        _foe = Foe();
    }

    private float BombReaches(Character who)
    {
        while (MonsterManager.Current.MonsterCount < 5)
            _game.Monster();
        var foes = MonsterManager.Current.GetAllMonsters(includingDead: false);
        // The bomb has a range of 1 and is aimed at the middle one of five by seat. With the gift
        // all five must be hurt, however many it was without.
        TestGame.Potion(ItemTargetType.TargetEnemies, (ItemAttributeType.Range, 1), (DealDamage, 1)).UseItem(who, foes.OrderBy(static foe => foe.SeatIndex).ElementAt(2), showFX: false);
        var hurt = foes.Count(static foe => TestGame.Loss(foe) > 0);
        // This clears away _foe together with the extra monsters, so a new one has to follow at
        // once.
        MonsterManager.Current.Reset();
        _foe = Foe();
        return hurt;
    }

    private float SnowballHurts(Character who)
    {
        _game.Finish(_game.Battle.FurnitureRoundStart());
        return TestGame.Loss(_foe) > 0 ? 1 : 0;
    }

    private float ThrowsInTurn(Character who)
    {
        Condition.Create(who, GameLibrary.Instance.FindCondition(Ailment), 1);
        // The left side runs first: Cover plays the turn in which the ailment is thrown against
        // and adds 0, and only then is the target of that throw read.
        return Cover(who) + who.LastThrow.Target;
    }

    private float AilmentsToDieOf(Character who)
    {
        var ailments = 0;
        // The counter goes up before it is used as an index, so the first condition type is passed
        // over and the result is the number inflicted until the foe died. If none of them killed
        // it, the index would run out and throw.
        while (!_foe.IsDead)
            _game.Inflict(_foe, Enum.GetValues<Condition.ConditionType>()[++ailments]);
        _foe = Foe();
        return ailments;
    }

    private float ConfusedFoes(Character who)
    {
        var confused = 0;
        // The count has to be taken during the battle, because Win kills this foe and puts another
        // in its place.
        Win(() => confused = _foe.Conditions.Count);
        return confused;
    }

    private float TerrainEffects(Character who)
    {
        _game.Finish(_game.Battle.InitTerrainEffects(forceEnable: true));
        return _game.Battle.TerrainEffects.Count;
    }

    private float IsExposed(Character who)
    {
        _game.Battle.UseTerrainEffects = true;
        return _game.Battle.IsTerrainEffectInUse ? 1 : 0;
    }

    private float ShakesOff(Character who)
    {
        // Two rolls are laid out: the 20 fails the throw, and the 1 passes if Reroll allows a
        // second. Then the ailment is gone and the result is 1 instead of 0.
        _game.Dice.Add(20, 1);
        ThrowsInTurn(who);
        if (_game.Dice.Left > 0)
            _game.Dice.Roll(20); // nobody threw again
        return 1 - who.Conditions.Count;
    }

    private static float RestsInDungeon(Character who)
    {
        var before = Journey.Current.Place;
        Journey.Current.ChangePlace("Place_Sewer", changeMusic: false);
        var isOffered = new MasterMenu().Offers.Contains(MasterOffer.Rest);
        // Other probes start from the current place, Encounters among them, so the hero's party is
        // brought back before the answer is returned.
        Journey.Current.ChangePlace(before, changeMusic: false);
        return isOffered ? 1 : 0;
    }

    private float FindsCharms(Character who) => Finds().Exists(static thing => thing is NewCharm or CharmStone) ? 1 : 0;

    // Never above the level of whom they lay with.
    private float FindsBetterThings(Character who) => Finds().Exists(thing => thing.ItemLevel > _foe.Level) ? 1 : 0;

    private List<Item> Finds()
    {
        // Forty battles against _foe and four more of its level give even rare finds a chance to
        // turn up. Finds may lie in the inventory or in the stash, so both are gathered, and both
        // are emptied so that the next reading does not count them again.
        for (var fight = 0; fight < 40; fight++)
        {
            for (var i = 0; i < 4; i++) // so many leave something in any case
                _game.Monster(level: _foe.Level);
            Win();
        }

        List<Item> found = [.. Bag.Current.ItemInventory.Keys, .. Bag.Current.ItemStash.Keys];
        Bag.Current.ItemInventory.Clear();
        Bag.Current.ItemStash.Clear();
        return found;
    }

    private static float Encounters(Character who)
    {
        var route = new TravelRoute([new(Journey.Current.CurrentPlace!, GameLibrary.Instance.GetPlace("Place_Meadows", returnDefaultIfNull: false)!, TravelMethod.ByRoad)]);
        // Counts the trips out of twenty that meet something. A chance raised by 999 must make it
        // all twenty, whatever the number was before.
        return Enumerable.Range(0, 20).Count(_ => new Trip(route).Ride(20).Encounter.Length > 0);
    }

    /// <summary>
    /// Reads the target of the throw and not what was rolled, so bonuses show up in full and luck
    /// plays no part.
    /// </summary>
    private static Func<Character, float> Throws(AttributeRollType type) => who =>
    {
        who.SavingThrow(type, 0);
        return who.LastThrow.Target;
    };

    private static Func<Character, float> Catches(Condition.ConditionType type) => who =>
    {
        Condition.Create(who, GameLibrary.Instance.FindCondition(type), 1);
        return who.Conditions.Count;
    };

    /// <summary>
    /// Wraps another probe and returns the health gained around it instead of its own result. Rest
    /// has filled the health, so it is first lowered to a third; otherwise there would be no room
    /// for a gain.
    /// </summary>
    private static Func<Character, float> HealthFrom(Func<Character, float> deed) => who =>
    {
        who.SetHealth(who.MaxHP / 3, instant: true);
        var before = who.HpTarget;
        deed(who);
        return who.HpTarget - before;
    };

    /// <summary>
    /// Half the mana leaves room to gain as well as something to pay with. A cost shows as a
    /// negative gain: a spell for 50 gives -50, and 20 off the cost makes it -30, which is why that
    /// row expects 20 more.
    /// </summary>
    private static Func<Character, float> ManaFrom(Func<Character, float> deed) => who =>
    {
        who.SetMana(who.MaxMP / 2, instant: true);
        var before = who.MpTarget;
        deed(who);
        return who.MpTarget - before;
    };

    /// <param name="Then">What becomes of what was felt without it.</param>
    private sealed record Gift(float Value, Func<Character, float> Felt, Func<float, float> Then);
}
