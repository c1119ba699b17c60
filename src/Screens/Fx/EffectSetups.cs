namespace FiveChairs.Screens;

/// <summary>
/// Each effect, skill and item to look at:
/// <c>--scene effect:skill-fx/backstab</c>, <c>--scene skill:HotTake</c>, <c>--scene "item:Pepper Bomb"</c>.
/// </summary>
internal static class EffectSetups
{
    private const float FirstSeconds = 0.2f;

    /// <summary>On the first monster, from the fourth member. "effect:party/heal" shows "heal" on the first member instead.</summary>
    [Setup("effect:")]
    private static void ShowEffect(string name) => BattlePhaseSetups.Fight(() =>
    {
        var party = Party.Current.Players;
        var monster = FirstMonster();
        var atParty = name.StartsWith("party/", StringComparison.Ordinal);
        Begin(() =>
        {
            if (atParty)
                party[0]?.CreateEffect(name["party/".Length..], caster: monster);
            else
                monster.CreateEffect(name, caster: party[3]);
        });
    });

    /// <summary>Used by whoever can: a member for skills of classes, a monster for theirs.</summary>
    [Setup("skill:")]
    private static void ShowSkill(string name) => BattlePhaseSetups.Fight(() =>
    {
        var template = GameLibrary.Instance.FindSkill(name) ?? throw new ArgumentException($"There is no skill \"{name}\"; see content/skills");
        var monsters = GameLibrary.Instance.MonsterTypes.OfType<MonsterCharacter>();
        var isMonsters = monsters.Any(monster => monster.SkillList.Exists(skill => skill.Skill == name));
        var friend = Party.Current.Players.Values[1];
        Character user = isMonsters ? FirstMonster() : Party.Current.Players.Values[3];
        var skill = template.Copy();
        (skill.Caster, skill.LearntLevel) = (user, Math.Max(1, skill.LearntLevel));
        user.Target = skill switch
        {
            { TargetsSelf: true } => user,
            { TargetsParty: true } => isMonsters ? user : friend,
            _ => isMonsters ? friend : FirstMonster(),
        };
        user.Skills.Add(skill); // what follows it bears its name
        if (skill.Resurrect)
            user.Target.ApplyDamage(9999, armorPiercing: true);
        if (skill.PermanentEffect)
            skill.CreatePermanentVisualEffect();
        if (skill.HasSummon && isMonsters)
            MakeRoom(except: FirstMonster());
        Begin(() => user.Run(skill.UseSkill()));
    });

    [Setup("item:")]
    private static void ShowItem(string name) => BattlePhaseSetups.Fight(() =>
    {
        var item = GameLibrary.Instance.FindItem(name) ?? throw new ArgumentException($"There is no item \"{name}\"; see content/items");
        var party = Party.Current.Players.Values;
        Character target = item.TargetType == ItemTargetType.TargetEnemies ? FirstMonster() : party[1];
        Begin(() =>
        {
            item.ShowFx(party[3], target);
            if (item.Duration > 0)
                target.CreateEffect(item.EffectName, loop: true)?.Thing = item.Image; // as its buff would
        });
    });

    /// <summary>Much happens to one member and one monster at once.</summary>
    [Setup("battle-numbers")]
    private static void ShowNumbers() => BattlePhaseSetups.Fight(static () =>
    {
        IBattleMenu.Current?.Close();
        foreach (var victim in new Character[] { Party.Current.Players.Values[1], MonsterManager.Current.GetAllMonsters(includingDead: false)[0] })
        {
            Condition.Create(victim, GameLibrary.Instance.FindCondition(Condition.ConditionType.Confusion), 2);
            victim.ApplyDamage(79, armorPiercing: true);
            victim.ShowFloater("+12", 0, new(0.4f, 0.4f, 0.9f), useHalfBold: true, enableColorTween: false);
            victim.Heal(8);
        }
    });

    /// <summary>The heaviest at once, again and again: for measuring.</summary>
    [Setup("effects-heavy")]
    private static void ShowHeaviest()
    {
        Setups.Open("swarm");
        GameManager.Instance.Run(Rain());

        static IEnumerator<Wait> Rain()
        {
            string[] heavy = ["skill-fx/fireball", "skill/WinterBreath", "skill-fx/hailofarrows", "critical"];
            for (var round = 0; ; round++)
            {
                foreach (var character in Party.Current.GetAllCharacters())
                    character.CreateEffect(heavy[round % heavy.Length]);
                yield return Wait.Seconds(0.8f);
            }
        }
    }

    // Whoever is called needs a free place.
    private static void MakeRoom(MonsterCharacter except)
    {
        var formation = MonsterManager.Current;
        foreach (var monster in formation.GetAllMonsters(includingDead: true).Where(monster => monster != except))
            formation.RemoveMonster(monster.SeatIndex, updateFillOrder: true);
    }

    private static MonsterCharacter FirstMonster() =>
        MonsterManager.Current.GetFirstTargetableMonster() ?? throw new InvalidOperationException("No monster is left to aim at.");

    // The strip of buttons would stand before the table's edge.
    private static void Begin(Action show)
    {
        IBattleMenu.Current?.Close();
        GameManager.Instance.DelayedAction(show, FirstSeconds);
    }
}
