/*
 * Finds, begins and shows secret encounters, of which one can run at a time. HasSecretEncounter
 * does more than answer: when the party holds the needed items, it begins the encounter through
 * CreateSecretEncounter with a name. That stores a copy in currentSecretEncounter, and the
 * overload without a name then brings up its screen. Completed encounters are read from the
 * campaign save.
 */
namespace FiveChairs.Game;

public sealed partial class GameManager
{
    /// <summary>The encounter that runs: a copy of its own.</summary>
    public SecretEncounter? currentSecretEncounter { get; set; }

    public bool IsSecretEncounterCompleted(string questName) => CampaignSave?.SecretEncountersCompleted.Contains(questName) == true;

    public bool CanSecretEncounterBeCompleted(string name) =>
        !IsSecretEncounterCompleted(name) && GameLibrary.Instance.GetSecretEncounter(name)?.RequirementsOK == true;

    /// <summary>Begins the encounter that the party's things bring about here, if there is one.</summary>
    public bool HasSecretEncounter()
    {
        if (CurrentQuest is not null || currentSecretEncounter is not null)
            return false;
        // Only the first uncompleted encounter of this place is looked at; if its trigger isn't
        // met, the answer is false.
        if (GameLibrary.Instance.SecretEncounters.Find(e => e.place == Place && !IsSecretEncounterCompleted(e.Name)) is not { } encounter)
            return false;
        var trigger = encounter.secretTrigger;
        if (trigger.seTriggerType is not (SecretEncounterTriggerType.ItemInInventory or SecretEncounterTriggerType.ItemInInventoryOrStash)
            || GameLibrary.Instance.GetItem(trigger.What, false) is not { } item)
            return false;
        var count = itemInventory.GetValueOrDefault(item);
        // With an amount of 3, one item carried and two stashed, the stash kind counts 3 and
        // begins, while the inventory kind stays at 1 and doesn't. The inventory kind also needs
        // at least one carried item, whatever the amount.
        if (trigger.seTriggerType == SecretEncounterTriggerType.ItemInInventoryOrStash)
            count += itemStash.GetValueOrDefault(item);
        else if (count == 0)
            return false;
        if (count < trigger.amount)
            return false;
        CreateSecretEncounter(encounter.Name);
        return true;
    }

    /// <summary>One that can happen now; empty when there is none.</summary>
    public string GetRandomSecretEncounter(SecretEncounterTriggerType setrigger) =>
        GameLibrary.Instance.SecretEncounters
            .FindRandomItem(e => !IsSecretEncounterCompleted(e.Name) && e.RequirementsOK && e.secretTrigger.seTriggerType == setrigger)?.Name ?? "";

    /// <summary>Begins an encounter, unless one runs already.</summary>
    public void CreateSecretEncounter(string name)
    {
        if (currentSecretEncounter is not null || GameLibrary.Instance.GetSecretEncounter(name) is not { } encounter)
            return;
        // The copy keeps what happens in play out of the template, which the library hands out
        // again by name.
        currentSecretEncounter = encounter.Copy();
        MasterManager.Instance?.inSecretEncounter = true;
    }

    /// <summary>Shows the encounter that runs.</summary>
    public void CreateSecretEncounter()
    {
        if (currentSecretEncounter is not null)
            ScreenHelper.Instance.Trigger(PanelStates.SecretEncounter);
    }
}
