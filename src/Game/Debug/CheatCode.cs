namespace FiveChairs.Game;

/// <summary>Something that helps to try the game out. It has a button, and a word that does the same; no other word does anything.</summary>
/// <param name="Name">The word.</param>
/// <param name="Run">What it does, whatever else was typed.</param>
public sealed record CheatCode(string Name, Action Run)
{
    private const int Gold = 10_000;
    private const int Diamonds = 1_000;
    private const float WholeHealth = 100;

    /// <summary>It does something to the party or its adventure.</summary>
    public bool NeedsCampaign { get; init; } = true;

    public bool CanRun => !NeedsCampaign || GameManager.Instance.AllowCampaignPopups;

    public static IReadOnlyList<CheatCode> All { get; } =
    [
        new("GOLD", static () => Purse.Current.GainGold(Gold)) { NeedsCampaign = false },
        new("DIAMONDS", static () => Purse.Current.GainHardCurrency(Diamonds)) { NeedsCampaign = false },
        new("HEAL", Heal),
        new("LEVELUP", static () => Party.Current.AllPlayers.ForEach(static member => member.LevelUp())),
        new("LEVELDOWN", static () => Party.Current.AllPlayers.ForEach(static member => member.Level = Math.Max(1, member.BaseLevel - 1))),
        new("FORGET", static () => MonsterManual.Current?.ResetRecords()),
        new("SILENCE", VIPLocalCache.RemoveItemsFromSave),
        new("EMPTYROOM", static () => GoodieManager.Instance?.ResetWindow()) { NeedsCampaign = false },
        new("COPY", static () => SaveManager.Instance.CreateFalseSaves()) { NeedsCampaign = false },
    ];

    /// <summary>None for anybody who hasn't started the game for that.</summary>
    public static CheatCode? Find(string word) => Cheats.AreOffered ? All.FirstOrDefault(code => code.Name == word) : null;

    private static void Heal()
    {
        foreach (var member in Party.Current.AllPlayers)
        {
            if (member.IsDead)
                member.Resurrect(WholeHealth);
            member.RemoveAllConditions();
            if (!member.IsDead)
                member.FullHeal();
        }
    }
}
