namespace FiveChairs.Game;

public partial class Dungeon
{
    private const float TrapDieSeconds = 0.4f;
    private const float SeeSeconds = 1.5f;
    private const int DamagePerLevel = 5;
    private const float DamageDivider = 11;

    private List<BattleCondition> _battleEffects = [];

    /// <summary>What the traps of this room have done.</summary>
    public IReadOnlyList<BattleCondition> PendingConditions => _battleEffects;

    /// <summary>Everybody tries to resist; who fails is hurt now, and suffers in the next battle here.</summary>
    /// <param name="text">The attribute, the damage, the condition and perhaps its level.</param>
    private IEnumerator<Wait> HasTrap(string text)
    {
        if (TrapsRemoved)
        {
            var lines = DungeonEventsContainer.Instance;
            if (lines.TrapRemovedChats.Count > 0)
                yield return Wait.For(Say(lines.Pick(lines.TrapRemovedChats)));
            yield break;
        }

        var pieces = DungeonEventsContainer.Pieces(text);
        if (GameLibrary.Instance.FindCondition(pieces.ElementAtOrDefault(2) ?? "") is not { } condition)
        {
            Log.Error($"{Name}: the trap \"{text}\" names no condition");
            yield break;
        }

        // The results come without chairs, and the trap may kill some of these.
        var party = Party.Current.Players.Values.Where(static member => !member.IsDead).ToList();
        List<PlayerCharacter> hurt = [];
        ExplorationEvents.Current.TrapActs.Tell(listener => listener(condition.Type));
        if (IPartyDice.Current is { } dice)
        {
            yield return Wait.For(dice.RollPartyDices(
                RollTypeIn(text), Party.Current.GetBonusesToResistRoll(condition), TrapDieSeconds, useLabelEffects: true,
                resisted => hurt = [.. party.Zip(resisted).Where(static roll => !roll.Second).Select(static roll => roll.First)], isDungeonTrap: true));
        }

        ExplorationEvents.Current.TrapActs.Tell(static listener => listener(null));
        // Whoever can't suffer from it needn't have thrown.
        foreach (var immune in hurt.FindAll(member => member.IsImmuneToCondition(condition.Type)))
        {
            hurt.Remove(immune);
            immune.ShowFloater(condition.ImmunityText);
        }

        _occasion = (hurt.Count, condition.Type) switch
        {
            (0, _) => ChatCategory.DungeonTrapDisarm,
            (_, Condition.ConditionType.Burn) => ChatCategory.DungeonTrapFire,
            (_, Condition.ConditionType.Poison) => ChatCategory.DungeonTrapPoison,
            _ => ChatCategory.DungeonTrap,
        };
        Remember(new(condition, Number(pieces.ElementAtOrDefault(3), 1), [.. hurt.Select(static member => member.SeatIndex)]));
        var levels = Party.Current.Players.Values.Sum(static member => member.Level);
        var damage = (int)(levels * (Number(pieces.ElementAtOrDefault(1), 0) + (DamagePerLevel * Level)) / (float)Party.Current.Players.Count / DamageDivider);
        foreach (var member in hurt)
            member.ApplyDamage(damage, condition.EffectName, cause: condition);
        yield return Wait.For(Recover());
    }

    /// <summary>Nobody suffers twice from the same thing: only who failed both times.</summary>
    private void Remember(BattleCondition effect)
    {
        if (_battleEffects.Find(earlier => earlier.Condition == effect.Condition) is { } same)
            same.Chairs.IntersectWith(effect.Chairs);
        else
            _battleEffects.Add(effect);
    }

    /// <summary>Leaves time to see what the room did to the party. One of which nobody is left leaves.</summary>
    private IEnumerator<Wait> Recover()
    {
        CountEvent();
        yield return Wait.Seconds(SeeSeconds);
        if (Party.Current.PlayersAlive() > 0)
            yield break;
        ITalk.Current?.RandomChat(ChatCategory.DungeonFailure, 1);
        Exit();
    }
}
