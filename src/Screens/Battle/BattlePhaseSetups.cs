/*
 * Stages single moments of a fight by name. Most methods hand an action to Fight, which opens a
 * setup, waits in a coroutine until the menu is active and half a second more, and then runs the
 * action. What goes into the bag is put there before Fight is called, while changes to members and
 * monsters wait inside the action. The create-battle methods go through After instead, and victory
 * and defeat open the table and bring up their screen at once. Where a later member must act, a
 * second coroutine waits for that seat.
 */
using System.Globalization;

namespace FiveChairs.Screens;

/// <summary>Each phase of a fight, for <c>play --scene</c>.</summary>
internal static class BattlePhaseSetups
{
    /// <summary>
    /// Looked up anew at each use, so it holds no reference to a screen of a scene that has since
    /// been replaced.
    /// </summary>
    private static PlayerBattleScreen Menu => Scene.Current.Find<PlayerBattleScreen>()!; // part of every game

    [Setup("create-battle")]
    private static void ShowCreateBattle()
    {
        // The panel is opened 1.5 seconds after the new game is begun, not in the same call.
        // Browsing on between the two additions makes the second monster come from the next place
        // in the list.
        GameManager.Instance.CreateNewGame(0);
        After(1.5f, static () =>
        {
            ScreenHelper.Instance.Trigger(PanelStates.CreateBattleMenu);
            var screen = Scene.Current.Find<BattleScreen>();
            screen?.AddMonster();
            screen?.NextMonster();
            screen?.AddMonster();
        });
    }

    /// <summary>One of the party is badly hurt: the next blow may be too much.</summary>
    [Setup("create-battle-danger")]
    private static void ShowDanger() => ShowDanger("1");

    /// <summary>The same with so many of them: <c>--scene create-battle-danger:5</c>.</summary>
    [Setup("create-battle-danger:")]
    private static void ShowDanger(string count)
    {
        // The party must be seated before the delayed part runs, as that reaches for its second
        // member by index.
        BattleSetups.SeatParty("Place_Bridge", level: 1);
        After(1.5f, () =>
        {
            Party.Current.Players[1]!.SetHealth(20, instant: true); // there are five
            ScreenHelper.Instance.Trigger(PanelStates.CreateBattleMenu);
            Scene.Current.Find<BattleScreen>()?.PreviousMonster(); // of level 4
            // The count is read only when the delay is over, so a text that is no whole number
            // throws there and not when the setup is called. "5" asks for five monsters, "0" for
            // none.
            for (var i = 0; i < int.Parse(count, CultureInfo.InvariantCulture); i++)
                Scene.Current.Find<BattleScreen>()?.AddMonster();
        });
    }

    /// <summary>
    /// Nothing is pressed: Fight alone leads to the point where the first member may choose.
    /// </summary>
    [Setup("battle-menu")]
    private static void ShowMenu() => Fight(static () => { });

    [Setup("battle-target")]
    private static void ShowTarget() => Fight(static () => Menu.OnKeyPress(InputEvents.BattleAttack, true));

    /// <summary>Aims at somebody whom the next hit can't hurt.</summary>
    [Setup("battle-target-signs")]
    private static void ShowSigns() => Fight(static () => Menu.OnKeyPress(InputEvents.BattleAttack, true), "fight:Gnoll Tenor,Gnoll Tenor,Gnoll Tenor");

    /// <summary>The keys stand on a friend who has caught something.</summary>
    [Setup("battle-friend-signs")]
    private static void ShowFriend() => Fight(static () =>
    {
        // The same index 2 is used for the sick member here and for the seat that gets the focus
        // below; change both together.
        Condition.Create(Party.Current.Players[2], GameLibrary.Instance.FindCondition(Condition.ConditionType.Freeze), 5);
        // A stick movement of zero goes to the menu before the selector's buttons are read.
        Menu.OnAxisMovement(InputEvents.LeftStick, default);
        var focus = ControllerSelector.Instance;
        // The selector numbers its buttons in its own way, so the seat is first found in the HUD's
        // list and then turned into the selector's index. Without a HUD nothing matches and the
        // index is -1.
        focus.MoveSelector(focus.Buttons.ToList().FindIndex(static seat => HUD.Instance?.PlayerButtons.IndexOf(seat) == 2), initial: false);
    });

