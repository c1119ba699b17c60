namespace FiveChairs.Screens;

/// <summary>The screens of a fight: putting it together, commanding, aiming, and its end.</summary>
public static class BattleScreens
{
    // Over the portraits, below the status bar.
    public const int EffectsDepth = 62;
    private const int PromptDepth = 63;
    private const int MenuDepth = 64;
    private const int ResultDepth = 70;

    public static void AddTo(SceneObject root)
    {
        var effects = ScreenList.Add(root, "Panel-CombatEffects", EffectsDepth);
        effects.Active = true;
        ScreenList.Add(root, "Panel-Battle", ScreenList.ScreenDepth, Scene.Current.Provide(new BattleScreen()));
        ScreenList.Add(root, "Panel-Victory", ResultDepth, Provide<IVictoryScreen, VictoryScreen>(new()));
        ScreenList.Add(root, "Panel-Defeat", ResultDepth, new DefeatScreen());
        var menu = Provide<IBattleMenu, PlayerBattleScreen>(new());
        ScreenList.Add(root, "Panel-PlayerBattle", MenuDepth, menu);
        var prompt = Provide<ITargetPrompt, PlayerChooseTarget>(new());
        ScreenList.Add(root, "Panel-PlayerChooseTarget", PromptDepth, prompt);
        ScreenList.Add(root, "Panel-TargetMarks", EffectsDepth, new TargetMarks(menu, prompt), new ThrowerMark()).Active = true; // effects are swept away between campaigns
        ScreenList.Add(root, "Panel-PlayerUseItem", MenuDepth, Provide<IItemMenu, PlayerUseItemScreen>(new()));
        root.Add(new MenuGuard(menu));
        root.Child("Panel-HUD")?.Add(new FightStrip());
        Provide<ICombatLabels, CombatLabels>(new());
    }

    // The menu itself can't watch while it is hidden.
    private sealed class MenuGuard(PlayerBattleScreen menu) : Component
    {
        public override void EachFrame() => menu.HideForOtherScreen();
    }

    // The screens know each other by type. Somebody else may command already, as in demonstrations.
    private static TScreen Provide<TService, TScreen>(TScreen screen)
        where TService : class
        where TScreen : class, TService
    {
        if (Scene.Current.Find<TService>() is null)
            Scene.Current.Provide<TService>(screen);
        return Scene.Current.Provide(screen);
    }
}
