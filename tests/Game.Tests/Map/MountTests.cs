/*
 * Checks the choice of a mount, once on the selector alone and once through the map with mouse and
 * keys. Both add a reindeer to the shared save and then have the screen shown again, since the
 * choice is refreshed when it appears.
 */
namespace FiveChairs.Game.Tests;

public class MountTests
{
    [Fact]
    public void A_mount_can_be_chosen_once_there_is_a_second_one()
    {
        using var game = new TestGame().StartCampaign();
        var selector = game.Open<MountSelector>();

        SaveManager.Instance.SharedSave.Mounts.Add(Mounts.Reindeer);
        (selector.Active, selector.Active) = (false, true);
        // The mount in use is left out of those available, so with two mounts a single one
        // remains.
        Assert.Equal((Mounts.Horse, Mounts.Reindeer), (selector.CurrentMount, selector.AvailableMounts.Single()));
        selector.OpenSelection();
        selector.SelectMount(0);
        Assert.Equal(Mounts.Reindeer, SaveManager.Instance.CampaignSave!.CurrentMount);
        Assert.Equal([Mounts.Horse], selector.AvailableMounts);
    }

    [Fact]
    public void The_map_offers_a_won_reindeer_to_mouse_and_keys()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        game.Advance(0.3f);
        // With only the horse there is nothing named Mount to press, and Press throws.
        Assert.Throws<InvalidOperationException>(() => game.Press("Mount"));
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        SaveManager.Instance.SharedSave.Mounts.Add(Mounts.Reindeer);
        ScreenHelper.Instance.Trigger(PanelStates.Map);
        game.Advance(0.3f);
        game.Press("Mount");
        game.Press("Mount 1");
        Assert.Equal(Mounts.Reindeer, Mounts.Current);
        game.Strike(InputManager.Instance.GetKey(InputEvents.Action3).Key);
        Assert.Equal(Mounts.Horse, Mounts.Current);
    }
}
