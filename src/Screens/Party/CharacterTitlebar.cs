namespace FiveChairs.Screens;

/// <summary>Whom a window shows, on its ribbon, between the arrows that lead to the neighbours.</summary>
public sealed class CharacterTitlebar : Component
{
    private const float NothingThere = 0.25f;
    private const float Narrowest = 109;
    private const string TooLong = "...";

    private readonly WindowFrame _window;
    private readonly List<KeyTag> _keys = [];

    /// <param name="previous">Methods of the screen by name.</param>
    public CharacterTitlebar(WindowFrame window, Component screen, string previous, string next)
    {
        _window = window;
        Position = new(0, window.Position.Y + window.Ribbon.Position.Y - 2);
        Arrows = [AddArrow("Previous", "ui-arrow", screen, previous), AddArrow("Next", "ui-arrow-right", screen, next)];
    }

    public IReadOnlyList<SimpleButton> Arrows { get; }

    /// <summary>The widest line of name, people and class; 0 where the name is enough.</summary>
    public float ClampWidth { get; init; }

    /// <summary>The keys do something else at the moment.</summary>
    public bool AreKeysTaken
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ShowKeys();
        }
    }

    public string NameLine => _window.Title.Text;

    public void UpdateTitlebar(PlayerCharacter charSelected)
    {
        _window.Title.Text = LineOf(charSelected);
        _window.Activated(); // the ribbon fits the name
        // Where the longest name of the party leaves them, so that nobody has to follow them with the pointer.
        var border = _window.Ribbon.Size.X - _window.Title.Measure(_window.Title.Text);
        var longest = Party.Current.AllPlayers.Select(member => _window.Title.Measure(LineOf(member))).Append(0).Max();
        var x = Math.Max(Narrowest, (Math.Max(_window.Ribbon.Size.X, longest + border) / 2) + 18);
        (Arrows[0].Position, Arrows[1].Position) = (new(-x, 0), new(x, 0));
        ShowKeys();
        foreach (var arrow in Arrows)
        {
            arrow.IsEnabled = CanCycle;
            foreach (var part in arrow.Object.AllBelow<Sprite>())
                part.Alpha = CanCycle ? 1 : NothingThere;
        }
    }

    private static bool CanCycle => Party.Current.Players.Count > 0 && MasterManager.Instance is { } master && Helper.CanCyclePlayer(master.LastSelectedChair);

    private void ShowKeys()
    {
        foreach (var (key, evt) in _keys.Zip([InputEvents.TabLeft, InputEvents.TabRight]))
        {
            key.Show(CanCycle && !AreKeysTaken ? evt : "", new((Skin.SquareButton.X / 2) + 3, (-Skin.SquareButton.Y / 2) - 4));
        }
    }

    // What there is no room for is left out from the end.
    private string LineOf(PlayerCharacter member)
    {
        var name = member.CharacterName(1);
        if (ClampWidth == 0)
            return name;
        var language = Texts.Current.Language;
        var people = language.AfterComma(member.CharacterRace?.NameOf(member) ?? "");
        var kind = language.AfterComma(member.CharacterClass.NameOf(member));
        string[] lines = [Helper.Listed([name, people, kind]), Helper.Listed([name, people, TooLong]), Helper.Listed([name, TooLong])];
        return lines.FirstOrDefault(line => _window.Title.Measure(line) <= ClampWidth, lines[^1]);
    }

    private SimpleButton AddArrow(string name, string picture, Component screen, string method)
    {
        var arrow = Add(new SimpleButton("", screen, method) { Name = name, Look = ButtonLook.Brown, Size = Skin.SquareButton });
        arrow.Add(new Sprite(picture, new(14, 14)) { Position = new(0, 1.5f), Depth = 1 });
        _keys.Add(arrow.Add(new KeyTag()));
        return arrow;
    }
}
