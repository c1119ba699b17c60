namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    /// <summary>Before a backend counts for the player for the first time: his saves are kept aside as they are, and it learns what he has.</summary>
    public MigrationRequest PrepareMigration()
    {
        if (FirstBoot)
            return new(HasData: false);
        foreach (var name in FileFunctions.SaveNames.Where(Files.Exists))
            Files.BackUpLegacySave(name);
        return new(HasData: true, SharedSave.HardCurrency);
    }
}
