/*
 * Reads the effects folder into a dictionary keyed by name; of two effects with one name the later
 * stays.
 */
namespace FiveChairs.Game;

/// <summary>All battle effects by name.</summary>
public sealed class EffectTemplates : Dictionary<string, Effect>
{
    public static EffectTemplates Load(ContentFolder content)
    {
        var templates = new EffectTemplates();
        foreach (var effect in content.Load<Effect>("effects"))
            templates[effect.Name] = effect;
        return templates;
    }
}
