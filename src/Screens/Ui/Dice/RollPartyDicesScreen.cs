using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The party's dice, one before each chair, and the single die for the road. It shows itself for a roll and goes away again.</summary>
public sealed partial class RollPartyDicesScreen : Component, IPartyDice
{
    public static ScreenRow Row => new("Panel-RollPartyDices", Depth, static () => [ScreenRow.Provide<IPartyDice, RollPartyDicesScreen>(new())])
    {
        ShowsItself = true,
    };

    /// <summary>Above portraits and windows, below dialogs.</summary>
    public const int Depth = 66;

    private const float PartyDieSize = 1.65f;
    private const float SingleDieSize = 2.2f;
    private const float DieDistance = 106;
    private const float TableHeight = -13;

    // What a dungeon's room has on the table stays in sight.
    private const float RoomScale = 0.84f;
    private const float RoomHeight = -21;

    private static readonly Vector2 TableMiddle = new(0, 10);

    private readonly SceneObject _partyDiceHolder = new("Party");
    private readonly DiceHelper _genericDice = new(SingleDieSize) { Name = "Single die" };
    private readonly List<DiceHelper> _dices = [];
    private AttributeRollType _rollType;
    private Func<PlayerCharacter, Vector2?>? _placeOf;
    private bool _holdsInput;

    /// <summary>A die lies still, its bonus counted: which, and whether it succeeded.</summary>
    public event Action<DiceHelper, bool>? DiceRolled;

    public override void Wake()
    {
        Object.Add(_partyDiceHolder);
        for (var chair = 0; chair < Constants.MaxPlayerCharacters; chair++)
            _dices.Add(_partyDiceHolder.Add(new DiceHelper(PartyDieSize) { Name = $"Die {chair + 1}" }));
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
        AttributeRollType rollType, int[]? rollBonuses, float singleDieDuration, bool useLabelEffects, Action<IReadOnlyList<bool>> rolled,
        bool isDungeonTrap = false)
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
        StopAll(); // on a slow machine the last one still lies there, and its end would take this one along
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

    /// <summary>The next roll of the party falls into a list that a screen has for it.</summary>
    /// <param name="placeOf">A member's place, in the scene.</param>
    public void LayInto(Func<PlayerCharacter, Vector2?> placeOf) => _placeOf = placeOf;

    private void Lay(int chair)
    {
        var place = Party.Current.Players[chair] is { } member ? _placeOf?.Invoke(member) : null;
        _dices[chair].IsInList = place is not null;
        var isInRoom = place is null && Journey.Current.CurrentPlace is { IsDungeon: true };
        if (isInRoom)
            _dices[chair].Scale = new(RoomScale);
        var height = (isInRoom ? RoomHeight : TableHeight) + (chair % 2 * 4);
        _dices[chair].Position = place is { } inList ? _partyDiceHolder.FromScene(inList) : new((chair - 2) * DieDistance, height);
    }

    private void Show(AttributeRollType rollType)
    {
        StopAll(); // a single die may still lie there
        Active = true;
        _rollType = rollType;
        (_partyDiceHolder.Active, _genericDice.Active) = (true, false);
        for (var chair = 0; chair < _dices.Count; chair++)
        {
            Lay(chair);
            if (Party.Current.Players[chair] is { IsDead: false } member)
                _dices[chair].Setup(DieLook.Of(rollType), PartyDie.TargetOf(member, rollType));
            else
                _dices[chair].Active = false;
        }

        HoldInput(true);
        foreach (var die in _dices.Where(static die => die.Active))
            die.Spin();
    }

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
