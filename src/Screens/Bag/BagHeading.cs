namespace FiveChairs.Screens;

/// <summary>Stands over the party's bag: how full it is.</summary>
public sealed class BagHeading : Component
{
    private readonly Line _count = new() { Name = "BagCount", Colour = Skin.SoftInk, Pivot = new(1, 0.5f) };

    public BagHeading(float width)
    {
        Add(new Line("Shop_Bag") { FontSize = Skin.HeadingText, Pivot = new(0, 0.5f), Position = new(-width / 2, 0), Size = new(width - 50, 15) });
        Add(_count).Position = new(width / 2, -0.5f);
    }

    public void Update() => _count.Text = Texts.Current.Get("Bag_Count", parameters: [Bag.Current.ItemInventory.Count, Bag.InventorySlots]);
}
