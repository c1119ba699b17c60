namespace FiveChairs.Game;

/// <summary>The campaign that a piece of furniture comes with.</summary>
public enum CampaignPart
{
    Main = 0,
    Expansion1 = 1,
    Expansion2 = 2,
    Expansion3 = 3,
}
