namespace FiveChairs.Screens;

/// <summary>What the rules have in store for somebody, before the player decides: what a blow or a skill takes, and why, and who may withstand it.</summary>
public static class FightWords
{
    private const float LeastTold = 0.05f; // of a hit: nobody decides anything for less

    /// <summary>What a skill does. Where there is no choice, also what a blow with it takes, and why that is less, or more, than its page says.</summary>
    public static string Describe(Skill skill)
    {
        var reason = "";
        if (skill is { SureVictim: { } victim } and ({ Damage: > 0 } or { PerformAttack: true }))
            reason = (skill.Damage > 0 ? "" : And(skill.DynamicDescriptionDamage(victim))) + ReasonFor(skill, victim) + SharingAmongAll();
        else if (skill.HasSummon)
            reason = ShieldOfAny() is { } shield ? And(shield.Description) : ReasonFor(new(skill.SummonDamage, skill.SummonDamage), skill.ForecastSummon());
        return reason.Length > 0 ? skill.DescriptionInFight.TrimEnd('.', '。') + reason : skill.DescriptionInFight;
    }

    /// <summary>What works on somebody: no mouse rests on whoever is chosen with keys. Several things are only named.</summary>
    public static string SignsOf(Character? bearer)
    {
        if (bearer is null)
            return "";
        var texts = Texts.Current;
        var effects = bearer.Buffs.Select(static buff => buff.Description).Where(static words => words.Length > 0).Distinct().ToList();
        if (bearer.IsImmortalNow && bearer.Skills.Find(MakesImmortal) is { } immortality)
            effects.Insert(0, Helper.Labelled(immortality.KnownName, Markup.Strip(immortality.DescribeInFight())));
        if (bearer is MonsterCharacter { SecondHalfNews: { Length: > 0 } news, SecondHalf: var kept })
        {
            var isAllToTell = effects.Count + bearer.Conditions.Count == 0;
            effects.Add(kept is [var skill] && isAllToTell ? texts.Language.Sentences(news + texts.Language.Stop, Markup.Strip(skill.Description)) : news);
        }

        var isAlone = effects.Count + bearer.Conditions.Count == 1;
        return string.Join(" · ", effects.Concat(bearer.Conditions.Select(Named)));

        static bool MakesImmortal(Skill skill) => skill.ChildSkills.Exists(static child => child.Skill == SkillsEnum.Immortality);

        string Named(Condition ailment)
        {
            var name = texts.Get(ailment.ConditionNameKey);
            return isAlone ? texts.Language.Sentences(name + texts.Language.Stop, texts.Get(ailment.ConditionDescriptionKey)) : name;
        }
    }

    /// <summary>Enemies pick on somebody else, as long as they see anybody else stand in the open.</summary>
    /// <param name="usually">The key of the text for that.</param>
    public static string OfCover(Character? member, string usually)
    {
        if (BattleManager.Instance is { DisableThreat: true } battle && battle.TerrainEffects.Find(static effect => effect.DisableThreat) is { } darkness)
            return darkness.EffectDescription;
        var isAlone = !Party.Current.GetAlivePlayers().Exists(friend => friend != member && !friend.UnderCover);
        return Texts.Current.Get(isAlone ? "Battle_Shield_Alone" : usually);
    }

    /// <summary>"12 - 15 damage".</summary>
    public static string OfDamage(int low, int high, bool isLesson = false) =>
        Texts.Current.Get(isLesson ? "ChooseTarget_Damage_Lesson" : "ChooseTarget_Damage", parameters: low == high ? $"{low}" : $"{low} - {high}");

    /// <summary>The same of a blow at this victim, and why it isn't what the menu said.</summary>
    public static string OfAttack(PlayerCharacter member, Character victim)
    {
        var damage = member.ForecastAttack(victim);
        var isSpared = damage.High == 0 && (victim.IsImmortalNow || victim.ShieldAgainst(weapons: true) is not null); // its signs say so
        return OfDamage(damage.Low, damage.High) + (isSpared ? "" : ReasonFor(member.ForecastAttack(null), damage)) + SharingOf(victim) + DodgeOf(victim, member) + CriticalOf(damage);
    }

    /// <summary>The same of a skill.</summary>
    public static string OfSkill(Skill skill, Character victim) =>
        skill.DynamicDescriptionDamage(victim) + ReasonFor(skill, victim) + SharingOf(victim) + DodgeOf(victim, skill.Caster) + CriticalOf(skill.ForecastDamage(victim));

    /// <summary>Why something thrown takes less from this one than its label says; empty when that isn't so.</summary>
    public static string OfThrown(Character victim) => victim.IsImmortalNow ? And(NobodyHurts(victim))
        : victim.ShieldAgainst(weapons: false) is { } shield ? And(shield.Description)
        : SharingOf(victim);

