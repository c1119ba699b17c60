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
        copy.Skill ??= skill;
        copy.Activate(target, level);
    }

    /// <summary>Some terrain adds one of its own, whichever, when a party member catches one.</summary>
    internal static void CreateByTerrain(Character target)
    {
        if (target is PlayerCharacter && BattleManager.Instance is { InflictRandomCondition: true })
            Create(target, GameLibrary.Instance.Conditions.GetRandomItem(), LevelOfTerrain);
    }

    /// <summary>Takes hold, unless the character is immune or suffers from the same already, which then gets worse.</summary>
    public void Activate(Character? target, int level)
    {
        if (target is null or { IsDead: true })
            return;
        Target = target;
        Level = level;
        var magnitude = BaseDamage * (Skill?.ConditionDamage ?? level);
        var holds = target.AddCondition(this, Skill is not null && Skill.Caster == target, magnitude);
        if (!holds && !target.HasCondition(Type))
            return;
        target.CreateEffect(EffectName, dontSetDelay: true);
        MediaLibrary.PlayAudio(AudioEffect);
        if (holds && Type == ConditionType.Taunt)
            Character.Events.DeathStateChanged += UpdateTaunt;
    }

    /// <summary>A taunt lasts while a living monster is after somebody who lives; and no longer than the one who has it.</summary>
    public void UpdateTaunt(Character character)
    {
        if (!Target.IsAlive()
            || !MonsterManager.Current.GetAllMonsters(includingDead: false).Exists(static monster => monster.ForcedTarget is { IsDead: false }))
            Deactivate();
    }

    public void Deactivate()
    {
        if (Type == ConditionType.Taunt)
            Character.Events.DeathStateChanged -= UpdateTaunt;
        if (Target is null)
            Log.Error("Condition without target");
        Target?.RemoveSpecificCondition(this);
    }
}
