using System.Numerics;

namespace FiveChairs.Game;

/// <summary>
/// Lets numbers and words jump out of the fighters. Each stays on its own figure, in lines that cover neither each other nor
/// a neighbour.
/// </summary>
public sealed class CombatLabels : ICombatLabels
{
    // Columns are closer than long words.
    private const float WidestOnMonster = 80;
    private const float WidestOnMember = 108;
    private const float ShareOfHeight = 0.27f;
    private const float HeadOfMember = 10;

    // A number stands on the figure and others over it, smaller. The first word has its place below the number.
    private static readonly float[] Lines = [0, 20, 35.5f, 51, 66.5f, -16];
    private static readonly int[] LinesOfNumbers = [0, 1, 2, 3, 4];
    private static readonly int[] LinesOfWords = [5, 1, 2, 3, 4, 0];

    private readonly List<CombatLabel> _labels = [];

    public void Show(Character character, FloaterInfo floater)
    {
        if (TableLayers.Effects is not { } layer)
            return;
        _labels.RemoveAll(static label => !label.IsAlive());
        var own = _labels.FindAll(label => label.Figure == character);
        var lines = floater.UseHalfBold ? LinesOfNumbers : LinesOfWords;
        var line = lines.FirstOrDefault(line => !own.Exists(other => other.Line == line), lines[own.Count % lines.Length]);
        var label = new CombatLabel(character, floater, line, character is PlayerCharacter ? WidestOnMember : WidestOnMonster);
        label.Position = layer.FromScene(MiddleOf(character)) + new Vector2(0, Lines[label.Line]);
        if (floater.EnableColorTween || string.Equals(floater.Text, Texts.Current.Get("Battle_Floater_Critical"), StringComparison.OrdinalIgnoreCase))
            own.Find(static other => other.IsNumber)?.Emphasise();
        layer.Add(label);
        _labels.Add(label);
    }

    private static Vector2 MiddleOf(Character character) => character.Object.ToScene(character switch
    {
        PlayerCharacter => new(0, HeadOfMember),
        { Sprite: { } figure } => new(0, figure.Size.Y * ShareOfHeight),
        _ => default,
    });
}
