/*
 * Shows one place on a card that is built once and then refilled. Show writes the picture, level,
 * texts and the three counts; ShowRisk writes the dangers of the way there. Neither touches the
 * other's lines, so a caller that changes the place has to see to both: MapScreen calls ShowRisk
 * from UpdateTravelButton. DescriptionOf and Waiting both ask QuestBook for the running quest,
 * since it changes what is told of the place it leads to.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What the party knows of a place on the map: how it looks there, how strong one should be, and what waits.</summary>
public sealed class MapCard : Component
{
    private const float PictureScale = 0.28f;

    private static readonly Vector2 CardSize = new(151, 272);
    private static readonly Vector2 PictureSize = new(137, 82);
    /// <summary>
    /// Comes to 224 by 101.36. Static fields are set from top to bottom and Part divides by this
    /// and by PictureSize, so both have to stay above it.
    /// </summary>
    private static readonly Vector2 WholePicture = new Vector2(800, 362) * PictureScale;
    private static readonly Vector2 PlateSize = new(76, 20);

    private static readonly Colour Warning = Colour.Hex("FBB060");

    // All of the place that a window shows, down to the table.
    private static readonly Rect Part = new(0.5f - (PictureSize.X / WholePicture.X / 2), 0.17f, PictureSize.X / WholePicture.X, PictureSize.Y / WholePicture.Y);

    private readonly Sprite _picture = new("", WholePicture) { Name = "Picture", Depth = 2, Shown = Part };
    /// <summary>
    /// Has the same depth as the picture, which works because Show makes just one of the two
    /// active.
    /// </summary>
    private readonly Sprite _unknown = new(MapMarker.Mystery, new Vector2(44)) { Name = "Unknown", Depth = 2, Position = new(0, 92) };
    private readonly Sprite _plate = Skin.Frame(Skin.DarkPanel, PlateSize.X, PlateSize.Y);
    private readonly Label _level = new Line { FontSize = Skin.ButtonText, Size = PlateSize - new Vector2(10, 6), Depth = 4 }.OnPicture();
    private readonly Line _name = new() { Name = "Name", FontSize = Skin.HeadingText, MaxLines = 2, Position = new(0, 22), Size = new(139, 26), Depth = 1 };
    private readonly Line _description = new()
    {
        Name = "Description", MaxLines = 3, Colour = Skin.SoftInk,
        Pivot = new(0.5f, 1), Position = new(0, 7), Size = new(135, 33), Depth = 1,
    };
    private readonly SceneObject _risk = new("Risk") { Position = new(0, -33) };
    /// <summary>
    /// Lies on the same strip of the card as _risk, at y -33; ShowRisk empties the text when no
    /// ambush is certain.
    /// </summary>
    private readonly Line _ambushes = new()
    {
        Name = "Ambushes", FontSize = Skin.SmallText, Colour = Skin.Bad,
        Position = new(0, -33), Size = new(135, 12), Depth = 2,
    };
    private readonly FaceRow _faces = new(112, depth: 2, hasGroove: true) { Position = new(8, 0) };
    /// <summary>
    /// The last number is the x within the row. Steps of 44 leave a gap of 2 between hit boxes that
    /// are 42 wide.
    /// </summary>
    private readonly Count _mainQuests = new("map_info_main", "Map_Count_Main", -46);
    private readonly Count _sideQuests = new("map_info_side", "Map_Count_Side", -2);
    private readonly Count _secrets = new("map_info_investigation", "Map_Count_Secrets", 42);

    public MapCard()
    {
        Object.Attach(Skin.Frame(Skin.Page, CardSize.X, CardSize.Y));
        Object.Attach(new HitBox());
        // Larger than the picture by 4, which leaves a rim of 2 on each side.
        Add(Skin.Frame(Skin.Inset, PictureSize.X + 4, PictureSize.Y + 4)).Position = new(0, 88);
        // The sprite is placed by the middle of the whole picture, but the middle of Part has to
        // be at y 88. That lies at 0.17 + 0.809 / 2 = 0.574 of the height, about 7.6 above the
        // picture's middle, so the sprite goes down to about 80.4. Across, Part is centred and
        // nothing shifts.
        _picture.Position = new Vector2(0, 88) - ((new Vector2(Part.Left, Part.Bottom) + (Part.Size / 2) - new Vector2(0.5f)) * WholePicture);
        Add(_picture);
        Add(_unknown);
        (_plate.Position, _plate.Depth, _plate.Name) = (new(0, 47.5f), 3, "Level");
        Add(_plate).Add(_level);
        Add(_name);
        Add(_description);
        Object.Add(_risk);
        _risk.Add(new Sprite("dice_neutral", new Vector2(12)) { Depth = 2, Position = new(-58, 0) });
        _risk.Add(_faces);
        _risk.Attach(new HitBox(new Vector2(135, 11)) { Depth = 3 });
        // The numbers are read from _faces inside the lambda, so the hint follows later calls of
        // ShowRisk.
        _risk.Attach(new Hint(() => ("", Helper.Labelled($"{_faces.Lowest}-{_faces.Highest}", Texts.Current.Get("TravelOdds_Safe")))));
        Add(_ambushes);
        var row = Add(Skin.Frame(Skin.Row, 135, 30));
        (row.Position, row.Depth) = (new(0, -54), 1);
        foreach (var count in (Count[])[_mainQuests, _sideQuests, _secrets])
            row.Add(count);
    }

    /// <param name="isKnown">Else only its level is told.</param>
    public void Show(Place place, bool isKnown = true)
    {
        (_picture.Active, _unknown.Active) = (isKnown, !isKnown);
        _picture.Picture = Place.PictureOf(place.BackgroundImage) + "-small";
        // The daily dungeon is judged by its boss. With level 5 and a boss of 8 the plate reads
        // "5-8", and the warning compares 8 with the party's average; a level equal to the average
        // doesn't warn.
        var hardest = place is DungeonDaily ? DungeonDaily.BossLevel : place.Level;
        var isHard = hardest > Party.Current.LevelAvg;
        var levels = hardest > place.Level ? $"{place.Level}-{hardest}" : $"{place.Level}";
        _level.Text = $"{(isHard ? "[icon_threat] " : "")}{Texts.Current.Get("Map_PlaceLevel", Texts.DefaultSheet, levels)}";
        _level.Colour = isHard ? Warning : Skin.Paper;
        _name.Text = isKnown ? place.PlaceName : Texts.Current.Get("Place_Name_Unknown");
        _description.Text = isKnown ? DescriptionOf(place) : Texts.Current.Get("Place_Description_Unknown");
        // An unknown place gets zeros, which also clears the numbers of the place shown before.
        _mainQuests.Number = isKnown ? Waiting(place, isMain: true) : 0;
        _sideQuests.Number = isKnown ? Waiting(place, isMain: false) : 0;
        _secrets.Number = isKnown ? place.Secrets.Count(static secret => !secret.Found) : 0;
    }

    /// <summary>Before anybody pays: with which numbers of the die nobody is ambushed on the way.</summary>
    /// <param name="safeFrom">On its most dangerous part; none where nothing is left to chance.</param>
    /// <param name="ambushes">So many are certain: others want what the quest takes along.</param>
    public void ShowRisk(int? safeFrom, int ambushes)
    {
        _ambushes.Text = ambushes > 0 ? $"[icon_threat] {Texts.Current.Get("Map_Ambushes", parameters: ambushes)}" : "";
        // Null hides the row. The faces still get a whole range then, from 1 to the die's last
        // side.
        _risk.Active = safeFrom is not null;
        _faces.Show(safeFrom ?? 1, PartyDie.Sides);
    }

    // The quest that runs waits where it leads, no longer where it was taken.
    private static int Waiting(Place place, bool isMain)
    {
        // Taken at A and leading to B, the running quest counts one less at A and one more at B;
        // if both are the same place, the count stays. With no quest running, the comparison of
        // null with isMain is false and nothing is added.
        var running = QuestBook.Current.CurrentQuest;
        return NoticeBoard.NotesAt(place).Count(quest => quest.IsCampaignQuest == isMain && quest.Name != running?.Name)
            + (running?.IsCampaignQuest == isMain && Destination.OfQuest == place.Name ? 1 : 0);
    }

    // Where the quest goes on, that counts most. The dungeon of each day tells what lies at its end.
    private static string DescriptionOf(Place place)
    {
        var texts = Texts.Current;
        // Comes before the test for the daily dungeon, so a quest that leads there replaces the
        // dungeon's own text.
        if (QuestBook.Current.CurrentQuest is { } quest && place.Name == Destination.OfQuest)
        {
            // The price takes the second line only if it is above zero and the quest's kind has a
            // note for it; otherwise the text names the quest as the goal.
            return quest.Kind.PriceOf(quest) > 0 && quest.Kind.NoteOf(quest) is { } price ? $"{quest.QuestName}\n{price}"
                : texts.Get("Map_QuestGoal", parameters: quest.QuestName);
        }

        if (place.Name != DungeonDaily.PlaceKey)
            return place.Description;
        if (IDailyDungeonService.TimeUntilOpen > TimeSpan.Zero)
            return texts.Get($"{place.Name}_Description_Locked", "Places");
        var reward = SaveManager.Campaign?.DungeonReward?.ItemName ?? "";
        // The reward is told only if the configuration asks for it and the library knows the item;
        // without a campaign or a reward the name looked up is empty.
        if (!GameConfiguration.Current.DailyDungeon.UseItemDescription || GameLibrary.Instance.FindItem(reward) is not { } item)
            return place.Description;
        return texts.Get("Place_DailyDungeon_Description_2", Texts.DefaultSheet, Helper.NumberToHuman(DungeonDaily.GoldAmountForMap), item.ItemName(1));
    }

    /// <summary>
    /// A sign with its number and a hint. The sign has no picture until Number is set for the first
    /// time, which Show does for each count.
    /// </summary>
    private sealed class Count : Component
    {
        private readonly string _sign;
        private readonly Sprite _picture = new("", new Vector2(17)) { Depth = 2, Position = new(-7, 0) };
        private readonly Line _label = new() { FontSize = Skin.HeadingText, Pivot = new(0, 0.5f), Position = new(5, 0), Depth = 2 };

        public Count(string sign, string caption, float x)
        {
            (_sign, Name, Position) = (sign, sign, new(x, 0));
            Add(_picture);
            Add(_label);
            Object.Attach(new HitBox(new Vector2(42, 28)) { Depth = 3 });
            Object.Attach(new Hint(() => ("", Texts.Current.Get(caption))));
        }

        public int Number
        {
            set
            {
                _label.Text = $"{value}";
                // Zero stays readable as "0", at half strength and beside the faded sign.
                _label.Alpha = value > 0 ? 1 : 0.5f;
                _picture.Picture = _sign + (value > 0 ? "_normal" : "_faded");
            }
        }
    }
}
