using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A number of a party member with its sign. It explains itself: beside the mouse, and to whoever presses or focuses it.</summary>
public sealed class StatCell : Component
{
    private const float DieSide = 30;
    private const float RollSeconds = 0.3f;

    private readonly Label _number;
    private readonly Sprite? _die;

    /// <param name="stat">Its texts are "CharacterStats_Title_..." and "CharacterStats_Desc_...".</param>
    /// <param name="sign">None where the name says enough.</param>
    /// <param name="die">An attribute's number stands on a die, with its name beside it.</param>
    /// <param name="isNamed">The name stands over the number.</param>
    public StatCell(string stat, string sign, Vector2 size, string die = "", bool isNamed = false)
    {
        Name = stat;
        (TitleKey, TextKey) = ("CharacterStats_Title_" + stat, "CharacterStats_Desc_" + stat);
        Object.Attach(new HitBox(size));
        Object.Attach(new Hint(() => (Texts.Current.Get(TitleKey), Texts.Current.Get(TextKey))));
        Object.Attach(new LocalisationKey { KeyTitle = TitleKey, Key = TextKey });
        Button = Object.Attach(new SimpleButton());
        var left = -size.X / 2;
        if (isNamed)
        {
            Add(new Sprite(sign, new(17, 17)) { Position = new(left + 9, 0) });
            _number = Add(new Line { FontSize = Skin.ButtonText, Pivot = new(0, 0.5f), Position = new(left + 20, -4.5f), Size = new(size.X - 21, 16) });
            Add(new Line(TitleKey)
            {
                FontSize = Skin.SmallText, Colour = Skin.SoftInk,
                Pivot = new(0, 0.5f), Position = new(left + 20, 5.5f), Size = new(size.X - 21, 11),
            });
            return;
        }

        if (die.Length == 0)
        {
            Add(new Sprite(sign, new(15, 15)) { Position = new(left + 12, 0) });
            _number = Add(new Line { FontSize = Skin.ButtonText, Pivot = new(0, 0.5f), Position = new(left + 22, 0), Size = new(size.X - 24, 16) });
            return;
        }

        _die = Add(new Sprite(die, new(DieSide, DieSide + 2)) { Name = "Die", Position = new(left + 20, 0) });
        _number = _die.Add(new Line { FontSize = Skin.TitleText }.OnPicture());
        var text = left + (sign.Length > 0 ? 57 : 38);
        if (sign.Length > 0)
            Add(new Sprite(sign, new(17, 17)) { Position = new(left + 46, 0) });
        Add(new Line(TitleKey) { FontSize = Skin.ButtonText, Pivot = new(0, 0.5f), Position = new(text, 0), Size = new((size.X / 2) - text - 3, 16) });
    }

    public SimpleButton Button { get; }

    private string TitleKey { get; }

    private string TextKey { get; }

    /// <param name="rolls">Shows that another choice changed it.</param>
    public void Show(string text, bool rolls)
    {
        var isNew = _number.Text != text;
        _number.Text = text;
        if (isNew && rolls && _die is { } die)
            Roll(die);
    }

    private static void Roll(Sprite die)
    {
        die.Object.StopTweens();
        Scene.Current.Tweens.Start(die.Object, RollSeconds, Step, Ease.CubicOut, realTime: true);

        void Step(float share)
        {
            var swell = MathF.Sin(share * MathF.PI);
            die.Object.Rotation = 360 * (1 - share);
            die.Scale = new(1 + (0.1f * swell));
            die.Brightness = 0.6f * swell;
        }
    }
}
