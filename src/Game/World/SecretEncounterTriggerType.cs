/*
 * Names what can set off an encounter; an unset trigger is none.
 */
namespace FiveChairs.Game;

public enum SecretEncounterTriggerType
{
    none,
    ItemInInventory,
    UseConsumables,
    HasRandomBGElement,
    TriggerFromRoll20,
    ItemInInventoryOrStash,
}
