/*
 * Answers for a customization that rebuilds an existing member: level, experience and price come
 * from that member, and confirming hands the new choices to Recruiting.Rebuild.
 */
namespace FiveChairs.Screens;

/// <summary>A member becomes somebody else.</summary>
internal sealed class ResetPlayerCustomization(PlayerCharacter member) : ICustomization
{
    public PlayerCharacter? Replaced => member;

    public int Level => member.Level;

    public int Experience => member.Experience;

    public bool ShowDeleteButton => !QuestBook.Current.FormingInitialParty;

    public string HeadingKey => "ResetPlayer_Heading";

    public string ConfirmTitle => "ResetPlayer_ConfirmResetingPlayer_Title";

    public string ConfirmMessage => "ResetPlayer_ConfirmResetingPlayer";

    /// <summary>
    /// Qualified because the property's own name hides the type here.
    /// </summary>
    public string ButtonLook => Screens.ButtonLook.Yellow;

    /// <summary>
    /// The price depends on the member being replaced, whatever the preview shows.
    /// </summary>
    public int CostOf(PlayerCharacter preview) => Recruiting.ResetCost(member);

    /// <summary>While the first party forms it costs nothing, and the caption ends before the price.</summary>
    public string AddButtonText(int cost)
    {
        var text = Texts.Current.Get("NewPlayer_Reset_Button", parameters: Helper.PriceOnButton(cost));
        // Cuts at the first bracket, then drops a written-out backslash and n: "Change\n[x] 50"
        // becomes "Change".
        return QuestBook.Current.FormingInitialParty ? text.Split('[')[0].Replace("\\n", "", StringComparison.Ordinal).Trim() : text;
    }

    public PlayerCharacter? ConfirmAddPlayer(Character person, CharacterClass type, CharacterRace race) =>
        Recruiting.Rebuild(member, person, type, race);
}
