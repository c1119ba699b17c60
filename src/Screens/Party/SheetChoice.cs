namespace FiveChairs.Screens;

public static class SheetChoice
{
    extension(Helper)
    {
        /// <summary>The character sheet that suits the machine; in a fight there is no time for the bag.</summary>
        public static PanelStates SheetState =>
            GameManager.IsPC && MasterManager.Instance is not { IsInBattleMode: true } ? PanelStates.PlayerSheetWide : PanelStates.CharacterSheet;

        /// <summary>Whoever isn't in the adventure yet, or sits in the tavern, can still become somebody else.</summary>
        public static bool CanEditSelected =>
            QuestBook.Current.FormingInitialParty || MasterManager.Instance is { LastSelectedChair: >= Constants.MaxPlayerCharacters };
    }
}
