/*
 * Presses random keys and buttons in a fight and at the table, and checks that a careful player
 * can still get back to the starting point. Both tests set up a game from a seed and hand it to
 * PlayAbout with two conditions: whether the situation still lasts, and whether one can go on.
 * PlayAbout alternates a burst of PressAnything with a patient way back through Escape and Enter.
 * The seed also feeds the dice for the presses, so a failing case can be run again.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

/// <summary>Whoever presses everything at random must still be able to go on afterwards.</summary>
public class CarelessHandsTests
{
    /// <summary>
    /// Keys named twice are drawn twice as often.
    /// </summary>
    private static readonly Key[] Keys =
    [
        Key.Digit1, Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.R, Key.Digit5, Key.Digit6, Key.Digit7, Key.W, Key.A, Key.S, Key.D,
        Key.Enter, Key.Enter, Key.Space, Key.Escape, Key.Escape, Key.C, Key.F1,
    ];

    private static bool IsInFight => TableState.Current is { IsInBattleMode: true } && ScreenHelper.Instance.CurrentPanelState is not (PanelStates.Defeat or PanelStates.Victory);

    private static bool IsAtTable => !IsInFight && GameManager.Instance.IsCampaignLoaded && ScreenHelper.Instance.CurrentPanelState is not (PanelStates.MainMenu or PanelStates.Dungeon);

    /// <summary>Each seed brings other classes, and other presses.</summary>
    public static TheoryData<int> Seeds => [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 60];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void No_fight_hangs(int seed)
    {
        using var game = new TestGame().RollFreely(seed).StartWithParty(guests: 0);
        var classes = GameLibrary.Instance.PlayerClasses;
        foreach (var member in Party.Current.Players.Values)
        {
            member.Level = 30;
            member.Skills.Clear();
            // Seed and seat choose the class, and the remainder keeps the index in range: seed 2
            // gives seat 0 class 10 and seat 1 class 11, wrapped round at the end of the list. The
            // skills are copied because caster and level are set on them next.
            member.Skills.AddRange(classes[((seed * 5) + member.SeatIndex) % classes.Count].Skills.Select(static skill => skill.Copy()));
            member.Skills.ForEach(skill => (skill.Caster, skill.LearntLevel) = (member, 2));
            member.FullHeal();
            member.SetHealth(member.MaxHP / 2, instant: true);
        }

        foreach (var thing in GameLibrary.Instance.Items.Where(static item => item is { ItemType: ItemType.Usable, UsableInsideBattle: true }).Take(15))
            Bag.Current.AddItemToInventory(thing, 3);
        var all = GameLibrary.Instance.MonsterTypes;
        // Four neighbours in the list of monsters, beginning at four times the seed: seed 3 takes
        // 12 to 15, again wrapped round.
        for (var i = 0; i < 4; i++)
            MonsterManager.Current.AddMonster(all[((seed * 4) + i) % all.Count]);
        MonsterManager.Current.UpdateAllPositions(sort: true);
        BattleManager.Instance!.StartBattle(0);
        game.AwaitMenu();
        PlayAbout(game, seed, static () => IsInFight, static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.BattleMode && TestGame.Prompt is { IsShown: false } && TestGame.Menu.IsChoosing);
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void No_screen_is_a_dead_end(int seed)
    {
        using var game = new TestGame().RollFreely(seed).StartWithParty(guests: 2, gold: 5000);
        PlayAbout(game, seed, static () => IsAtTable, static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu && InputManager.InputEnabled);
    }

    /// <param name="isOn">It may end, which is fine.</param>
    /// <param name="canGoOn">Somebody careful got back to where everything begins.</param>
    private static void PlayAbout(TestGame game, int seed, Func<bool> isOn, Func<bool> canGoOn)
    {
        // Dice of their own for the presses, apart from those of the game.
        var hands = new Dice(seed);
        for (var round = 0; round < 40 && isOn(); round++)
        {
            List<string> pressed = [];
            // The upper bound is left out, so a burst has 2 to 12 presses.
            for (var i = hands.Next(2, 13); i > 0; i--)
            {
                pressed.Add(PressAnything(game, hands));
                game.Advance(hands.Next(0, 2) == 0 ? 0.1f : 0.6f);
            }

            // The careful player has up to 100 tries, 1.1 seconds apart. At the table he strikes
            // Escape twice, then Enter, and so on. In a fight he strikes Escape at every fourth
            // try and otherwise waits.
            for (var i = 0; isOn() && !canGoOn() && i < 100; i++)
            {
                if (!IsInFight || i % 4 == 3) // monsters take their time
                    game.Strike(i % 3 == 2 && !IsInFight ? Key.Enter : Key.Escape);
                game.Advance(1.1f);
            }

            // It is enough that the situation has ended or that one can go on. If not, the message
            // lists the screen, the round and the presses that led there.
            Assert.True(!isOn() || canGoOn(), $"{ScreenHelper.Instance.CurrentPanelState} in round {round}, after {string.Join(", ", pressed)}");
        }
    }

    private static string PressAnything(TestGame game, Dice hands)
    {
        // Half of the presses are keys, the other half clicks on a button that is visible and
        // enabled.
        if (hands.Next(0, 2) == 0)
        {
            var key = Keys[hands.Next(0, Keys.Length)];
            game.Strike(key);
            return key.ToString();
        }

        // With other keys nobody careful would find back.
        var buttons = game.Scene.Root.AllBelow<SimpleButton>(hiddenToo: false).Where(static button => button is { IsEnabled: true, Collider: not null, Name: not "System_Keys_Button" }).ToList();
        var goal = buttons[hands.Next(0, buttons.Count)];
        // Up to three units off the middle in both directions, as a hand would do. Moving, pushing
        // and releasing get a frame each, so that the game sees them one after the other.
        Devices.Current.MovePointer(goal.Object.ScenePosition + new Vector2(hands.Next(-3, 4), hands.Next(-3, 4)));
        game.Frame();
        Devices.Current.PushPointer(PointerButton.Left, true);
        game.Frame();
        Devices.Current.PushPointer(PointerButton.Left, false);
        game.Frame();
        return $"\"{goal.Name}\"";
    }
}
