namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>The campaign has places of its own, and no others.</summary>
    public static void Know(params Place[] places)
    {
        GameLibrary.Instance.Add(places);
        GameManager.Instance.CurrentCampaign = new() { PlaceNames = [.. places.Select(static place => place.Name)] };
    }
}
