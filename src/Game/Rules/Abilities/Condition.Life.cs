namespace FiveChairs.Game;

public sealed partial class Condition
{
    private const int LevelOfTerrain = 2;

    /// <summary>Lets a copy of the template take hold of the character.</summary>
    public static void Create(Character? target, Condition? cond, int level, Skill? skill = null)
    {
        if (target is null || cond is null)
        {
            Log.Error($"Condition.Create error, target:{target}, cond:{cond?.Name}");
            return;
        }

        var copy = cond.Copy();
        copy.skill ??= skill;
        copy.Activate(target, level);
    }

    /// <summary>Some terrain adds one of its own, whichever, when a party member catches one.</summary>
    internal static void CreateByTerrain(Character target)
    {
        if (target is PlayerCharacter && BattleManager.Instance is { InflictRandomCondition: true })
            Create(target, GameLibrary.Instance.conditions.GetRandomItem(), LevelOfTerrain);
    }

    /// <summary>Takes hold, unless the character is immune or suffers from the same already, which then gets worse.</summary>
    public void Activate(Character? target, int level)
    {
        if (target is null or { isDead: true })
            return;
        this.target = target;
        this.level = level;
        var magnitude = _damage * (skill?.ConditionDamage ?? level);
        var holds = target.AddCondition(this, skill is not null && skill.caster == target, magnitude);
        if (!holds && !target.HasCondition(condition))
            return;
        target.CreateEffect(effect, dontSetDelay: true);
        MediaLibrary.PlayAudio(audioEffect);
        if (holds && condition == ConditionType.Taunt)
            Character.Events.DeathStateChanged += UpdateTaunt;
    }

    /// <summary>A taunt lasts while a living monster is after somebody who lives; and no longer than the one who has it.</summary>
    public void UpdateTaunt(Character character)
    {
        if (!target.IsAlive() || !GameManager.Instance.monsterManager.GetAllMonsters(includingDead: false).Exists(static monster => monster.ForcedTarget is { isDead: false }))
            Deactivate();
    }

    public void Deactivate()
    {
        if (condition == ConditionType.Taunt)
            Character.Events.DeathStateChanged -= UpdateTaunt;
        if (target is null)
            Log.Error("Condition without target");
        target?.RemoveSpecificCondition(this);
    }
}
