using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Lets numbers and words jump out of the fighters. Each stays on its own figure: numbers above words, the newest of each
/// the lowest, so that they cover neither each other nor a neighbour. Energy is told in small beside them.
/// </summary>
public sealed class CombatLabels : ICombatLabels
{
    // Columns are closer than long words.
    private const float WidestOnMonster = 80;
    private const float WidestOnMember = 108;
    private const float ShareOfHeight = 0.27f;
    private const float HeadOfMember = 10;
    private const float Gap = 1.5f;
    private const float BelowNumber = -15;
    private const float LetterShare = 0.85f; // of a line's height
    private const float RoomForAilments = 6;
    private const float NumberOnMember = 0;
    private const float EnergyHeight = 15;
    private const float BesideNumber = 24;

    // A monster's face is close above its middle.
    private const float NumberOnMonster = -4;

    // More would bury the figure.
    private const int MostWords = 2;

    // Over the head of a member stands what is said about it.
    private const int MostNumbersOnMember = 2;

    private readonly List<CombatLabel> _labels = [];

    public CombatLabels() => BattleEvents.Current.ThrowShown += EndWords;

    public void Show(Character character, FloaterInfo floater)
    {
        if (TableLayers.Effects is not { } layer)
            return;
        _labels.RemoveAll(static label => !label.IsAlive());
        var own = _labels.FindAll(label => label.Figure == character);
        var label = new CombatLabel(character, floater, character is PlayerCharacter ? WidestOnMember : WidestOnMonster);
        var place = layer.FromScene(MiddleOf(character));
        if (label.IsEnergy)
        {
            label.Height = EnergyHeight;
            place.X += BesideNumber + (label.Size.X / 2);
            if (own.FindLast(static other => other.IsEnergy) is { } older)
                label.Replace(older);
        }
        else
        {
            Arrange(label, own.FindAll(static other => !other.IsEnergy), floater);
        }

        label.Place(place);
        layer.Add(label);
        _labels.Add(label);
    }

    private static void Arrange(CombatLabel label, List<CombatLabel> own, FloaterInfo floater)
    {
        var numberHeight = label.Figure is PlayerCharacter ? NumberOnMember : NumberOnMonster;
        label.Height = label.IsNumber ? numberHeight : Math.Max(BelowNumber, LowestWord(label));
        if (label.IsNumber && label.IsGain && own.Exists(static older => older is { IsNumber: true, IsGain: false }))
            label.StepBack(); // a blow stays the news
        else if (label.IsNumber)
            own.ForEach(static older => older.StepBack());
        else if (floater.EnableColorTween || string.Equals(floater.Text, Texts.Current.Get("Battle_Floater_Critical"), StringComparison.OrdinalIgnoreCase))
            own.FindLast(static older => older.IsNumber)?.Emphasise();

        var words = own.FindAll(static word => word is { IsNumber: false, IsReplaced: false });
        if (!label.IsNumber && words.Count >= MostWords)
        {
            label.Replace(words[0]);
            return;
        }

        // Words below, numbers above them, the newest of each the lowest.
        own.Add(label);
        words = own.FindAll(static word => word is { IsNumber: false, IsReplaced: false });
        Stack(words);
        if (words.Count > 0)
        {
            var overWords = words.Max(static word => word.Height + word.Risen + (word.Size.Y * LetterShare / 2));
            var lowest = own.FindLast(static number => number.IsNumber);
            lowest?.Height = Math.Max(lowest.Height, overWords + (lowest.Size.Y * LetterShare / 2) - lowest.Risen);
        }

        var numbers = own.FindAll(static number => number.IsNumber);
        Stack(numbers);
        if (label.Figure is PlayerCharacter)
            numbers.SkipLast(MostNumbersOnMember).ToList().ForEach(static number => number.EndWithin(CombatLabel.FadeSeconds));
    }

    // Below a monster's feet are its bar and its ailments.
    private static float LowestWord(CombatLabel word) => word.Figure is { IsPlayer: false, Sprite: { } figure }
        ? (word.Size.Y / 2) + RoomForAilments - (figure.Size.Y * ShareOfHeight)
        : BelowNumber;

    // Older ones have risen further, so once they are above they stay clear.
    private static void Stack(List<CombatLabel> labels)
    {
        for (var i = labels.Count - 2; i >= 0; i--)
        {
            var (upper, lower) = (labels[i], labels[i + 1]);
            upper.Height = Math.Max(upper.Height, lower.Height + ((lower.Size.Y + upper.Size.Y) / 2) + Gap);
        }
    }

    // The result of the last throw, beside the die of the next, would seem to be its result.
    private void EndWords(Character thrower, SavedThrow thrown)
    {
        foreach (var label in _labels)
        {
            if (label is { IsNumber: false, IsEnergy: false } && label.Figure == thrower && label.IsAlive())
                label.EndWithin(thrown.RollSeconds);
        }
    }

    private static Vector2 MiddleOf(Character character) => character.Object.ToScene(character switch
    {
        PlayerCharacter => new(0, HeadOfMember),
        { Sprite: { } figure } => new(0, figure.Size.Y * ShareOfHeight),
        _ => default,
    });
}
