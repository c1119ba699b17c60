/*
 * Hands a bundle's items and furniture to the base popup; the private constructor makes Show the
 * way to open one.
 */
namespace FiveChairs.Screens;

/// <summary>Shows what is in a bundle.</summary>
public sealed class PopupItemBundle : PopupWithItems
{
    private PopupItemBundle(BundleOptions options)
        : base(options, options.ItemList, options.FurnitureList)
    {
    }

    public static PopupItemBundle Show(BundleOptions options) => Open(new PopupItemBundle(options), "Panel-ItemBundle_Popup");
}
