/*
 * Plays fights on a running TestGame and checks whom a choice of target accepts and what the
 * screen draws for it: frames, marks, paleness, tooltip and dice. Each test opens its own game
 * with StartFight, which returns once a party member's menu is open, then acts through keys, the
 * pointer or messages. The calls to Advance in between let game time pass, so that screens have
 * opened or closed before the next step looks at them. Characters, bag and menu are reached
 * through shared Current and Instance properties, so a test sets up what it needs after
 * StartFight.
 */
namespace FiveChairs.Game.Tests;

public sealed class TargetMarksTests
{
    /// <summary>
    /// Asks the manager again at each use, so an index counts the living of that moment and would
    /// shift if an earlier monster fell.
    /// </summary>
    private static List<MonsterCharacter> Monsters => MonsterManager.Current.GetAllMonsters(includingDead: false);

    [Fact]
    public void Ailments_are_only_spread_from_whoever_has_some()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var jar = GameLibrary.Instance.FindItem("Sneeze in a Jar")!;
        // With the bag emptied first, the jar is the one item on offer and its count can be
        // checked exactly.
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(jar, 1);
        var (healthy, ailing) = (Monsters[0], Monsters[1]);
        Condition.Create(ailing, GameLibrary.Instance.FindCondition(Condition.ConditionType.Poison), 1);
        // StartFight has already opened the menu, so the changed bag has to be brought into its
        // buttons by hand.
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit5);
        game.Advance(0.3f);
        game.Press($"Item {jar.Name}");
        game.Until(static () => TestGame.Prompt.IsShown, "the question for an enemy", 1);
        game.Advance(0.3f);
        Assert.Equal([ailing], Monsters.Where(TestGame.Prompt.CanPick));

        // The message goes past the prompt's own buttons. The healthy monster must be refused here
        // too: the prompt stays open and the jar is not used up.
        Messenger.Send(new MessageChooseMonster(healthy.SeatIndex));
        game.Advance(1);
        Assert.True(TestGame.Prompt.IsShown);
        Assert.Equal(1, Bag.Current.ItemInventory[jar]);

        // The same message for the poisoned one is accepted, and the poison then has to reach the
        // other monster within three seconds.
        Messenger.Send(new MessageChooseMonster(ailing.SeatIndex));
        game.Until(() => healthy.HasCondition(Condition.ConditionType.Poison), "the spread", 3);
    }

    [Fact]
    public void What_reaches_neighbours_shows_whom()
    {
        using var game = new TestGame().StartFight("Bat");
        var basket = GameLibrary.Instance.FindItem("Picnic Basket")!;
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(basket, 1);
        foreach (var member in Party.Current.Players.Values)
            member.SetHealth(1, instant: true);
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit5);
        game.Advance(0.3f);
        game.Press($"Item {basket.Name}");
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a friend", 1);
        game.Advance(0.3f);
        game.Strike(Key.D);
        game.Advance(0.3f);
        // Looks up which portrait has the focus after the key instead of presuming a seat. It
        // fails if the selection is no portrait.
        var aim = HUD.Instance!.PlayerHUDs.Find(static portrait => portrait.Button == ControllerSelector.Instance.CurrentSelection)!.CharacterRef!;
        // Zero steps counts as well, so the one aimed at is among those reached, next to whoever
        // sits one step away.
        var reached = Party.Current.Players.Values.Where(member => Party.StepsBetween(member.SeatIndex, aim.SeatIndex) <= 1).Select(static member => member.SeatIndex);
        // Both sides are compared in order: the seats here ascend from 0 to 4, so the party has to
        // list its members by seat.
        Assert.Equal(reached, Enumerable.Range(0, 5).Where(static seat => HUD.Instance.PlayerHUDs[seat].Object.AllBelow<Sprite>(hiddenToo: false).Any(static part => part.Picture == "battle_friend")));
    }

    [Fact]
    public void A_neighbour_who_will_be_hit_is_marked_though_nobody_could_aim_at_it()
    {
        using var game = new TestGame().StartFight("Rat", "Rat", "Rat");
        // Single is also a check of the setup: exactly one of the three rats may be out of reach.
        var hidden = Monsters.Single(static monster => !monster.Targetable);
        game.Strike(Key.Digit1);
        game.Advance(0.5f);
        // While this attack is aimed, the rat out of reach is pale and the other two carry a mark
        // each.
        Assert.Equal((true, 2), Look());
        // Leaves the first choice, so that the marks counted next belong to WideSwing alone.
        game.Strike(Key.Escape);
        game.Advance(0.5f);
        TestGame.Menu.UseSkill(TestGame.Skill(TestGame.Menu.ActivePlayer!, "WideSwing", effects: [(SkillsEnum.Damage, 1), (SkillsEnum.Range, 1)]));
        game.Advance(0.5f);
        // With a range of 1 the hidden rat is hit as a neighbour, so it is no longer pale and all
        // three are marked.
        Assert.Equal((false, 3), Look());

        (bool IsPale, int Marks) Look() =>
            (HUD.Instance!.GetHUD<MonsterHUD>(hidden)!.IsPale, game.Scene.Root.Child("Panel-TargetMarks")!.AllBelow<Sprite>(hiddenToo: false).Count());
    }

    [Fact]
    public void An_enemy_below_the_mouse_is_framed_only_while_the_player_chooses_and_its_name_leaves_it_in_sight()
    {
        using var game = new TestGame().StartFight("Bat");
        var slot = MonsterManager.Current.GetPlace(Monsters[0].SeatIndex, useFillOrder: false)!.Button!;
        var figure = slot.Object.FindNamed("Figure")!.Get<HitBox>();
        var devices = Devices.Current;
        game.Advance(0.5f);
        // The offsets run along the X axis from the figure's centre, so the pointer comes from the
        // left and rests one unit right of the centre.
        foreach (var step in (float[])[-150, -140, 0, 1]) // a hand at the mouse takes the focus of the keys away first
        {
            devices.MovePointer(figure.SceneBounds.Centre + new System.Numerics.Vector2(step, 0));
            game.Advance(0.1f);
        }

        game.Advance(1);
        var tip = game.Scene.Root.FindBelow<ToolTip>()!.Object.FindNamed(Skin.Tooltip)!;
        Assert.True(tip.Active);
        // The tooltip is open already, so its text has to follow the change: with 20 health at
        // most it must now end in " 19/20".
        Monsters[0].SetHealth(Monsters[0].MaxHP - 1, instant: true);
        game.Advance(0.2f);
        Assert.Contains(tip.AllBelow<Label>(), label => label.PlainText.EndsWith($" {Monsters[0].HpTarget}/{Monsters[0].MaxHP}", StringComparison.Ordinal));
        var size = tip.Get<Sprite>().Size;
        var seen = figure.SceneBounds;
        // Y grows upwards. Either the lower edge of the tip is at or above the figure's top, or
        // the two stand side by side: a tip 200 wide and a figure 100 wide need 150 between their
        // centres.
        Assert.True(tip.ScenePosition.Y - (size.Y / 2) >= seen.Top || MathF.Abs(tip.ScenePosition.X - seen.Centre.X) >= (size.X + seen.Width) / 2);
        Assert.True(IsFramed());
        ((IBattleMenu)TestGame.Menu).Close();
        // The pointer has not moved since, so it is the closed menu that takes the frame away.
        game.Advance(0.3f);
        Assert.False(IsFramed());

        bool IsFramed() => slot.Object.Child("Focus") is { IsActiveInScene: true };
    }

    [Fact]
    public void A_die_shows_which_of_several_enemies_throws()
    {
        using var game = new TestGame().StartFight("Rat", "Rat", "Rat");
        ((IBattleMenu)TestGame.Menu).Close();
        game.Frame();
        // The menu is closed beforehand because the marks of a choice are drawn in the same panel
        // and would be counted along with the die.
        Monsters[1].ShowThrow("Body", Monsters[1].SavingThrow(AttributeRollType.Body, 9));
        game.Advance(0.2f);
        var die = Assert.Single(game.Scene.Root.Child("Panel-TargetMarks")!.AllBelow<Sprite>(hiddenToo: false));
        Assert.Equal(Monsters[1].Object.ScenePosition.X, die.Object.ScenePosition.X, 1f);
        // Nothing is called to remove the die; it has to go by itself within this time.
        game.Advance(3);
        Assert.Empty(game.Scene.Root.Child("Panel-TargetMarks")!.AllBelow<Sprite>(hiddenToo: false));
    }
}
