namespace FiveChairs.Game.Tests;

public class CutsceneTests
{
    [Fact]
    public void A_quest_plays_its_scene_by_its_exact_name()
    {
        using var game = new TestGame().StartCampaign();
        var scenes = CutsceneManager.Instance!;
        scenes.Register("duel", Scene);
        game.Expected.Add("asks for the scene \"Duel\"");
        scenes.Play(new Quest { What = "Duel" });
        Assert.False(GameManager.Instance.IsInCutScene);
        scenes.Play(new Quest { What = "duel" });
        Assert.True(GameManager.Instance.IsInCutScene);
        game.Advance(1.1f);
        Assert.False(GameManager.Instance.IsInCutScene);

        game.Open<CutsceneManager>();
        game.Frame();
        Assert.Same(scenes, CutsceneManager.Instance);

        static IEnumerator<Wait> Scene()
        {
            yield return Wait.Seconds(1);
        }
    }
}
