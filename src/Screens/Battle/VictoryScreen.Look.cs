/*
 * Lays out the window of a victory from top to bottom: title, a box for experience and one for
 * gold or diamonds, the finds, the buttons. Build gathers the lines first, adds up the height from
 * their number, and only then places things, since positions are measured from the window's
 * middle. AddSum fills a box, AddFinds the strip below. ShowAsync calls Build, and once more if
 * great moments came between; ListenToMerchant calls it with isBack, which leaves out the opening
 * and the slow counting.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The window is built anew for each victory, as high as what there is to tell.
public sealed partial class VictoryScreen
{
    private const float Width = 344;
    private const float InsetWidth = 311;
    private const float ColumnWidth = 151;
    /// <summary>
    /// The text of a sum begins 33 from the left edge, behind the picture, which leaves 151 - 33 -
    /// 111 = 7 free on the right.
    /// </summary>
    private const float SumWidth = ColumnWidth - 40;
    private const float TitleRoom = 33;
    private const float Gap = 11;
    private const float FootRoom = 53;
    private const float HeadRoom = 40;
    private const float LineHeight = 13;
    private const float ItemHeight = 62;
    private const float PlainHeight = 24;
    private const float TwoLines = 26;
    private const float CountSeconds = 0.6f;
    private const float DropSeconds = 0.2f;
    private const float FlipSeconds = 0.25f;

    /// <summary>
    /// The first match counts: a quest or a secret encounter keeps its own title even in the boss
    /// room of a daily dungeon, while a treasure there gives way to the dungeon's.
    /// </summary>
    private static string TitleOf(Victory victory) => victory switch
    {
        { Type: VictoryType.Quest } => "Victory_Quest_Title",
        { Type: VictoryType.SecretEncounter } => "Victory_SecretEncounter_Title",
        _ when Journey.Current.CurrentPlace is { IsDailyDungeonBossRoom: true } => "Place_DailyDungeon_Completed",
        { Type: VictoryType.Treasure } => "Victory_Treasure_Title",
        _ => "Victory_Battle_Title",
    };

    /// <summary>Everybody who reaches a new level; else who is closest to one, and how far that is.</summary>
    private static IEnumerable<string> NextLevels(Victory victory)
    {
        if (Risen(victory) is { Count: > 0 } risen)
            return risen.Select(static member => Texts.Current.Get("Victory_LevelUp", parameters: member.CharacterName(1)));
        // If a level takes 300, and somebody has 120 and gained 50, 130 are left. The smallest
        // number wins; among equals the first, since OrderBy keeps their order. With nobody
        // standing the result is empty.
        return Standing
            .Select(static member => (Member: member, Left: Helper.ExpToNextLevel(member.BaseLevel) - member.Experience - member.GainedXP))
            .OrderBy(static one => one.Left).Take(1).Select(static one => Texts.Current.Get(
                "Victory_NextLevel", Texts.DefaultSheet, one.Member.CharacterName(1), Helper.NumberToHuman(one.Left), one.Member.BaseLevel + 1));
    }

    private static IEnumerable<PlayerCharacter> Standing => Party.Current.Players.Values.Where(static member => !member.IsDead);

    /// <summary>
    /// Measures against the levels noted in LevelsBefore, so a later Build of the same victory
    /// doesn't depend on how far the counting has come. Who isn't noted there is measured against
    /// the present BaseLevel.
    /// </summary>
    private static List<PlayerCharacter> Risen(Victory victory) => victory.Experience <= 0 ? []
        : [.. Standing.Where(member => member.LevelToCome > victory.LevelsBefore.GetValueOrDefault(member, member.BaseLevel))];

    /// <param name="isBack">The player has seen it already.</param>
    private void Build(Victory victory, bool isBack = false)
    {
        Active = true;
        if (_place is not { } place)
            return;
        place.DestroyAllChildren();
        List<(string Text, Colour Colour)> learnt = [.. Lines(victory.ExperienceBonuses)];
        if (victory.IsQuestGoalReached)
            learnt.Insert(0, (Texts.Current.Get("Victory_QuestGoal"), Skin.Ink));
        if (victory.ToCome.Experience > 0)
            learnt.Add((Texts.Current.Get("Victory_ToCome", Texts.DefaultSheet, Helper.NumberToHuman(victory.ToCome.Experience)), Skin.Ink));
        if (victory.Experience > 0)
            learnt.AddRange(NextLevels(victory).Select(static next => (next, Skin.SoftInk)));
        // Lines leaves out what is zero, so the talk bonus shows up only once the merchant has
        // been heard.
        List<(string Text, Colour Colour)> earned = [.. Lines([.. victory.GoldBonuses, new("Victory_TalkBonus", BonusGoldFromAd)])];
        if (victory.ToCome.Gold > 0)
            earned.Add((Texts.Current.Get("Victory_ToCome", Texts.DefaultSheet, Helper.NumberToHuman(victory.ToCome.Gold)), Skin.Ink));
        var isGem = victory is { Diamonds: > 0, Gold: 0 }; // then they are the sum itself
        if (victory.Diamonds > 0 && !isGem)
            earned.Add((Texts.Current.Get("Diamond_Reward", Texts.DefaultSheet, victory.Diamonds), Skin.Ink));

        // Diamonds in place of gold, or a single line without any sum, are enough for the right
        // box.
        var (hasLearnt, hasEarned) = (victory.Experience > 0, victory.Gold > 0 || isGem || earned.Count > 0);
        // The longer list sets the height of both boxes: three lines make 40 + 3 × 13 = 79.
        var sums = hasLearnt || hasEarned ? HeadRoom + (LineHeight * Math.Max(learnt.Count, earned.Count)) : 0;
        var found = victory.Items.Count > 0 ? ItemHeight
            : WasSearched(victory) ? PlainHeight
            : 0;
        var foot = _offer > 0 ? FootRoomWithOffer : FootRoom;
        // With those 79, a find and no offer this is 33 + 79 + 11 + 62 + 53 = 238. Without boxes
        // their gap goes too.
        var height = TitleRoom + sums + (sums > 0 ? Gap : 0) + found + foot;
        var window = place.Add(new WindowFrame(TitleOf(victory), Width, height) { Position = new(0, 1) });
        if (!isBack)
        {
            window.Scale = new(0.8f);
            window.Object.ScaleTo(Vector2.One, 0.25f, Ease.BackOut, realTime: true);
        }

        var seconds = isBack ? 0 : CountSeconds;

        // Y grows upwards from the middle. At a height of 238 the boxes are centred at 119 - 33 -
        // 39.5 = 46.5.
        var y = (height / 2) - TitleRoom - (sums / 2);
        // Two boxes stand 80 to either side, which leaves 9 between them; a single one stays in
        // the middle.
        var aside = hasLearnt && hasEarned ? (InsetWidth - ColumnWidth) / 2 : 0;
        // Below the numbers, or all of them from the edge if one is too long for that.
        var small = new Line { FontSize = Skin.SmallText };
        var isWide = learnt.Concat(earned).Any(line => small.Measure(Markup.Strip(line.Text)) > SumWidth);
        if (hasLearnt)
            AddSum(window, "stat_special", victory.Experience, "Victory_XpForParty", learnt, isWide, new(-aside, y), sums, seconds);
        if (isGem)
            AddSum(window, "icon_diamond", victory.Diamonds, "Victory_DiamondsForParty", earned, isWide, new(aside, y), sums, seconds);
        else if (hasEarned)
            AddSum(window, "icon_gold", victory.Gold + BonusGoldFromAd, "Victory_GoldForParty", earned, isWide, new(aside, y), sums, seconds);
        // The strip sits right on the foot; in the same example its centre is at -119 + 53 + 31 =
        // -35.
        AddFinds(window, victory, (-height / 2) + foot + (found / 2), found, seconds);
        var ok = window.Add(new SimpleButton("Alert_Ok", this, nameof(Close))
        {
            Name = "Continue", Size = new(124, 33), Position = new(0, (-height / 2) + 31),
        });
        ok.Label?.FontSize = Skin.HeadingText;
        if (_offer > 0)
            AddOffer(place, window, ok);
    }

    private static IEnumerable<(string Text, Colour Colour)> Lines(IReadOnlyList<Victory.Bonus> bonuses) => bonuses
        .Where(static bonus => bonus.Value > 0)
        .Select(static bonus => (Texts.Current.Get(bonus.TranslationKey, Texts.DefaultSheet, $"+{Helper.NumberToHuman(bonus.Value)}"), Skin.Good));

    // A number that counts up; where it comes from drops in below.
    private static void AddSum(
        WindowFrame window, string picture, int amount, string key,
        List<(string Text, Colour Colour)> lines, bool isWide, Vector2 place, float height, float seconds)
    {
        var inset = window.Add(Skin.Frame(Skin.Inset, ColumnWidth, height));
        inset.Position = place;
        var top = (height / 2) - 19;
        var textEdge = (-ColumnWidth / 2) + 33;
        inset.Add(new Sprite(picture, new Vector2(24)) { Position = new((-ColumnWidth / 2) + 17, top), Depth = 1 });
        var total = AddText(inset, "", Skin.HeadingText - 1, new(textEdge, top), SumWidth);
        // The total is empty until Count writes it, and stays so for an amount of 0, when only
        // lines have brought the box here. CubicOut doesn't overshoot, so the number doesn't run
        // past the amount on its way.
        if (amount > 0)
            Scene.Current.Tweens.Start(total, seconds, Count, Ease.CubicOut, realTime: true);
        // Wide lines start under the picture and get 141 instead of 111. This holds for both boxes
        // at once, so that they look alike.
        var (lineEdge, lineWidth) = isWide ? ((-ColumnWidth / 2) + 8, ColumnWidth - 10) : (textEdge, SumWidth);
        for (var i = 0; i < lines.Count; i++)
        {
            var line = AddText(inset, lines[i].Text, Skin.SmallText, new(lineEdge, top - 18 - (i * LineHeight)), lineWidth);
            line.Colour = lines[i].Colour;
            // The lines wait until the counting is over and follow each other by 0.08 seconds: the
            // third comes after 0.6 + 0.16 = 0.76. Until then an alpha of 0 hides them.
            var delay = seconds + (i * 0.08f);
            line.Alpha = 0;
            Scene.Current.Tweens.Start(line, DropSeconds, share => line.Alpha = share, realTime: true, delay: delay);
            var home = line.Position;
            line.Position = home + new Vector2(0, 6);
            line.Object.MoveTo(home, DropSeconds, Ease.BackOut, realTime: true, delay: delay);
        }

        void Count(float share) => total.Text = Texts.Current.Get(key, parameters: Helper.NumberToHuman((int)(amount * share)));
    }

    // Else nobody misses a find.
    private static bool WasSearched(Victory victory) => victory switch
    {
        { Note.Length: > 0 } => true,
        { Jingle: VictoryJingle.Quest } => false,
        { Type: VictoryType.Treasure } => victory is { Gold: <= 0, Experience: <= 0, Diamonds: <= 0 },
        _ => true,
    };

    // The boss of a dungeon is what the quest came for.
    private static bool HasRewardToCome(Victory victory) =>
        victory.IsQuestGoalReached || (victory.Jingle == VictoryJingle.Boss && Journey.Current.CurrentPlace is Dungeon { IsQuestDungeon: true });

    private void AddFinds(WindowFrame window, Victory victory, float y, float height, float seconds)
    {
        // What the party came for. Else the best find comes last, like a surprise.
        var promised = Journey.Current.CurrentPlace is { IsDailyDungeonBossRoom: true } ? DungeonDaily.RewardItem : null;
        // False sorts before true. So the promised item leads through the descending order, while
        // those that IsWorth accepts fall behind the rest and are named among the others, unless
        // there is nothing else. Without a promise the first key is the same for all.
        if (victory.Items.OrderByDescending(found => found == promised).ThenBy(GreatMoment.IsWorth).FirstOrDefault() is not { } item)
        {
            if (!WasSearched(victory))
                return;
            var isEnd = QuestBook.Current.CurrentQuest is { FollowUpName: "", HasOption: false };
            var comfort = isEnd ? "Victory_NoItemsYet" : "Victory_NoItemsLater";
            // The victory's own note goes first, then comfort if a reward is still to come, and
            // last the excuse that ShowAsync has drawn. It is drawn there and not here, so that
            // building anew doesn't change it.
            var note = victory.Note.Length > 0 ? victory.Note : Texts.Current.Get(HasRewardToCome(victory) ? comfort : _excuse);
            window.Add(new Line { Text = note, Colour = Skin.SoftInk, Position = new(0, y), Size = new(InsetWidth, 14) });
            return;
        }

        var inset = window.Add(Skin.Frame(Skin.Inset, InsetWidth, height));
        inset.Position = new(0, y);
        var icon = inset.Add(new FramedIcon(item.SpriteName, item.Name, 48) { Position = new((-InsetWidth / 2) + 34, 0) });
        // Starts without width and opens once the first line below the sums has dropped in, after
        // 0.6 + 0.2 = 0.8 seconds.
        icon.Scale = new(0, 1);
        icon.Object.ScaleTo(Vector2.One, FlipSeconds, Ease.BackOut, realTime: true, delay: seconds + DropSeconds);
        var edge = (-InsetWidth / 2) + 73;
        var width = InsetWidth - 82;
        // Nobody is promised more of the first than there is; the others are named below it.
        var alike = victory.Items.Count(found => found == item);
        var name = AddText(inset, alike > 1 ? $"{item.ItemName(1)} × {alike}" : item.ItemName(1), Skin.HeadingText, new(edge, 12), width);
        // The other finds, one entry for each kind with its count; the shown kind is left out, as
        // its number stands beside its name.
        var others = victory.Items.Where(found => found != item).GroupBy(static found => found)
            .Select(static same => same.Key.CountedName(same.Count())).ToList();
        var all = others.Count > 0 ? $"+ {Helper.Listed(others)}" : "";
        // Of several things, all but those of a fight are told of afterwards.
        var notice = victory.Note.Length > 0 || (all.Length > 0 && victory.Type != VictoryType.Battle) ? "" : Bag.Current.NoticeOfStash(victory.Items);
        var news = string.Join('\n', new[] { victory.Note, all, notice }.Where(static line => line.Length > 0));
        // True if neither a note nor other finds need the space. Then the item is described, and a
        // notice of the stash goes along with it.
        if (news == notice && others.Count == 0)
        {
            var about = AddText(inset, "", Skin.BodyText - 0.5f, new(edge, -8), width);
            Describe(about, item, notice);
            // More than two lines would run into the name, so the name moves up from 12 to 17 and
            // the text down by half a unit.
            if (about.PrintedSize.Y > TwoLines)
                (name.Position, about.Position) = (new(edge, 17), new(edge, -8.5f));
            return;
        }

        var text = AddText(inset, news, Skin.BodyText - 0.5f, new(edge, -8), width);
        (text.Size, text.MaxLines, text.Colour) = (new(width, 25), 2, notice.Length > 0 || all.Length > 0 ? Skin.Good : Skin.SoftInk);
    }

    // What it does, wherever it went, and what is fun to read if there is room.
    private static void Describe(Label text, Item item, string notice)
    {
        (text.Size, text.MaxLines, text.Colour) = (text.Size with { Y = 33 }, 3, Skin.SoftInk);
        var about = item.Description ?? item.UseDescription;
        var effect = item is NewCharm ? "" : ItemStatsDisplay.EffectOf(item); // a charm's description says what it gives
        // Two tries: first effect, description and notice together, then only the effect, or the
        // description if there is no effect, with the notice. The notice is in both, so it isn't
        // given up for lack of room. The second try stays even if it doesn't fit.
        foreach (var lines in (string[][])[[effect, about, notice], [effect.Length > 0 ? effect : about, notice]])
        {
            text.Text = string.Join('\n', lines.Where(static line => line.Length > 0).Select(Coloured));
            if (text.Fits)
                return;
        }

        string Coloured(string line)
        {
            if (line == notice)
                return $"[3D6F5C]{line}[-]";
            return line == effect ? $"[32274A]{line}[-]" : line;
        }
    }

    /// <summary>
    /// The pivot is at the middle of the left edge, so place is where the text begins, at half its
    /// height.
    /// </summary>
    private static Line AddText(Sprite inset, string text, float size, Vector2 place, float width) =>
        inset.Add(new Line { Text = text, FontSize = size, Pivot = new(0, 0.5f), Position = place, Size = new(width, size * 1.5f), Depth = 2 });
}
