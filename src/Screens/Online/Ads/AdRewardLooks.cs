/*
 * Chooses the sprite name for an ad reward from its id, and for gold from its amount as well.
 */
namespace FiveChairs.Screens;

/// <summary>The picture of what the merchant gives.</summary>
internal static class AdRewardLooks
{
    extension(AdRewardInfo reward)
    {
        // 299 gold is still "gold-few", 300 a heap; an unknown item gives an empty name.
        public string Picture => reward.Id switch
        {
            SpecialAdRewards.Gold => reward.Count < 300 ? "gold-few" : "gold-heap",
            SpecialAdRewards.Diamonds => "icon_diamond",
            SpecialAdRewards.FreeTravel => "mount_icon_horse",
            SpecialAdRewards.Resurrect => "icon_health",
            SpecialAdRewards.BasicChest => "gachachest",
            _ => GameLibrary.Instance.FindItem(reward.Id)?.SpriteName ?? "",
        };
    }
}
