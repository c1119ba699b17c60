using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A quest on the notice board: its sign, its title and how hard it is, held by a pin. A click selects it.</summary>
public sealed class QuestNote : Component
{
    private const string Paper = "quest_note";
    private const float SelectedExtra = 8;
    private const float TextLeft = -47;
    private const float TitleHeight = 20; // of two lines

    // Levels that the next quest may be ahead of the party without a warning.
    private const int UsualStep = 2;

    private static readonly Vector2 Size = new(182, 41);

    private readonly QuestSign _sign;
    private readonly string _icon;
    private readonly Sprite _face = Skin.Frame(Paper, Size.X, Size.Y);

    public QuestNote(Quest quest)
    {
        Object.Attach(new HitBox(Size));
        Button = Object.Attach(new SimpleButton { DefaultLabelColor = Skin.Ink });
        Add(_face);
        _sign = Add(new QuestSign(27) { Name = "Sign", Position = new(-66, 1) });
        _sign.Show(_icon = quest.Icon, isMoving: false);
        Pin = Add(new Sprite(PinOf(quest)) { Name = "Pin", Position = new((Size.X / 2) - 8, (Size.Y / 2) - 4) });
        var title = Add(new Line { Text = quest.QuestName, MaxLines = 2, Pivot = new(0, 0.5f), Position = new(TextLeft, 7.5f), Size = new(126, TitleHeight) });
        var isHard = quest.Level > Party.Current.LevelAvg + UsualStep;
        var level = Texts.Current.Get("Character_Level_Short", Texts.DefaultSheet, quest.Level);
        var (text, colour) = isHard ? ($"[icon_threat] {level}", Skin.Bad) : (level, Skin.SoftInk);
        var y = title.PrintedSize.Y > Skin.BodyText * 1.5f ? -10 : -6;
        Add(new Line { Text = text, FontSize = Skin.SmallText, Colour = colour, Pivot = new(0, 0.5f), Position = new(TextLeft, y), Size = new(126, 12) });
    }

    public SimpleButton Button { get; }

    public Sprite Pin { get; }

    public bool IsSelected
    {
        set
        {
            _face.Picture = value ? $"{Paper}_selected" : Paper;
            _face.Size = Size + new Vector2(value ? SelectedExtra : 0, 0);
            _sign.Show(_icon, value);
            _face.Position = new(value ? SelectedExtra / 2 : 0, 0);
        }
    }

    // The further adventures look like the main story, but for this.
    private static string PinOf(Quest quest) => !quest.IsCampaignQuest ? "pin-blue"
        : quest.Campaign == CampaignPart.Main ? "pin"
        : "pin-green";
}
