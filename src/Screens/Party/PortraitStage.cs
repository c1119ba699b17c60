using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A portrait on a little stage in the colour of its class, with the level; a sheet adds race and class on a tag.</summary>
public sealed class PortraitStage : Component
{
    private const float HeadHeight = 99;
    private const float HopSeconds = 0.15f;
    private const float TagHeight = 17;

    private static readonly Vector2 Size = new(128, 118);

    // Of the hand that strikes: here one sees them from the front.
    private static readonly Vector2 HandPlace = new(-44, -25);

    private readonly Sprite _weapon = new() { Name = "Held right", Position = HandPlace, Scale = new(0.92f) };
    private readonly Sprite _shield = new() { Name = "Held left", Position = HandPlace * new Vector2(-1, 1), Scale = new(0.92f) };
    private readonly Vector2 _headPlace;
    private readonly Sprite _stage;
    private readonly HeadIcon _head;
    private readonly Sprite _tag = Skin.Frame("ui-tag", 0, TagHeight);
    private readonly Line _kind = new() { Name = "Kind", Position = new(0, 0.5f) };
    private readonly Label _level = new Line { FontSize = Skin.TitleText }.OnPicture();

    private string _levelHint = "";

    /// <param name="scale">Of stage and head; what is written keeps its size.</param>
    public PortraitStage(bool isSheet, float scale = 1)
    {
        _headPlace = new(0, -11 * scale);
        _stage = new("ui-stage", Size * scale) { Name = "Stage" };
        _head = new(HeadHeight * scale) { Position = _headPlace, IsDressed = true };
        Add(_stage);
        Add(_head);
        var die = Add(new Sprite("die-level") { Name = "Level", Position = (new Vector2(-64, 59) * scale) + new Vector2(9, -9) });
        die.Add(_level);
        die.Object.Attach(new HitBox());
        die.Object.Attach(new Hint(() => (Texts.Current.Get("CharacterStats_Title_Level"), _levelHint)));
        if (!isSheet)
            return;
        Add(_weapon);
        Add(_shield);
        Add(_tag).Position = new(0, -56);
        _tag.Add(_kind);
    }

    public void Show(PlayerCharacter member)
    {
        _stage.Picture = "ui-stage-" + member.CharacterClass.ClassSprite;
        _head.Setup(member);
        var (right, left) = member.Hands;
        (_weapon.Picture, _shield.Picture) = (right?.SpriteName ?? "", left?.SpriteName ?? "");
        _level.Text = $"{member.Level}";
        _levelHint = Texts.Current.Get("CharacterStats_Desc_Level", parameters: [member.Experience, Helper.ExpToNextLevel(member.BaseLevel)]);
        _kind.Text = $"{member.CharacterRace?.NameOf(member)} · {member.CharacterClass.NameOf(member)}";
        _kind.Size = default; // to be as wide as its text wants
        var width = Math.Min(Size.X - 14, _kind.Size.X);
        _kind.Size = new(width, TagHeight - 3);
        _tag.Size = new(width + 14, TagHeight);
    }

    /// <summary>Turns the head that way; without one, back.</summary>
    public void LookAt(Vector2? way)
    {
        var lean = way is { } there && there.Length() is > 1 and var distance ? there / Math.Max(distance, 40) : default;
        _head.Position = _headPlace + (lean * 3);
        _head.Object.Rotation = -4 * lean.X;
    }

    /// <summary>Another choice was made.</summary>
    public void Hop()
    {
        _head.Object.StopTweens();
        _head.Position = _headPlace + new Vector2(0, 4);
        _head.Object.MoveTo(_headPlace, HopSeconds, Ease.CubicIn, realTime: true);
    }
}
