/*
 * Keeps effect templates by name and shows copies of them: on one figure, for all from their user,
 * or over the table. Each way looks the name up through Named, plays the sound alone where there
 * is no template, and returns null when nothing new is shown. Load fills the dictionary from the
 * content folder.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>All battle effects by name. Shows them, each time as a copy.</summary>
public sealed class EffectTemplates : Dictionary<string, Effect>, IEffects
{
    /// <summary>None in games where nothing is seen, such as simulations.</summary>
    public static EffectTemplates? Current => IEffects.Current as EffectTemplates;

    public bool IsTableShaking => Effect.ScreenShakeActive;

    public static EffectTemplates Load(ContentFolder content)
    {
        var templates = new EffectTemplates();
        // Of two effects with the same name, the one loaded later stays.
        foreach (var effect in content.Load<Effect>("effects"))
            templates[effect.Name] = effect;
        return templates;
    }

    /// <summary>The template of an effect. Without effects at all there is none and nobody minds.</summary>
    public static Effect? GetEffectByName(string name) => name.Length == 0 ? null : Current?.Named(name);

    public ShownEffect? Show(string name, Character figure, EffectWish wish)
    {
        if (Named(name) is not { } template)
        {
            MediaLibrary.PlayAudioWithDelay(wish.Sound, 0);
            return null;
        }

        var layer = Effect.Layer;
        // The name carries the figure, so OnlyOnce looks for this effect on this figure. A repeat
        // returns null without a sound.
        var effectName = $"{name}-fx-{figure.CharacterName(1)}";
        if (wish.OnlyOnce && layer.Child(effectName) is not null)
            return null;

        var (effect, caster) = (template.Copy(), wish.Sender);
        effect.Name = effectName;
        (effect.Figure, effect.Sender) = (figure, caster);
        // This position counts from the figure, so the effect hangs there first; the change of
        // parent then keeps its place.
        effect.Position = figure.LocalFXPos + effect.Offset;
        figure.Object.Add(effect);
        effect.Object.SetParent(layer, keepPlace: true);
        if (wish.IsInverted && !effect.CanNotInvert)
            effect.Scale *= new Vector2(-1, 1);
        effect.IsMirrored = effect.MirrorWhenUsedOnPlayers && figure.IsPlayer && caster is not null && caster != figure;
        if (!wish.Loops)
            FigureMotion.Of(figure)?.Await(HitFamilies.Of(template));
        MediaLibrary.PlayAudioWithDelay(wish.Sound, effect.AudioDelay);
        if (effect.HasPath)
        {
            effect.Flight = effect.Fly(new(1, figure.IsPlayer ? -1 : 1)); // upwards from those at the table
            // The flight comes on top: a lifetime of 0.45 seconds and a flight of 0.3 make 0.75. A
            // null lifetime stays null.
            effect.Lifetime += effect.Flight;
        }

        // The list is taken before any script runs, so one that adds or removes components can't
        // disturb the loop.
        foreach (var script in effect.Object.AllBelow<Component>(hiddenToo: false).ToList())
        {
            if (script is ICustomAnimationEffect custom)
                script.Run(custom.DoCustomStuff(figure, effect, caster));
        }

        if (effect.TweenCharacterColor)
            figure.BlinkWithColor(effect.TweenColor, effect.TweenDuration);
        if (wish.Loops)
            effect.Lifetime = null;
        return effect;
    }

    public ShownEffect? ShowForAll(string name, Character user, EffectWish wish)
    {
        if (Named(name) is not { } template)
        {
            MediaLibrary.PlayAudio(wish.Sound);
            return null;
        }

        var layer = Effect.Layer;
        // No figure is in this name: with OnlyOnce, one showing on the layer bars the next,
        // whoever the user is.
        var effectName = name + "-fx-";
        if (wish.OnlyOnce && layer.Child(effectName) is not null)
            return null;

        var shown = template.Copy();
        shown.Name = effectName;
        shown.Position = shown.Offset;
        user.Add(shown);
        shown.Object.SetParent(layer, keepPlace: true);
        // The longer delay counts: 0.1 and 0.4 seconds give 0.4.
        MediaLibrary.PlayAudioWithDelay(wish.Sound, Math.Max(shown.AudioDelay, DelayManager.Instance.SecondsTo(shown))); // heard with the blow
        if (shown.HasPath)
            shown.Fly(Vector2.One);
        if (wish.Loops)
            shown.Lifetime = null;
        return shown;
    }

    public ShownEffect? ShowOverTable(string name, string sound)
    {
        if (Named(name) is not { } template || TableLayers.Effects is not { } layer)
        {
            MediaLibrary.PlayAudio(sound);
            return null;
        }

        var visual = layer.Add(template.Copy());
        MediaLibrary.PlayAudioWithDelay(sound, visual.AudioDelay);
        return visual;
    }

    public bool GivesWay(Character figure) => FigureMotion.Of(figure) is not null;

    /// <summary>
    /// An empty name gives null silently; an unknown one gives null too, but is logged.
    /// </summary>
    private Effect? Named(string name)
    {
        if (name.Length == 0)
            return null;
        if (!TryGetValue(name, out var effect))
            Log.Error($"Could not find Effect called {name}");
        return effect;
    }
}
