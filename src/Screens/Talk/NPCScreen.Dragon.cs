/*
 * Swaps background and music for a dragon and decides which figures rise in the middle.
 * ActivateNPC asks IsHuge and calls RevealDragon for a hostile dragon; HideNpc and Close undo it
 * through HideDragon, Close only after HasDragonAhead has said no.
 */
namespace FiveChairs.Screens;

// A dragon brings its own sky.
public sealed partial class NPCScreen
{
    private const string DragonSky = "Background_Dragonvoid";
    private const float MusicFadeSeconds = 3;

    private static readonly string[] HugeFigures = ["dragon", "tarras"];

    /// <summary>Darkens the place, and the music falls silent.</summary>
    public void RevealDragon()
    {
        // ActivateNPC can come here again for each line of the same dragon; without this test the
        // fade and the sound would start over.
        if (RoomBackground?.Place == Place.PictureOf(DragonSky))
            return;
        DrawBackground.Instance?.DoBackgroundSwapString(DragonSky);
        MediaLibrary.FadeOutMusic(MusicFadeSeconds);
        MediaLibrary.PlayAudio("dragon-appears");
    }

    /// <summary>The place is itself again.</summary>
    public void HideDragon()
    {
        // Close must call this before it sets Active to false, or the sky would stay.
        if (!IsActiveInScene || Journey.Current.CurrentPlace is not { } place)
            return;
        DrawBackground.Instance?.DoBackgroundSwapString(place.BackgroundImage);
        Journey.Current.PlayMusicFromPlace(forceStart: false);
    }

    private static RoomBackground? RoomBackground => ScreenHelper.Instance.GetScreen<RoomBackground>();

    private static bool IsDragon(string spriteName) => spriteName.Contains("dragon", StringComparison.Ordinal);

    /// <summary>
    /// In the credits quest, or without a quest, nobody is huge, and even a dragon stands at the
    /// side.
    /// </summary>
    private static bool IsHuge(string spriteName) => HugeFigures.Any(name => spriteName.Contains(name, StringComparison.Ordinal))
        && QuestBook.Current.CurrentQuest is { QuestType: not QuestType.Credits };

    private static bool HasDragonAhead()
    {
        if (MasterManager.Instance is { IsInBattleMode: true }
            && BattleManager.IsInDragonBattle(MonsterManager.Current.GetAllMonsters(includingDead: false)))
            return true;
        return QuestBook.Current.CurrentQuest?.BattleNames.Exists(static name => GameLibrary.Instance.FindMonster(name) is { IsDragon: true }) == true;
    }
}
