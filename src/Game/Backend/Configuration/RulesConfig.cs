namespace FiveChairs.Game;

/// <summary>House rules. Without a word about them in content/configuration.json the table plays by the plain ones.</summary>
public sealed record RulesConfig
{
    /// <summary>Monsters don't scare away half of the party, and who can't be hurt for all its friends calls no more of them.</summary>
    public bool MonstersHoldBack { get; init; }

    /// <summary>Whom the end boss has called is gone with it.</summary>
    public bool HelpersLeaveWithBoss { get; init; }

    /// <summary>Levels that one ailment drawn at random takes at most; 0 for as many as it is strong.</summary>
    public int MostLevelsForgotten { get; init; }

    /// <summary>A place calls somebody against the party once a battle, rather than in each round that has room.</summary>
    public bool PlacesSendHelpOnce { get; init; }

    /// <summary>Whoever changes shape is fresh again. This share of its health is missing from the second time on, twice as much from the third, and so on.</summary>
    public float CostumeWear { get; init; }

    /// <summary>Traps come once a floor, and stories, fights and treasures of other floors and evenings last; else only a story waits for the next floor.</summary>
    public bool DungeonsVary { get; init; }

    /// <summary>Friends sit down where a chair stands. Else they bring one, up to three of them before the party has proved itself.</summary>
    public bool FriendsWaitForChairs { get; init; }

    /// <summary>Whoever can't pay may walk home and to where the story goes on. Where nobody lies in wait, and back to where the party was beaten, no one pays.</summary>
    public bool FreeWalks { get; init; }

    /// <summary>A party isn't beaten as long as somebody only hides: when nobody else is left, he comes out and fights on.</summary>
    public bool HidingIsNoDefeat { get; init; }

    /// <summary>What falls upon a party of level 1, on the road or in its tents, has never more than a tenth of its strength; else up to half.</summary>
    public bool AmbushesSpareBeginners { get; init; }

    /// <summary>Luck on the road leads to no encounter with a fight while more than half of the party's health is missing.</summary>
    public bool LuckSparesTheHurt { get; init; }

    /// <summary>The workbench makes what the party knows without asking first, unless something precious would be gone.</summary>
    public bool CraftsKnownAtOnce { get; init; }
}
