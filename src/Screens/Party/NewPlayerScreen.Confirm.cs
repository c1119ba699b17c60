/*
 * Carries out the confirm and delete buttons of the creation screen. Each method closes an open
 * list, checks whether the step is possible at all, and then shows a question; the work is done in
 * its answer, which comes later and so checks again that the screen is still at the same task.
 * After a yes the screen closes, and a member who was added or changed moves to the seat.
 */
namespace FiveChairs.Screens;

// What the buttons below the portrait do; each asks first.
public sealed partial class NewPlayerScreen
{
    private const float ArriveSeconds = 0.3f;

    public void AddSelectedPlayer()
    {
        // Comes before the fields are read: closing the list puts a choice that was only looked at
        // back, so the question is about what was really chosen.
        CloseMenu();
        if (_custom is not { } custom || _person is not { } person || _class is not { } type || _race is not { } race)
            return;
        if (custom is NewPlayerCustomization { HasChair: false })
        {
            Tell("NewPlayer_Title", "NewPlayer_LockedDescription");
            return;
        }

        // Priced from a new preview in the same way as UpdateButton does for the text on the
        // button.
        var cost = custom.CostOf(Recruiting.Preview(person, type, race, custom.Level, custom.Experience));
        if (!Purse.Current.CanAfford(cost))
        {
            Helper.ShowGetMoreGoldQuestion(Texts.Current.Get("NewPlayer_OutOfGold"));
            return;
        }

        var language = Texts.Current.Language;
        // The answer uses the person, class and race captured here, the ones the question names.
        // Comparing custom by reference is enough to spot an old question, since Deactivated
        // clears the field and Begin makes a new object each time.
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get(custom.ConfirmTitle),
            Message = Texts.Current.Get(custom.ConfirmMessage)
                .Replace("[player]", Highlighted(person.CharacterName(1)), StringComparison.Ordinal)
                .Replace("[race]", Highlighted(language.AfterComma(race.NameOf(person))), StringComparison.Ordinal)
                .Replace("[class]", Highlighted(language.AfterComma(type.NameOf(person))), StringComparison.Ordinal)
                + (custom is NewPlayerCustomization && custom.Level < Party.Current.LevelAvg ? $"\n[5B3430]{Texts.Current.Get("NewPlayer_Beginner")}[-]" : "")
                + WarningOf(type, custom.Replaced),
            StartsWithNo = custom.Replaced is not null || Purse.Current.IsNearlyAll(cost), // whoever sat there is gone, or the gold
            Answered = yes =>
            {
                // The screen may have closed behind the question.
                if (!yes || _custom != custom || custom.ConfirmAddPlayer(person, type, race) is not { } member)
                    return;
                // Must come before Close, which keeps the choice of a new member for next time as
                // long as this is set. Once he is seated, the next one starts fresh.
                _isChosen = false;
                Close();
                Arrive(member, isNew: custom is NewPlayerCustomization);
            },
        });
    }

    /// <summary>Sends the member home that the screen would change.</summary>
    public void DeleteCharacter()
    {
        CloseMenu();
        if (_custom is not { ShowDeleteButton: true, Replaced: { } member } custom)
            return;
        if (!Recruiting.CanDismiss)
        {
            Tell("Tavern_Min_Title", "Tavern_Min");
            return;
        }

        var who = Highlighted(Helper.Listed([member.CharacterName(1), Texts.Current.Language.AfterComma(member.CharacterClass.NameOf(member))]));
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("Tavern_ConfirmDelete_Title"),
            Message = Texts.Current.Get("Tavern_ConfirmDelete", parameters: who),
            IsCareful = true,
            Answered = yes =>
            {
                // Asked a second time, because the party may have changed while the question stood
                // open.
                if (!yes || _custom != custom || !Recruiting.CanDismiss)
                    return;
                Close(); // first: a full bag has something to tell
                ScreenHelper.Instance.Trigger(PanelStates.Back); // its sheet goes as well
                Recruiting.Dismiss(member);
            },
        });
    }

    private static string WarningOf(CharacterClass type, PlayerCharacter? replaced)
    {
        // Names the healers that Recruiting finds missing with this class, leaving the replaced
        // member to it as well; an empty list adds nothing to the message, not even the line
        // break.
        var healers = Recruiting.HealersMissingWith(type, replaced).ConvertAll(static healer => Highlighted(healer.TranslatedClassName));
        return healers.Count == 0 ? "" : "\n" + Texts.Current.Get("NewPlayer_NoHealer", parameters: Helper.Listed(healers));
    }

    private static string Highlighted(string text) => $"[3D6F5C]{text}[-]";

    private static void Tell(string title, string message) =>
        PopupAlert.Show(new() { Title = Texts.Current.Get(title), Message = Texts.Current.Get(message) });

    // The friend comes in from below, and speaks once he sits: the balloon stands over his hat.
    private static void Arrive(PlayerCharacter member, bool isNew)
    {
        // A member who isn't in the scene is neither moved nor greeted.
        if (!member.IsActiveInScene)
            return;
        member.Position = Room.BelowWindow;
        // The greeting hangs on the landing, so it comes after the 0.3 seconds of the move; a
        // changed member lands without one.
        member.Object.MoveTo(PlayerCharacter.SeatPlace, ArriveSeconds, Ease.BackOut).Landed = isNew ? () => Recruiting.Greet(member) : null;
    }
}
