/*
 * Finds the family that decides how a struck figure moves. An effect's own Family comes first,
 * then the first of its parts whose frames or picture begin with a name in Told, and last Blow.
 */
namespace FiveChairs.Screens;

/// <summary>What a figure is struck with: it decides how the card gives way.</summary>
public static class HitFamilies
{
    // Where an effect doesn't say it, its pictures do.
    private static readonly (string Picture, EffectFamily Family)[] Told =
    [
        ("fx-slash", EffectFamily.Blade), ("fx-claws", EffectFamily.Blade), ("fx-sliver", EffectFamily.Blade), ("fx-blade", EffectFamily.Blade),
        ("fx-fire", EffectFamily.Fire), ("fx-flame", EffectFamily.Fire), ("fx-ice", EffectFamily.Ice), ("fx-crystal", EffectFamily.Ice),
        ("fx-lightning", EffectFamily.Lightning), ("fx-bolt", EffectFamily.Lightning), ("fx-poison", EffectFamily.Poison), ("fx-drip", EffectFamily.Poison),
        ("fx-curse", EffectFamily.Shadow), ("fx-blot", EffectFamily.Shadow), ("fx-link", EffectFamily.Shadow),
        ("fx-heal", EffectFamily.Healing), ("fx-plus", EffectFamily.Healing), ("fx-rosette", EffectFamily.Healing),
    ];

    public static EffectFamily Of(Effect effect)
    {
        if (effect.Family != EffectFamily.None)
            return effect.Family;
        // The order of the parts outranks that of the table: with a fire part before a slash part
        // the answer is Fire, though slash stands earlier in Told.
        foreach (var part in effect.Parts)
        {
            foreach (var (picture, family) in Told)
            {
                if (part.Frames.StartsWith(picture, StringComparison.Ordinal) || part.Picture.StartsWith(picture, StringComparison.Ordinal))
                    return family;
            }
        }

        // An effect without a known picture still moves the card, as a plain blow.
        return EffectFamily.Blow;
    }
}
