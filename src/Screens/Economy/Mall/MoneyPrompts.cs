namespace FiveChairs.Screens;

public static class MoneyPrompts
{
    extension(Helper)
    {
        /// <summary>
        /// Says that the gold doesn't suffice, and for what; offers the way to more: to the merchant, or, for whoever can't pay him
        /// either, to the monsters of this place.
        /// </summary>
        public static PopupQuestion ShowGetMoreGoldQuestion(string message)
        {
            if (!GoldExchange.CanBuyAny && MasterManager.Instance is { CanOfferBattle: true } master)
                return OfferBattle(master);
            var isForSale = GoldExchange.CanBuyAny && IMall.Current?.Has(MallTab.Gold) != false; // there is no mall before its first visit
            var offer = Texts.Current.Get(isForSale ? "Mall_Moregold_Title" : "GetGoldDialog_Message_PC");
            return PopupQuestion.Show(new()
            {
                Title = Texts.Current.Get("GetGoldDialog_Title"),
                Message = message.Length > 0 && isForSale ? $"{message}\n{offer}" : offer,
                OkButtonText = Texts.Current.Get(isForSale ? "Mall_Moregold_Button" : "Alert_Ok"),
                CancelButton = isForSale,
                CancelButtonText = Texts.Current.Get("GetGoldDialog_NoButton"),
                Answered = yes => OpenMall(yes && isForSale, MallTab.Gold),
            });
        }

        private static PopupQuestion OfferBattle(MasterManager master) => PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("GetGoldDialog_Title"),
            Message = Texts.Current.Get("GetGoldDialog_Message_PC"),
            OkButtonText = Texts.Current.Get("GetGoldDialog_Fight_Button"),
            CancelButtonText = Texts.Current.Get("GetGoldDialog_NoButton"),
            Agreed = master.Battle,
        });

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
