/*
 * Puts test scenes on the screen for judging the drawing by eye and by speed. Each is started
 * through its Setup name and works on the root of the current scene: a sheet of texts and sprites,
 * nothing at all, or a crowd in motion. Crowd makes its widgets in Wake and afterwards only moves
 * them, so a frame's cost comes from moving and drawing, not from creating.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Pictures that show whether drawing itself is right, and how fast it is.</summary>
public static class DrawingSamples
{
    private const int TopDepth = 500;

    /// <summary>Letters of all languages, markup, outlines, and the ways in which a sprite can be drawn.</summary>
    [Setup("samples")]
    private static void ShowSamples()
    {
        var panel = Scene.Current.Root.Add(new Panel { Name = "Panel-Samples", Depth = TopDepth });
        panel.Add(new Sprite("ui-window", new Vector2(580, 320)) { Fill = SpriteFill.Sliced });
        // The lines cover different needs: icons and colours within a text, accented Latin letters
        // with the Turkish dotted and dotless i, Cyrillic, Chinese with Japanese and Korean, and
        // the style tags.
        string[] lines =
        [
            "The quick brown fox pays 1,234 [icon_gold] and rolls a [F2BB3F]natural 20[-]!",
            "Größe, façade, ¿señor?, città, coração, ĞİŞ ğış",
            "Новая игра: пять стульев и один дракон",
            "你好，冒险者！ こんにちは、ぼうけんしゃ。 안녕하세요, 모험가!",
            "[b]bold[/b] [i]slanted[/i] [u]underlined[/u] [s]struck[/s] H[sub]2[/sub]O x[sup]2[/sup] [url=https://example.org]link[/url]",
        ];
        // Five lines, 18 apart, run from 140 down to 68 and stay clear of the labels at 30. A
        // further line needs that gap checked.
        for (var i = 0; i < lines.Length; i++)
            panel.Add(new Label { Text = lines[i], Colour = Colour.Hex("2B2038"), Pivot = new(0, 0.5f), Position = new(-270, 140 - (i * 18)) });
        panel.Add(new Label { Text = "Outlined 27", FontSize = 24, Outline = Colour.Hex("2B2038"), Position = new(-190, 30) });
        panel.Add(new Label { Text = "small", FontSize = TextLayout.SmallestFontSize, Colour = Colour.Hex("2B2038"), Position = new(-90, 30) });
        panel.Add(new Label { Text = "turned", FontSize = 14, Colour = Colour.Hex("8D2A3B"), Position = new(-40, 30) }).Object.Rotation = 20;
        panel.Add(new Label { Text = "scaled", Colour = Colour.Hex("8D2A3B"), Position = new(30, 30), Scale = new(1.7f, 1.7f) });

        // Each entry changes one property of a fresh sprite, and the first changes none, to
        // compare the others with.
        var ways = new Action<Sprite>[]
        {
            _ => { }, s => s.FlipX = true, s => s.Brightness = 0.5f, s => s.Brightness = 1, s => s.IsGrey = true, s => s.Alpha = 0.4f,
            s => s.Colour = Colour.Hex("F2BB3F"), s => s.Shown = new(0, 0, 1, 0.5f), s => s.Object.Rotation = 30,
        };
        // Nine sprites, 60 apart, reach from -240 to 240. A tenth would stand at 300, beyond the
        // window's edge at 290.
        for (var i = 0; i < ways.Length; i++)
            ways[i](panel.Add(new Sprite("boar") { Position = new(-240 + (i * 60), -25) }));

        // The same picture in a flat and a square shape shows whether the corners keep their form
        // when the middle is stretched.
        panel.Add(new Sprite("ui-button", new Vector2(120, 26)) { Fill = SpriteFill.Sliced, Position = new(-200, -90) });
        panel.Add(new Sprite("ui-button", new Vector2(60, 60)) { Fill = SpriteFill.Sliced, Position = new(-90, -100) });
        panel.Add(new Sprite("item-potion", new Vector2(100, 60)) { Fill = SpriteFill.Tiled, Position = new(0, -100) });
        // The clip reaches 40 to each side and 25 up and down from the panel's own centre;
        // whatever the doubled boar has beyond that must be cut off.
        var window = panel.Add(new Panel { Name = "Clipped", Depth = TopDepth + 1, Position = new(120, -100), Clip = new(-40, -25, 80, 50) });
        window.Add(new Sprite("boar") { Scale = new(2, 2) });
    }

    /// <summary>Nothing at all: what the window itself costs.</summary>
    [Setup("empty")]
    private static void ShowNothing() => Scene.Current.Root.Active = false;

    /// <summary>400 sprites that never rest and 60 labels: the most that a fight could ask for.</summary>
    [Setup("crowd")]
    private static void ShowCrowd() => Scene.Current.Root.Add(new Crowd { Name = "Panel-Crowd", Depth = TopDepth });

    private sealed class Crowd : Panel
    {
        private const int Sprites = 400;
        private const int Labels = 60;

        private static readonly string[] Pictures = ["item-sword", "item-potion", "item-shield", "item-amulet", "item-carrot", "skill-heal", "skill-slash"];

        private readonly List<Widget> _all = [];

        public override void Wake()
        {
            // Pictures take turns, so neighbours in the list differ; sprite 7 has the first
            // picture again.
            for (var i = 0; i < Sprites; i++)
                _all.Add(Add(new Sprite(Pictures[i % Pictures.Length])));
            for (var i = 0; i < Labels; i++)
                _all.Add(Add(new Label { Text = $"Hit {i}", Outline = Colour.Black, Depth = 1 }));
        }

        public override void EachFrame()
        {
            // Places are worked out from the clock and not from the last frame, so the paths are
            // the same at any frame rate.
            var time = (float)Clock.Current.Real;
            // Sine and cosine keep everything within 280 sideways and 150 up and down. The part
            // with i shifts each widget along its path, so they do not move as one block.
            for (var i = 0; i < _all.Count; i++)
                _all[i].Position = new(MathF.Sin((time * 0.7f) + (i * 1.7f)) * 280, MathF.Cos((time * 0.9f) + (i * 2.3f)) * 150);
        }
    }
}
