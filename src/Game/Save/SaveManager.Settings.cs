/*
 * Replaces unusable settings in a shared save, in place, and logs each replacement. It runs when
 * the save is read at the start and before a replacing set of saves is written.
 */
namespace FiveChairs.Game;

public sealed partial class SaveManager
{
    private const float LongestToolTipDelay = 60;

    // A setting that makes no sense gets its usual value; the others stay.
    private static void RepairSettings(SaveData.General shared)
    {
        var usual = new SaveData.General();
        shared.MusicVolume = Repaired("music volume", shared.MusicVolume, 0, 1, usual.MusicVolume);
        shared.SoundVolume = Repaired("sound volume", shared.SoundVolume, 0, 1, usual.SoundVolume);
        shared.ToolTipDelay = Repaired("delay of explanations", shared.ToolTipDelay, TableState.NoToolTips, LongestToolTipDelay, usual.ToolTipDelay);
        // A known language comes back under the very name that was asked for. Null or empty text
        // passes unchanged.
        if (shared.LanguagePreference is { Length: > 0 } language && Language.Named(language).Name != language)
        {
            Log.Warning($"The saved language is \"{language}\", which the game doesn't speak; it speaks {Language.English.Name}");
            shared.LanguagePreference = Language.English.Name;
        }

        static float Repaired(string what, float value, float least, float most, float usual)
        {
            // Both bounds are allowed. NaN fails both comparisons and so gets the usual value too,
            // like a volume of 1.5.
            if (value >= least && value <= most)
                return value;
            Log.Warning($"The saved {what} is {value}, must be from {least} to {most}; {usual} is taken");
            return usual;
        }
    }
}
