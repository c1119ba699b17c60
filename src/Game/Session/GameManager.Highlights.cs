namespace FiveChairs.Game;

/// <summary>Notes beside a button that tell a new player to press it.</summary>
public sealed partial class GameManager
{
    // Those that go when a scene ends.
    private readonly List<MasterNote> _buttonNotes = [];

    public IEnumerator<Wait> HighlightAttack() => HighlightButton("Attack button",
        MonsterManager.MonstersAlive == 1 ? "Hint_Attack_One" // it is hit at once
        : AllPlayers.Exists(static member => member is { MyTurn: true, HasWeapon: true }) ? "Hint_Attack" : "Hint_Attack_Barehand");

    /// <summary>The way to the carrot, then the carrot.</summary>
    public IEnumerator<Wait> HighlightConsumable() =>
        Highlight(static () => FindVisible("Item Carrot")?.Child("Icon") ?? FindVisible("UseItems button"), "Hint_Food");

    public IEnumerator<Wait> HighlightEscape() => HighlightButton("Flee button", "Hint_Run");

    /// <summary>The first skill that can be used.</summary>
    public IEnumerator<Wait> HighlightSkill() => HighlightButton("Skill button 1", "Hint_Skill");

    public IEnumerator<Wait> HighlightPoison() => HighlightButton("Poison (Condition)", "Hint_Condition");

    public IEnumerator<Wait> HighlightDie(SceneObject die) => Highlight(() => die, "Hint_Dice");

    public IEnumerator<Wait> HighlightIndex()
    {
        if (FindVisible("PlayerSheet button") is { } button && MediaLibrary.GetEffectByName("ui-fx/hl-index")?.Copy() is { } sign)
        {
            sign.Position = new(0, 12);
            button.Add(sign);
            yield return Wait.Until(() => !sign.IsAlive());
        }
    }

    /// <summary>A new player is told to press this.</summary>
    public bool IsHighlighted(SceneObject thing) => _buttonNotes.Exists(note => note.IsAbout(thing));

    /// <summary>Whatever they asked for was done.</summary>
    public void DestroyTutorialButtonHighlights()
    {
        foreach (var note in _buttonNotes)
            note.Peel();
        _buttonNotes.Clear();
    }

    public void HighlightMonsterInSlot(int index) => MonsterManager.HighlightMonsterInSlot(index);

    public void RemoveHighlightMonsterInSlot(int index) => MonsterManager.RemoveHighlightMonsterInSlot(index);

    private static SceneObject? FindVisible(string name) => Scene.Current.Root.FindNamed(name, hiddenToo: false);

    private IEnumerator<Wait> HighlightButton(string name, string textKey) => Highlight(() => FindVisible(name), textKey);

    // Each is told once; whoever needs it again sees the arrow alone.
    private IEnumerator<Wait> Highlight(Func<SceneObject?> find, string textKey)
    {
        if (ScreenHelper.Current is null)
            yield break;
        var isNew = SharedSave is not { Limits: var told } || told.AddOnce(textKey);
        var note = MasterNote.Stick(find, isNew ? textKey : "");
        _buttonNotes.Add(note);
        yield return Wait.Until(() => !note.IsAlive());
    }
}
