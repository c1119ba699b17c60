using System.Numerics;

namespace FiveChairs.Screens;

// How the party gets elsewhere: the figures go, the room turns, the figures come.
public sealed partial class DrawBackground
{
    private const float SinkSeconds = 0.13f;
    private const float RiseSeconds = 0.24f;
    private const float Stagger = 0.025f;

    /// <summary>Everyone ducks, card by card, from the left.</summary>
    private static IEnumerator<Wait> SendFiguresAway()
    {
        var members = Party.Current.Players.Values;
        for (var i = 0; i < members.Count; i++)
        {
            members[i].Object.StopTweens();
            members[i].Object.MoveTo(Room.BelowWindow, SinkSeconds, Ease.CubicIn, delay: i * Stagger);
        }

        SceneSubPanels.Instance?.MasterPanel?.ScaleTo(new(1, 0), SinkSeconds, Ease.CubicIn);
        PaperStage.Instance?.RollUp(SinkSeconds);
        yield return Wait.Seconds(SinkSeconds + (members.Count * Stagger));
    }

    /// <summary>A party on its way from the village to the graveyard.</summary>
    [Setup("change-place")]
    private static void ShowChange()
    {
        GameManager.Instance.CreateNewGame(0);
        GameManager.Instance.DelayedAction(static () => Journey.Current.ChangePlace("Place_Graveyard", changeMusic: false), 2f);
    }

    /// <summary>They are back before the player has read the name of the place.</summary>
    /// <returns>The seconds that it takes.</returns>
    private static float BringFiguresBack()
    {
        var members = Party.Current.Players.Values;
        for (var i = 0; i < members.Count; i++)
        {
            members[i].Object.StopTweens();
            members[i].Object.MoveTo(PlayerCharacter.SeatPlace, RiseSeconds, Ease.BackOut, delay: i * Stagger);
        }

        SceneSubPanels.Instance?.MasterPanel?.ScaleTo(Vector2.One, RiseSeconds, Ease.BackOut);
        return RiseSeconds + (members.Count * Stagger);
    }
}
