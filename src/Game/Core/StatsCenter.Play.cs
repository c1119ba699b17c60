/*
 * Reports events of battles and characters, from a skill used or a die rolled to a battle's end.
 * Each static method raises exactly one event through Tell and returns when its listeners are
 * done, so they run in the middle of the caller's step and see the game as it is at that moment.
 * No method here calls another or checks its arguments: a kill, its killer and the end of the
 * battle are separate calls, and their order is up to the caller.
 */
namespace FiveChairs.Game;

// Here: what happens in fights and to characters.
public sealed partial class StatsCenter
{
    public event Action<Skill>? UsedSkillEvent;

    public event Action<MonsterCharacter>? KilledMonsterEvent;

    /// <summary>With the attacker whose hit left its target dead.</summary>
    public event Action<Character>? KillerCharacterEvent;

    /// <summary>With the consumable whose effect left its target dead.</summary>
    public event Action<Item>? KillerConsumableEvent;

    public event Action? CreatedBattleEvent;

    /// <summary>
    /// The round count comes first, then whether the party won. BattleTelemetryEvent is raised by a
    /// call of its own, so hearing this one doesn't mean that the other has been told.
    /// </summary>
    public event Action<int, bool>? BattleOverEvent;

    /// <summary>A battle is over, rewards and all.</summary>
    public event Action<BattleTelemetry>? BattleTelemetryEvent;

    public event Action? WonBossFightEvent;

    public event Action<Character>? SuddenDeathEvent;

    /// <summary>A saving throw ended a condition.</summary>
    public event Action<Condition.ConditionType, bool>? ConditionRecoveredEvent;

    /// <summary>
    /// The flag is the player argument of ConditionResisted, in the same place as for
    /// ConditionRecoveredEvent, so one handler can serve both events.
    /// </summary>
    public event Action<Condition.ConditionType, bool>? ConditionResistedEvent;

    /// <summary>With whom the monster must attack now.</summary>
    public event Action<Character, MonsterCharacter>? TauntedMonsterEvent;

    public event Action<PlayerCharacter>? CharacterLeveledEvent;

    /// <summary>
    /// Skill first, then character; CharacterSkillLeveledEvent has the same two types the other way
    /// round, so a handler for one doesn't fit the other.
    /// </summary>
    public event Action<Skill, PlayerCharacter>? SkillUpgradedEvent;

    public event Action<PlayerCharacter, Skill>? CharacterSkillLeveledEvent;

    public event Action<PlayerCharacter>? AddedNewCharacterEvent;

    /// <summary>A party member was made anew.</summary>
    public event Action<PlayerCharacter>? ModifiedCharacterEvent;

    public event Action<Item, Character>? EquippedItemEvent;

    /// <summary>With the player's roll.</summary>
    public event Action<int>? RolledDiceEvent;

    public static void UsedSkill(Skill skill) => Events.UsedSkillEvent.Tell(h => h(skill));

    public static void KilledMonster(MonsterCharacter monster) => Events.KilledMonsterEvent.Tell(h => h(monster));

    /// <summary>
    /// Tells who killed, not who died. For a monster, the victim comes with KilledMonsterEvent,
    /// which needs its own call.
    /// </summary>
    public static void KillerCharacter(Character character) => Events.KillerCharacterEvent.Tell(h => h(character));

    public static void KillerConsumable(Item item) => Events.KillerConsumableEvent.Tell(h => h(item));

    public static void CreatedBattle() => Events.CreatedBattleEvent.Tell(static h => h());

    public static void BattleOver(int rounds, bool victory) => Events.BattleOverEvent.Tell(h => h(rounds, victory));

    /// <summary>
    /// The same object goes to each listener in turn, so a change that one makes to it is seen by
    /// those after it.
    /// </summary>
    public static void BattleTelemetry(BattleTelemetry battle) => Events.BattleTelemetryEvent.Tell(h => h(battle));

    public static void WonBossFight() => Events.WonBossFightEvent.Tell(static h => h());

    public static void SuddenDeath(Character dyingChar) => Events.SuddenDeathEvent.Tell(h => h(dyingChar));

    public static void ConditionRecovered(Condition.ConditionType condition, bool player) =>
        Events.ConditionRecoveredEvent.Tell(h => h(condition, player));

    public static void ConditionResisted(Condition.ConditionType condition, bool player) =>
        Events.ConditionResistedEvent.Tell(h => h(condition, player));

    /// <summary>
    /// Target first, then the monster that was taunted. MonsterCharacter is the narrower type in
    /// the event, so the order has to be kept here and in the handlers.
    /// </summary>
    public static void TauntedMonster(Character target, MonsterCharacter monster) =>
        Events.TauntedMonsterEvent.Tell(h => h(target, monster));

    public static void CharacterLeveled(PlayerCharacter character) => Events.CharacterLeveledEvent.Tell(h => h(character));

    public static void SkillUpgraded(Skill skill, PlayerCharacter character) => Events.SkillUpgradedEvent.Tell(h => h(skill, character));

    /// <summary>
    /// Raises only the event for the skill; CharacterLeveledEvent isn't told along with it.
    /// </summary>
    public static void CharacterSkillLeveled(PlayerCharacter character, Skill skill) =>
        Events.CharacterSkillLeveledEvent.Tell(h => h(character, skill));

    public static void AddedNewCharacter(PlayerCharacter character) => Events.AddedNewCharacterEvent.Tell(h => h(character));

    public static void ModifiedCharacter(PlayerCharacter character) => Events.ModifiedCharacterEvent.Tell(h => h(character));

    public static void EquippedItem(Item item, Character owner) => Events.EquippedItemEvent.Tell(h => h(item, owner));

    /// <summary>
    /// The roll goes out as it is, without a check of its range. A listener that throws is logged
    /// by Tell and can't break off the roll.
    /// </summary>
    public static void RolledDice(int result) => Events.RolledDiceEvent.Tell(h => h(result));
}
