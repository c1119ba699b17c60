using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One thing that the game master offers: a token with a sign and its name.</summary>
public sealed class MasterMenuButton : SimpleButton
{
    // What stands in the room beside the table stays in sight. A longer row still fits the window.
    public static readonly Vector2 TokenSize = new(Math.Min(49, (Units.Width / MasterMainMenu.Columns.Count) - MasterMainMenu.Gap), 38);

    private const float SignSize = 24;
    private const float NameHeight = 10;
    private const float BeatSeconds = 0.7f;

    private static readonly Vector2 Beat = new(0.08f);

    private static readonly Vector2 RiskPlate = new(38, 12);

    private readonly Sprite _sign;
    private readonly Sprite _snow = new("ui-snow") { Name = "Snow", Position = new(0, TokenSize.Y / 2), Active = false };
    private readonly Sprite _risk = Skin.Frame(Skin.DarkPanel, RiskPlate.X, RiskPlate.Y);
    private readonly Line _riskText = new() { FontSize = Skin.SmallText, Colour = Skin.Paper, Depth = 4 };

    /// <param name="method">Of the game master.</param>
    public MasterMenuButton(MasterOffer offer, string captionKey, string method)
        : base(captionKey)
    {
        (Offer, Name, Handler) = (offer, $"Button-{offer}", method);
        Look = ButtonLook.Brown;
        Size = TokenSize;
        Add(_snow);
        _sign = Add(new Sprite($"master_{offer.ToString().ToLowerInvariant()}", new Vector2(SignSize)) { Name = "Sign", Depth = 1, Position = new(0, 6.8f) });
        (_risk.Name, _risk.Position, _risk.Depth, _risk.Active) = ("Risk", (TokenSize / 2) - new Vector2(RiskPlate.X / 2, 3), 3, false);
        Add(_risk).Add(_riskText);
        Object.Attach(new Hint(() => _risk.Active ? ("", Texts.Current.Get("Rest_Risk", Texts.DefaultSheet, _riskText.Text)) : ("", "")));
        if (Label is not { } caption)
            return;
        (caption.FontSize, caption.MaxLines, caption.Depth) = (Skin.SmallText, 1, 2); // accents reach up to the sign
        (caption.Size, caption.Position) = (new(TokenSize.X - 4, NameHeight), new(0, -11)); // the button has just centred it
    }

    public MasterOffer Offer { get; }

    /// <summary>This leads on with the current quest.</summary>
    public bool Highlight { get; set; }

    /// <summary>How likely it is, from 0 to 1, that the party is attacked meanwhile; none where nobody would.</summary>
    public float? Risk
    {
        set
        {
            _risk.Active = value is not null;
            _riskText.Text = $"[icon_damage] {Texts.Current.Language.Percent($"{MathF.Round(value * 100 ?? 0)}")}";
        }
    }

    private string Handler { get; }

    public override void Wake()
    {
        base.Wake();
        SetClickDelegate(Handler, MasterManager.Instance!); // the menu is his
    }

    public override void Activated()
    {
        Look = Highlight ? ButtonLook.Yellow : ButtonLook.Brown;
        (_snow.Active, _snow.FlipX) = (ISeasonalEvents.ChristmasActive, Dice.Looks.Next(0, 2) == 1);
        if (Highlight)
            Run(Beckon());
    }

    public override void Deactivated()
    {
        base.Deactivated();
        _sign.Object.StopTweens();
        _sign.Scale = Vector2.One;
    }

    private IEnumerator<Wait> Beckon()
    {
        while (true)
        {
            _sign.Object.PunchScale(Beat, BeatSeconds);
            yield return Wait.Seconds(2 * BeatSeconds);
        }
    }
}
