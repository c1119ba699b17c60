namespace FiveChairs.Game.Tests;

public class CutsceneTests
{
    [Fact]
    public void A_quest_plays_its_scene_by_its_exact_name()
    {
        using var game = new TestGame().StartCampaign();
        var scenes = CutsceneManager.Instance!;
        var played = 0;
        scenes.Register("duel", Scene);
        game.Expected.Add("asks for the scene \"Duel\"");
        scenes.Play(new Quest { What = "Duel" });
        Assert.False(GameManager.Instance.IsInCutScene);
        scenes.Play(new Quest { What = "duel" });
        Assert.True(GameManager.Instance.IsInCutScene);
        game.Advance(1.1f);
        Assert.False(GameManager.Instance.IsInCutScene);

        var quest = new Quest { Name = "Duel", QuestType = QuestType.CutScene, What = "duel", WherePlace = QuestPlaces.Place_SpawnPointVillage, QuestState = QuestState.Started };
        (played, QuestBook.Current.CurrentQuest) = (0, quest);
        quest.ArrivingAt(Journey.Current.Place);
        quest.ArrivingAt(Journey.Current.Place);
        Assert.Equal(1, played);
        game.Advance(1.1f);

        game.Open<CutsceneManager>();
        game.Frame();
        Assert.Same(scenes, CutsceneManager.Instance);

        IEnumerator<Wait> Scene()
        {
            played++;
            yield return Wait.Seconds(1);
        }
    }
}
