/*
 * Turns a typed word into a reward: RedeemCode tries cheat codes first, then the library's
 * coupons, and reports the outcome as an Answer. A coupon leaves a marker in the shared save's
 * Limits, which makes it work once there; then Give hands out gold and items and shows both in one
 * dialog.
 */
namespace FiveChairs.Game;

/// <summary>A word that brings things to whoever hands it in. It does nothing else, whatever the player types.</summary>
public sealed class Coupon : INamed
{
    public const int MaxLength = 24;

    private const string Marker = "Coupon_";

    public enum Answer
    {
        Unknown,
        Used,

        /// <summary>There are things to take, and nobody to take them.</summary>
        NeedsCampaign,
        Given,
    }

    /// <summary>The word, in capitals.</summary>
    public string Name { get; set; } = "";

    [Authored, Refers("items")]
    public List<string> Items { get; set; } = [];

    [Authored]
    public int Gold { get; set; }

    public static Answer RedeemCode(string typed)
    {
        // A cheat wins over a coupon with the same word, and no marker is kept for it here.
        if (CheatCode.Find(Spelled(typed)) is { } cheat)
        {
            if (!cheat.CanRun)
                return Answer.NeedsCampaign;
            cheat.Run();
            return Answer.Given;
        }

        // The length is that of the raw text, so blanks and dashes count towards the 24. Without a
        // shared save the answer is Unknown too.
        if (typed.Length > MaxLength
            || GameLibrary.Instance.Coupons.Find(coupon => coupon.Name == Spelled(typed)) is not { } coupon
            || SaveManager.Shared is not { } saved)
            return Answer.Unknown;
        if (saved.Limits.Contains(Marker + coupon.Name))
            return Answer.Used;
        // Asked before the marker is set, so a coupon refused here can be tried again. One with
        // gold alone skips this check.
        if (coupon.Items.Count > 0 && !GameManager.Instance.AllowCampaignPopups)
            return Answer.NeedsCampaign;
        saved.Limits.AddOnce(Marker + coupon.Name);
        coupon.Give();
        return Answer.Given;
    }

    // Small letters, blanks and dashes are no mistakes.
    private static string Spelled(string typed) => string.Concat(typed.Where(char.IsAsciiLetterOrDigit)).ToUpperInvariant();

    private void Give()
    {
        List<string> lines = [];
        if (Gold > 0)
        {
            Purse.Current.GainGold(Gold);
            lines.Add($"[icon_gold] {Helper.NumberToHuman(Gold)}");
        }

        // Names that find no item are dropped and repeats are counted: two of one item and one of
        // another give counts 2 and 1.
        List<(Item Item, int HowMany)> things =
            [.. Items.Select(GameLibrary.Instance.FindItem).OfType<Item>().CountBy(static item => item).Select(static same => (same.Key, same.Value))];
        foreach (var (item, count) in things)
        {
            Bag.Current.AddItemToInventory(item, count, ignoreNotice: true);
            StatsCenter.PartyGainedNewItem(item, count);
        }

        lines.Add(Bag.Current.NoticeOfStash(things.Select(static entry => entry.Item)));
        // TrimEnd removes the empty last line when the stash notice is blank.
        IDialogs.Current?.Reward(new(Texts.Current.Get("Reward_Popup_Title"), string.Join('\n', lines).TrimEnd()) { Things = things });
    }
}
