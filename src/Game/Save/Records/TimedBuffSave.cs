namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>A running party-wide buff.</summary>
    public sealed class TimedBuffSave
    {
        [SaveField(1)]
        public GlobalBuffType GlobalBuffType { get; set; }

        /// <summary>UTC.</summary>
        [SaveField(2)]
        public DateTime StartTime { get; set; }

        /// <summary>Whole minutes.</summary>
        [SaveField(3)]
        public int Duration { get; set; }

        /// <summary>Which of several buffs of that type; older saves don't tell.</summary>
        [SaveField(4)]
        public string? BuffId { get; set; }

        public TimedBuffSave() { }

        public TimedBuffSave(GlobalBuffType buffType, DateTime time, int duration)
        {
            GlobalBuffType = buffType;
            StartTime = time;
            Duration = duration;
        }
    }
}
