namespace FiveChairs.Screens;

/// <summary>Name and picture of what the merchant gives.</summary>
internal static class AdRewardLooks
{
    extension(AdRewardInfo reward)
    {
        public string Caption => reward.Id switch
        {
            SpecialAdRewards.Gold => Texts.Current.Get("Merchant_Gold", Texts.DefaultSheet, Helper.NumberToHuman(reward.Count)),
            SpecialAdRewards.Diamonds => Texts.Current.Get("Merchant_Diamonds", Texts.DefaultSheet, reward.Count),
            SpecialAdRewards.FreeTravel => Texts.Current.Get("Merchant_Journey"),
            SpecialAdRewards.Resurrect => Texts.Current.Get("Merchant_Revival"),
            SpecialAdRewards.BasicChest => Texts.Current.Get("Gacha_Chest_Basic"),
            _ when GameLibrary.Instance.FindItem(reward.Id) is { } item => reward.Count == 1 ? item.ItemName(1) : $"{reward.Count} {item.ItemName(reward.Count)}",
            _ => reward.Id,
        };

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