    /// <summary>
    /// What the die of this victim has to show to withstand a skill or a thing, and then to be rid of the ailment before its next turn:
    /// whoever aims wants to know both.
    /// </summary>
    /// <param name="highest">The highest face that withstands it; none when nothing is thrown.</param>
    public static string SavesOf(Character victim, AttributeRollType type, int? highest, Condition? ailment)
    {
        var first = highest is { } face ? SaveOf(type, face) + WarinessOf(victim, ailment) : "";
        if (ailment?.HighestSaveInTurnOf(victim) is not (> 0 and var later))
            return first;
        var laterType = (AttributeRollType)(int)ailment.AttributeRoll;
        if (first.Length == 0)
            return SaveOf(laterType, later);
        var texts = Texts.Current;
        var faces = NumberText.FacesFrom(SavedThrow.Shown(Math.Min(later, SavedThrow.DieFaces)));
        var second = (laterType, later) == (type, highest)
            ? texts.Get("Battle_Forecast_Twice")
            : texts.Get("Battle_Forecast_Later", Texts.DefaultSheet, NameOf(laterType), faces);
        return first + texts.Language.Pause + second;
    }

    private static string SaveOf(AttributeRollType type, int highest) => highest switch
    {
        >= SavedThrow.DieFaces => Texts.Current.Get("Battle_Forecast_Sure", parameters: NameOf(type)),
        < 1 => Texts.Current.Get("Battle_Throw_Hopeless", parameters: NameOf(type)),
        _ => Texts.Current.Get("Battle_Throw_Target", Texts.DefaultSheet, NameOf(type), NumberText.FacesFrom(SavedThrow.Shown(highest))),
    };

    private static string NameOf(AttributeRollType type) => Texts.Current.Get($"Battle_Throw_{type}");

    private static string WarinessOf(Character victim, Condition? ailment) => ailment is not null && victim.WarinessOf(ailment.Type) is > 0 and var wary
        ? Texts.Current.Language.Aside(Texts.Current.Get("Battle_Forecast_Wary", parameters: wary))
        : "";

    private static string ReasonFor(Skill skill, Character victim)
    {
        var usual = skill.ForecastDamage(null);
        if (usual.Low > 0 && skill.ImmortalAmong(victim) is { } immortal)
            return And(NobodyHurts(immortal));
        if (usual.Low > 0 && skill.ShieldOf(victim) is { } shield)
            return And(shield.Description);
        return ReasonFor(usual, skill.ForecastDamage(victim));
    }

    // Why this victim loses less, or more, than the menu said.
    private static string ReasonFor(Forecast usual, Forecast here)
    {
        var (texts, armour, reason) = (Texts.Current, here.Armour, "");
        var more = (Low: here.Low + armour.Low - usual.Low, High: here.High + armour.High - usual.High);
        if (IsWorthTelling(more) && Math.Min(more.Low, more.High) > 0)
            reason += And(texts.Get("Battle_Forecast_Exposed", parameters: more.Low == more.High ? $"{more.High}" : $"{more.Low}-{more.High}"));
        if (IsWorthTelling(armour))
            reason += And(texts.Get("Battle_Forecast_Resists") + (armour.Low == armour.High ? texts.Language.Aside($"{armour.High}") : ""));
        return reason;

        bool IsWorthTelling((int Low, int High) change) => Math.Max(change.Low, change.High) >= LeastTold * usual.High;
    }

    // Whom a creature bites, nobody knows before.
    private static Buff? ShieldOfAny() => MonsterManager.Current.GetAllMonsters(includingDead: false)
        .ConvertAll(static enemy => enemy.ShieldAgainst(weapons: false)).Find(static shield => shield is not null);

    // Some escape whoever suffers from something, often enough.
    private static string DodgeOf(Character victim, Character? attacker) =>
        attacker is { HasAilment: true } && victim.FindLearnedSkills(static skill => skill.DodgeDamageFromEnemiesWithConditions > 0) is [var dodge, ..]
            ? And(Helper.Labelled(dodge.KnownName, Texts.Current.Language.Percent($"{100 * dodge.GetChildSkillValue(SkillsEnum.TriggerChance):0}")))
            : "";

    private static string NobodyHurts(Character victim) => Helper.Labelled(victim.CharacterName(1), Texts.Current.Get("Battle_Blow_Immortal"));

    private static string SharingOf(Character victim) => victim.SharersOfHits > 1 ? And(SharedBy(victim)) : "";

    // Where all are hit, whoever is the only one to divide hits is named.
    private static string SharingAmongAll()
    {
        var enemies = MonsterManager.Current.GetAllMonsters(includingDead: false);
        if (enemies.FindAll(static enemy => enemy.SharersOfHits > 1) is not [var one, ..] sharing)
            return "";
        return And(sharing.Count == enemies.Count ? SharedBy(one) : Helper.Labelled(one.CharacterName(1), SharedBy(one)));
    }

    private static string SharedBy(Character victim) => Texts.Current.Get("Battle_Forecast_Shared", parameters: victim.SharersOfHits);

    private static string CriticalOf(Forecast damage) => damage is { CriticalChance: > 0, Critical: > 0 }
        ? And(Texts.Current.Get("Battle_Forecast_Critical", parameters: NumberText.Of(damage.Critical)))
        : "";

    private static string And(string words) => $" · {words}";
}
