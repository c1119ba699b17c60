namespace FiveChairs.Game.Tests;

public sealed class FurnitureShopTests : IDisposable
{
    private readonly TestGame _game = new TestGame().RollFreely().StartGame();
    private readonly GoodieShopScreen _shop;

    public FurnitureShopTests()
    {
        Purse.Current.GainHardCurrency(400 - Shared.HardCurrency);
        _game.Advance(0.3f);
        _shop = _game.OpenScreen<GoodieShopScreen>(PanelStates.GoodieShop);
    }

    private static SaveData.General Shared => SaveManager.Instance.SharedSave;

    private static GoodieManager Furniture => GoodieManager.Instance!; // the whole game has one

    public void Dispose() => _game.Dispose();

    private static Goodie Piece(string name) => Furniture.GetGoodie(name)!;

    private static string Shown(GoodieSlot slot) =>
        TableLayers.Room!.Find<Room>()!.Selectors.Find(place => place.Slot == slot)!.Object.AllBelow<Sprite>().First(static sprite => sprite.Name == "Piece").Picture;

    private void Buy()
    {
        _game.Press("Button-Buy");
        _game.Advance(0.2f);
        _game.Press("Button-Ok");
        _game.Advance(0.2f);
    }

    [Fact]
    public void What_is_looked_at_is_seen_in_the_room_but_stays_only_when_it_is_bought()
    {
        Assert.Equal(Piece("GrandfatherClock").SpriteName, Shown(GoodieSlot.RightBack));
        _game.Press("Piece 2");
        Assert.Equal(Piece("WeaponRack").SpriteName, Shown(GoodieSlot.RightBack));
        _shop.Close();
        _game.Advance(0.2f);
        Assert.Equal("", Shown(GoodieSlot.RightBack));
    }

    [Fact]
    public void A_bought_piece_stands_in_the_room_and_is_improved_level_by_level()
    {
        Buy();
        Assert.Equal((280, 1, true), (Shared.HardCurrency, Piece("GrandfatherClock").GetLevel, Furniture.IsGoodieActive(Piece("GrandfatherClock"))));
        Buy();
        Assert.Equal((120, 2), (Shared.HardCurrency, Piece("GrandfatherClock").GetLevel));
        Assert.Equal(3, Furniture.GetPassiveBonus(ItemAttributeType.Initiative, forGroup: false));
        _game.Press("Button-Buy"); // 200 are too many
        _game.Advance(0.2f);
        _game.Strike(Key.Escape);
        Assert.Equal((120, 120), (Shared.HardCurrency, DiamondLedger.Current?.Balance));
        _game.Press("Button-Select");
        Assert.False(Furniture.IsGoodieActive(Piece("GrandfatherClock")));
    }

    [Theory]
    [InlineData(120, ButtonLook.Yellow)]
    [InlineData(119, ButtonLook.Brown)]
    public void What_costs_too_much_has_a_brown_button(int diamonds, string look)
    {
        Purse.Current.GainHardCurrency(diamonds - Shared.HardCurrency);
        _game.Press("Piece 2");
        _game.Press("Piece 1");
        Assert.Equal(look, _shop.Object.FindNamed("Button-Buy")!.Get<SimpleButton>().Look); // the clock costs 120
    }

    [Fact]
    public void The_mouse_is_told_what_stands_elsewhere_in_the_room()
    {
        Shared.Goodies.UnlockedGoodies.AddRange(["Armchair", "WeaponRack"]);
        Furniture.SetGoodieActive(Piece("Armchair"));
        Furniture.SetGoodieActive(Piece("WeaponRack")); // stands in the chosen place, of which the drawer tells
        var hints = TableLayers.Room!.Find<Room>()!.Selectors.Select(static place => place.Find<Hint>()?.Words ?? ("", ""));
        Assert.Equal([("Armchair", "+2 to rest rolls")], hints.Where(static words => words.Item1.Length > 0));
    }

    [Fact]
    public void The_room_goes_up_for_what_the_drawer_would_hide()
    {
        var room = TableLayers.Room!;
        _shop.LookAt(Piece("Gong"));
        _game.Advance(1);
        Assert.Equal(Piece("Gong").SpriteName, Shown(GoodieSlot.LeftForeground));
        Assert.InRange(room.Position.Y, 80, 115);
        _shop.LookAt(Piece("DiscoBall"));
        _game.Advance(1);
        Assert.Equal(0, room.Position.Y);
        _shop.LookAt(Piece("Gong"));
        _game.Advance(0.2f);
        _shop.Close();
        _game.Advance(1);
        Assert.Equal(0, room.Position.Y);
    }

