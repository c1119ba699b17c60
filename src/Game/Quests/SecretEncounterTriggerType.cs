/*
 * Names what sets off an encounter; TriggerSe.IsThing singles out both ItemInInventory values.
 */
namespace FiveChairs.Game;

public enum SecretEncounterTriggerType
{
    None,
    ItemInInventory,
    UseConsumables,
    HasRandomBGElement,
    TriggerFromRoll20,
    ItemInInventoryOrStash,
}
