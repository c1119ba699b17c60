/*
 * Keeps one token for each type of condition that a character has. SetConditions compares the
 * tokens in _condDict with the bearer, removes what is gone, adds what is missing, then places
 * them all anew and hands the forecast loss to ShowPain. As _condDict is sorted by type, a token's
 * index is also its rank, which PlaceOf turns into a position. The mark is no condition but is
 * kept under the type None, so code that goes through the types has to treat it apart.
 */
using System.Numerics;

namespace FiveChairs.Screens;

public abstract partial class CharacterHUD
{
    // Of the sign within its token.
    private const float SignShare = 0.74f;
    private const float ArrivalSeconds = 0.35f;
    private const int ConditionDepth = 20;

    protected const string Token = "condition-token";

    // No ailment, but it keeps them: it stands first.
    private const Condition.ConditionType Mark = Condition.ConditionType.None;

    // By type, so that each always stands in the same order.
    private readonly SortedList<Condition.ConditionType, Sprite> _condDict = [];

    /// <summary>Of a token.</summary>
    protected abstract float ConditionSize { get; }

    /// <summary>Shows exactly what this one has.</summary>
    public void SetConditions(Character bearer)
    {
        var conditions = bearer.Conditions;
        // Backwards, because a removal moves up the entries behind it and a forward loop would
        // skip one.
        for (var i = _condDict.Count - 1; i >= 0; i--)
        {
            if (_condDict.Keys[i] == Mark ? !bearer.Marked : !Has(conditions, _condDict.Keys[i]))
                RemoveCondition(_condDict.Keys[i]);
        }

        foreach (var condition in conditions)
        {
            // Asked anew for each condition, so two of the same type share one token.
            if (!_condDict.ContainsKey(condition.Type))
                AddCondition(condition);
        }

        if (bearer.Marked && !_condDict.ContainsKey(Mark))
            AddToken(Mark, "Mark", "fx-splat-rose");
        // Only after all removals and additions: PlaceOf also depends on the count, so one change
        // can move every token.
        PositionConditionGraphics();
        ShowPain(bearer.IsDead ? 0 : bearer.ForecastPain());
    }

    /// <summary>The health that all of them together will take.</summary>
    protected virtual void ShowPain(int pain)
    {
    }

    /// <summary>
    /// Leaves the token unplaced; SetConditions does that once all are added.
    /// </summary>
    public void AddCondition(Condition condition) => AddToken(condition.Type, $"{condition.Name} (Condition)", condition.Sprite);

    private void AddToken(Condition.ConditionType type, string name, string sign)
    {
        var icon = Add(new Sprite(Token, new Vector2(ConditionSize)) { Name = name, Depth = ConditionDepth });
        icon.Add(new Sprite(sign, new Vector2(ConditionSize * SignShare)) { Name = "Sign", Depth = ConditionDepth + 1 });
        icon.Object.Attach(new HitBox());
        // Keeps the type and not the condition, so the text is looked up among what the character
        // has when the hint asks.
        icon.Object.Attach(new Hint(() => Describe(type)));
        icon.Brightness = 1;
        // Arrives at full brightness and loses it over 0.35 seconds.
        Scene.Current.Tweens.Start(icon, ArrivalSeconds, share => icon.Brightness = 1 - share);
        _condDict[type] = icon;
    }

    public void RemoveCondition(Condition.ConditionType type)
    {
        // A type without a token is passed over.
        if (_condDict.Remove(type, out var icon))
            icon.Destroy();
    }

    public void ClearConditions()
    {
        foreach (var icon in _condDict.Values)
            icon.Destroy();
        _condDict.Clear();
        ShowPain(0);
    }

    /// <summary>Where this condition's icon is in the scene, or would be.</summary>
    public Vector2 GetConditionPosition(Condition.ConditionType type) =>
        _condDict.TryGetValue(type, out var icon) ? icon.Object.ScenePosition : GetConditionPositionSample(type);

    /// <summary>
    /// Throws when the type has no token; GetConditionPosition copes with that case.
    /// </summary>
    public Sprite GetConditionHudRef(Condition.ConditionType type) => _condDict[type];

    private void PositionConditionGraphics()
    {
        for (var n = 0; n < _condDict.Count; n++)
            _condDict.Values[n].Position = PlaceOf(n, _condDict.Count);
    }

    /// <summary>Where the icon with this rank stands among so many.</summary>
    protected abstract Vector2 PlaceOf(int n, int count);

    /// <summary>
    /// Counts the missing token in: with two shown, one of them of a lower type, it asks for
    /// PlaceOf(1, 3).
    /// </summary>
    private Vector2 GetConditionPositionSample(Condition.ConditionType type) => Object.ToScene(PlaceOf(RankOf(type), _condDict.Count + 1));

    private (string Title, string Text) Describe(Condition.ConditionType type)
    {
        if (type == Mark)
            return (Texts.Current.Get("Battle_Mark"), Texts.Current.Get("Battle_Mark_Description"));
        // Empty when UpdateHealth has set no character yet, or the condition has ended meanwhile.
        if (CharacterRef is not { } c || c.Conditions.Find(condition => condition.Type == type) is not { } shown)
            return ("", "");
        var title = Texts.Current.Get(shown.ConditionNameKey);
        if (Condition.IsDamagingType(type))
        {
            var (health, mana) = c.ForecastLoss(shown);
            // A loss of zero is left out: 3 health and no mana adds only the health icon with -3.
            title += (mana > 0 ? $" [icon_energy]-{mana}" : "") + (health > 0 ? $" [icon_health]-{health}" : "");
        }

        return (title, Texts.Current.Get(shown.ConditionDescriptionKey));
    }

    /// <summary>
    /// Counts the shown types below this one, which is the index that it would get in _condDict.
    /// </summary>
    private int RankOf(Condition.ConditionType type)
    {
        var rank = 0;
        foreach (var shown in _condDict.Keys)
            rank += shown < type ? 1 : 0;
        return rank;
    }

    private static bool Has(IReadOnlyList<Condition> conditions, Condition.ConditionType type)
    {
        foreach (var condition in conditions)
        {
            if (condition.Type == type)
                return true;
        }

        return false;
    }
}
