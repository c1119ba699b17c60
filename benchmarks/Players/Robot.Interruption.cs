namespace FiveChairs.Players;

// Whatever goes on, a player may turn to something else, or stop for today and come again.
public sealed partial class Robot
{
    private const int GlancesToInterruption = 3; // and one more for each time that it was interrupted in the same moment
    private const int MostEscapes = 12;
    private const float ReadSeconds = 0.6f; // also until a question takes a yes, and the credits show the way out

    private static readonly string[] SettingsPages =
        ["System_Display_Button", "System_Keys_Button", "System_Hud_Button", "System_Folder_Button", "System_Credits_Button"];

    private static readonly (int Width, int Height)[] WindowSizes = [(720, 1280), (640, 480), (2560, 1080), (1920, 1080)];

    private readonly Dictionary<string, int> _interrupted = [];

    // When it left the evening, and with what; none once it is back. Scenes and a round's first quest begin anew, whatever happened in them.
    private (string Moment, string? Belongings)? _left;

    private static bool IsAside => Screens.CurrentPanelState is PanelStates.Settings or PanelStates.ScreenSettings or PanelStates.HotkeySettings
        or PanelStates.HudSettings or PanelStates.SharedFolder or PanelStates.Credits or PanelStates.Handbook or PanelStates.Bestiary or PanelStates.Magazine
        or PanelStates.FriendCodePanel or PanelStates.AdRoulette or PanelStates.DailyChallenge or PanelStates.GachaChest or PanelStates.MallScreen;

    private static string Moment => string.Join(' ', from word in ((bool IsSo, string Word)[])
        [
            (true, $"{Screens.CurrentPanelState}"), (Here is { IsDungeon: true }, "dungeon"), (GameManager.Instance.IsInCutScene, "scene"),
            (TableState.Current is { InSecretEncounter: true }, "encounter"), (BattleManager.Instance is { IsUndecided: true }, "fight"),
            (ChatManager.Instance is { IsStoryAhead: true }, "talk"), (ChatManager.Instance is { IsChoosing: true }, "answers"),
        ]
        where word.IsSo
        select word.Word);

    /// <summary>What no interruption may change. Diamonds aren't among it: they come when they come.</summary>
    private static string Belongings => $"{SaveManager.Shared?.Gold} gold, {Bag.Current.ItemInventory.Values.Sum()} things, "
        + $"{SaveManager.Campaign?.CompletedQuests.Count} quests and {Quest?.Name} {Quest?.QuestState} {Quest?.CurrentHowMany}";

    /// <summary>Now and then turns away from what goes on, and back to it.</summary>
    private void Interrupt()
    {
        if (!GameManager.Instance.IsCampaignLoaded || Dice.Looks.Next(0, GlancesToInterruption + _interrupted.GetValueOrDefault(Moment)) > 0)
            return;
        Wait(Dice.Looks.Range(0, LongestPause));
        var moment = Moment;
        var what = Dice.Looks.Next(0, 6) switch
        {
            0 => LeaveEvening(moment),
            1 => LookAtSettings(moment),
            2 => ChangeLanguage(),
            3 => ChangeWindow(),
            4 => StrikeEscape(),
            _ => OpenBook(),
        };
        if (what is null)
            return;
        _interrupted.AddOrIncrement(moment, 1);
        Diary.Interruptions.AddOrIncrement($"{what} in {moment}", 1);
        for (var i = 0; i < MostEscapes && (IsAside || IsLeaving); i++)
        {
            Strike(Key.Escape, "come back");
            Wait(ReadSeconds);
        }
    }

    private static void Compare(string what, string before)
    {
        if (Belongings is var after && after != before)
            Log.Warning($"{what} made of {before}: {after}");
    }

    private bool OpenSettings()
    {
        if (!Press("Button-System"))
            PressStart();
        Wait(GlanceSeconds);
        return Screens.CurrentPanelState == PanelStates.Settings;
    }

    // A pad has them also where their button is off.
    private void PressStart()
    {
        Note("Start");
        Devices.Current.PushPad(0, PadControl.Start, true);
        _scene.Frame(FrameSeconds);
        Devices.Current.PushPad(0, PadControl.Start, false);
        _scene.Frame(FrameSeconds);
        Devices.Current.UnplugPad(0);
    }

    private string? LeaveEvening(string moment)
    {
        if (!OpenSettings() || !Press("System_SaveAndQuit_Button"))
            return null;
        Wait(ReadSeconds);
        _left = (moment, GameManager.Instance.IsInCutScene || SaveManager.Campaign is not { InitialQuestCompleted: true } ? null : Belongings);
        Press("Button-Ok");
        Wait(GlanceSeconds);
        if (GameManager.Instance.IsCampaignLoaded)
        {
            _left = null;
            Log.Warning($"Whoever leaves in {moment} stays in {Moment}");
        }

        return "leaving";
    }

    /// <summary>Goes on with the evening that it left.</summary>
    private bool ComeAgain()
    {
        if (_left is not var (moment, before) || !Press("Menu_Continue_Button"))
            return false;
        Wait(FrameSeconds);
        if (!GameManager.Instance.IsCampaignLoaded)
            return true; // the table still turns to the menu
        _left = null;
        if (before is not null)
            Compare($"Leaving in {moment}", before);
        return true;
    }

    private string? LookAtSettings(string moment)
    {
        var isWinning = Screens.CurrentPanelState is PanelStates.Victory or PanelStates.AdRoulette; // what was won comes meanwhile
        if (!OpenSettings())
            return null;
        var (page, before) = (Dice.Looks.Pick(SettingsPages), Belongings);
        if (!Press(page))
            return "Settings";
        Wait(ReadSeconds);
        if (!isWinning)
            Compare($"{page} in {moment}", before);
        return page;
    }

    private string? ChangeLanguage()
    {
        if (!OpenSettings() || !Press("System_Language"))
            return null;
        Wait(GlanceSeconds);
        Press($"Language_{Dice.Looks.Pick(Language.All).Name}");
        Wait(GlanceSeconds);
        Press("Button-Ok");
        Wait(GlanceSeconds);
        return "another language";
    }

    private string ChangeWindow()
    {
        var window = Devices.Current.Window;
        var ((width, height), other) = ((window.Width, window.Height), Dice.Looks.Pick(WindowSizes));
        window.Resize(other.Width, other.Height);
        Wait(ReadSeconds);
        window.Resize(width, height);
        return "another window";
    }

    private string StrikeEscape()
    {
        for (var times = Dice.Looks.Next(1, MostPresses); times > 0; times--)
        {
            Strike(Key.Escape, "get out of here");
            Wait(Dice.Looks.Range(0, LongestPause));
        }

        return "Escape";
    }

    private string? OpenBook()
    {
        var buttons = StatusBar.Instance?.Object.AllBelow<SimpleButton>(hiddenToo: false).Where(static button => button.IsEnabled).ToList() ?? [];
        if (buttons.Count == 0 || Dice.Looks.Pick(buttons) is var button && !Press(button))
            return null;
        Wait(ReadSeconds);
        return button.Name;
    }
}
