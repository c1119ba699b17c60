using Xunit.MicrosoftTestingPlatform;

namespace FiveChairs.Game.Tests;

/// <summary>
/// The tests' own program; <c>Game.Tests save folder</c> is a game that does nothing but save, until it is killed, and
/// <c>Game.Tests share folder shared</c> a whole one that does what it is told: see <see cref="OtherComputer"/>.
/// </summary>
internal static class SavingProgram
{
    public static async Task<int> Main(string[] arguments)
    {
        if (arguments is ["save", var folder])
            SaveForEver(folder);
        if (arguments is ["share", var data, var shared])
            return OtherComputer.Run(data, shared);
        return await TestPlatformTestFramework.RunAsync(arguments, SelfRegisteredExtensions.AddSelfRegisteredExtensions);
    }

    private static void SaveForEver(string folder)
    {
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
