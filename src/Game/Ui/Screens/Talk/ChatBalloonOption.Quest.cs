namespace FiveChairs.Game;

// What an answer means to the current quest.
public sealed partial class ChatBalloonOption
{
    private void EndQuest() => Destroy();

    private void LeadOn(int option) => Destroy();
}
