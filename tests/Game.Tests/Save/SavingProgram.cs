namespace FiveChairs.Game.Tests;

/// <summary>A game that does nothing but save, until it is killed: <c>dotnet Game.Tests.dll folder</c>.</summary>
internal static class SavingProgram
{
    public static void Main(string[] arguments)
    {
        if (arguments is not [var folder])
            return;
        var scene = new Scene();
        var saves = scene.Root.Add(new SaveManager(new FolderDisk(folder)));
        var start = saves.SharedSave.Gold + 1;
        for (var turn = start; ; turn++)
        {
            if (turn == start + SaveManager.CampaignSlotCount)
                Console.WriteLine("ready"); // the first saves are slow
            var slot = turn % SaveManager.CampaignSlotCount;
            Save(SampleSaves.Campaign(slot, duration: turn));
            saves.SharedSave.Gold = turn;
            Save(saves.SharedSave);
        }

        // Each line reaches the watcher before the next step begins.
        void Save(SaveData.SaveFile save)
        {
            var state = save is SaveData.Campaign campaign ? campaign.CampaignDuration : saves.SharedSave.Gold;
            Console.WriteLine($"begin {save.FileName} {state}");
            FileFunctions.Current.SaveToDisk(save);
            Console.WriteLine($"done {save.FileName} {state}");
        }
    }
}
