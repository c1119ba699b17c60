namespace FiveChairs.Game;

/// <summary>What the rules know of the game master's seat: whether he is free, and who is looked at.</summary>
public class TableState : Component
{
    /// <summary>The game master became free for the party, or not.</summary>
    public static event Action<bool> AvailableSetTo
    {
        add => SessionEvents.Current.AvailableSetTo += value;
        remove => SessionEvents.Current.AvailableSetTo -= value;
    }

    /// <summary>None before the table is set, and in simulations.</summary>
    public static TableState? Current => Scene.Current.Find<TableState>();

    /// <summary>A <see cref="ToolTipDelay"/> for players who want no explanations.</summary>
    public const float NoToolTips = -1;

    /// <summary>Explanations beside the mouse; fingers would cover them.</summary>
    public static bool ShowToolTips => Devices.Current.Scheme == ControlScheme.Mouse && ToolTipDelay >= 0;

    /// <summary>Seconds that the mouse rests first.</summary>
    public static float ToolTipDelay => SaveManager.Shared?.ToolTipDelay ?? 0.5f;

    /// <summary>For trying things out: above 0 it is what all of the party's dice show.</summary>
    public int CheatRolls { get; set; }

    /// <summary>A monster's remark is being said.</summary>
    public bool InBattleChat { get; set; }

    /// <summary>The party's escape is being decided.</summary>
    public bool IsFleeing { get; set; }

    /// <summary>The party has fled; the battle ends.</summary>
    public bool RunFromBattle { get; set; }

    /// <summary>Something befalls the party; the menu offers little until it is over.</summary>
    public bool InSecretEncounter { get; set; }

    /// <summary>Whether tapping a seat opens the character sheet.</summary>
    public bool ShowPlayerSheet { get; set; } = true;

    /// <summary>The seat last looked at; from 5 on it is in the tavern.</summary>
    public int LastSelectedChair { get; set; }

    public PlayerCharacter? SelectedPlayer =>
        Party.Current.Players[LastSelectedChair]
        ?? Party.Current.TavernPlayers.ElementAtOrDefault(LastSelectedChair - Constants.MaxPlayerCharacters);

    /// <summary>The battle screen is open, or lies below another one. Without screens the battle itself tells.</summary>
    public bool IsInBattleMode => IScreens.Current is { } screens
        ? screens.ShowsFight
        : BattleManager.Instance is { InBattle: true };

    /// <summary>Nothing that is told or done keeps the game master from offering his menu.</summary>
    protected bool IsFree { get => field && !GoesOnByItself; private set; } = true;

    // Talk sets him free at its end, but it may have been only a part of a scene, an encounter or a quest's fights, or a remark before somebody pays.
    private static bool GoesOnByItself => ICutScenes.Current is { CanSkip: true }
        || QuestBook.Current is { CurrentQuest: { IsAtStake: true } or { IsPaying: true } } or { CurrentSecretEncounter.IsUnderWay: true };

    /// <summary>The game master offers his menu. While he waits for an answer he doesn't, nor while a remark holds up the story.</summary>
    public bool IsAvailable
    {
        get => IsFree && !IsInBattleMode && ITalk.Current is not ({ IsChoosing: true } or { IsStoryAhead: true });
        set
        {
            IsFree = value;
            SessionEvents.Current.AvailableSetTo.Tell(listener => listener(value));
            if (!value && IScreens.Current is { CurrentPanelState: PanelStates.DungeonMasterMenu } screens)
                screens.Trigger(PanelStates.Background);
        }
    }

    /// <summary>Monsters live here, and somebody can fight them now.</summary>
    public bool CanOfferBattle => IsFree && !InSecretEncounter && !IsInBattleMode && GameManager.Instance.IsCampaignLoaded
        && Journey.Current.CurrentPlace is { Elements.CanBattle: true, Monsters.Count: > 0 } && Party.Current.PlayersAlive() > 0;

    /// <summary>A party of two grows to five once it has proved itself. Games without a campaign have the whole table.</summary>
    public bool CanHave5Players => SaveManager.Current?.CampaignSave is not { } campaign
        || campaign.NewGamePlus > 0
        || campaign.FiveChairsQuest is not null
        || (GameManager.Instance.CurrentCampaign?.PartyUnlockQuest is { Length: > 0 } unlocking && campaign.CompletedQuests.Contains(unlocking));

    public bool IsQuestPartyUnlockQuest(string quest) => quest.Length > 0 && quest == GameManager.Instance.CurrentCampaign?.PartyUnlockQuest;

    public override void Wake() => Scene.Current.Provide(this);

    public override void Destroyed() => Scene.Current.Withdraw(this);
}
