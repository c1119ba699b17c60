namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    public static string ContentFolder => Content;

    /// <summary>Goes to the n-th New Game+; 0 is the first play-through.</summary>
    public void PlayThrough(int round)
    {
        var saves = AddSaves();
        saves.CreateNewSave(0);
        saves.CampaignSave!.NewGamePlus = round; // just created
    }
}
