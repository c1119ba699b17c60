using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Sells bundles, and shows how many tokens they have brought.</summary>
public sealed class MallPremiumTab : MallStall
{
    private readonly VIPItems _tokens = new();
    private readonly Label _caption = Skin.Literal("", Skin.SmallText);

    protected override bool HasNeighbours => false;

    protected override float ExtraHeight => 34;

    public override void Activated()
    {
        base.Activated();
        BackendManager.Current?.Vip.DataChanged += ShowTokens;
        ShowTokens();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        BackendManager.Current?.Vip.DataChanged -= ShowTokens;
        BundlesService.Offered().ForEach(BundlesService.MarkSeen);
    }

    public void MoreInfoPressed()
    {
        if (VIPLocalCache.CurrentReward.Length > 0)
            ScreenHelper.Instance.Trigger(PanelStates.VIP);
    }

    protected override IEnumerable<MallGood> Goods() => BundlesService.Offered().Select(static bundle =>
    {
        var value = BundlesService.PercentageValue(bundle);
        return new MallGood(bundle.Name, NameOf(bundle), Texts.Current.Get($"{bundle.Name}_description"), Diamonds(bundle.Price))
        {
            Pictures = [.. PicturesOf(bundle)],
            Effect = ContentsOf(bundle),
            Bonus = value < 1 ? "" : $"+{value}%",
            IsNew = BundlesService.IsUnseen(bundle),
        };
    });

    protected override (string Caption, string Look) ButtonFor(MallGood good) => (Texts.Current.Get("Mall_Bundle_Look"), ButtonLook.Green);

    protected override async Task<bool> Use(MallGood good)
    {
        if (Find(good) is not { } bundle || !await LookInside(bundle))
            return false;
        if (!Purse.Current.CanAffordHardCurrency(bundle.Price))
        {
            Helper.ShowGetMoreDiamonds();
            return false;
        }

        if (!await BundlesService.Purchase(bundle))
            return false;
        ScreenHelper.Instance.ShowGoodiePopupChain(bundle.Furniture.Select(static name => GoodieManager.Instance?.GetGoodie(name)).OfType<Goodie>().ToDictionary(static piece => piece, static _ => 1));
        ScreenHelper.Instance.ShowItemPopupChain(ItemsOf(bundle).ToDictionary(static entry => entry.Item, static entry => entry.HowMany));
        return true;
    }

    protected override void AddExtra(Vector2 place, float width)
    {
        var strip = Add(Skin.Frame(Skin.Inset, width, ExtraHeight - 4));
        (strip.Name, strip.Position) = ("Tokens", place);
        strip.Add(_tokens).Position = new(-58, 0);
        (_caption.Pivot, _caption.Position, _caption.Fit, _caption.Size, _caption.Depth) = (new(0, 0.5f), new(-8, 0), TextFit.Shrink, new(56, 22), 2);
        strip.Add(_caption);
        var more = strip.Add(new SimpleButton("VIP_MoreInfo", this, nameof(MoreInfoPressed)) { Look = ButtonLook.Blue, Size = new(58, 22), Position = new(78, 0) });
        WidgetTools.RaiseDepths(more.Object, 2);
    }

    protected override (string Who, Skill Talent)? TalentOf(MallGood good) =>
        Find(good) is { } bundle && GameLibrary.Instance.PlayerRaces.Find(race => bundle.Races.Contains(race.Name)) is { PassiveSkill: { } talent } people ? (people.TranslatedRaceName, talent) : null;

    private static StoreOffer? Find(MallGood good) => BundlesService.Offered().Find(bundle => bundle.Name == good.Id);

    private static string NameOf(StoreOffer bundle) => Texts.Current.Get($"{bundle.Name}_name");

    private static List<(Item Item, int HowMany)> ItemsOf(StoreOffer bundle) =>
        [.. bundle.Items.Select(GameLibrary.Instance.FindItem).OfType<Item>().CountBy(static item => item).Select(static entry => (entry.Key, entry.Value))];

    private static IEnumerable<string> PicturesOf(StoreOffer bundle) =>
    [
        .. ItemsOf(bundle).Select(static entry => entry.Item.SpriteName),
        .. bundle.Furniture.Select(static name => GoodieManager.Instance?.GetGoodie(name)?.IconName ?? ""),
        .. bundle.Races.Select(static _ => "race-face-whitebeard-fill"),
        .. bundle.Gold > 0 ? ["gold-pile-2"] : Array.Empty<string>(),
    ];

    private static string ContentsOf(StoreOffer bundle) => Helper.Listed(
    [
        .. bundle.Gold > 0 ? [$"[icon_gold] {Helper.NumberToHuman(bundle.Gold)}"] : Array.Empty<string>(),
        .. ItemsOf(bundle).Select(static entry => entry.HowMany > 1 ? $"{entry.HowMany} x {entry.Item.ItemName(entry.HowMany)}" : entry.Item.ItemName(1)),
        .. bundle.Furniture.Select(static name => GoodieManager.Instance?.GetGoodie(name)?.TranslatedName ?? ""),
        .. GameLibrary.Instance.PlayerRaces.Where(race => bundle.Races.Contains(race.Name)).Select(static race => $"{race.TranslatedRaceName} ({race.PassiveSkill?.Description})"),
    ]);

    private static Task<bool> LookInside(StoreOffer bundle)
    {
        var answer = new TaskCompletionSource<bool>();
        PopupItemBundle.Show(new()
        {
            Title = NameOf(bundle),
            Message = ContentsOf(bundle),
            ItemList = ItemsOf(bundle),
            OkButtonText = Texts.Current.Get("Mall_Bundle_Buy", parameters: bundle.Price),
            CancelButtonText = Texts.Current.Get("GetGoldDialog_NoButton"),
            StartsWithNo = true,
            Answered = answer.SetResult,
        });
        return answer.Task;
    }

    private void ShowTokens()
    {
        Object.Child("Tokens")?.Active = VIPLocalCache.ShouldShowVIP;
        _tokens.Setup(VIPLocalCache.Count, VIPLocalCache.Required);
        _caption.Text = Texts.Current.Get(VIPLocalCache.CanClaim ? "VIP_Claim" : "VIP_Tokens");
    }

    [Setup("mall-bundles")]
    private static void Show() => MallScreen.ShowTab(MallTab.Bundles);

    [Setup("mall-bundle")]
    private static void ShowBundle()
    {
        if (GameLibrary.Instance.Offers.Find(static offer => offer.Name == "spelling_set") is { } bundle)
            _ = LookInside(bundle);
    }
}
