/*
 * Builds the start screen in Wake, then lays out the buttons and drops the name board anew at each
 * Activated. The buttons call public methods by name, and these pass on to ScreenHelper, which
 * opens the next screen or asks the quit question. Starting and loading share one slot screen,
 * which is told beforehand which of the two is meant.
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
    private const float DropSeconds = 0.8f;

    private static readonly Vector2 BoardPlace = new(0, 24);
    private static readonly Vector2 AboveWindow = new(0, 230);

    private readonly Sprite _board = new("ui-board") { Name = "Board" };
    private readonly List<SimpleButton> _buttons = [];
    private SimpleButton? _exitButton;

    public override void Wake()
    {
        // The title is the board's child, so it falls with it.
        Add(_board).Add(new Label { Text = GameName, Name = "Title", FontSize = 30, Position = new(0, -1), OutlineWidth = 1.6f }.OnPicture());
        AddButton("Menu_NewGame_Button", nameof(NewGame), ButtonLook.Green);
        AddButton("Menu_LoadGame_Button", nameof(LoadGame), ButtonLook.Blue);
        AddButton("Menu_Settings_Button", nameof(Settings), ButtonLook.Brown);
        _exitButton = AddButton("Menu_Quit_Button", nameof(Exit), ButtonLook.Red);

        var version = Add(Skin.Literal($"v{Assembly.GetExecutingAssembly().GetName().Version?.ToString(3)}", Skin.SmallText).OnPicture());
        version.Pivot = default;
        version.Object.Attach(new EdgeAnchor(new(-1, -1), new(6, 5)));
    }

    public override void Activated()
    {
        base.Activated();
        OrganizeButtons();
        Run(DropBoard());
    }

    public void NewGame() => OpenSlots(forNewGame: true);

    public void LoadGame() => OpenSlots(forNewGame: false);

    public void Settings() => ScreenHelper.Instance.Trigger(PanelStates.Settings);

    public void Exit() => ScreenHelper.Instance.ShowQuitConfirmation(quitGame: true);

    public override void Close()
    {
        // Doesn't call the base: here closing means asking to quit, and nothing where the game
        // can't.
        if (GameManager.CanQuit)
            Exit();
    }

    private static void OpenSlots(bool forNewGame)
    {
        // Set before the trigger, so that the screen knows its purpose when it opens.
        ScreenHelper.Instance.GetScreen<LoadGameScreen>("Panel-LoadGame")?.IsForNewGame = forNewGame;
        ScreenHelper.Instance.Trigger(PanelStates.LoadGame);
    }

    // The menu can be used meanwhile.
    private IEnumerator<Wait> DropBoard()
    {
        // A drop still running from an earlier visit would pull against the new one.
        _board.Object.StopTweens();
        _board.Position = AboveWindow;
        yield return Wait.Until(static () => !DrawBackground.ChangingBackground);
        _board.Object.MoveTo(BoardPlace, DropSeconds, Ease.Spring, realTime: true);
    }

    private SimpleButton AddButton(string caption, string method, string look)
    {
        var button = Add(new SimpleButton(caption, this, method) { Look = look, Size = Skin.WideButton });
        // The order of adding is the order from top to bottom.
        _buttons.Add(button);
        return button;
    }

    // Hidden ones leave no gap.
    private void OrganizeButtons()
    {
        // Must come before the loop, which gives places only to active buttons: four stand at -40,
        // -72, -104 and -136, and without this one the last place stays empty.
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
