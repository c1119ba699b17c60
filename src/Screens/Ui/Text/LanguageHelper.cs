/*
 * Puts together the title and text of the questions and alerts about using an item, and returns
 * them through out parameters. The longer QuestionUseItem starts with the words of the short one,
 * swaps the question if the target has to be named, and then adds what the target needs and a
 * sentence for timed buffs. The texts are looked up anew at each call.
 */
namespace FiveChairs.Screens;

/// <summary>Words for questions that several screens ask.</summary>
public static class LanguageHelper
{
    /// <summary>Asks whether one piece of an item shall be used.</summary>
    public static void QuestionUseItem(string itemName, out string title, out string question)
    {
        title = Texts.Current.Get("UseItem_Confirm_Title");
        question = Texts.Current.Get("UseItem_Confirm", Texts.DefaultSheet, Marked(itemName));
    }

    /// <param name="isWasted">It would do nothing for this one, and the question says so.</param>
    public static void QuestionUseItem(Item item, Character target, out string title, out string question, out bool isWasted)
    {
        // The title from here stays; only the question may be replaced below.
        QuestionUseItem(item.ItemName(1), out title, out question);
        isWasted = item.IsWastedOn(target);
        if (isWasted || IsForOne(item))
        {
            // Being wasted comes first: an item for one that would do nothing gets the wasted
            // text.
            var key = isWasted ? "UseItem_Confirm_Wasted" : "UseItem_Confirm_For";
            question = Texts.Current.Get(key, Texts.DefaultSheet, Marked(item.ItemName(1)), target.CharacterName(1));
        }

        // Has to come after the replacement above, which would otherwise drop the added line.
        if (!isWasted && IsForOne(item))
            question += NeedOf(item, target);
        // Added last and also to a wasted item's question, so it follows whichever text was
        // chosen.
        if (item.GetStringAttribute(ItemAttributeType.GrantTimedBuff) is not null)
            question = Texts.Current.Language.Sentences(question, Texts.Current.Get("UseItem_Confirm_Clock"));
    }

    // Nobody spends much on a scratch without knowing.
    private static string NeedOf(Item item, Character target)
    {
        var health = Need(ItemAttributeType.Heal, "[icon_health]", target.HpTarget, target.MaxHP);
        var mana = Need(ItemAttributeType.RecoverMana, "[icon_energy]", target.MpTarget, target.MaxMP);
        // An item that only heals leaves the mana part empty, and TrimEnd removes the two spaces
        // before it. One that gives neither, such as an item for extra experience, adds no line at
        // all.
        return health.Length + mana.Length > 0 ? $"\n{health}  {mana}".TrimEnd() : "";

        string Need(ItemAttributeType gift, string sign, int now, int most) =>
            item.GetIntAttribute(gift) > 0 ? $"{sign} {NumberText.Of(now)}/{NumberText.Of(most)}" : "";
    }

    /// <summary>
    /// An item is for one if it doesn't reach all friends, has range 0 and gives more than 0 of at
    /// least one of the three listed gifts.
    /// </summary>
    private static bool IsForOne(Item item) => !item.ReachesAllFriends && item.GetIntAttribute(ItemAttributeType.Range) == 0
        && Array.Exists([ItemAttributeType.Heal, ItemAttributeType.RecoverMana, ItemAttributeType.ExtraXpWhenUsed], type => item.GetIntAttribute(type) > 0);

    /// <summary>Says that an item only works in battle.</summary>
    public static void AlertItemUseNotPossible(Item item, out string title, out string message) => (title, message) = item.IsResting
        ? (item.ItemName(1), Texts.Current.Get("Item_Rests"))
        : (Texts.Current.Get("UseItem_Confirm_Fail_Not_Battle_Title"), Texts.Current.Get("UseItem_Confirm_Fail_Not_Battle"));

    private static string Marked(string itemName) => $"[449944]{itemName}[-]";
}
