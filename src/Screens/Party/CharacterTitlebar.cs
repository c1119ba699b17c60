using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Who a sheet shows: name, race and class, as far as there is room, and the level.</summary>
public sealed class CharacterTitlebar : Component
{
    private const string TooLong = "...";

    private readonly Label _nameLabel = Skin.Literal("", Skin.HeadingText);
    private readonly Label _levelLabel = Skin.Literal("");

    public CharacterTitlebar()
    {
        _nameLabel.Pivot = new(0, 0.5f);
        _levelLabel.Pivot = new(1, 0.5f);
        Add(_nameLabel);
        Add(_levelLabel);
    }

    /// <summary>The widest name line.</summary>
    public float ClampWidth { get; set; } = 140;

    public string NameLine => _nameLabel.Text;

    public void UpdateTitlebar(Character charSelected)
    {
        _levelLabel.Text = Texts.Current.Get("Character_Level_Short", parameters: charSelected.Level);
        _levelLabel.Position = new Vector2(ClampWidth + 45, 0);
        List<string> parts =
        [
            charSelected.CharacterName(1), charSelected.CharacterRace?.TranslatedRaceName ?? "", charSelected.CharacterClass.TranslatedClassName,
        ];
        if (Fits())
            return;
        parts[^1] = TooLong;
        if (Fits())
            return;
        parts.RemoveAt(1);
        Fits();

        bool Fits()
        {
            _nameLabel.Text = string.Join(Texts.Current.Language == Language.Japanese ? "、" : ", ", parts);
            return _nameLabel.PrintedSize.X <= ClampWidth;
        }
    }
}
