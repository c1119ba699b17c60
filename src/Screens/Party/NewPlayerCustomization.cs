/*
 * Gives the creation screen its texts and starting values for a new member at level 1, and leaves
 * price and recruiting to Recruiting, for the chair given at construction.
 */
namespace FiveChairs.Screens;

/// <summary>Somebody new sits down on an empty chair.</summary>
internal sealed class NewPlayerCustomization(int chair) : ICustomization
{
    public PlayerCharacter? Replaced => null;

    public int Level => 1;

    public int Experience => 0;

    public bool ShowDeleteButton => false;

    public string HeadingKey => "NewPlayer_Heading";

    public string ConfirmTitle => "NewPlayer_Confirmation_Title";

    public string ConfirmMessage => "NewPlayer_Confirmation";

    public string ButtonLook => Screens.ButtonLook.Green;

    public bool HasChair => Party.Current.IsFreeChair(chair);

    public int CostOf(PlayerCharacter preview) => Recruiting.NewCharacterCost(preview);

    /// <summary>
    /// The chair is checked before the cost, so one that isn't free shows the locked text whatever
    /// the price; a cost below 1 reads as free.
    /// </summary>
    public string AddButtonText(int cost) => !HasChair ? Texts.Current.Get("NewPlayer_Locked")
        : cost < 1 ? Texts.Current.Get("NewPlayer_Add_Button_Free")
        : Texts.Current.Get("NewPlayer_Add_Button", parameters: Helper.NumberToHuman(cost));

    public PlayerCharacter? ConfirmAddPlayer(Character person, CharacterClass type, CharacterRace race) =>
        Recruiting.Recruit(person, type, race, chair);
}
