namespace FiveChairs.Game;

/// <summary>The game master's seat.</summary>
public sealed partial class MasterManager : Component
{
    /// <summary>None before the table is set.</summary>
    public static MasterManager? Instance => Scene.Current.Find<MasterManager>();

    /// <summary>A monster's remark is being said.</summary>
    public bool inBattleChat { get; set; }

    /// <summary>The party's escape is being decided.</summary>
    public bool IsFleeing { get; set; }

    /// <summary>The party has fled; the battle ends.</summary>
    public bool runFromBattle { get; set; }

    /// <summary>Whether tapping a seat opens the character sheet.</summary>
    public bool showPlayerSheet { get; set; } = true;

    /// <summary>The seat last looked at; from 5 on it is in the tavern.</summary>
    public int SelectedSeat { get; set; }

    public PlayerCharacter? playerSelectedGO =>
        GameManager.Instance.players[SelectedSeat] ?? GameManager.Instance.tavernPlayers.ElementAtOrDefault(SelectedSeat - Constants.MaxPlayerCharacters);

    /// <summary>The battle screen is open, or lies below another one. Without screens the battle itself tells.</summary>
    public bool IsInBattleMode => Scene.Current.Find<ScreenHelper>() is { } screens
        ? screens.CurrentPanelState == PanelStates.BattleMode || screens.HistoryStackIncludes(PanelStates.BattleMode)
        : BattleManager.Instance is { inBattle: true };

    public override void Wake() => Scene.Current.Provide(this);

    public override void Destroyed() => Scene.Current.Withdraw(this);
}
