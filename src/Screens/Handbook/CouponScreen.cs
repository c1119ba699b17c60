/*
 * Shows a window with a text field and hands the word typed there to Coupon.RedeemCode. Wake
 * builds the window, and Activated resets it for each visit. The button and the field's Submitted
 * event both lead to HandIn, which closes the screen when a gift is given and otherwise puts the
 * reason into the answer line.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Takes the words that the magazine prints.</summary>
public sealed class CouponScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-RedeemCode", ScreenList.SettingsDepth, static () => [new CouponScreen()], PanelStates.RedeemCode)
    {
        KeepsOthers = true,
        IsPopUp = true,
        Pauses = true,
        Holds = HeldTalk.All,
    };

    private static readonly Vector2 WindowSize = new(290, 158);

    private readonly Line _answer = new("Coupon_Message")
    {
        FontSize = Skin.ButtonText, MaxLines = 0, Position = new(0, 32), Size = new(WindowSize.X - 50, 42),
    };
    private readonly SceneObject _root = new("Coupon");
    private TextInput? _field;

    public override void Wake()
    {
        Add(new Shade());
        Object.Add(_root);
        var window = _root.Add(new WindowFrame("Coupon_Title", WindowSize.X, WindowSize.Y, this, nameof(Close)));
        window.Add(_answer);
        _field = window.Add(new TextInput(new(170, 24), Skin.TitleText, frame: Skin.Inset)
        {
            Position = new(0, -7), Colour = Skin.Ink, MaxLength = Coupon.MaxLength,
        });
        _field.Submitted += _ => HandIn();
        _field.GivenUp += Close;
        // The button finds its handler by name; nameof keeps the two together when the method is
        // renamed.
        window.Add(new SimpleButton("Coupon_HandIn", this, nameof(HandIn)) { Size = Skin.WideButton, Position = new(0, -46) });
    }

    public override void Activated()
    {
        base.Activated();
        // Close only makes the screen inactive, so the word and the answer of the last visit would
        // still stand here.
        _answer.ShowText("Coupon_Message");
        _field?.Text = "";
        _field?.Write();
        WindowOpening.Open(_root);
    }

    public override void Close()
    {
        GoBack();
        Active = false;
    }

    public void HandIn()
    {
        // An empty field, or one not built yet, redeems nothing and leaves the answer line as it
        // was.
        if (_field is not { Text.Length: > 0 } field)
        {
            _field?.Write();
            return;
        }

        switch (Coupon.RedeemCode(field.Text))
        {
            case Coupon.Answer.Given:
                Close();
                break;
            // A used word, or one that needs a campaign, was understood, so only the message
            // changes. An unknown one also puts the player back to writing, to try again.
            case Coupon.Answer.Used:
                _answer.ShowText("Coupon_Used");
                break;
            case Coupon.Answer.NeedsCampaign:
                _answer.ShowText("Coupon_NoBag");
                break;
            default:
                _answer.ShowText("Coupon_Unknown");
                field.Write();
                break;
        }
    }

    /// <summary>What one word brings.</summary>
    [Setup("coupon-given")]
    private static void ShowGift()
    {
        // The party has to sit before the word is handed in, since without a campaign the answer
        // can be NeedsCampaign and no gift would show.
        BattleSetups.SeatParty("Place_BigTown", level: 3);
        GameManager.Instance.DelayedAction(static () => Coupon.RedeemCode("THREELEGS"), 1.5f);
    }

    [Setup("coupon")]
    private static void Show() => MagazineScreen.Show(static () => MasterManager.Instance?.RedeemCode());
}
