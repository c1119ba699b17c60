namespace FiveChairs.Screens;

public abstract partial class Popup
{
    /// <summary>What a dialog says and does. Texts are ready to show; an empty caption means the usual one.</summary>
    public abstract class Options
    {
        public string Title { get; set; } = "";

        public string Message { get; set; } = "";

        /// <summary>Called with the answer.</summary>
        public Action<bool>? Answered { get; set; }

        /// <summary>Called after a yes.</summary>
        public Action? Agreed { get; set; }

        /// <summary>Without it the dialog stays after its answer, until its caller destroys it.</summary>
        public bool DestroySelf { get; set; } = true;

        /// <summary>A press beside the window answers no.</summary>
        public bool AcceptBackgroundClicks { get; set; } = true;

        /// <summary>"No" does something, too: who closes the window otherwise hasn't answered.</summary>
        public bool NeedsAnswer { get; set; }

        public bool DarkenBackground { get; set; } = true;

        /// <summary>More room, and only the dialog's buttons answer it.</summary>
        public bool LargePanel { get; set; }

        public int? OverrideDepth { get; set; }

        /// <summary>"Yes" loses something for good, so "no" has the focus.</summary>
        public bool IsCareful { get; set; }

        /// <summary>"No" has the focus, though nothing would be lost: whoever keeps pressing the key buys nothing by accident.</summary>
        public bool StartsWithNo { get; set; }

        /// <summary>The party has enough for what "yes" pays.</summary>
        public bool IsAffordable { get; set; } = true;
    }

    /// <summary>With one or two buttons below the text.</summary>
    public abstract class ButtonOptions : Options
    {
        public bool OkButton { get; set; } = true;

        public string OkButtonText { get; set; } = "";
    }

    public sealed class AlertOptions : ButtonOptions
    {
        /// <summary>Instead of the usual sign.</summary>
        public string AlertSpriteName { get; set; } = "";

        /// <summary>An item to show; it takes the sign's place.</summary>
        public string ItemSpriteName { get; set; } = "";
    }

    public class QuestionOptions : ButtonOptions
    {
        public string Subtitle { get; set; } = "";

        public bool CancelButton { get; set; } = true;

        public string CancelButtonText { get; set; } = "";
    }

    public sealed class NewGameQuestionOptions : QuestionOptions
    {
        /// <summary>The campaign slot to begin again.</summary>
        public int SelectedSave { get; set; }
    }

    /// <summary>Something the party got.</summary>
    public sealed class BundleOptions : QuestionOptions
    {
        public IReadOnlyList<(Item Item, int HowMany)> ItemList { get; set; } = [];

        public IReadOnlyList<Goodie> FurnitureList { get; set; } = [];

        public IReadOnlyList<TimedGlobalBuff> Buffs { get; set; } = [];
    }

    /// <summary>A question about a bundle, with its picture and, if it is for sale, its price.</summary>
    public sealed class QuestionItemBundleOptions : QuestionOptions
    {
        public string BundleId { get; set; } = "";
    }

    public sealed class QuestionThreewayOptions : ButtonOptions
    {
        public string MidButtonText { get; set; } = "";

        /// <summary>Asks to share the game, not to rate it.</summary>
        public bool Share { get; set; }

        /// <summary>Called with the button (1 is OK, 2 the middle one) and the stars.</summary>
        public Action<int, int>? AnsweredThree { get; set; }
    }

    /// <summary>One of several answers, and what it does.</summary>
    public sealed record Way(string Caption, string Look, Action Take);

    public sealed class WaysOptions : Options
    {
        public required IReadOnlyList<Way> Ways { get; init; }
    }

    public sealed class OptionsWithCallback : ButtonOptions
    {
        /// <summary>What the captured key is for.</summary>
        public string Category { get; set; } = "";

        /// <summary>Called with the key and the category.</summary>
        public Action<Key, string>? KeyPressed { get; set; }

        /// <summary>Called with the pad's button, where one is asked for.</summary>
        public Action<PadControl>? ControlPressed { get; set; }
    }

    public sealed class SkillDescriptionOptions : Options
    {
        public string DescriptionTitle { get; set; } = "";

        public string Description { get; set; } = "";
    }
}
