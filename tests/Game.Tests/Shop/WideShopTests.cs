namespace FiveChairs.Game.Tests;

public sealed class WideShopTests : IDisposable
{
    private readonly TestGame _game = new TestGame().StartCampaignWith(500, ("Bathrobe", 1), ("Carrot", 2));

    private static PlayerCharacter Member => MasterManager.Instance!.SelectedPlayer!; // the campaign has a party

    private static int Gold => SaveManager.Instance.SharedSave.Gold;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_is_worn_can_be_sold_and_stays_on_until_the_answer()
    {
        var robe = TestGame.Thing("Bathrobe");
        Member.Equip(robe, 0);
        var shop = _game.OpenScreen<NewShopScreenWide>(PanelStates.ShopWide, "Panel-NewShopWide");
        shop.SetSelected(SlotType.Armor, 0);
        shop.BuyButtonPressed();
        Assert.Equal(robe, Member.Armor);
        _game.Frame();
        _game.Press("Button-Cancel");
        Assert.Equal((robe, 500), (Member.Armor, Gold));
        shop.BuyButtonPressed();
        _game.Frame();
        _game.Press("Button-Ok");
        Assert.Equal((null, 500 + robe.SellPrice), (Member.Armor, Gold));
        Assert.DoesNotContain(robe, GameManager.Instance.ItemInventory.Keys);
    }

    [Fact]
    public void The_stash_takes_worn_things_at_once_and_a_chosen_good_frees_the_slot()
    {
        Member.Equip(TestGame.Thing("Bathrobe"), 0);
        var stash = _game.OpenScreen<NewShopScreenWide>(PanelStates.StashWide, "Panel-NewShopWide");
        stash.SetSelected(SlotType.Armor, 0);
        _game.Press("Button-Buy");
        Assert.Null(Member.Armor);
        Assert.Equal(1, GameManager.Instance.ItemStash[TestGame.Thing("Bathrobe")]);

        stash.SetSelected(SlotType.Stash, 0);
        stash.ShowInfoButton(0);
        _game.Press("Button-Buy"); // takes the robe rather than putting the carrots away
        Assert.Empty(GameManager.Instance.ItemStash);
    }
}
