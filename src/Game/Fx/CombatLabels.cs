using System.Numerics;

namespace FiveChairs.Game;

/// <summary>
/// Lets numbers and words jump out of the fighters. Each stays on its own figure: the newest is the lowest and moves the
/// others up, so that they cover neither each other nor a neighbour.
/// </summary>
public sealed class CombatLabels : ICombatLabels
{
    // Columns are closer than long words.
    private const float WidestOnMonster = 80;
    private const float WidestOnMember = 108;
    private const float ShareOfHeight = 0.27f;
    private const float HeadOfMember = 10;
    private const float Gap = 1.5f;
    private const float BelowNumber = -17;

    // A monster's face is close above its middle.
    private const float NumberOnMonster = -4;

    // More would bury the figure.
    private const int MostWords = 2;

    private readonly List<CombatLabel> _labels = [];

    public void Show(Character character, FloaterInfo floater)
    {
        if (TableLayers.Effects is not { } layer)
            return;
        _labels.RemoveAll(static label => !label.IsAlive());
        var own = _labels.FindAll(label => label.Figure == character);
        var label = new CombatLabel(character, floater, character is PlayerCharacter ? WidestOnMember : WidestOnMonster)
        {
            Height = character is PlayerCharacter
                ? floater.UseHalfBold || own.Count == 0 ? 0 : BelowNumber
                : floater.UseHalfBold ? NumberOnMonster : BelowNumber,
        };
        var words = own.FindAll(static word => word is { IsNumber: false, IsReplaced: false });
        if (label.IsNumber)
            own.ForEach(static older => older.StepBack());
        else if (floater.EnableColorTween || string.Equals(floater.Text, Texts.Current.Get("Battle_Floater_Critical"), StringComparison.OrdinalIgnoreCase))
            own.FindLast(static older => older.IsNumber)?.Emphasise();
        if (!label.IsNumber && words.Count >= MostWords)
            label.Replace(words[0]);
        else
            MakeRoom(label, own.FindAll(other => other.IsNumber || !label.IsNumber || other.Height > label.Height)); // words below a number stay there
        label.Place(layer.FromScene(MiddleOf(character)));
        layer.Add(label);
        _labels.Add(label);
    }

    // Older ones have risen further, so once they are above they stay clear.
    private static void MakeRoom(CombatLabel lowest, List<CombatLabel> others)
    {
        var top = lowest.Height + (lowest.Size.Y / 2) + Gap;
        foreach (var other in others.OrderBy(static other => other.Height))
        {
            other.Height = Math.Max(other.Height, top + (other.Size.Y / 2));
            top = other.Height + (other.Size.Y / 2) + Gap;
        }
    }

    private static Vector2 MiddleOf(Character character) => character.Object.ToScene(character switch
    {
        PlayerCharacter => new(0, HeadOfMember),
        { Sprite: { } figure } => new(0, figure.Size.Y * ShareOfHeight),
        _ => default,
    });
}
