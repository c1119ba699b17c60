namespace FiveChairs.Game;

/// <summary>What happens in a fight, told at once. It exists before the engine does, so that screens can listen from the start.</summary>
public sealed class BattleEvents
{
    public static BattleEvents Current => Scene.Current.Find<BattleEvents>() ?? Scene.Current.Provide(new BattleEvents());

    /// <summary>The fighters face each other.</summary>
    public Action? Begun { get; set; }

    /// <summary>Those who fight, or are about to, have a word.</summary>
    public Action? TalkBegan { get; set; }

    /// <summary>The fight takes the table to another world, or back; with what is seen behind it.</summary>
    public Action<string>? WorldChanged { get; set; }

    /// <summary>Something heavy came down on the table.</summary>
    public Action? TableHit { get; set; }

    /// <summary>The party lost; and whether nobody is left who could go on.</summary>
    public Action<bool>? Lost { get; set; }

    /// <summary>Nothing of it is left on the table.</summary>
    public Action? Over { get; set; }

    /// <summary>A battle has its turns, is decided or is over, or its story brought the party back.</summary>
    public Action? PhaseChanged { get; set; }

    /// <summary>Only what a battle shows has to go: it was left halfway, or was but an opening.</summary>
    public Action? Closed { get; set; }

    /// <summary>It was left in the middle of anything.</summary>
    public Action? Abandoned { get; set; }

    /// <summary>All that lasts no longer than a battle has ended.</summary>
    public Action? StatesCleared { get; set; }

    /// <summary>Who is next. The round may still have something to do before that one's turn starts.</summary>
    public Action<Character?>? TurnPassed { get; set; }

    /// <summary>From now on this one acts: in its own turn, or in one that a friend gives it.</summary>
    public Action<Character>? TurnStarted { get; set; }

    public Action<Character>? TurnEnded { get; set; }

    /// <summary>Somebody fell, or a turn of the tutorial is over.</summary>
    public Action? FightersChanged { get; set; }

    /// <summary>Somebody hid under the table, or came back.</summary>
    public Action? PresenceChanged { get; set; }

    /// <summary>A skill brought this one back to life.</summary>
    public Action<Character>? Raised { get; set; }

    /// <summary>A monster came to stand in its slot, or stands there again.</summary>
    public Action<Character>? MonsterPlaced { get; set; }

    /// <summary>Others stand in the formation.</summary>
    public Action? FormationChanged { get; set; }

    /// <summary>A throw against something was made, and is to be seen.</summary>
    public Action<Character, SavedThrow>? ThrowShown { get; set; }

    /// <summary>An enemy is about to use a skill.</summary>
    public Action<Character, Skill>? SkillAnnounced { get; set; }

    /// <summary>A boss has its moment.</summary>
    public Action<Character, BossMoment>? BossMoved { get; set; }

    /// <summary>The dice have settled the order of turns.</summary>
    public Action<InitiativeRoll>? InitiativeRolled { get; set; }

    /// <summary>Somebody who came to help does so.</summary>
    public Action<FriendCharacter>? FriendActs { get; set; }

    public Action<TerrainEffect>? TerrainAdded { get; set; }

    public Action<TerrainEffect>? TerrainRemoved { get; set; }

    /// <summary>The place is about to do this to the fighters; none as soon as it has.</summary>
    public Action<TerrainEffect?>? TerrainActs { get; set; }
}
