namespace FiveChairs.Game;

/// <summary>The mall screen, where gold and diamonds buy things.</summary>
public interface IMall
{
    static IMall? Current => Scene.Current.Find<IMall>();

    /// <summary>Whether there is a stall for it.</summary>
    bool Has(MallTab tab);

    void ChangeTab(MallTab tab);

    /// <summary>Opens the stall with the bundle that is new; without one, the first.</summary>
    void OpenToUnseenBundle();
}