    [Setup("battle-skill")]
    private static void ShowSkill() => Fight(static () => Menu.OnKeyPress(InputEvents.BattleSkill1, true));

    /// <summary>The second member heals; the first suffers from a lot.</summary>
    [Setup("battle-heal")]
    private static void ShowHeal()
    {
        Fight(static () =>
        {
            foreach (var condition in GameLibrary.Instance.Conditions.Take(5))
                Condition.Create(Party.Current.Players[0], condition, 2);
            // The first member spends the turn on the shield, so that the second comes up. Waiting
            // for that takes a coroutine of its own, because this action runs through in one go.
            Menu.OnKeyPress(InputEvents.BattleShield, true);
            GameManager.Instance.Run(Press());
        });

        static IEnumerator<Wait> Press()
        {
            // Seats count from 0, so 1 is the second member. While nobody is active the comparison
            // with null is false and the wait goes on.
            yield return Wait.Until(static () => Menu.IsActiveInScene && Menu.ActivePlayer?.SeatIndex == 1);
            yield return Wait.Seconds(0.5f);
            Menu.OnKeyPress(InputEvents.BattleSkill1, true);
        }
    }

    /// <summary>The second member wakes the fallen: one was woken before and only stays for this fight, another still lies there.</summary>
    [Setup("battle-raise")]
    private static void ShowRaise()
    {
        Fight(static () =>
        {
            var party = Party.Current.Players;
            var skill = party[1]!.Skills.Find(static skill => skill.Resurrect)!; // a cleric
            // Set before the skill is used, both for the raising below and for the one in Press,
            // which gets this same object.
            skill.LearntLevel = 2;
            party[3]!.ApplyDamage(9999, armorPiercing: true);
            party[2]!.ApplyDamage(9999, armorPiercing: true);
            // Both members were struck down, but only the one at index 3 is raised and healed. The
            // one at index 2 stays fallen, as somebody for the second raising.
            skill.ApplyResurrection(party[3]!);
            party[3]!.Heal(200);
            Menu.OnKeyPress(InputEvents.BattleShield, true);
            GameManager.Instance.Run(Press(skill));
        });

        static IEnumerator<Wait> Press(Skill skill)
        {
            yield return Wait.Until(static () => Menu.IsActiveInScene && Menu.ActivePlayer?.SeatIndex == 1);
            yield return Wait.Seconds(0.5f);
            // The skill is used directly and not through its key, so the buttons are brought up to
            // date by hand first.
            Menu.UpdateButtonLayout();
            Menu.UseSkill(skill);
        }
    }

    /// <summary>What passes on ailments is aimed: only one enemy has any.</summary>
    [Setup("battle-spread")]
    private static void ShowSpread()
    {
        Bag.Current.AddItemToInventory(GameLibrary.Instance.FindItem("Sneeze in a Jar")!, 2);
        Fight(static () =>
        {
            // Index 1 counts among the living monsters only. The others are given nothing, which
            // leaves one source to aim at.
            Condition.Create(MonsterManager.Current.GetAllMonsters(includingDead: false)[1], GameLibrary.Instance.Conditions[0], 2);
            Menu.OnKeyPress(InputEvents.BattleConsumables, true);
            // The item screen is looked up when the delay ends, 0.6 seconds after the key that
            // asks for it; looked up at once, it might not be found.
            GameManager.Instance.DelayedAction(static () => Scene.Current.Find<PlayerUseItemScreen>()!.SelectItem(0), 0.6f);
        });
    }

