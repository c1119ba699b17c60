namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>One campaign: the party, its things, and how far the story is.</summary>
    public sealed class Campaign : SaveFile
    {
        [SaveField(1)]
        public int SlotNumber { get; set; }

        /// <summary>Local time.</summary>
        [SaveField(2, CanWait = true)]
        public DateTime LastSaved { get; set; }

        [SaveField(3)]
        public List<Item> Inventory { get; set; } = [];

        [SaveField(4)]
        public List<Item> Stash { get; set; } = [];

        [SaveField(5)]
        public List<Character> TableCharacters { get; set; } = [];

        [SaveField(6)]
        public bool IntroShown { get; set; }

        [SaveField(7)]
        public bool TutorialShown { get; set; }

        [SaveField(8)]
        public string? Place { get; set; }

        /// <summary>Where it goes on: whoever hasn't had the first lesson forms the party, and has it from its beginning.</summary>
        public string? NextPlace => TutorialShown ? Place : Journey.MenuPlace;

        [SaveField(9)]
        public Quest? CurrentQuest { get; set; }

        [SaveField(10)]
        public List<string> CompletedQuests { get; set; } = [];

        [SaveField(11)]
        public string? CampaignName { get; set; }

        /// <summary>Battles, travels and rests so far, plus one.</summary>
        [SaveField(12)]
        public int CampaignDuration { get; set; } = 1;

        [SaveField(13)]
        public Dungeon? CurrentDungeon { get; set; }

        [SaveField(14)]
        public SecretEncounter? CurrentSecretEncounter { get; set; }

        [SaveField(15)]
        public List<Character> TavernCharacters { get; set; } = [];

        /// <summary>While false, the party is still being formed.</summary>
        [SaveField(16)]
        public bool InitialQuestCompleted { get; set; }

        /// <summary>Place to number of arrivals.</summary>
        [SaveField(17)]
        public Dictionary<string, int> PlacesVisited { get; set; } = [];

        /// <summary>Place to number of clues.</summary>
        [SaveField(18)]
        public Dictionary<string, int> CluesFound { get; set; } = [];

        [SaveField(19)]
        public List<string> SecretsFound { get; set; } = [];

        [SaveField(20)]
        public List<string> UnlockedRecipes { get; set; } = [];

        [SaveField(21)]
        public List<string> SecretEncountersCompleted { get; set; } = [];

        /// <summary>Articles whose items and recipes this campaign has received.</summary>
        [SaveField(22)]
        public List<string> MagazineContentProvisioned { get; set; } = [];

        [SaveField(23)]
        public bool NewGamePlusAvailable { get; set; }

        /// <summary>It was played to its end, and may be played once more.</summary>
        public bool CanBeginAgain => NewGamePlusAvailable && GameConfiguration.Current.NGPlus.Enabled;

        [SaveField(24)]
        public List<MonsterEntry> MonsterManualEntries { get; set; } = [];

        /// <summary>0 in the first playthrough.</summary>
        [SaveField(25)]
        public int NewGamePlus { get; set; }

        [SaveField(26)]
        public bool IsMasterEnabled { get; set; } = true;

        [SaveField(27)]
        public int NumPartyChanges { get; set; }

        [SaveField(28)]
        public Achievements Achievements { get; set; } = new();

        [SaveField(29)]
        public bool PinkTroglodytes { get; set; }

        [SaveField(30)]
        public string PlaythroughId { get; set; } = "";

        [SaveField(31)]
        public string? LastFunnelStage { get; set; }

        [SaveField(32)]
        public DailyDungeonReward? DungeonReward { get; set; }

        /// <summary>Bundles whose items this campaign has received.</summary>
        [SaveField(33)]
        public List<string> ItemBundles { get; set; } = [];

        [SaveField(34)]
        public List<TimedBuffSave> TimedBuffs { get; set; } = [];

        [SaveField(35)]
        public string CurrentMount { get; set; } = "";

        /// <summary>What the party got and hasn't looked at yet.</summary>
        [SaveField(36)]
        public List<string> UnseenItems { get; set; } = [];

        /// <summary>The quest that earned the party its five chairs, once it was given up: the chairs stay.</summary>
        [SaveField(37)]
        public string? FiveChairsQuest { get; set; }

        /// <summary>From an earlier version, which knew only one of the <see cref="FreeJourneys"/>.</summary>
        [SaveField(50)]
        public string? FreeJourneyTo { get; set; }

        /// <summary>What the party answered where the story goes on in the same way, such as "C4MQ05_Travel_Option_1".</summary>
        [SaveField(51)]
        public List<string> Answers { get; set; } = [];

        /// <summary>The last quest, from its end until the party has gone to the parade.</summary>
        [SaveField(52)]
        public string? ParadeAfter { get; set; }

        /// <summary>The places to which the party travels for nothing, each until it is there: the merchant pays.</summary>
        [SaveField(53)]
        public List<string> FreeJourneys { get; set; } = [];

        /// <summary>Places that count as visited, where the party hasn't been yet.</summary>
        [SaveField(54)]
        public List<string> HeardOf { get; set; } = [];

        /// <summary>From an earlier version, in which nobody attacked the party for so many nights. Nothing asks for it.</summary>
        [SaveField(55)]
        public int QuietNights { get; set; }

        /// <summary>Still to be met or fought out: an encounter by name, <see cref="Trip.Attack"/> or <see cref="Night.Attack"/>.</summary>
        [SaveField(56)]
        public string? AheadOnRoad { get; set; }

        /// <summary>Who fell upon the party, until that fight is over.</summary>
        [SaveField(57)]
        public List<string> Attackers { get; set; } = [];

        /// <summary>
        /// What lies in <see cref="Inventory"/> and <see cref="Stash"/> unseen, because the game doesn't know it at the moment:
        /// somebody mistyped a name, or a later version has it. It comes back with its template.
        /// </summary>
        internal List<Item> UnknownInventory { get; } = [];

        internal List<Item> UnknownStash { get; } = [];

        /// <summary>The same for <see cref="CurrentQuest"/>, until the party takes another one.</summary>
        internal bool IsQuestUnknown { get; set; }

        public static Campaign Create(string fileName, int slot) => new() { FileName = fileName, SlotNumber = slot };
    }
}
