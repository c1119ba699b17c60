namespace FiveChairs.Screens;

public sealed partial class ScreenHelper
{
    /// <summary>For the key that leads out of everything: a scene comes before the campaign.</summary>
    public void AskToLeave()
    {
        if (CutsceneManager.Instance?.AskToSkip() == true)
            return;
        if (Scene.Current.Find<ITimedBuffView>() is TimedBuffHud { IsDescriptionOpen: true })
            return; // the key closes that
        ShowQuitConfirmation(quitGame: false);
    }

    /// <summary>Asks whether to leave: the program, or the campaign for the main menu.</summary>
    public void ShowQuitConfirmation(bool quitGame, Action<bool>? resultCallback = null)
    {
        var what = quitGame ? "System_Quit" : "System_QuitToMenu";
        var message = what + "_Message";
        if (!GameManager.Instance.IsInCutScene && BattleManager.Instance is { IsUndecided: true } fight)
            message = fight.IsAwaited ? "System_QuitFight_Awaited" : "System_QuitFight_Message";
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get(what + "_Title"),
            Message = Texts.Current.Get(message),
            IsCareful = true,
            Answered = yes =>
            {
                resultCallback?.Invoke(yes);
                if (!yes)
                    return;
                if (quitGame && GameManager.CanQuit)
                    Helper.QuitGame();
                else
                    MasterManager.Instance?.SaveAndExit();
            },
        });
    }

    /// <summary>Asks before something is bought for diamonds.</summary>
    /// <param name="replacePrice">Shown in place of a price in diamonds.</param>
    public void ShowPurchaseConfirmation(string productName, int productPrice, Action<bool> callback, string? replacePrice = null) =>
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("System_Confirm"),
            Message = Texts.Current.Get("Enchanter_BuyItem")
                .Replace("[item]", productName, StringComparison.Ordinal)
                .Replace("[X]", replacePrice ?? $"[shop_currency_diamond_small] {Helper.NumberToHuman(productPrice)}", StringComparison.Ordinal),
            OkButtonText = Texts.Current.Get("System_Accept_Button"),
            CancelButtonText = Texts.Current.Get("ResetPlayer_Cancel"),
            StartsWithNo = true,
            Answered = callback,
        });
}