    /// <summary>A boss has just lost a turn to a stun, and the next one is aimed at him.</summary>
    [Setup("battle-wary")]
    private static void ShowWary()
    {
        // With the bag emptied first, the egg is the only kind in it, and SelectItem(0) below can
        // pick nothing else.
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(GameLibrary.Instance.FindItem("Glue Egg")!, 2);
        Fight(
            static () =>
            {
                var boss = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
                Condition.Create(boss, GameLibrary.Instance.FindCondition(Condition.ConditionType.Stun), 1);
                // The boss plays a turn out of order while stunned, which is the lost turn. It
                // runs as a coroutine, so the lines below don't wait for it.
                boss.Run(boss.PlayCharacterTurn());
                After(1, static () => Menu.OnKeyPress(InputEvents.BattleConsumables, true));
                // Both delays count from the same moment: 1.6 - 1 leaves 0.6 seconds between the
                // key and the choice, as in battle-spread.
                After(1.6f, static () => Scene.Current.Find<PlayerUseItemScreen>()!.SelectItem(0));
            },
            "eye-lord");
    }

    /// <summary>The snowman in the room throws, again and again.</summary>
    [Setup("battle-snowman")]
    private static void ShowSnowman()
    {
        Fight(static () =>
        {
            // Without a room or a snowman in it the fight simply stays at the menu.
            if (GoodieManager.Instance is not { } room || room.GetGoodie("Snowman") is not { } snowman)
                return;
            SaveManager.Shared?.Goodies.UnlockedGoodies.Add(snowman.Name);
            room.SetGoodieActive(snowman);
            GameManager.Instance.Run(Throw());
        });

        static IEnumerator<Wait> Throw()
        {
            // The battle is asked for again on each pass, so the loop ends by itself once there is
            // none.
            while (BattleManager.Instance is { } battle)
            {
                // One throw is waited for to its end before the pause, so two rounds don't
                // overlap.
                yield return Wait.For(battle.FurnitureRoundStart());
                yield return Wait.Seconds(0.2f);
            }
        }
    }

    /// <summary>Much has happened: one fell, one hides, monsters and members suffer.</summary>
    [Setup("battle-worn")]
    private static void ShowWorn() => Fight(static () =>
    {
        var conditions = GameLibrary.Instance.Conditions;
        var party = Party.Current.Players;
        var monsters = MonsterManager.Current.GetAllMonsters(includingDead: false);
        // Each pair is a victim and how many conditions it gets. The last one needs at least five
        // living monsters, or the index throws.
        foreach (var (victim, count) in new (Character, int)[] { (party[0]!, 2), (party[3]!, 5), (monsters[0], 3), (monsters[1], 2), (monsters[4], 1) })
        {
            // Stuns are sifted out before counting, so a stun among the first doesn't cost the
            // victim one: with 5, the first five others are taken.
            foreach (var condition in conditions.Where(static condition => condition.Type != Condition.ConditionType.Stun).Take(count))
                Condition.Create(victim, condition, 2);
        }

        party[2]!.ApplyDamage(9999, armorPiercing: true);
        party[4]!.StartCover(endTurn: false);
    });

    /// <summary>Somebody out of reach was pressed.</summary>
    [Setup("battle-shielded")]
    private static void ShowShielded() => Fight(static () =>
    {
        Menu.OnKeyPress(InputEvents.BattleAttack, true);
        // The reason is given by its key, so no monster out of reach has to be found and pressed.
        GameManager.Instance.DelayedAction(static () => Menu.Explain("Battle_Why_Shielded"), 0.4f);
    });

    /// <summary>Two talk while the third may choose.</summary>
    [Setup("battle-talk")]
    private static void ShowTalk() => Fight(static () => ChatManager.Instance?.RandomChat(ChatCategory.HPLow, 1, 1));

