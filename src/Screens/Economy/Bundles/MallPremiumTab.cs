/*
 * Sells the bundles offered under one key, from the row to the popups after the purchase. Goods
 * makes the rows, LateFrame reports those that have come into view, and Use leads through the
 * dialog, the check of the purse and the purchase. Rows carry only an Id, so the bundle behind one
 * is looked up again by name whenever it is needed. The strip with the tokens follows the VIP data
 * for as long as the tab is active.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Sells the bundles under one heading, and shows how many tokens they have brought.</summary>
public class MallPremiumTab(string dataKey) : MallStall
{
    private readonly VIPItems _tokens = new();
    private readonly Line _caption = new()
    {
        FontSize = Skin.SmallText, MaxLines = 2, Pivot = new(0, 0.5f), Position = new(-8, 0), Size = new(56, 22), Depth = 2,
    };
    /// <summary>
    /// The rows greeted since the tab was opened. It is emptied on closing, so that they are
    /// greeted again next time.
    /// </summary>
    private readonly HashSet<MallRow> _seen = [];

    protected override float ExtraHeight => 34;

    /// <summary>
    /// Points at the first bundle not yet seen; empty when there is none.
    /// </summary>
    protected override string FirstChoice => Offered.Find(static offer => offer.IsUnseen)?.Bundle.Name ?? "";

    /// <summary>
    /// Asked anew on each use, so it follows the service; without a backend it is empty.
    /// </summary>
    private List<BundlesService.BundleData> Offered => BackendManager.Current?.Bundles.OfferedUnder(dataKey) ?? [];

    /// <summary>
    /// Null for a good that is no bundle, such as the deeds in MallDiamondsTab, and for an offer
    /// that is gone by now.
    /// </summary>
    private StoreOffer? BundleOf(MallGood good) => Offered.Find(offer => offer.Bundle.Name == good.Id)?.Bundle;

    public override void Activated()
    {
        base.Activated();
        // The event only tells of later changes, so ShowTokens is also called once by hand.
        // Deactivated has to take the handler off again, or it would be called twice per change
        // after the next opening.
        BackendManager.Current?.Vip.DataChanged += ShowTokens;
        ShowTokens();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        BackendManager.Current?.Vip.DataChanged -= ShowTokens;
        _seen.Clear();
    }

    /// <summary>What has come into view is no longer new.</summary>
    public override void LateFrame()
    {
        for (var i = 0; i < Rows.Count; i++)
        {
            // The view is checked first, so a row out of sight isn't noted and gets its turn once
            // it is scrolled in. Add gives false for a row already noted, which keeps the greeting
            // to one.
            if (!IsInView(Rows[i]) || !_seen.Add(Rows[i]))
                continue;
            Rows[i].Welcome();
            TellSeen(Rows[i].Good.Id);
        }
    }

    public void MoreInfoPressed()
    {
        // Without a current reward the press does nothing.
        if (VIPLocalCache.CurrentReward.Length > 0)
            ScreenHelper.Instance.Trigger(PanelStates.VIP);
    }

    protected override IEnumerable<MallGood> Goods()
    {
        var offered = Offered;
        var hasOld = offered.Exists(static offer => !offer.IsUnseen); // where all is new, nothing needs a sign
        return offered.Select(offer => BundleGood.Of(offer.Bundle, offer.End, hasOld && offer.IsNews));
    }

    protected override (string Caption, string Look) ButtonFor(MallGood good) => (Texts.Current.Get("Mall_Bundle_Look"), ButtonLook.Green);

    protected override async Task<bool> Use(MallGood good)
    {
        // The dialog comes before the check of the purse, so that a bundle can be looked at even
        // by those who can't pay for it. True is returned only after a purchase that succeeded; a
        // refusal, too few diamonds or a failed purchase all give false.
        if (BundleOf(good) is not { } bundle || !await LookInside(bundle))
            return false;
        if (!Purse.Current.CanAffordHardCurrency(bundle.Price))
        {
            Helper.ShowGetMoreDiamonds();
            return false;
        }

        if (BackendManager.Current is not { } manager || !await manager.Bundles.PurchaseBundle(bundle))
            return false;
        // Bundles without gold or diamonds skip this popup.
        if (BundleGood.MoneyOf(bundle) is { Length: > 0 } money)
            ScreenHelper.Instance.ShowMoneyPopup(bundle.Title, money);
        // Goodies have no amount of their own and count as one each, while items bring theirs
        // along.
        ScreenHelper.Instance.ShowGoodiePopupChain(bundle.BundledGoodies.Select(static piece => KeyValuePair.Create(piece, 1)));
        ScreenHelper.Instance.ShowItemPopupChain(bundle.BundledItems.Select(static entry => KeyValuePair.Create(entry.Item, entry.HowMany)));
        return true;
    }

    protected override void AddExtra(Vector2 place, float width)
    {
        // The name matters: ShowTokens finds the strip by it. Its height is 4 less than the room
        // kept for it, so 30 of 34.
        var strip = Add(Skin.Frame(Skin.Inset, width, ExtraHeight - 4));
        (strip.Name, strip.Position) = ("Tokens", place);
        strip.Add(_tokens).Position = new(-58, 0);
        strip.Add(_caption);
        var more = strip.Add(new SimpleButton("VIP_MoreInfo", this, nameof(MoreInfoPressed))
        {
            Look = ButtonLook.Blue, Size = new(58, 22), Position = new(78, 0),
        });
        WidgetTools.RaiseDepths(more.Object, 2);
    }

    /// <summary>
    /// Only the first race counts, and without a passive skill there is nothing to show.
    /// </summary>
    protected override (string Who, Skill Talent)? TalentOf(MallGood good) =>
        BundleOf(good)?.BundledCharacterRaces is [{ PassiveSkill: { } talent } people, ..] ? (people.TranslatedRaceName, talent) : null;

    private void TellSeen(string id)
    {
        // Rows may also stand for things that aren't offers, as in MallDiamondsTab; these are not
        // reported.
        if (Offered.Exists(offer => offer.Bundle.Name == id))
            StatsCenter.BundleSeen(id);
    }

    // Things lie there to be looked at; the rest has a picture.
    private static Task<bool> LookInside(StoreOffer bundle)
    {
        // Turns the dialog's callback into something to wait for: the task ends when Answered is
        // called with the choice. It may be called only once, since a second SetResult throws.
        var answer = new TaskCompletionSource<bool>();
        var (buy, later) = (Texts.Current.Get("Mall_Bundle_Buy", parameters: bundle.Price), Texts.Current.Get("GetGoldDialog_NoButton"));
        // This only tells the dialog how things stand as it opens; Use checks the purse again
        // after the answer.
        var isAffordable = Purse.Current.CanAffordHardCurrency(bundle.Price);
        if (bundle.IsItemBundle || bundle.IsFurnitureBundle)
        {
            // The season and the extras can be empty, and are then dropped so that no blank lines
            // remain.
            string[] lines = [bundle.Description, BundleGood.SeasonOf(bundle), BundleGood.ExtrasOf(bundle)];
            PopupItemBundle.Show(new()
            {
                Title = bundle.Title,
                Message = string.Join('\n', lines.Where(static line => line.Length > 0)),
                ItemList = bundle.BundledItems,
                FurnitureList = bundle.BundledGoodies,
                OkButtonText = buy,
                CancelButtonText = later,
                StartsWithNo = true,
                IsAffordable = isAffordable,
                Answered = answer.SetResult,
            });
        }
        else
        {
            PopupItemBundleQuestion.Show(new()
            {
                Title = bundle.Title,
                Message = bundle.Description,
                BundleId = bundle.Name,
                OkButtonText = buy,
                CancelButtonText = later,
                StartsWithNo = true,
                IsAffordable = isAffordable,
                Answered = answer.SetResult,
            });
        }

        return answer.Task;
    }

    private void ShowTokens()
    {
        // The strip may not exist yet, in which case only its contents are set.
        Object.Child("Tokens")?.Active = VIPLocalCache.ShouldShowVIP;
        _tokens.Setup(VIPLocalCache.Count, VIPLocalCache.Required);
        _caption.Text = Texts.Current.Get(VIPLocalCache.CanClaim ? "VIP_Claim" : "VIP_Tokens");
    }

    [Setup("mall-bundles")]
    private static void Show() => MallScreen.ShowTab(MallTab.Bundles);

    [Setup("mall-featured")]
    private static void ShowFeatured() => MallScreen.ShowTab(MallTab.Featured);

    [Setup("mall-bundle")]
    private static void ShowBundle() => Show("mage_set_02");

    [Setup("mall-bundle-people")]
    private static void ShowPeople() => Show("whitebeard_bundle");

    /// <summary>What that people is good at.</summary>
    [Setup("mall-talent")]
    private static void ShowTheirTalent() => BagSetups.Show(PanelStates.MallScreen, static () =>
    {
        // The row is chosen first, because ShowTalent is called on the tab that Point has brought
        // up.
        Point(MallTab.Bundles, "whitebeard_bundle");
        ScreenHelper.Instance.Object.AllBelow<MallPremiumTab>(hiddenToo: false).FirstOrDefault()?.ShowTalent();
    });

    /// <summary>Only while it snows.</summary>
    [Setup("mall-winter")]
    private static void ShowInWinter()
    {
        // The snow has to start before the mall opens and its rows are searched for the winter
        // bundle.
        WinterEventScreen.LetItSnow();
        BagSetups.Show(PanelStates.MallScreen, static () => Point(MallTab.Featured, "holiday_snacks"));
    }

    /// <summary>
    /// Presses the row as a player would. Only rows that aren't hidden are searched, so the tab is
    /// changed first; if none has that name, nothing is pressed.
    /// </summary>
    private static void Point(MallTab tab, string name)
    {
        IMall.Current?.ChangeTab(tab);
        ScreenHelper.Instance.Object.AllBelow<MallRow>(hiddenToo: false).FirstOrDefault(row => row.Good.Id == name)?.Button.Click();
    }

    /// <summary>
    /// Opens the dialog straight from the library, without the mall. The answer is dropped, so
    /// agreeing buys nothing here.
    /// </summary>
    private static void Show(string name)
    {
        if (GameLibrary.Instance.Offers.Find(offer => offer.Name == name) is { } bundle)
            _ = LookInside(bundle);
    }
}
