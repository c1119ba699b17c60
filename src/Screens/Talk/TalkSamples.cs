namespace FiveChairs.Screens;

/// <summary>Pictures of people talking.</summary>
internal static class TalkSamples
{
    /// <summary>The game master opens the evening; a click goes on.</summary>
    [Setup("talk")]
    private static void ShowTalk() => Say(
        Line("NewPlace_1", Speaker.Master, mood: DungeonMasterAnimationController.DmMood.Surprised),
        Line("TableChangedPosition_5", Speaker.Player, chair: 1),
        Line("BattleIsHard_1", Speaker.Master));

    [Setup("talk-player")]
    private static void ShowPlayer() => Say(Line("HPLow_5", Speaker.Player, chair: 1), Line("LevelUp_5", Speaker.Player, chair: 3));

    /// <summary>Two who don't sit at the table.</summary>
    [Setup("talk-guests")]
    private static void ShowGuests() => Say(Line("Taunt_2", Speaker.NPCLeft, "goblin"));

    /// <summary>A quest has brought the party before a dragon.</summary>
    [Setup("talk-dragon")]
    private static void ShowDragon() => Begin(static () =>
    {
        QuestBook.Current.CurrentQuest = new();
        ChatManager.Instance?.AddChat([Line("Taunt_15", Speaker.NPCRight, "ice-dragon")]);
    });

    /// <summary>All faces of the game master, one after the other.</summary>
    [Setup("moods")]
    private static void ShowMoods()
    {
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Scene.Current.Root.Add(new DMAnimTester());
    }

    private static void Say(params Chat[] lines) => Begin(() => ChatManager.Instance?.AddChat(lines));

    /// <summary>The party has to decide.</summary>
    [Setup("talk-choice")]
    private static void ShowChoice() => Begin(static () => ChatBalloonOption.Create(
        static () => ["Of course we help. How bad can it be?[choice_thumbup]", "Ask what it pays first.[choice_pay]", "Back away slowly."],
        DoNotUseForQuesting: true,
        fakeoptions: false));

    private static void Begin(Action talk)
    {
        GameManager.Instance.CreateNewGame(0);
        Scene.Current.Root.Add(new Beginning(talk));
    }

    private static Chat Line(string key, Speaker speaker, string picture = "", int chair = -1, DungeonMasterAnimationController.DmMood? mood = null) =>
        new() { Key = "Chat_" + key, Sheet = "Chat", Speaker = speaker, Mood = mood, Index = chair, NPCSprite = picture };

    /// <summary>Waits until the party sits at the table.</summary>
    private sealed class Beginning(Action talk) : Component
    {
        public override void Start() => Run(Wait());

        private IEnumerator<Wait> Wait()
        {
            yield return Stage.Wait.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu
                && DrawBackground.IsEverybodySeated);
            ScreenHelper.Instance.Trigger(PanelStates.Background);
            talk();
        }
    }
}
