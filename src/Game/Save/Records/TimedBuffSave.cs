namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>A running party-wide buff.</summary>
    public sealed class TimedBuffSave
    {
        [SaveField(1)]
        public GlobalBuffType globalBuffType { get; set; }

        /// <summary>UTC.</summary>
        [SaveField(2)]
        public DateTime startTime { get; set; }

        /// <summary>Whole minutes.</summary>
        [SaveField(3)]
        public int duration { get; set; }

        public TimedBuffSave() { }

        public TimedBuffSave(GlobalBuffType buffType, DateTime time, int duration)
        {
            globalBuffType = buffType;
            startTime = time;
            this.duration = duration;
        }
    }
}
