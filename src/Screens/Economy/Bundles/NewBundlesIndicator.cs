using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A mark on whatever leads from the merchant's goods to his other stalls, while a bundle is offered that the player hasn't seen yet.</summary>
public sealed class NewBundlesIndicator : Component
{
    private readonly Sprite _indicator;

    public NewBundlesIndicator() => _indicator = Add(new Sprite("mark-new", new Vector2(13)) { Name = "New", Depth = 3, Active = false });

    private static BundlesService? Bundles => BackendManager.Current?.Bundles;

    public override void Activated()
    {
        Bundles?.BundlesUpdated += Show;
        Show();
    }

    public override void Deactivated() => Bundles?.BundlesUpdated -= Show;

    private void Show() => _indicator.Active = Bundles?.News is not null;
}
