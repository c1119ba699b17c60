/*
 * Lays out one row of the index: picture, name, level, and the page's completion as a percentage
 * and a bar. The constructor creates the parts once, and Show fills them for a given monster. Show
 * sets again whatever differs between monsters, so the same row can be used for another one later.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A monster in the bestiary's index: who it is, and how full its page.</summary>
public sealed class MonsterManualButton : Component
{
    public static readonly Vector2 Size = new(238, 22);

    private const float PictureSide = 20;
    private const float NameWidth = 95;

    private readonly Sprite _monster = new() { Name = "Monster", Depth = 1 };
    private readonly Line _monsterName = new() { Pivot = new(0, 0.5f), Position = new(-90, 0.5f), Depth = 1 };
    private readonly Line _monsterLevel = new()
    {
        FontSize = Skin.SmallText, Colour = Skin.SoftInk, Pivot = new(0, 0.5f), Position = new(8, 0.5f), Size = new(26, 13), Depth = 1,
    };
    private readonly Line _completion = new()
    {
        FontSize = Skin.SmallText, Colour = Skin.SoftInk, Pivot = new(1, 0.5f), Position = new(113, 0.5f), Size = new(28, 13), Depth = 1,
    };
    private readonly ProgressBar _completionSlider = new Bar(42, Bar.Experience) { Name = "Progress", Position = new(61, 0) };

    public MonsterManualButton()
    {
        Object.Attach(Skin.Frame(Skin.Row, Size.X, Size.Y));
        Object.Attach(new HitBox());
        Button = Object.Attach(new SimpleButton { KeepsColours = true });
        Add(_monster);
        Add(_monsterName);
        Add(_monsterLevel);
        Add(_completion);
        Add(_completionSlider);
    }

    public SimpleButton Button { get; }

    public void Show(MonsterCharacter template, MonsterManualEntry? entry)
    {
        // Without an entry the row shows 0. Progress is a fraction, and the percentage below is
        // cut off, not rounded: 0.996 reads as 99, so 100 means complete.
        var progress = entry?.OverAllProgress() ?? 0;
        (_monster.Picture, _monster.Thing) = ($"{template.BaseSpriteName}-idle-1", template.Name);
        // Has to be read after the picture is set, since it is that picture's size.
        var size = _monster.NaturalSize;
        // The longer side becomes 20: a picture of 40 by 25 is scaled by 0.5. A height of zero
        // would lead to a useless scale, so it gets 1.
        _monster.Scale = new(size.Y > 0 ? PictureSide / Math.Max(size.X, size.Y) : 1);
        _monster.Position = new Vector2((-Size.X / 2) + 15, 0) + template.MonsterManualIndexOffset;
        (_monsterName.Text, _monsterName.MaxLines, _monsterName.Size) = (template.CharacterName(1), 1, new(NameWidth, 13));
        // The name was just put back to one line, so a row that held a long name before is
        // measured afresh. Only what doesn't fit gets two lines over the row's whole height.
        if (!_monsterName.Fits)
            (_monsterName.MaxLines, _monsterName.Size) = (2, new(NameWidth, Size.Y));
        _monsterLevel.Text = Texts.Current.Get("Character_Level_Short", Texts.DefaultSheet, template.GetMonsterLevel());
        _completion.Text = Texts.Current.Language.Percent($"{(int)(progress * 100)}");
        _completionSlider.Value = progress;
    }
}