    [Setup("battle-hit")]
    private static void ShowHit() => Fight(static () => BattleManager.Instance?.MonsterTap(2));

    /// <summary>The third member hits critically, which loosens boulders.</summary>
    [Setup("battle-critical")]
    private static void ShowCritical()
    {
        Fight(static () =>
        {
            var boulders = GameLibrary.Instance.TerrainEffects.Find(static effect => effect.ActivateOnCritical)!; // content has some
            BattleManager.Instance?.TerrainEffects.Add(boulders);
            GameManager.Instance.Run(Press());
        });

        static IEnumerator<Wait> Press()
        {
            foreach (var seat in (int[])[0, 1])
            {
                Menu.OnKeyPress(InputEvents.BattleShield, true);
                // Passes as soon as a later seat is up: after seat 0 that is 1 or higher, after
                // seat 1 it is 2 or higher, the third member.
                yield return Wait.Until(() => Menu.IsActiveInScene && Menu.ActivePlayer?.SeatIndex > seat);
                yield return Wait.Seconds(0.5f);
            }

            // Switched on only after both shields, right before the hit that is to be critical.
            Cheats.AlwaysDealCriticals = true;
            BattleManager.Instance?.MonsterTap(2);
        }
    }

    [Setup("battle-items")]
    private static void ShowItems()
    {
        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.ItemType == ItemType.Usable).Take(9))
            Bag.Current.AddItemToInventory(item, 2);
        Fight(static () => Menu.OnKeyPress(InputEvents.BattleConsumables, true));
    }

    /// <summary>The bag holds only what is thrown.</summary>
    [Setup("battle-thrown")]
    private static void ShowThrown()
    {
        Bag.Current.ItemInventory.Clear();
        // The query runs in the loop below and reads the library, not the bag, so filling the bag
        // meanwhile doesn't disturb it.
        var thrown = GameLibrary.Instance.Items.Where(static item =>
            item is { ItemType: ItemType.Usable, TargetType: ItemTargetType.TargetEnemies, IsGreen: false });
        foreach (var item in thrown)
            Bag.Current.AddItemToInventory(item, 5);
        Fight(static () => Menu.OnKeyPress(InputEvents.BattleConsumables, true));
    }

    [Setup("victory")]
    private static void ShowVictory()
    {
        Setups.Open("table");
        var items = GameLibrary.Instance.Items;
        // No fight is fought: the amounts are fixed here, and the loot is the first two items of
        // the library, which must hold that many.
        GameManager.Instance.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Battle, VictoryJingle.Battle) // part of every game
        {
            Experience = 184, ExperienceBonuses = [new("Victory_GroupBonus", 24), new("Victory_VariationBonus", 12)],
            Diamonds = 2, Gold = 96, GoldBonuses = [new("Victory_GoldItemBonus", 8)], Items = [items[0], items[1]],
            IsQuestGoalReached = true, ToCome = (420, 260),
        }));
    }

    [Setup("defeat")]
    private static void ShowDefeat()
    {
        Setups.Open("table");
        ScreenHelper.Instance.Trigger(PanelStates.Defeat);
    }

    /// <summary>Once the first member may act, something is pressed.</summary>
    internal static void Fight(Action press, string setup = "battle")
    {
        // Set before the setup opens, so that it already holds when the fight begins.
        Cheats.PlayersAlwaysGoFirst = true;
        Setups.Open(setup);
        // Fight returns at once, and the action follows later. A line placed after a call of Fight
        // would run before the action does.
        GameManager.Instance.Run(Press());

        IEnumerator<Wait> Press()
        {
            yield return Wait.Until(static () => Menu.IsActiveInScene);
            yield return Wait.Seconds(0.5f);
            press();
        }
    }

    /// <summary>
    /// Takes the delay first, the other way round than DelayedAction.
    /// </summary>
    private static void After(float seconds, Action action) => GameManager.Instance.DelayedAction(action, seconds);
}
