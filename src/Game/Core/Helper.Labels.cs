using System.Numerics;

namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>Lets a text rise from a place, in the scene or, with a parent, seen from it.</summary>
    /// <param name="velocity">World units a second.</param>
    /// <param name="colour">None keeps the usual one.</param>
    public static EffectLabel LabelEffect(
        string text,
        Vector2 position,
        bool useHalfBold = false,
        SceneObject? parent = null,
        Vector2? velocity = null,
        Colour? colour = null,
        float? lifeTime = null)
    {
        var label = new EffectLabel(text, useHalfBold, colour) { velocity = velocity ?? new(0, 0.7f) };
        label.Lifetime = lifeTime ?? label.Lifetime;
        (parent ?? Scene.Current.Root).Add(label).Position = position;
        return label;
    }

    /// <summary>The same over the battle, from a character.</summary>
    /// <param name="offset">From the character's place, above its head.</param>
    public static EffectLabel CombatLabelEffect(string text, bool useHalfBold, bool enableColorTween, Vector2 position, Vector2 offset, Colour? colour)
    {
        var layer = Effect.Layer;
        var label = LabelEffect(text, layer.FromScene(position) + offset, useHalfBold, layer, new(0, 0.5f), colour);
        label.HasChangingColours = enableColorTween;
        return label;
    }

    /// <summary>A monster's picture by itself, for effects; the caller owns it.</summary>
    public static SceneObject GetMonsterSprite(Character monster)
    {
        var picture = new SceneObject("MonsterSprite");
        picture.Add(new Sprite($"{monster.SpriteName}-idle-1") { Pivot = new(0.5f, 0), Position = new(4, 0) });
        Effect.Layer.Add(picture);
        return picture;
    }

    /// <summary>Covers everything with black, or takes it away again.</summary>
    public static void FadeToBlack(float alpha, float time) => Blackness.Current.FadeTo(alpha, time);

    /// <summary>Scrolls a list by the stick of a pad.</summary>
    public static void ControllerScroll(ScrollView view, float x, float y)
    {
        const float speed = 8;
        var way = speed * new Vector2(view.MovesX ? x : 0, view.MovesY ? y : 0);
        if (view.CanMove && way.LengthSquared() > 1e-10f)
            view.ScrollBy(way);
    }

    /// <summary>Whether the object, or one above it up to the UI root, has this name.</summary>
    public static bool CheckParentRecursively(SceneObject? thing, string name)
    {
        for (; thing?.Parent is not null; thing = thing.Parent)
        {
            if (thing.Name == name)
                return true;
        }

        return false;
    }
}
