namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>Saves that last as long as the test; a game on the same disk goes on from them.</summary>
    public SaveManager AddSaves(SaveDisk? disk = null) => Scene.Root.Add(new SaveManager(disk ?? new MemoryDisk()));

    /// <summary>Goes to the n-th New Game+; 0 is the first play-through.</summary>
    public void PlayThrough(int round)
    {
        var saves = AddSaves();
        saves.CreateNewSave(0);
        saves.CampaignSave!.NewGamePlus = round; // just created
    }
}
