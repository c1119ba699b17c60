namespace FiveChairs.Game;

/// <summary>Tells the player something, or asks. Texts are ready to show.</summary>
public interface IDialogs
{
    /// <summary>None in games without screens, such as simulations.</summary>
    static IDialogs? Current => Scene.Current.Find<IDialogs>();

    IDialog Tell(Notice notice);

    /// <summary>For yes or no.</summary>
    IDialog Ask(Notice notice);

    /// <summary>Tells of something good.</summary>
    IDialog Reward(Notice notice);

    /// <summary>Shows what there is to win.</summary>
    IDialog Prize(Notice notice, Item item);

    /// <summary>An earlier installation left saves as well: yes takes them, no keeps those here.</summary>
    IDialog ChooseSaves(SaveManager.SaveFileCollection here, SaveManager.SaveFileCollection earlier);

    /// <param name="answered">Called with the button (1 rates now, 2 never asks again) and the stars.</param>
    void AskForStars(Action<int, int> answered);

    /// <summary>The player hasn't accepted the terms yet.</summary>
    bool IsConsentAwaited { get; }

    /// <summary>Says that the gold doesn't suffice, and offers the way to more.</summary>
    void OfferGold();

    /// <summary>The same for diamonds.</summary>
    void OfferDiamonds();
}

/// <summary>What a dialog says.</summary>
public sealed record Notice(string Title, string Message)
{
    /// <summary>What its button says; empty for the usual word.</summary>
    public string Button { get; init; } = "";

    /// <summary>Instead of the usual sign.</summary>
    public string Picture { get; init; } = "";

    /// <summary>What a reward consists of, to be seen with all that it does.</summary>
    public IReadOnlyList<(Item Item, int HowMany)> Things { get; init; } = [];

    /// <summary>"No" has the focus: whoever keeps pressing a key agrees to nothing.</summary>
    public bool StartsWithNo { get; init; }

    /// <summary>Called with the answer.</summary>
    public Action<bool>? Answered { get; init; }
}

/// <summary>One that is open, or was: <c>yield return Wait.For(dialog.Result)</c>, then read its data.</summary>
public interface IDialog : IMortal
{
    AsyncValue<bool> Result { get; }

    /// <summary>Answers in the player's place.</summary>
    void ButtonPressed(bool ok);
}
