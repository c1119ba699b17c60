using System.Numerics;

namespace FiveChairs.Screens;

public static class LabelEffects
{
    extension(Helper)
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
            var label = new EffectLabel(text, useHalfBold, colour) { Velocity = velocity ?? new(0, 0.7f) };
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
    }
}
