/*
 * Fills the scroll list with one row per usable kind of item in the bag, and settles which rows
 * can be pressed. BuildRows clears the old rows, asks CanUse and IsUseless about the items, and
 * notes the pressable ones in _items under their row number, which SelectItem later looks up.
 * Explanation writes the small line beneath a name. The answers depend on _user and on whether a
 * fight is on, so _user must be set before the rows are built.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The list of consumables; what is no use now stays in it, dimmed.
public sealed partial class PlayerUseItemScreen
{
    private const float CountWidth = 24;

    private void BuildRows()
    {
        if (_list is null)
            return;
        _list.Content.DestroyAllChildren();
        _items.Clear();
        var width = _list.ViewSize.X - 12;
        var row = 0;
        // What helps now comes first. In a fight each keeps its place from turn to turn.
        var things = Bag.Current.ItemInventory.Where(static held => held.Key.ItemType == ItemType.Usable).OrderBy(held => !IsInBattle && !CanUse(held.Key));
        // False sorts before true and OrderBy is stable: in a fight every key is false, so the
        // bag's own order stands.
        foreach (var (item, count) in things)
        {
            var line = new ListRow(width, item.SpriteName, RowHeight) { Name = $"Item {item.Name}", Position = new(-5, -row * RowStep) };
            line.Icon?.Thing = item.Name;
            _list.Content.Add(line);
            line.Caption.Text = item.ItemName(1);
            line.Caption.Position += new Vector2(0, 7);
            line.Detail.Text = $"×{count}";
            line.Detail.Position += new Vector2(0, 7);
            var explanation = line.Add(Explanation(item, line.Caption, (width / 2) - line.Caption.Position.X - 6));
            if (CanUse(item))
            {
                // Rows that cannot be pressed are counted too, so the numbers in _items may have
                // gaps.
                _items[row] = item;
                line.Button.SetClickDelegate(nameof(SelectItem), this, row);
                if (IsUseless(item))
                    Dim(line); // aiming it tells why
            }
            else
            {
                line.Button.IsEnabled = false;
                Dim(line);
                // This comes after Dim, which would fade the explanation with the rest of the row.
                if (item.IsResting || IsForFights(item))
                    explanation.Alpha = 1; // it says why
            }

            row++;
        }

        LeadRound([.. _list.Content.AllBelow<ListRow>().Select(static line => line.Button).Where(static button => button.IsEnabled)]);
        _list.Reset();
    }

    // What is thrown stands last: one step up from the first.
    private static void LeadRound(List<SimpleButton> rows)
    {
        if (rows.Count < 2)
            return;
        rows[0].Object.Attach(new FocusWay { Up = rows[^1] });
        rows[^1].Object.Attach(new FocusWay { Down = rows[0] });
    }

    private static void Dim(ListRow line)
    {
        line.Icon?.IsGrey = true;
        foreach (var part in line.Object.AllBelow<Widget>())
            part.Alpha = 0.5f;
    }

    /// <summary>
    /// Places itself by the caption, so the caption must have been moved to its final height before
    /// the call.
    /// </summary>
    private Line Explanation(Item item, Label caption, float width)
    {
        // In a fight the effect matters more than the joke.
        var effect = item.EffectFor(_user);
        var words = (effect.Length > 0 ? effect : item.Description ?? "").Replace("\n", " · ", StringComparison.Ordinal);
        if (item.IsResting)
            words = Texts.Current.Get("Item_Rests");
        else if (IsForFights(item))
            words = Texts.Current.Get("Item_OnlyInFights", parameters: words);
        // Whoever is to get it sees all of it while aiming.
        var text = new Line
        {
            Text = words, FontSize = Skin.SmallText, Fit = TextFit.Ellipsis, Colour = Skin.SoftInk,
            Pivot = new(0, 0.5f), Position = caption.Position - new Vector2(0, 13), Size = new(width, 12),
        };
        if (!text.Fits)
        {
            // Too long for one line: the caption goes up 3.5 and the text gets two lines, 12 below
            // where the caption was, and leaves 24 of its width to the count.
            caption.Position += new Vector2(0, 3.5f);
            (text.Position, text.Size, text.MaxLines) = (caption.Position - new Vector2(0, 15.5f), new(width - CountWidth, 21), 2);
        }

        return text;
    }

    /// <summary>
    /// In a fight a raising item needs somebody dead. Outside, the user is the one treated: a dead
    /// user can take only what raises, a living one only what does not.
    /// </summary>
    private bool CanUse(Item item)
    {
        var raises = item.GetIntAttribute(ItemAttributeType.Resurrect) > 0;
        if (IsInBattle)
            return item.UsableInsideBattle && (!raises || Party.Current.DeadPlayers() > 0);
        if (item.GetBoolAttribute(ItemAttributeType.DungeonCamping) && Journey.Current.CurrentPlace is not { IsDungeon: true })
            return false;
        return item.UsableOutsideBattle && _user is { } user && user.IsDead == raises;
    }

    private static bool IsForFights(Item item) => !IsInBattle && !item.UsableOutsideBattle;

    /// <summary>
    /// Such a row is dimmed but can still be pressed, unlike one that fails CanUse.
    /// </summary>
    private static bool IsUseless(Item item) => IsInBattle
        && (PlayerChooseTarget.LosesFight(item) || PlayerChooseTarget.RaisesNobody(item)
            || MonsterManager.Current.GetAllMonsters(includingDead: false).TrueForAll(item.ChangesNothingFor));
}