    [Fact]
    public void Furniture_can_be_bought_with_keys()
    {
        _game.Strike(Key.Right);
        Assert.Equal(Piece("WeaponRack").SpriteName, Shown(GoodieSlot.RightBack));
        _game.Strike(Key.Enter);
        _game.Advance(0.3f);
        _game.Strike(Key.Left); // "no" has the focus
        _game.Strike(Key.Enter);
        _game.Advance(0.3f);
        Assert.True(Furniture.IsGoodieActive(Piece("WeaponRack")));
        _game.Strike(Key.Enter);
        Assert.True(Furniture.IsGoodieActive(Piece("WeaponRack"))); // a key pressed on takes nothing away
        _game.Strike(Key.Escape);
        _game.Advance(0.3f);
        Assert.Equal((PanelStates.MainMenu, Piece("WeaponRack").SpriteName), (ScreenHelper.Instance.CurrentPanelState, Shown(GoodieSlot.RightBack)));
    }

    [Fact]
    public void What_the_party_built_itself_can_be_improved()
    {
        Shared.Goodies.UnlockedGoodies.Add("GrandfatherClock");
        Shared.Goodies.GoodieLevels["GrandfatherClock"] = 1;
        Assert.True(_game.Finish(BackendManager.Current!.Furniture.Purchase(Piece("GrandfatherClock"))));
        Assert.Equal((240, 2), (Shared.HardCurrency, Piece("GrandfatherClock").GetLevel));
    }

    [Fact]
    public void The_arrows_go_round_through_all_places()
    {
        var seen = new HashSet<string>();
        for (var i = 0; i < Enum.GetValues<GoodieSlot>().Length; i++)
        {
            _shop.GoRight();
            seen.Add(_shop.Object.AllBelow<WindowFrame>().Single().Title.Text);
        }

        Assert.Equal(Enum.GetValues<GoodieSlot>().Length, seen.Count);
    }

    [Theory]
    [InlineData("WeaponRack", 0, "+5% damage", null)]
    [InlineData("WeaponRack", 2, "+7% damage", "Next level: +9% damage")]
    [InlineData("WeaponRack", 5, "+13% damage", null)]
    [InlineData("Armchair", 1, "+2 to rest rolls", "Next level: +3 to rest rolls")]
    [InlineData("BattleBanner", 2, "Ailments until enemies give up: -2", null)]
    [InlineData("CharmBowl", 1, "Monsters may drop charms", "Next level: Monsters may drop charms, twice as many")]
    public void A_piece_says_what_it_does(string name, int level, string effect, string? next)
    {
        if (level > 0)
        {
            Shared.Goodies.UnlockedGoodies.Add(name);
            Shared.Goodies.GoodieLevels[name] = level;
        }

        Assert.Equal((effect, next), Piece(name).GetDescriptionTexts());
    }

    [Fact]
    public void Under_the_open_sky_a_frame_holds_what_hangs_and_the_shop_shows_the_room_at_home()
    {
        foreach (var name in new[] { "DiscoBall", "PaddedWalls" })
        {
            Shared.Goodies.UnlockedGoodies.Add(name);
            Furniture.SetGoodieActive(Piece(name));
        }

        _shop.Close();
        var background = ScreenHelper.Instance.GetScreen<RoomBackground>()!; // the whole game has one
        Go("Place_Forest");
        Assert.Equal((true, false, false), (IsShown("Left"), IsShown("Right"), HasPaper()));

        ScreenHelper.Instance.Trigger(PanelStates.GoodieShop);
        Assert.Equal((true, false, true), (background.IsHome, IsShown("Left"), HasPaper()));
        _shop.Close();
        _game.Advance(0.2f);
        Assert.Equal((false, true, false), (background.IsHome, IsShown("Left"), HasPaper()));

        Go("Place_Cave");
        Assert.Equal((false, true), (IsShown("Left"), HasPaper()));

        void Go(string place)
        {
            Journey.Current.ChangePlace(place, changeMusic: false, forceChange: true);
            _game.Advance(5);
        }

        static bool IsShown(string side) => TableLayers.Room!.FindBelow<OutdoorFrame>()!.Object.Child(side)!.IsActiveInScene;

        static bool HasPaper() => TableLayers.Room!.Find<Room>()!.Selectors.Find(static place => place.Slot == GoodieSlot.Walls)!.Object.Child("Piece")!.IsActiveInScene;
    }
}
