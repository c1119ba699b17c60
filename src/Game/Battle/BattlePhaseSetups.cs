/*
 * Puts the game into a chosen phase of a fight, one method for each Setup name. Those that need a
 * running battle pass an action to Fight, which opens the battle, returns at once and performs the
 * action later from a coroutine, when the menu is active. The others open a screen directly or let
 * the battle play itself.
 */
namespace FiveChairs.Game;

/// <summary>Each phase of a fight, for <c>play --scene</c>.</summary>
internal static class BattlePhaseSetups
{
    private static PlayerBattleScreen Menu => Scene.Current.Find<PlayerBattleScreen>()!; // part of every game

    [Setup("create-battle")]
    private static void ShowCreateBattle()
    {
        GameManager.Instance.CreateNewGame(0);
        After(1.5f, static () =>
        {
            // The panel comes first, since the screen is looked up right after it; if none is
            // found, no monster is added.
            ScreenHelper.Instance.Trigger(PanelStates.CreateBattleMenu);
            var screen = Scene.Current.Find<BattleScreen>();
            screen?.AddMonster();
            screen?.NextMonster();
            screen?.AddMonster();
        });
    }

    [Setup("battle-menu")]
    private static void ShowMenu() => Fight(static () => { });

    [Setup("battle-target")]
    private static void ShowTarget() => Fight(static () => Menu.OnKeyPress(InputEvents.BattleAttack, true));

    [Setup("battle-skill")]
    private static void ShowSkill() => Fight(static () => Menu.OnKeyPress(InputEvents.BattleSkill1, true));

    /// <summary>The second member heals; the first suffers from a lot.</summary>
    [Setup("battle-heal")]
    private static void ShowHeal()
    {
        // The first member spends the turn on the shield, so that the second can come up. An
        // Action can't wait, hence the second coroutine.
        Fight(static () =>
        {
            foreach (var condition in GameLibrary.Instance.Conditions.Take(5))
                Condition.Create(GameManager.Instance.Players[0], condition, 2);
            Menu.OnKeyPress(InputEvents.BattleShield, true);
            GameManager.Instance.Run(Press());
        });

        static IEnumerator<Wait> Press()
        {
            // Seats count from 0, so 1 is the second member. The menu may still be active for the
            // first one.
            yield return Wait.Until(static () => Menu.IsActiveInScene && Menu.ActivePlayer?.SeatIndex == 1);
            yield return Wait.Seconds(0.5f);
            Menu.OnKeyPress(InputEvents.BattleSkill1, true);
        }
    }

    /// <summary>
    /// Shows nothing unless slot 2 holds a living, targetable monster that the menu doesn't hold
    /// back.
    /// </summary>
    [Setup("battle-hit")]
    private static void ShowHit() => Fight(static () => BattleManager.Instance?.MonsterTap(2));

    [Setup("battle-items")]
    private static void ShowItems()
    {
        // Packed before the battle opens, up to nine kinds, so that the list has something to
        // show.
        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.ItemType == ItemType.Usable).Take(9))
            GameManager.Instance.AddItemToInventory(item, 2);
        Fight(static () => Menu.OnKeyPress(InputEvents.BattleConsumables, true));
    }

    /// <summary>A fight that plays itself.</summary>
    [Setup("battle-demo")]
    private static void ShowDemo()
    {
        // Doesn't go through Fight: no key is pressed, and the party isn't made to go first.
        Scene.Current.Provide<IBattleMenu>(new AutoPlayer());
        Setups.Open("battle");
    }

    [Setup("victory")]
    private static void ShowVictory()
    {
        Setups.Open("table");
        var items = GameLibrary.Instance.Items;
        // Made-up figures go straight to the screen; BattleManager.Win takes no part. The library
        // must hold at least two items.
        GameManager.Instance.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Battle, VictoryJingle.Battle) // part of every game
        {
            Experience = 184, ExperienceBonuses = [new("Victory_GroupBonus", 24), new("Victory_VariationBonus", 12)],
            Diamonds = 2, Gold = 96, GoldBonuses = [new("Victory_GoldItemBonus", 8)], Items = [items[0], items[1]],
        }));
    }

    [Setup("defeat")]
    private static void ShowDefeat()
    {
        Setups.Open("table");
        ScreenHelper.Instance.Trigger(PanelStates.Defeat);
    }

    /// <summary>Once the first member may act, something is pressed.</summary>
    private static void Fight(Action press)
    {
        // Set before the battle opens, so that no monster's turn delays the menu that Press waits
        // for.
        Cheats.PlayersAlwaysGoFirst = true;
        Setups.Open("battle");
        GameManager.Instance.Run(Press());

        IEnumerator<Wait> Press()
        {
            yield return Wait.Until(static () => Menu.IsActiveInScene);
            yield return Wait.Seconds(0.5f);
            press();
        }
    }

    private static void After(float seconds, Action action) => GameManager.Instance.DelayedAction(action, seconds);
}
