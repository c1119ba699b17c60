namespace FiveChairs.Game;

/// <summary>Copies the live party into the campaign's record; written at the end of the frame.</summary>
public interface IPartyRecorder
{
    static IPartyRecorder? Current => Scene.Current.Find<IPartyRecorder>();

    void SaveItems();

    void SaveCharacters();

    void SaveCurrentQuest()
    {
    }

    void SaveSecretEncounter()
    {
    }
}
