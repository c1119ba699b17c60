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
        Assert.Equal((Mounts.Horse, Mounts.Reindeer), (selector.CurrentMount, selector.AvailableMounts.Single()));
        selector.OpenSelection();
        selector.SelectMount(0);
        Assert.Equal(Mounts.Reindeer, SaveManager.Instance.CampaignSave!.CurrentMount);
        Assert.Equal([Mounts.Horse], selector.AvailableMounts);
    }
}
