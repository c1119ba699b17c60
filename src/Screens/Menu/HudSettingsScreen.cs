/*
 * Offers a choice of delays for tooltips and a switch for the keys shown in battle. Wake builds
 * one round row for each entry of Delays and a square one below them. A click writes to the shared
 * save first, and then UpdateGraphics sets all marks again from the stored values. The rows do not
 * switch themselves, so each change has to end there.
 */
namespace FiveChairs.Screens;

/// <summary>How soon the game explains what the mouse points at, and whether the buttons of a fight show their keys.</summary>
public sealed class HudSettingsScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-HudSettings", ScreenList.SettingsDepth, static () => [new HudSettingsScreen()], PanelStates.HudSettings)
    {
        Pauses = true,
    };

    private const float Width = 300;
    private const float RowWidth = 236;
    private const float Step = 25;

    /// <summary>
    /// Entry i belongs to row i of _delayRows, so the order here is the order on the screen. A
    /// negative value gets the caption for off, and 0 the one for at once.
    /// </summary>
    private static readonly float[] Delays = [MasterManager.NoToolTips, 0, 0.5f, 1, 2];

    private readonly List<CheckRow> _delayRows = [];
    private CheckRow? _showBattleHotkeys;

    private static SaveData.General Save => SaveManager.Instance.SharedSave;

    /// <summary>
    /// FindIndex gives -1 when no row is on, for instance if the stored delay is not in the list;
    /// the first row is focused then.
    /// </summary>
    protected override int FirstFocus => Math.Max(0, _delayRows.FindIndex(static row => row.IsOn));

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("System_Hud_Button", Width, 232, this, nameof(Close)) { Position = new(0, -14) });
        // The height of the next line, moving down. The heading is at 80 and the delays at 58, 33,
        // 8, -17 and -42. That leaves y at -67, and the extra 8 puts the square row at -75.
        var y = 80f;
        window.Add(new Line("HudSettings_Delay") { FontSize = Skin.HeadingText, Position = new(0, y) });
        y -= Step - 3;
        foreach (var delay in Delays)
        {
            var caption = delay switch
            {
                < 0 => new Line("HudSettings_Off"),
                0 => new Line("HudSettings_Now"),
                _ => new Line("HudSettings_Seconds", delay),
            };
            _delayRows.Add(AddRow(caption, isRound: true, nameof(SetDelay), delay));
        }

        y -= 8;
        _showBattleHotkeys = AddRow(new("HudSettings_Keys"), isRound: false, nameof(ToggleHotkeys));

        // Uses and lowers the y of Wake, so the order of the calls decides the order of the rows.
        CheckRow AddRow(Line caption, bool isRound, string method, params object[] arguments)
        {
            var row = window.Add(new CheckRow(caption, RowWidth, isRound, this, method, arguments) { Position = new(0, y) });
            y -= Step;
            return row;
        }
    }

    public override void Activated()
    {
        base.Activated();
        UpdateGraphics();
    }

    /// <summary>
    /// GoBack alone would end in whatever came before; the trigger makes sure that the settings are
    /// open afterwards.
    /// </summary>
    public override void Close()
    {
        GoBack();
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
    }

    public void SetDelay(float delay)
    {
        Save.ToolTipDelay = delay;
        UpdateGraphics();
    }

    public void ToggleHotkeys()
    {
        Save.ShowHotkeys = !Save.ShowHotkeys;
        UpdateGraphics();
        // Sent though no controller has changed. It comes after the flag is flipped, so that
        // whoever redraws on this signal reads the new value.
        InputManager.Instance.SendOnControllerChange();
    }

    private void UpdateGraphics()
    {
        // The exact comparison works because SetDelay is given the very values of this list. At
        // most one row matches, which makes the round marks exclude each other.
        for (var i = 0; i < Delays.Length; i++)
            _delayRows[i].IsOn = Delays[i] == MasterManager.ToolTipDelay;
        _showBattleHotkeys?.IsOn = Save.ShowHotkeys;
    }

    [Setup("hud-settings")]
    private static void Show() => ScreenHelper.Instance.Trigger(PanelStates.HudSettings);
}
