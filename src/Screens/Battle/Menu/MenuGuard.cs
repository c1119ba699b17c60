namespace FiveChairs.Screens;

/// <summary>Hides the party's commands below other screens and shows them again: the menu itself can't watch while it is hidden.</summary>
public sealed class MenuGuard : Component
{
    private readonly PlayerBattleScreen _menu = Scene.Current.Service<PlayerBattleScreen>();

    public override void EachFrame() => _menu.HideForOtherScreen();
}
