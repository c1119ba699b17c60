namespace FiveChairs.Screens;

public static class MoneyPrompts
{
    extension(Helper)
    {
        /// <summary>Says that the gold doesn't suffice, for what, and how it is earned. Nobody is sent to pay with diamonds.</summary>
        /// <param name="offersFight">For whoever can't go on without: a fight can begin right here.</param>
        public static PopupQuestion ShowGetMoreGoldQuestion(string message, bool offersFight = false)
        {
            var texts = Texts.Current;
            var master = offersFight && MasterManager.Instance is { CanOfferBattle: true } free ? free : null;
            return PopupQuestion.Show(new()
            {
                Title = texts.Get("GetGoldDialog_Title"),
                Message = message.Length > 0 ? $"{message}\n{texts.Get("GetGoldDialog_Ways")}" : texts.Get("GetGoldDialog_Message_PC"),
                OkButtonText = texts.Get(master is null ? "Alert_Ok" : "GetGoldDialog_Fight_Button"),
                CancelButton = master is not null,
                CancelButtonText = texts.Get("GetGoldDialog_NoButton"),
                Agreed = () => master?.Battle(),
            });
        }

        /// <summary>Says that there are too few; the way to more leads to the stall that tells where they are earned.</summary>
        public static void ShowGetMoreDiamonds() => PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("Mall_Morediamonds_Title"),
            Message = Texts.Current.Get("Mall_Morediamonds_Message"),
            OkButtonText = Texts.Current.Get("Mall_Morediamonds_Button"),
            CancelButtonText = Texts.Current.Get("GetGoldDialog_NoButton"),
            Agreed = static () => OpenMall(true, MallTab.Diamonds),
        });

        /// <summary>Tells of a purchase that failed; an empty message blames the connection.</summary>
        public static void ShowDiamondErrorPopup(string message) => PopupAlert.Show(new()
        {
            Title = Texts.Current.Get("Mall_Store_Error_Title"),
            Message = message.Length > 0 ? message : Texts.Current.Get("Mall_Store_Error_Connection"),
        });

        private static void OpenMall(bool wanted, MallTab tab)
        {
            if (!wanted)
                return;
            if (ScreenHelper.Instance.CurrentPanelState != PanelStates.MallScreen)
                ScreenHelper.Instance.Trigger(PanelStates.MallScreen);
            IMall.Current?.ChangeTab(tab);
        }
    }
}
