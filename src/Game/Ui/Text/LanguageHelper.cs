namespace FiveChairs.Game;

/// <summary>Words for questions that several screens ask.</summary>
public static class LanguageHelper
{
    /// <summary>Asks whether one piece of an item shall be used.</summary>
    public static void QuestionUseItem(string itemName, out string title, out string question)
    {
        title = Texts.Current.Get("UseItem_Confirm_Title");
        question = Texts.Current.Get("UseItem_Confirm", Texts.DefaultSheet, $"[449944]{itemName}[-]");
    }

    /// <summary>Says that an item only works in battle.</summary>
    public static void AlertItemUseNotPossible(out string title, out string message)
    {
        title = Texts.Current.Get("UseItem_Confirm_Fail_Not_Battle_Title");
        message = Texts.Current.Get("UseItem_Confirm_Fail_Not_Battle");
    }
}
