/*
 * Checks that the screen for a conflict between local and cloud saves hands back the player's
 * decision and then closes. Open puts a Fake with a prepared conflict into the scene and shows the
 * screen; the conflict's callback writes into _answers, which the tests compare after pressing
 * buttons or answering popups.
 */
using static FiveChairs.Game.CloudSaveConflict;

namespace FiveChairs.Game.Tests;

public class CloudSaveScreenTests
{
    /// <summary>
    /// xUnit creates a new instance of the class for each case, so the list starts out empty.
    /// </summary>
    private readonly List<Resolution> _answers = [];

    private static CloudSaveScreen Screen => ScreenHelper.Instance.GetScreen<CloudSaveScreen>()!;

    [Theory]
    [InlineData("CloudSave_Conflict_KeepLocal", Resolution.KeepLocal)]
    [InlineData("CloudSave_Conflict_KeepCloud", Resolution.KeepCloud)]
    public void Each_button_answers_and_leaves(string button, Resolution answer)
    {
        using var game = Open(GetSaveStatus.Changed);
        game.Press(button);
        Assert.Equal([answer], _answers);
        Assert.Equal((PanelStates.MainMenu, false), (ScreenHelper.Instance.CurrentPanelState, Screen.IsActiveInScene));
    }

    [Theory]
    [InlineData(GetSaveStatus.NotFound, "No save here")]
    [InlineData(GetSaveStatus.TooNew, "From a newer version")]
    [InlineData(GetSaveStatus.Corrupt, "This save is damaged")]
    public void What_cannot_be_used_cannot_be_taken(GetSaveStatus status, string reason)
    {
        using var game = Open(status);
        Assert.Contains(reason, Screen.Object.AllBelow<Label>().Select(static label => label.PlainText));
        // Press throws for a button that can't be pressed, which shows that the cloud's copy is
        // out of reach here.
        Assert.Throws<InvalidOperationException>(() => game.Press("CloudSave_Conflict_KeepCloud"));
        // Escape only raises a question. "No" returns without an answer; the second time "yes"
        // sends Ignore.
        game.Strike(Key.Escape);
        Answer(game, false);
        Assert.Empty(_answers);
        game.Strike(Key.Escape);
        Answer(game, true);
        Assert.Equal([Resolution.Ignore], _answers);
    }

    [Fact]
    public void Whoever_asked_gets_an_answer_when_the_connection_fails()
    {
        using var game = Open(GetSaveStatus.OtherError);
        ScreenHelper.Instance.Object.FindBelow<PopupAlert>()!.ButtonPressed(true);
        game.Advance(0.2f);
        Assert.Equal([Resolution.Ignore], _answers);
        Assert.False(Screen.IsActiveInScene);
    }

    [Fact]
    public void Without_a_question_it_closes_at_once()
    {
        // Doesn't go through Open, so no Fake and no conflict are provided.
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(PanelStates.CloudSave);
        game.Frame();
        Assert.Equal((PanelStates.MainMenu, false), (ScreenHelper.Instance.CurrentPanelState, Screen.IsActiveInScene));
    }

    private static void Answer(TestGame game, bool yes)
    {
        // The first wait lets the popup appear, the second lets its answer take effect.
        game.Advance(0.2f);
        ScreenHelper.Instance.Object.FindBelow<PopupQuestion>()!.ButtonPressed(yes);
        game.Advance(0.2f);
    }

    private TestGame Open(GetSaveStatus status)
    {
        var game = new TestGame().StartGame();
        var copy = status == GetSaveStatus.Changed ? new SaveManager.SaveFileCollection(new(), []) : null;
        // Provided before the trigger, because the screen closes at once when it finds no
        // conflict. Only the status Changed brings a copy along.
        game.Scene.Provide<ICloudSaves>(new Fake(new(status, copy, _answers.Add)));
        ScreenHelper.Instance.Trigger(PanelStates.CloudSave);
        game.Advance(0.2f);
        return game;
    }

    private sealed record Fake(CloudSaveConflict? CurrentConflict) : ICloudSaves;
}
