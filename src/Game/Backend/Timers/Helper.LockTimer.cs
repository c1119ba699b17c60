namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>Counts down to the moment when an offer or a chest opens again.</summary>
    public sealed class LockTimer(bool available = false, long timeLeft = -1, string id = "")
    {
        public bool Available { get; } = available;

        /// <summary>Milliseconds left when it was made; -1 when nobody knows.</summary>
        public long TimeLeft { get; } = timeLeft;

        /// <summary>When it was made: milliseconds since 1970, UTC.</summary>
        public long LastTimeChecked { get; } = Milliseconds;

        public string Id { get; } = id;

        /// <summary>As 01:02:05; empty once it is over.</summary>
        public string TimerString => SecondsLeft is > 0 and var seconds ? $"{seconds / 3600:D2}:{seconds / 60 % 60:D2}:{seconds % 60:D2}" : "";

        /// <summary>Whole hours.</summary>
        public int TimeLeftHReal => MinutesLeft / 60;

        /// <summary>The nearest number of hours; below one hour none.</summary>
        public int TimeLeftH => MinutesLeft < 60 ? 0 : (MinutesLeft + 30) / 60;

        /// <summary>Minutes beside the whole hours.</summary>
        public int TimeLeftM => MinutesLeft % 60;

        private static long Milliseconds => new DateTimeOffset(Clock.Current.UtcNow).ToUnixTimeMilliseconds();

        private long Left => Math.Max(0, TimeLeft + LastTimeChecked - Milliseconds);

        private int SecondsLeft => (int)((Left + 999) / 1000);

        private int MinutesLeft => (int)((Left + 59_999) / 60_000);
    }
}
