namespace FiveChairs.Game;

/// <summary>The mall screen, where diamonds buy things.</summary>
public interface IMall
{
    static IMall? Current => Scene.Current.Find<IMall>();

    void ChangeTab(MallTab tab);
}
