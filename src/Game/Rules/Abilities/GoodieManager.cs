namespace FiveChairs.Game;

/// <summary>Knows all furniture, what stands in the room and what it gives.</summary>
public sealed partial class GoodieManager : Component
{
    /// <summary>None in scenes before the game table.</summary>
    public static GoodieManager? Instance => Scene.Current.Find<GoodieManager>();

    public float GetPassiveBonus(ItemAttributeType attribute, bool forGroup) => throw new NotImplementedException();

    public float GetMaxPassiveBonus(ItemAttributeType attribute, bool forGroup) => throw new NotImplementedException();

    public bool GetPassiveBonusBool(ItemAttributeType attribute, bool forGroup) => throw new NotImplementedException();
}
