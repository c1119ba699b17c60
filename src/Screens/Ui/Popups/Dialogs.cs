/*
 * Turns what a caller wants to say into the options of a matching pop-up, opens it, and hands back
 * only an IDialog, so callers needn't know the concrete pop-up. It keeps no state of its own.
 * Options that aren't set here keep their defaults from Popup.Options.
 */
namespace FiveChairs.Screens;

/// <summary>Opens the pop-ups that rules ask for.</summary>
public sealed class Dialogs : IDialogs
{
    public bool IsConsentAwaited => !Legal.IsAccepted;

    /// <summary>
    /// A notice without a picture passes an empty sprite name on, and PopupAlert then shows its
    /// usual sign.
    /// </summary>
    public IDialog Tell(Notice notice) => PopupAlert.Show(new()
    {
        Title = notice.Title, Message = notice.Message, OkButtonText = notice.Button, AlertSpriteName = notice.Picture, Answered = notice.Answered,
    });

    public IDialog Ask(Notice notice) => PopupQuestion.Show(new()
    {
        Title = notice.Title, Message = notice.Message, OkButtonText = notice.Button, Answered = notice.Answered,
        StartsWithNo = notice.StartsWithNo,
    });

    /// <summary>
    /// The list of things decides the window: with one or more they are shown as pages, with none a
    /// plain reward is enough. CancelButton is true by default in these options, so it has to be
    /// switched off here.
    /// </summary>
    public IDialog Reward(Notice notice) => notice.Things.Count > 0
        ? PopupChestItem.Show(new()
        {
            Title = notice.Title, Message = notice.Message, OkButtonText = notice.Button, Answered = notice.Answered,
            ItemList = notice.Things, CancelButton = false,
        })
        : PopupReward.Show(new() { Title = notice.Title, Message = notice.Message, OkButtonText = notice.Button, Answered = notice.Answered });

    public IDialog Prize(Notice notice, Item item) => DailyDungeonPopupReward.Show(new()
    {
        Title = notice.Title, Message = notice.Message, OkButtonText = notice.Button, Answered = notice.Answered,
        Item = item,
    });

    public IDialog ChooseSaves(SaveManager.SaveFileCollection here, SaveManager.SaveFileCollection earlier) => PopupEarlierSaves.Show(here, earlier);

    /// <summary>
    /// Returns no dialog, so the caller learns the outcome only through the callback, as a button
    /// number and the stars.
    /// </summary>
    public void AskForStars(Action<int, int> answered) => PopupThreewayQuestion.Show(new()
    {
        Title = Texts.Current.Get("Popup_Rate_Title"),
        Message = Texts.Current.Get("Popup_Rate_Description"),
        MidButtonText = Texts.Current.Get("Popup_Rate_DonotAsk"),
        OkButtonText = Texts.Current.Get("Popup_Rate_Now"),
        AnsweredThree = answered,
    });

    public void OfferGold() => Helper.ShowGetMoreGoldQuestion("");

    public void OfferDiamonds() => Helper.ShowGetMoreDiamonds();
}
