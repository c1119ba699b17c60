namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>The secret encounter in progress.</summary>
    public sealed class SecretEncounter
    {
        [SaveField(1)]
        public string? Name { get; set; }

        [SaveField(2)]
        public SecretEncounterState State { get; set; }

        /// <summary>The number of steps once all are done.</summary>
        [SaveField(3)]
        public int SubEncounterIndex { get; set; }

        [SaveField(4)]
        public SubEncounterState SubEncounterState { get; set; }

        [SaveField(5)]
        public bool InitialChatOver { get; set; }
    }
}
