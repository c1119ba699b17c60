using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The party's dice, one before each chair, and the single die for the road. It shows itself for a roll and goes away again.</summary>
public sealed partial class RollPartyDicesScreen : Component, IPartyDice
{
    public static ScreenRow Row => new(PanelName, Depth, static () => [ScreenRow.Provide<IPartyDice, RollPartyDicesScreen>(new())]) { ShowsItself = true };

    public const string PanelName = "Panel-RollPartyDices";

    /// <summary>Above portraits and windows, below dialogs.</summary>
    public const int Depth = 66;

    private const float PartyDieSize = 1.65f;
    private const float SingleDieSize = 2.2f;
    private const float DieDistance = 106;
    private const float TableHeight = -13;

    private static readonly Vector2 TableMiddle = new(0, 10);

    private readonly SceneObject _partyDiceHolder = new("Party");
    private readonly DiceHelper _genericDice = new(SingleDieSize) { Name = "Single die" };
    private readonly List<DiceHelper> _dices = [];
    private AttributeRollType _rollType;
    private bool _holdsInput;

    /// <summary>A die lies still, its bonus counted: which, and whether it succeeded.</summary>
    public event Action<DiceHelper, bool>? DiceRolled;

    public override void Wake()
    {
        Object.Add(_partyDiceHolder);
        for (var chair = 0; chair < Constants.MaxPlayerCharacters; chair++)
        {
            var die = new DiceHelper(PartyDieSize) { Name = $"Die {chair + 1}", Position = new((chair - 2) * DieDistance, TableHeight + (chair % 2 * 4)) };
            _dices.Add(_partyDiceHolder.Add(die));
        }

        Add(_genericDice);
    }

    private static GameManager Session => GameManager.Instance;

    public override void Activated() => ScreenHelper.Instance.StateChanged += LeaveWithCampaign;

    public override void Deactivated()
    {
        ScreenHelper.Instance.StateChanged -= LeaveWithCampaign;
        HoldInput(false); // however the roll ended
    }

    public IEnumerator<Wait> RollPartyDices(
        AttributeRollType rollType, int[]? rollBonuses, float singleDieDuration, bool useLabelEffects, Action<IReadOnlyList<bool>> rolled, bool isDungeonTrap = false)
    {
        Show(rollType);
        // On the panel itself: the dice come to rest even when whoever asked for them is gone.
        yield return Run(RollParty(rollBonuses, new(singleDieDuration, useLabelEffects, isDungeonTrap), rolled));
    }

    public IEnumerator<Wait> RollPartyDicesDamageWhenFailed(AttributeRollType rollType, int[] rollBonuses, float singleDieDuration, bool useLabelEffects)
    {
        Show(rollType);
        yield return Run(RollAndStrike(rollBonuses, new(singleDieDuration, useLabelEffects, IsDungeonTrap: false)));
    }

    /// <summary>One neutral die. The routine ends when it lies still; the die goes away by itself.</summary>
    /// <param name="targetNumber">The lowest number that succeeds.</param>
    /// <param name="rolled">Told what it shows in the end, whether or not that succeeds.</param>
    /// <param name="place">Where it falls, if not in the middle of the table; whoever says so shows there, too, what its numbers mean.</param>
    public IEnumerator<Wait> RollSingleDie(
        int targetNumber, int rollBonus, float rollAnimDuration, float totalTimeVisible, Action<int> rolled, Vector2? place = null)
    {
        Active = true;
        _rollType = AttributeRollType.GenericOneDie;
        (_partyDiceHolder.Active, _genericDice.Active) = (false, true);
        _genericDice.Position = place ?? TableMiddle;
        _genericDice.Setup(DieLook.Of(_rollType), targetNumber, showsRange: place is null);
        _genericDice.Spin();
        yield return Run(RollDie(_genericDice, null, rollBonus, new(rollAnimDuration, false, false), (value, _) => rolled(value)));
        Run(CloseAfter(totalTimeVisible - rollAnimDuration));
    }

    public void Close() => Active = false;

    private void Show(AttributeRollType rollType)
    {
        StopAll(); // a single die may still lie there
        Active = true;
        _rollType = rollType;
        (_partyDiceHolder.Active, _genericDice.Active) = (true, false);
        for (var chair = 0; chair < _dices.Count; chair++)
        {
            if (Party.Current.Players[chair] is { IsDead: false } member)
                _dices[chair].Setup(DieLook.Of(rollType), 20 - TotalOf(member, rollType));
            else
                _dices[chair].Active = false;
        }

        HoldInput(true);
        foreach (var die in _dices.Where(static die => die.Active))
            die.Spin();
    }

    private static int TotalOf(PlayerCharacter member, AttributeRollType rollType) => rollType switch
    {
        AttributeRollType.Body => member.BodyTotal,
        AttributeRollType.Senses => member.SensesTotal,
        AttributeRollType.Mind => member.MindTotal,
        _ => 0,
    };

    private void HoldInput(bool hold)
    {
        if (_holdsInput == hold || (hold && !InputManager.InputEnabled))
            return; // a scene that plays by itself holds it already
        _holdsInput = hold;
        InputManager.EnableInput(!hold);
    }

    private void LeaveWithCampaign(PanelStates next)
    {
        if (next == PanelStates.MainMenu)
            Close();
    }

    private IEnumerator<Wait> CloseAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        Close();
    }
}
