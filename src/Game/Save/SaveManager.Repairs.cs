namespace FiveChairs.Game;

/// <summary>Mends states that earlier versions of the game left in campaigns.</summary>
public sealed partial class SaveManager
{
    private const string KimonoRecipe = "Kimono";

    // A quest that counted as completed though the party never chose how it goes on: it is offered again.
    private static readonly (string Quest, string[] Choices)[] QuestsWithChoice =
    [
        ("C1MQ10_Slay", ["C1MQ10_Slay_FollowUpOption1", "C1MQ10_Slay_FollowUpOption2"]),
        ("E2C5MQ01", ["E2C5MQ01_FollowOption1", "E2C5MQ01_FollowOption2"]),
    ];

    // These came into the story later, each before another one: whoever is past that needn't go back.
    private static readonly (string Quest, string Next)[] LaterQuests = [("C6MQ00_Seat", "C6MQ01_Battle")];

    private static void Repair(SaveData.Campaign campaign)
    {
        foreach (var (quest, choices) in QuestsWithChoice)
        {
            if (QuestBook.Current.CurrentQuest is null && !campaign.CompletedQuests.Exists(choices.Contains))
                campaign.CompletedQuests.Remove(quest);
        }

        foreach (var (quest, next) in LaterQuests)
        {
            if (campaign.CompletedQuests.Contains(next) || campaign.CurrentQuest?.Name == next)
                campaign.CompletedQuests.AddOnce(quest);
        }

        var places = GameLibrary.Instance.Places;
        if (places.Find(static place => place.Name == "Place_OrientingVillage") is { } village
            && village.Secrets.Find(static secret => secret.Parameter == KimonoRecipe) is { } secret
            && campaign.CluesFound.GetValueOrDefault(village.Name) >= secret.SuccessRate)
            campaign.UnlockedRecipes.AddOnce(KimonoRecipe);

        if (campaign.FreeJourneyTo is { } paid)
            campaign.FreeJourneys.AddOnce(paid);
        campaign.FreeJourneyTo = null;
        RepairRecipes(campaign);

        // Once for each slot of this device.
        var mark = $"recipeFix{campaign.SlotNumber}";
        if (Scene.Current.Find<Preferences>() is not { } preferences || preferences.GetInt(mark) == 1)
            return;
        foreach (var found in places.SelectMany(static place => place.Secrets))
        {
            if (found.Type == Secret.SecretType.recipe && campaign.SecretsFound.Contains(found.SecretKey))
                campaign.UnlockedRecipes.AddOnce(found.Parameter);
        }

        preferences.Set(mark, 1);
        preferences.Flush();
    }

    // Old ids get their new names, and what every campaign knows by now is added.
    private static void RepairRecipes(SaveData.Campaign campaign)
    {
        var recipes = CraftRecipeStorage.Instance;
        var old = campaign.UnlockedRecipes.Count(id => recipes.GetRecipeWithHexId(id) is not null);
        if (old > 0)
            Log.Info($"Fixed {old} recipe IDs");
        List<string> learned = [.. campaign.UnlockedRecipes.Select(id => recipes.GetRecipeWithHexId(id)?.Id ?? id).Distinct()];
        learned.AddRange(recipes.GetDefaultUnlocks().Except(learned));
        recipes.UpdateAllGoodieBlockedRecipes(learned);
        campaign.UnlockedRecipes = learned;
    }
}
