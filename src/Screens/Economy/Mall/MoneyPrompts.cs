namespace FiveChairs.Screens;

public static class MoneyPrompts
{
    extension(Helper)
    {
        /// <summary>Says that the gold doesn't suffice, for what, and how it is earned. Nobody is sent to pay with diamonds.</summary>
        /// <param name="offersFight">For whoever can't go on without: a fight can begin right here.</param>
        /// <param name="free">The same without gold, where there is such a way.</param>
        public static void ShowGetMoreGoldQuestion(string message, bool offersFight = false, Popup.Way? free = null)
        {
            var texts = Texts.Current;
            var title = texts.Get("GetGoldDialog_Title");
            message = message.Length > 0 ? $"{message}\n{texts.Get("GetGoldDialog_Ways")}" : texts.Get("GetGoldDialog_Message_PC");
            List<Popup.Way> ways = free is null ? [] : [free];
            if (offersFight && MasterManager.Instance is { CanOfferBattle: true } master)
                ways.Add(new(texts.Get("GetGoldDialog_Fight_Button"), ButtonLook.Green, master.Battle));
            if (ways.Count > 0)
                PopupWays.Show(new() { Title = title, Message = message, Ways = ways });
            else
                PopupAlert.Show(new() { Title = title, Message = message });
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
