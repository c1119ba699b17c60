using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A monster in the bestiary's index: who it is, and how full its page.</summary>
public sealed class MonsterManualButton : Component
{
    public static readonly Vector2 Size = new(238, 22);

    private const float PictureSide = 20;
    private const float NameWidth = 95;

    private readonly Sprite _monster = new() { Name = "Monster", Depth = 1 };
    private readonly Label _monsterName = Skin.Literal("", Skin.BodyText);
    private readonly Label _monsterLevel = Skin.Literal("", Skin.SmallText);
    private readonly Label _completion = Skin.Literal("", Skin.SmallText);
    private readonly ProgressBar _completionSlider = new Bar(46, Bar.Experience) { Name = "Progress", Position = new(58, 0) };

    public MonsterManualButton()
    {
        Object.Attach(Skin.Frame(Skin.Row, Size.X, Size.Y));
        Object.Attach(new HitBox());
        Button = Object.Attach(new SimpleButton { KeepsColours = true });
        Add(_monster);
        Place(_monsterName, 0, -90, NameWidth);
        Place(_monsterLevel, 0, 8, 26);
        Place(_completion, 1, 113, 28);
        (_monsterLevel.Colour, _completion.Colour) = (Skin.SoftInk, Skin.SoftInk);
        Add(_completionSlider);
    }

    public SimpleButton Button { get; }

    public void Show(MonsterCharacter template, MonsterManualEntry? entry)
    {
        var progress = entry?.OverAllProgress() ?? 0;
        (_monster.Picture, _monster.Thing) = ($"{template.BaseSpriteName}-idle-1", template.Name);
        var size = _monster.NaturalSize;
        _monster.Scale = new(size.Y > 0 ? PictureSide / Math.Max(size.X, size.Y) : 1);
        _monster.Position = new Vector2((-Size.X / 2) + 15, 0) + template.MonsterManualIndexOffset;
        (_monsterName.Text, _monsterName.MaxLines, _monsterName.Size) = (template.CharacterName(1), 1, new(NameWidth, 13));
        if (!_monsterName.Fits)
            (_monsterName.MaxLines, _monsterName.Size) = (2, new(NameWidth, Size.Y));
        _monsterLevel.Text = Texts.Current.Get("Character_Level_Short", Texts.DefaultSheet, template.GetMonsterLevel());
        _completion.Text = Texts.Current.Language.Percent($"{(int)(progress * 100)}");
        _completionSlider.Value = progress;
    }

    private void Place(Label label, float pivot, float x, float width)
    {
        (label.Pivot, label.Position, label.Depth) = (new(pivot, 0.5f), new(x, 0.5f), 1);
        (label.Size, label.Fit, label.MaxLines) = (new(width, 13), TextFit.Shrink, 1);
        Add(label);
    }
}
