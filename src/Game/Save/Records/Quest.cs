namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>The quest in progress.</summary>
    public sealed class Quest
    {
        [SaveField(1)]
        public string? Name { get; set; }

        [SaveField(2)]
        public QuestState State { get; set; }

        [SaveField(3)]
        public bool Alert { get; set; }

        [SaveField(4)]
        public bool InitialChatOver { get; set; }

        [SaveField(5)]
        public int CurrentHowMany { get; set; }

        [SaveField(6)]
        public int NumPartyDeaths { get; set; }

        /// <summary>UTC.</summary>
        [SaveField(7)]
        public DateTime StartTime { get; set; }

        /// <summary>None unless the party is in the middle of one, or ran.</summary>
        [SaveField(8)]
        public FightRow? Row { get; set; }

        /// <summary>None until the party was told what it gets.</summary>
        [SaveField(9)]
        public QuestPay? Promised { get; set; }

        /// <summary>One of those that were wanted has come by itself.</summary>
        [SaveField(50)]
        public bool HalfwayOver { get; set; }
    }

    public sealed class QuestPay
    {
        [SaveField(1)]
        public int Gold { get; set; }

        [SaveField(2)]
        public int Experience { get; set; }
    }

    /// <summary>Several fights without a rest.</summary>
    public sealed class FightRow
    {
        [SaveField(1)]
        public int Won { get; set; }

        /// <summary>From the last of them: the quest has failed.</summary>
        [SaveField(2)]
        public bool HasRun { get; set; }
    }
}
