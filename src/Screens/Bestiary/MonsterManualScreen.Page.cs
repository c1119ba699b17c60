/*
 * Fills and explains the page of one monster. BuildPage creates the fixed parts once; Init looks
 * up the entry, wraps it in a MonsterManualPage, has Fill write it into labels, cells and picture,
 * and switches from the index to the page. Pressing a cell or the picture leads to one of the
 * Show...Description methods, which all end in Explain, where the text box and the marked cell are
 * changed together. _monsterPage holds what is being shown, and _monsterIndex its place in
 * _monsters for leafing.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The page of one monster: its picture where it lives, what is known of it, and what there is to say of the chosen thing.
public sealed partial class MonsterManualScreen
{
    private const int AbilityColumns = 2;
    private const float RoomyStep = 25;
    private const float AbilitiesRoom = 53; // down to the box that explains one
    private const float PopSeconds = 0.35f;
    private const float LargestScale = 1.9f;

    private static readonly Vector2 FramePlace = new(-137, 23);
    private static readonly Vector2 FrameSize = new(233, 169);
    private static readonly Vector2 FigureRoom = new(196, 116);
    private static readonly Vector2 FigurePlace = new(0, -62);
    private static readonly Vector2 FactSize = new(76, 29.5f);
    private static readonly Vector2 AbilitySize = new(116, 21.5f);

    private readonly Line _titleLabel = new()
    {
        Name = "Title", FontSize = 17,
        Pivot = new(0, 0.5f), Position = new(-252, 123), Size = new(136, 22), Depth = 1,
    };
    private readonly Line _sizeValue = new()
    {
        Name = "Size", Colour = Skin.SoftInk,
        Pivot = new(1, 0.5f), Position = new(-22, 129), Size = new(92, 12), Depth = 1,
    };
    private readonly Line _levelValue = new()
    {
        Name = "Level", Colour = Skin.SoftInk,
        Pivot = new(1, 0.5f), Position = new(-22, 117.5f), Size = new(92, 12), Depth = 1,
    };
    private readonly Line _slayedLabel = new()
    {
        Name = "Kills", FontSize = Skin.ButtonText,
        Pivot = new(0, 0.5f), Position = new(-250, -73.5f), Size = new(184, 13), Depth = 1,
    };
    private readonly Line _progressLabel = new()
    {
        Name = "Share", FontSize = Skin.ButtonText,
        Pivot = new(1, 0.5f), Position = new(-22, -73.5f), Size = new(40, 13), Depth = 1,
    };
    private readonly ProgressBar _xpSlider = new(new(230, 13), "ui-bar-wide", "ui-bar-wide-full") { Name = "Progress", Position = new(-137, -88) };
    private readonly Sprite _place = new() { Name = "Place" };
    private readonly Sprite _base = new("base", new(92, 25)) { Name = "Base", Position = FigurePlace, Depth = 1 };
    private readonly Sprite _sprite = new() { Name = "Monster", Pivot = new(0.5f, 0), Depth = 2 };
    private readonly Sprite _owlbearScribble = new("doodle-owlbear") { Name = "Scribble", Active = false, Position = new(-78, 38), Depth = 3 };
    /// <summary>
    /// Keyed by the same names that ShowDescription receives and that the text keys are made from.
    /// </summary>
    private readonly Dictionary<string, MonsterFact> _facts = [];
    private readonly Line _abilitiesTitle = new("MonsterManual_Abilities")
    {
        Name = "Abilities", FontSize = Skin.HeadingText,
        Pivot = new(0, 0.5f), Position = new(16, 3), Size = new(230, 15), Depth = 1,
    };
    /// <summary>
    /// Grows to the largest number of abilities shown so far and never shrinks; spare cells are
    /// hidden.
    /// </summary>
    private readonly List<MonsterFact> _abilitySlots = [];
    private readonly Line _descriptionTitle = new()
    {
        Name = "DescriptionTitle", FontSize = Skin.ButtonText,
        Pivot = new(0, 0.5f), Position = new(23, -69.5f), Size = new(218, 12), Depth = 1,
    };
    private readonly Line _descriptionLabel = new()
    {
        Name = "Description", MaxLines = 0, Colour = Skin.SoftInk,
        Pivot = new(0, 0.5f), Position = new(23, -91.5f), Size = new(218, 28.5f), Depth = 1,
    };
    private MonsterManualPage? _monsterPage;
    /// <summary>
    /// Null while the monster itself is explained instead of a cell.
    /// </summary>
    private MonsterFact? _selected;
    /// <summary>
    /// -1 when the open monster is not among the beaten ones.
    /// </summary>
    private int _monsterIndex;

    /// <summary>Turns to a monster's page.</summary>
    public void Init(string monsterName)
    {
        // Without a campaign, an entry or its monster nothing changes, and whatever was shown
        // stays.
        if (!GameManager.Instance.IsCampaignLoaded || Manual?.GetMonsterInfo(monsterName) is not { Monster: { } template } entry)
            return;
        _monsterPage = new(entry, template);
        // Has to be set before ShowFace, which decides by it whether the arrows are shown. For -1
        // both are hidden.
        _monsterIndex = _monsters.FindIndex(monster => monster.Name == monsterName);
        Fill(_monsterPage, template);
        // Has to be asked before ShowFace, which makes the page count as shown. Leafing from page
        // to page keeps an earlier true.
        _isFromIndex |= !IsPageShown;
        ShowFace(isPage: true);
        // Also takes the mark off the cell chosen on the page before.
        ShowMonsterDescription();
    }

    public void ShowMonsterDescription()
    {
        var type = Texts.Current.Language.AfterComma(_monsterPage?.MonsterType ?? "");
        Explain(null, Helper.Listed([_monsterPage?.Name, type]), _monsterPage?.Description ?? "");
    }

    /// <summary>Explains what a cell of the page tells.</summary>
    public void ShowDescription(string fact)
    {
        var texts = Texts.Current;
        switch (fact)
        {
            // This fact and the next two have a text of their own for each monster, taken from the
            // page.
            case "SoftSpot":
                Explain(_facts[fact], texts.Get("Bestiary_SoftSpot"), _monsterPage?.SoftSpotText ?? "");
                break;
            case "Vulnerabilities":
                Explain(_facts[fact], texts.Get("CharacterStats_Title_Vulnerabilities"), _monsterPage?.VulnerabilitiesDesc ?? "");
                break;
            case "Critical":
                Explain(_facts[fact], texts.Get("MonsterManual_Title_Critical"), _monsterPage?.CriticalDesc ?? "");
                break;
            // The others are explained in general terms, by keys made from the name: "Health"
            // needs MonsterManual_Title_Health and MonsterManual_Desc_Health. The name must be one
            // of those in BuildPage, or the lookup in _facts throws.
            default:
                Explain(_facts[fact], texts.Get("MonsterManual_Title_" + fact), texts.Get("MonsterManual_Desc_" + fact));
                break;
        }
    }

    public void ShowAbilityDescription(int index)
    {
        // An index beyond the abilities is ignored. For any other there is a cell, because
        // ShowAbilities made enough of them when the page was filled.
        if (_monsterPage?.SpecialAbilities.ElementAtOrDefault(index) is { } ability)
            Explain(_abilitySlots[index], ability.Title, ability.Description);
    }

    private void Explain(MonsterFact? chosen, string title, string text)
    {
        // The old mark goes first, so choosing the same cell twice leaves it marked.
        _selected?.IsSelected = false;
        _selected = chosen;
        _selected?.IsSelected = true;
        // A text that is empty or still the placeholder gives way to a general sentence that this
        // is unknown.
        var isKnown = text.Length > 0 && text != MonsterManualPage.Unrevealed;
        _descriptionTitle.Text = title.Length > 0 ? title : MonsterManualPage.Unrevealed;
        _descriptionLabel.Text = isKnown ? text : Texts.Current.Get("MonsterManual_Unknown");
    }

    private void BuildPage()
    {
        foreach (var line in (Line[])[_titleLabel, _sizeValue, _levelValue, _slayedLabel, _progressLabel])
            _content.Add(line);
        _content.Add(_xpSlider);
        BuildPicture();
        _content.Add(new Line("MonsterManual_Known")
        {
            Name = "Known", FontSize = Skin.HeadingText,
            Pivot = new(0, 0.5f), Position = new(16, 124), Size = new(230, 15), Depth = 1,
        });
        // The order is the order on the page, three to a row. A new name also needs its title
        // text, a ShowFact call in Fill and something to say in ShowDescription.
        string[] facts = ["Health", "Damage", "Critical", "DamageResistance", "Vulnerabilities", "SoftSpot", "Body", "Senses", "Mind"];
        for (var i = 0; i < facts.Length; i++)
        {
            var name = facts[i];
            // The sixth, i = 5, stands in the third column of the second row: x = 52 + 160 = 212,
            // y = 98 - 33 = 65.
            var place = new Vector2(52 + (i % 3 * 80), 98 - (i / 3 * 33));
            var fact = new MonsterFact(FactSize, "MonsterManual_Title_" + name) { Name = name, Position = place };
            fact.Button.SetClickDelegate(nameof(ShowDescription), this, name);
            _facts.Add(name, fact);
            _content.Add(fact);
        }

        _content.Add(_abilitiesTitle);
        var box = Skin.Frame(Skin.Row, 236, 49);
        (box.Name, box.Position) = ("Box", new(132, -86));
        _content.Add(box);
        _content.Add(_descriptionTitle);
        _content.Add(_descriptionLabel);
    }

    private void BuildPicture()
    {
        // The place is cut off at the frame, which lies over it.
        var panel = new Panel { Depth = Depth + 1, Clip = Rect.Around(default, FrameSize - new Vector2(10)) };
        var picture = _content.Add(new SceneObject("Picture", panel) { Position = FramePlace });
        picture.Add(_place);
        picture.Add(_base);
        picture.Add(_sprite);
        picture.Add(_owlbearScribble);
        // A panel of its own, one step higher, so that the picture's clipping doesn't cut the
        // frame.
        var frame = _content.Add(new SceneObject("Frame", new Panel { Depth = Depth + 2 }) { Position = FramePlace });
        frame.Add(Skin.Frame("ui-frame", FrameSize.X, FrameSize.Y));
        // The frame covers the picture, so it is the frame that takes the press and brings back
        // the monster's description.
        frame.Attach(new HitBox(FrameSize));
        frame.Attach(new SimpleButton { KeepsColours = true, HoverAsClick = true }).SetClickDelegate(nameof(ShowMonsterDescription), this);
    }

    private void Fill(MonsterManualPage page, MonsterCharacter template)
    {
        var texts = Texts.Current;
        _titleLabel.Text = template.Name == "Rat Trap" ? "PARTTAR" : page.Name; // whoever wrote it down was in a hurry
        _owlbearScribble.Active = template.Name == "Owlbear";
        _sizeValue.Text = texts.Get("MonsterManual_Size", Texts.DefaultSheet, page.MonsterType, page.Size);
        _levelValue.Text = texts.Get("Character_Level_Short", Texts.DefaultSheet, page.Level);
        _slayedLabel.Text = texts.Get("Bestiary_Kills", Texts.DefaultSheet, page.KillCount);
        _progressLabel.Text = texts.Language.Percent($"{(int)(page.LevelProgress * 100)}");
        _xpSlider.Value = page.LevelProgress;
        ShowFigure(page, template);
        ShowFact("Health", "icon_health", page.Health);
        ShowFact("Damage", "icon_damage", page.Damage);
        ShowFact("Critical", "icon_critical", page.Critical);
        ShowFact("DamageResistance", "icon_damageresistance", page.DamageResistance);
        ShowFact("Vulnerabilities", "condition_weakness", page.Vulnerabilities);
        // The cell only tells whether the soft spot is known; what it is comes from
        // ShowDescription.
        ShowFact("SoftSpot", "battle_target", page.CanShowSoftSpot ? texts.Get("MonsterManual_Unlocked") : MonsterManualPage.Unrevealed);
        ShowFact("Body", "icon_body", page.Body);
        ShowFact("Senses", "icon_senses", page.Senses);
        ShowFact("Mind", "icon_mind", page.Mind);
        ShowAbilities(page.SpecialAbilities);
    }

    private void ShowFact(string name, string sign, string value) => _facts[name].Show(sign, value);

    private void ShowAbilities(List<AbilityEntry> abilities)
    {
        while (_abilitySlots.Count < abilities.Count)
        {
            var slot = _content.Add(new MonsterFact(AbilitySize) { Name = $"Ability {_abilitySlots.Count + 1}" });
            // The count before adding is the new cell's own index. It stays right for later
            // monsters, since cells are neither removed nor reordered.
            slot.Button.SetClickDelegate(nameof(ShowAbilityDescription), this, _abilitySlots.Count);
            _abilitySlots.Add(slot);
        }

        _abilitiesTitle.Active = abilities.Count > 0;
        // Rounded up: five abilities need three rows.
        var rows = (abilities.Count + AbilityColumns - 1) / AbilityColumns;
        // Up to two rows keep the roomy step of 25; three share the room at 53 / 3 = 17.67 each.
        // The 1 avoids dividing by zero when there are no abilities.
        var step = Math.Min(RoomyStep, AbilitiesRoom / Math.Max(1, rows));
        for (var i = 0; i < _abilitySlots.Count; i++)
        {
            var slot = _abilitySlots[i];
            slot.Active = i < abilities.Count;
            if (!slot.Active)
                continue;
            // The text has to be there before Height, which measures it to choose between one line
            // and two.
            slot.Show(abilities[i].SpriteName, abilities[i].VisualName);
            // One unit less than the step keeps the rows apart.
            slot.Height = Math.Min(AbilitySize.Y, step - 1);
            // Positions are centres, so half the height is taken off to keep the first row's top
            // edge at -7. With a step of 25 and a height of 21.5, i = 3 lands at x = 192, y =
            // -42.75.
            slot.Position = new(72 + (i % AbilityColumns * 120), -7 - (slot.Height / 2) - (i / AbilityColumns * step));
        }
    }

    // It pops up from its base, before the place where it lives.
    private void ShowFigure(MonsterManualPage page, MonsterCharacter template)
    {
        _place.Picture = Place.PictureOf(HomeOf(template.Name));
        _place.Scale = new(0.62f);
        _place.Position = new(0, 16);
        (_sprite.Picture, _sprite.Thing) = ($"{page.Picture}-idle-1", template.Name);
        // At least 1 each way, so that a picture without a size doesn't divide by zero below.
        var size = Vector2.Max(Vector2.One, _sprite.NaturalSize);
        // The tighter side decides: 100 by 200 gives the smaller of 1.96 and 0.58. A picture of 40
        // by 40 could grow 2.9 times but stops at 1.9.
        var scale = Math.Min(LargestScale, Math.Min(FigureRoom.X / size.X, FigureRoom.Y / size.Y));
        _sprite.Position = FigurePlace + template.MonsterManualOffset;
        _base.Active = template.Size != Character.EnemySize.XXL; // none could carry it
        // When pages are turned quickly the last pop-up may still be running, and it would go on
        // changing the scale set here.
        _sprite.Object.StopTweens();
        // Full width but a tenth of the height; as the pivot is at the feet, the figure rises from
        // the base.
        _sprite.Scale = new(scale, scale * 0.1f);
        _sprite.Object.ScaleTo(new(scale), PopSeconds, Ease.BackOut, realTime: true);
    }

    // Some come only for a quest.
    private static string HomeOf(string monster)
    {
        var library = GameLibrary.Instance;
        // A quest counts if the monster is its target, is named among its battles or comes in one
        // of its waves. The first match is taken.
        var quest = library.GetAllQuests().Find(quest =>
            quest.What == monster || quest.BattleNames.Contains(monster) || quest.Waves.Exists(wave => wave.Monsters.Contains(monster)));
        // A place that lists the monster itself goes before the quest's place. If neither is
        // found, the default picture is used.
        var home = library.Places.Find(place => place.Monsters.Contains(monster)) ?? library.Places.Find(place => place.Name == quest?.WherePlaceName);
        return home?.BackgroundImage ?? Place.DefaultImage;
    }
}
