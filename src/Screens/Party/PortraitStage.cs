using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A portrait on a little stage in the colour of its class, with the level; a sheet adds race and class on a tag.</summary>
public sealed class PortraitStage : Component
{
    private const float HeadHeight = 99;
    private const float HopSeconds = 0.15f;
    private const float TagHeight = 17;

    private static readonly Vector2 Size = new(128, 118);
    private static readonly Vector2 HeadPlace = new(0, -11);

    private readonly Sprite _stage = new("ui-stage", Size) { Name = "Stage" };
    private readonly HeadIcon _head = new(HeadHeight) { Position = HeadPlace };
    private readonly Sprite _tag = Skin.Frame("ui-tag", 0, TagHeight);
    private readonly Label _kind = Skin.Literal("", Skin.BodyText);
    private readonly Label _level = Skin.Literal("", Skin.TitleText).OnPicture();

    private string _levelHint = "";

    public PortraitStage(bool isSheet)
    {
        Add(_stage);
        Add(_head);
        var die = Add(new Sprite("die-level") { Name = "Level", Position = new(-55, 50) });
        die.Add(_level);
        die.Object.Attach(new HitBox());
        die.Object.Attach(new Hint(() => (Texts.Current.Get("CharacterStats_Title_Level"), _levelHint)));
        if (!isSheet)
            return;
        Add(_tag).Position = new(0, -56);
        (_kind.Name, _kind.Position, _kind.MaxLines) = ("Kind", new(0, 0.5f), 1);
        _tag.Add(_kind);
    }

    public void Show(PlayerCharacter member)
    {
        _stage.Picture = "ui-stage-" + member.CharacterClass.ClassSprite;
        _head.Setup(member);
        _level.Text = $"{member.Level}";
        _levelHint = Texts.Current.Get("CharacterStats_Desc_Level", parameters: [member.Experience, Helper.ExpToNextLevel(member.BaseLevel)]);
        _kind.Text = $"{member.CharacterRace?.TranslatedRaceName} · {member.CharacterClass.TranslatedClassName}";
        var room = Size.X - 14;
        _kind.Fit = TextFit.Free;
        var width = Math.Min(room, _kind.PrintedSize.X);
        (_kind.Fit, _kind.Size) = (TextFit.Shrink, new(width, TagHeight - 3));
        _tag.Size = new(width + 14, TagHeight);
    }

    /// <summary>Another choice was made.</summary>
    public void Hop()
    {
        _head.Object.StopTweens();
        _head.Position = HeadPlace + new Vector2(0, 4);
        _head.Object.MoveTo(HeadPlace, HopSeconds, Ease.CubicIn, realTime: true);
    }
}
