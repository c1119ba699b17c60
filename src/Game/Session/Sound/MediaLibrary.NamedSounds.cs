namespace FiveChairs.Game;

public sealed partial class MediaLibrary
{
    public string _tapSound { get; set; } = "button-press";

    public string _characterHitSound { get; set; } = "character-hit";

    public string _characterAttackSound { get; set; } = "character-attack";

    public string _levelUpSound { get; set; } = "level-up";

    public string _chickenSound { get; set; } = "effect-chicken";

    public string _useItemSound { get; set; } = "effect-powerup";

    public string _gainGoldSound { get; set; } = "gain-gold";

    public string _spendGoldSound { get; set; } = "spend-gold";

    public string _rollSuccessSound { get; set; } = "spend-gold";

    public string _rollFailSound { get; set; } = "spend-gold";

    public string _saveThrowSound { get; set; } = "spend-gold";

    public string _coverSound { get; set; } = "protection";

    public string _navigateSound { get; set; } = "navigate";

    public static void PlayCharacterHitSound() => PlayAudio(Instance._characterHitSound);

    public static void PlayCharacterAttackSound() => PlayAudio(Instance._characterAttackSound);

    public static void PlayLevelUpSound() => PlayAudio(Instance._levelUpSound);

    public static void PlayChickenSound() => PlayAudio(Instance._chickenSound);

    public static void PlayCoverSound() => PlayAudio(Instance._coverSound);

    public static void PlaySaveThrowSound() => PlayAudioIgnoreOverlapCheck(Instance._saveThrowSound);

    public static void PlayRollFailSound() => PlayAudioIgnoreOverlapCheck(Instance._rollFailSound);

    public static void PlayRollSuccessSound() => PlayAudioIgnoreOverlapCheck(Instance._rollSuccessSound);

    public static void PlaySpendGoldSound() => PlayAudioIgnoreOverlapCheck(Instance._spendGoldSound);

    public static void PlayGainGoldSound() => PlayAudioIgnoreOverlapCheck(Instance._gainGoldSound);

    public static void PlayUseItemSound() => PlayAudioIgnoreOverlapCheck(Instance._useItemSound);

    public static void PlayTapSound() => PlayAudioIgnoreOverlapCheck(Instance._tapSound);

    public static void PlayNavigateSound() => PlayAudioIgnoreOverlapCheck(Instance._navigateSound);
}
