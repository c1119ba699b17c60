namespace FiveChairs.Game;

/// <summary>Whose clothes are from long ago, though the party could buy better ones: most of what hurts too much is that.</summary>
public static class Wardrobe
{
    private const int FirstLevel = 6; // beginners wear what they find

    /// <summary>What to say of it; empty when everybody is dressed for the occasion.</summary>
    public static string Advice => Party.Current.Players.Values.Where(IsBehind).MinBy(LevelOfClothes) is { } member
        ? Texts.Current.Get("Defeat_Hint_Clothes", Texts.DefaultSheet, member.CharacterName(1), LevelOfClothes(member))
        : "";

    private static bool IsBehind(PlayerCharacter member) => member.Level >= FirstLevel && LevelOfClothes(member) * 2 < member.Level && CanAffordBetter(member);

    private static int LevelOfClothes(PlayerCharacter member) => member.Armor?.ItemLevel ?? 1;

    private static bool CanAffordBetter(PlayerCharacter member) => GameLibrary.Instance.Items.Exists(item =>
        item is { ItemType: ItemType.Armor, HideOnStore: false }
        && item.ItemLevel > LevelOfClothes(member) + 1
        && Purse.Current.CanAfford(item.BasePrice));
}
