namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>Progress towards the achievements; a missing one counts as 0.</summary>
    public sealed class Achievements
    {
        [SaveField(1)]
        public Dictionary<AchievementID, int> Progress { get; set; } = [];
    }
}
