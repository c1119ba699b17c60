namespace FiveChairs.Screens;

/// <summary>Notes beside a button that tell a new player to press it.</summary>
public sealed class ButtonHints
{
    // Those that go when a scene ends.
    private readonly List<MasterNote> _buttonNotes = [];

    public static ButtonHints Current => Scene.Current.Find<ButtonHints>() ?? Scene.Current.Provide(new ButtonHints());

    public IEnumerator<Wait> Attack() => PointAt("Attack button",
        MonsterManager.Current.MonstersAlive == 1 ? "Hint_Attack_One" // it is hit at once
        : BattleManager.Instance?.ActiveCharacter is { HasWeapon: true } ? "Hint_Attack" : "Hint_Attack_Barehand");

    /// <summary>The way to the carrot, then the carrot.</summary>
    public IEnumerator<Wait> Consumable() =>
        PointAt(static () => FindVisible("Item Carrot")?.Child("Icon") ?? FindVisible("UseItems button"), "Hint_Food");

    public IEnumerator<Wait> Escape() => PointAt("Flee button", "Hint_Run");

    /// <summary>The first skill that can be used.</summary>
    public IEnumerator<Wait> Skill() => PointAt("Skill button 1", "Hint_Skill");

    public IEnumerator<Wait> Poison() => PointAt("Poison (Condition)", "Hint_Condition");

    public IEnumerator<Wait> Die(SceneObject die) => PointAt(() => die, "Hint_Dice");

    public static IEnumerator<Wait> Index()
    {
        if (FindVisible("PlayerSheet button") is { } button && EffectTemplates.GetEffectByName("ui-fx/hl-index")?.Copy() is { } sign)
        {
            sign.Position = new(0, 12);
            button.Add(sign);
            yield return Wait.Until(() => !sign.IsAlive());
        }
    }

    /// <summary>A new player is told to press this.</summary>
    public bool IsOn(SceneObject thing) => _buttonNotes.Exists(note => note.IsAbout(thing));

    /// <summary>Whatever they asked for was done.</summary>
    public void Remove()
    {
        foreach (var note in _buttonNotes)
            note.Peel();
        _buttonNotes.Clear();
    }

    private static SceneObject? FindVisible(string name) => Scene.Current.Root.FindNamed(name, hiddenToo: false);

    private IEnumerator<Wait> PointAt(string name, string textKey) => PointAt(() => FindVisible(name), textKey);

    // Each is told once; whoever needs it again sees the arrow alone.
    private IEnumerator<Wait> PointAt(Func<SceneObject?> find, string textKey)
    {
        if (ScreenHelper.Current is null)
            yield break;
        var isNew = SaveManager.Shared is not { Limits: var told } || told.AddOnce(textKey);
        var note = MasterNote.Stick(find, isNew ? textKey : "");
        _buttonNotes.Add(note);
        yield return Wait.Until(() => !note.IsAlive());
    }
}
