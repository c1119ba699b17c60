/*
 * Builds the first menu once in Wake and keeps its buttons in a list, which Activated lays out
 * again each time the screen is shown. A press calls a public method here by name, and that method
 * hands the change of screen or the question about quitting to ScreenHelper. Whether the game can
 * be quit decides both if the last button shows and if Close does anything.
 */
using System.Numerics;
using System.Reflection;

namespace FiveChairs.Game;

/// <summary>The first screen: the game's name board over the table, and the ways into a game.</summary>
public sealed class MainMenu : GameScreen
{
    private const string GameName = "Five Chairs";
    private const float ButtonDistance = 32;
    private const float FirstButton = -40;

    private static readonly Vector2 BoardPlace = new(0, 24);

    private readonly List<VovSimpleButton> _buttons = [];
    private VovSimpleButton? _exitButton;

    public override void Wake()
    {
        var board = Add(new Sprite("ui-board") { Name = "Board", Position = BoardPlace });
        board.Add(new Label { Text = GameName, Name = "Title", FontSize = 30, Position = new(0, -1), OutlineWidth = 1.6f }.OnPicture());
        AddButton("Menu_NewGame_Button", nameof(NewGame), ButtonLook.Green);
        AddButton("Menu_LoadGame_Button", nameof(LoadGame), ButtonLook.Blue);
        AddButton("Menu_Settings_Button", nameof(Settings), ButtonLook.Brown);
        // Kept apart from the list because its visibility is set anew on each layout.
        _exitButton = AddButton("Menu_Quit_Button", nameof(Exit), ButtonLook.Red);

        var version = Add(Skin.Literal($"v{Assembly.GetExecutingAssembly().GetName().Version?.ToString(3)}", Skin.SmallText).OnPicture());
        version.Pivot = default;
        version.Object.Attach(new EdgeAnchor(new(-1, -1), new(6, 5)));
    }

    public override void Activated()
    {
        base.Activated();
        // Done here and not in Wake, so that a change of GameManager.CanQuit is seen the next time
        // the menu is shown.
        OrganizeButtons();
    }

    public void NewGame() => ScreenHelper.Instance.Trigger(PanelStates.LoadGame);

    public void LoadGame() => ScreenHelper.Instance.Trigger(PanelStates.LoadGame);

    public void Settings() => ScreenHelper.Instance.Trigger(PanelStates.Settings);

    public void Exit() => ScreenHelper.Instance.ShowQuitConfirmation(quitGame: true);

    public override void Close()
    {
        // Where quitting is impossible, closing the first screen does nothing.
        if (GameManager.CanQuit)
            Exit();
    }

    /// <summary>
    /// The order of calls is the order on the screen, from the top down.
    /// </summary>
    private VovSimpleButton AddButton(string caption, string method, string look)
    {
        var button = Add(new VovSimpleButton(caption, this, method) { Look = look, Size = Skin.WideButton });
        _buttons.Add(button);
        return button;
    }

    // Hidden ones leave no gap.
    private void OrganizeButtons()
    {
        // Must come before the loop, which skips inactive buttons; with all four shown they stand
        // at -40, -72, -104 and -136.
        _exitButton?.Active = GameManager.CanQuit;
        var y = FirstButton;
        foreach (var button in _buttons.Where(static b => b.Active))
        {
            button.Position = new(0, y);
            y -= ButtonDistance;
        }
    }

    [Setup("menu")]
    private static void Show() => ScreenHelper.Instance.Trigger(PanelStates.MainMenu);

    [Setup("quit")]
    private static void ShowQuitQuestion() => ScreenHelper.Instance.ShowQuitConfirmation(quitGame: true);
}
