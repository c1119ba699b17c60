namespace FiveChairs.Game;

/// <summary>The campaign that a piece of furniture comes with.</summary>
public enum CAMPAIGN
{
    main = 0,
    expansion1 = 1,
    expansion2 = 2,
    expansion3 = 3,
}
