/*
 * Lists the beaten monsters, one span of ten levels at a time. ReadMonsters collects and sorts
 * them into _monsters and works out where the last span starts; BuildIndexPage then cuts the span
 * at _levelCap out of them into _listed and rebuilds the rows. The rows look up _listed by
 * position, so it has to be replaced before they are built. Turn moves _levelCap and calls
 * BuildIndexPage again.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The index: the monsters of ten levels at a time.
public sealed partial class MonsterManualScreen
{
    private const int LevelsAPage = 10;
    private const float RowStep = 23.5f;

    private static readonly Vector2 ViewSize = new(528, 212);

    private readonly Line _indexTitle = new() { Name = "Title", FontSize = Skin.TitleText + 3, Pivot = new(0, 0.5f), Position = new(-252, 126), Depth = 1 };
    private readonly Line _nothing = new("Bestiary_Empty")
    {
        FontSize = Skin.ButtonText, MaxLines = 0, Position = new(-137, 20), Size = new(200, 60), Depth = 1,
    };
    private readonly Line _firstLevels = new("Bestiary_FirstLevels")
    {
        FontSize = Skin.SmallText, Colour = Skin.SoftInk, Pivot = new(0, 0.5f), Position = new(9, 124), Size = new(235, 14), Depth = 1,
    };
    private readonly ScrollView _scrollView = new(ViewSize) { Name = "List", Depth = Depth + 1, Position = new(0, 8) };
    private LongList<MonsterManualButton>? _rows;
    private List<MonsterCharacter> _listed = [];
    /// <summary>
    /// The lowest level of the span shown, a multiple of ten: 20 stands for levels 20 to 29.
    /// </summary>
    private int _levelCap;
    /// <summary>
    /// The largest value _levelCap may take, not the highest level itself.
    /// </summary>
    private int _monsterMaxLevel;

    public override void EachFrame()
    {
        if (!IsPageShown)
            _rows?.Follow();
    }

    private void BuildIndex()
    {
        _index.Add(_indexTitle);
        _index.Add(_nothing);
        _index.Add(_firstLevels);
        _index.Add(_scrollView);
        _scrollView.Add(new ScrollBar(_scrollView));
        _rows = new(
            _scrollView, 2, new(262, RowStep), _ => new(), (row, i) =>
            {
                // Reads the field when the row is filled, so it follows each new _listed.
                row.Show(_listed[i], Manual?.GetMonsterInfo(_listed[i].Name));
                row.Button.SetClickDelegate(nameof(Init), this, _listed[i].Name);
            });
    }

    /// <summary>The weakest first.</summary>
    private void ReadMonsters()
    {
        _monsters.Clear();
        // A monster without an entry is left out, as is one with no kills. Leafing through the
        // pages follows this order too, because _monsterIndex counts in this list.
        _monsters.AddRange(GameLibrary.Instance.MonsterTypes.OfType<MonsterCharacter>()
            .Where(static monster => monster.ShowInMonsterManual && Manual?.GetMonsterInfo(monster.Name) is { KillCount: not 0 })
            .OrderBy(static monster => monster.Level).ThenBy(static monster => monster.CharacterName(1), StringComparer.CurrentCulture));
        // The last one has the highest level; whole-number division brings it down to the start of
        // its span, 27 to 20.
        _monsterMaxLevel = _monsters.Count == 0 ? 0 : _monsters[^1].Level / LevelsAPage * LevelsAPage;
    }

    private void BuildIndexPage()
    {
        // The first span starts at 0 but is labelled 1-9; the next reads 10-19.
        _indexTitle.Text = Helper.Labelled(
            Texts.Current.Get("Bestiary_Title"),
            Texts.Current.Get("Character_Level_Short", Texts.DefaultSheet, $"{Math.Max(1, _levelCap)}-{_levelCap + LevelsAPage - 1}"));
        _listed = _monsters.FindAll(monster => monster.Level >= _levelCap && monster.Level < _levelCap + LevelsAPage);
        // Goes by all monsters, not by the span: a span can be empty between two full ones without
        // this text appearing.
        _nothing.Active = _monsters.Count == 0;
        _firstLevels.Active = _monsters.Count > 0 && GameManager.NewGamePlusRound > 0; // each row tells what it has by now
        _scrollView.Share = default;
        _rows?.Build(_listed.Count);
    }
}
