/*
 * Keeps the clip names of common sounds in properties that can be set, and plays them through
 * static methods. Each method reads its name from Instance at the call, so a changed name counts
 * from the next sound on, and the first call may create the library. Some sounds go through
 * PlayAudio, which drops a clip that started a moment ago; the others skip that check.
 */
namespace FiveChairs.Game;

public sealed partial class MediaLibrary
{
    /// <summary>
    /// An empty name silences a sound; an unknown one only logs a warning.
    /// </summary>
    public string TapSound { get; set; } = "button-press";

    public string CharacterHitSound { get; set; } = "character-hit";

    public string CriticalHitSound { get; set; } = "critical-hit";

    public string MissSound { get; set; } = "swoosh-2";

    public string CharacterAttackSound { get; set; } = "character-attack";

    public string LevelUpSound { get; set; } = "level-up";

    public string ChickenSound { get; set; } = "effect-chicken";

    public string UseItemSound { get; set; } = "effect-powerup";

    public string GainGoldSound { get; set; } = "gain-gold";

    public string SpendGoldSound { get; set; } = "spend-gold";

    public string RollSuccessSound { get; set; } = "dice-roll-success";

    public string RollFailSound { get; set; } = "dice-roll-fail";

    public string SaveThrowSound { get; set; } = "saving-throw-success";

    public string CoverSound { get; set; } = "protection";

    public string NavigateSound { get; set; } = "navigate";

    /// <summary>
    /// In battle mode a second hit within 0.1 seconds of the first is dropped, so a blow to many
    /// doesn't pile up the same clip.
    /// </summary>
    public static void PlayCharacterHitSound() => PlayAudio(Instance.CharacterHitSound);

    public static void PlayCriticalHitSound() => PlayAudio(Instance.CriticalHitSound);

    public static void PlayMissSound() => PlayAudio(Instance.MissSound);

    public static void PlayCharacterAttackSound() => PlayAudio(Instance.CharacterAttackSound);

    public static void PlayLevelUpSound() => PlayAudio(Instance.LevelUpSound);

    public static void PlayChickenSound() => PlayAudio(Instance.ChickenSound);

    public static void PlayCoverSound() => PlayAudio(Instance.CoverSound);

    /// <summary>
    /// Skips the overlap check, so each saving throw is heard even when several come together.
    /// </summary>
    public static void PlaySaveThrowSound() => PlayAudioIgnoreOverlapCheck(Instance.SaveThrowSound);

    public static void PlayRollFailSound() => PlayAudioIgnoreOverlapCheck(Instance.RollFailSound);

    public static void PlayRollSuccessSound() => PlayAudioIgnoreOverlapCheck(Instance.RollSuccessSound);

    /// <summary>
    /// Purse plays this for gold and diamonds alike, but not when the amount is 0.
    /// </summary>
    public static void PlaySpendGoldSound() => PlayAudioIgnoreOverlapCheck(Instance.SpendGoldSound);

    public static void PlayGainGoldSound() => PlayAudioIgnoreOverlapCheck(Instance.GainGoldSound);

    public static void PlayUseItemSound() => PlayAudioIgnoreOverlapCheck(Instance.UseItemSound);

    public static void PlayTapSound() => PlayAudioIgnoreOverlapCheck(Instance.TapSound);

    public static void PlayNavigateSound() => PlayAudioIgnoreOverlapCheck(Instance.NavigateSound);
}
