namespace FiveChairs.Screens;

/// <summary>Lists what a chest may hold, and how likely.</summary>
public sealed class PopupGachaChances : PopupReward
{
    private PopupGachaChances(GachaChancesOptions options)
        : base(options)
    {
    }

    public static PopupGachaChances Show(GachaChancesOptions options) => Open(new PopupGachaChances(options), "Panel-GachaChances");
}
