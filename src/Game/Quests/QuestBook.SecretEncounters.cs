namespace FiveChairs.Game;

public sealed partial class QuestBook
{
    /// <summary>The encounter that runs: a copy of its own.</summary>
    public SecretEncounter? CurrentSecretEncounter
    {
        get;
        set
        {
            var old = field;
            field = value;
            if (old != value)
                old?.StopAll(); // last: one of its own routines may have asked
        }
    }

    public bool IsSecretEncounterCompleted(string questName) => SaveManager.Campaign?.SecretEncountersCompleted.Contains(questName) == true;

    public bool CanSecretEncounterBeCompleted(string name) =>
        !IsSecretEncounterCompleted(name) && GameLibrary.Instance.GetSecretEncounter(name)?.RequirementsOK == true;

    /// <summary>Begins the encounter that the party's things bring about here, if there is one.</summary>
    public bool HasSecretEncounter()
    {
        if (CurrentQuest is not null || CurrentSecretEncounter is not null)
            return false;
        var encounter = GameLibrary.Instance.SecretEncounters.Find(e =>
            e.Place == Journey.Current.Place && !IsSecretEncounterCompleted(e.Name) && HasThingsFor(e.SecretTrigger));
        if (encounter is null)
            return false;
        CreateSecretEncounter(encounter.Name);
        return true;
    }

    private static bool HasThingsFor(SecretEncounter.TriggerSe trigger)
    {
        if (!trigger.IsThing || GameLibrary.Instance.GetItem(trigger.What, doNotReturnPlaceHolder: false) is not { } item)
            return false;
        var count = Bag.Current.ItemInventory.GetValueOrDefault(item);
        if (trigger.SeTriggerType == SecretEncounterTriggerType.ItemInInventoryOrStash)
            count += Bag.Current.ItemStash.GetValueOrDefault(item);
        else if (count == 0)
            return false;
        return count >= trigger.Amount;
    }

    /// <summary>One that can happen now; empty when there is none.</summary>
    public string GetRandomSecretEncounter(SecretEncounterTriggerType trigger)
    {
        var encounter = GameLibrary.Instance.SecretEncounters.FindRandomItem(e =>
            !IsSecretEncounterCompleted(e.Name) && e.RequirementsOK && e.SecretTrigger.SeTriggerType == trigger);
        return encounter?.Name ?? "";
    }

    /// <summary>Begins an encounter, unless one runs already.</summary>
    public void CreateSecretEncounter(string name)
    {
        if (CurrentSecretEncounter is not null || GameLibrary.Instance.GetSecretEncounter(name) is not { } encounter)
            return;
        CurrentSecretEncounter = encounter.Copy();
        TableState.Current?.InSecretEncounter = true;
        CurrentSecretEncounter.Startup();
    }

    /// <summary>It is over, well or badly.</summary>
    public void EndSecretEncounter()
    {
        TableState.Current?.InSecretEncounter = false;
        CurrentSecretEncounter = null;
    }

    public void AddSecretEncounterCompleted(string name) => SaveManager.Campaign?.SecretEncountersCompleted.AddOnce(name);

    /// <summary>Goes back to the encounter that the party has left.</summary>
    public void CreateSecretEncounter()
    {
        if (CurrentSecretEncounter is not null)
            IScreens.Current?.Trigger(PanelStates.SecretEncounter);
    }
}
