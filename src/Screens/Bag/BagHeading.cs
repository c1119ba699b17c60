namespace FiveChairs.Screens;

/// <summary>Stands over the party's bag: how full it is.</summary>
public sealed class BagHeading : Component
{
    private readonly Label _count = Skin.Literal("");

    public BagHeading(float width)
    {
        var title = Add(Skin.Text("Shop_Bag", Skin.HeadingText));
        (title.Pivot, title.Position, title.Size, title.Fit, title.MaxLines) = (new(0, 0.5f), new(-width / 2, 0), new(width - 50, 15), TextFit.Shrink, 1);
        (_count.Name, _count.Pivot, _count.Position, _count.Colour) = ("BagCount", new(1, 0.5f), new(width / 2, -0.5f), Skin.SoftInk);
        Add(_count);
    }

    public void Update() => _count.Text = Texts.Current.Get("Bag_Count", parameters: [Bag.Current.ItemInventory.Count, Bag.InventorySlots]);
}
