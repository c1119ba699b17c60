namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>What all campaigns share: gold, settings, furniture, achievements.</summary>
    public sealed partial class General : SaveFile
    {
        /// <summary>Local time.</summary>
        [SaveField(1, CanWait = true)]
        public DateTime LastPlayedTime { get; set; }

        /// <summary>Campaign slot to file name; a slot is in use when it has an entry.</summary>
        [SaveField(2)]
        public Dictionary<int, string?> SaveGameNames { get; set; } = [];

        [SaveField(3)]
        public int LastPlayedSaveGameIndex { get; set; }

        [SaveField(4)]
        public int Gold { get; set; }

        /// <summary>Quests completed in any campaign, deleted ones too.</summary>
        [SaveField(5)]
        public List<string> AllTimeCompletedQuests { get; set; } = [];

        /// <summary>"French", "Portuguese_Brazil" ...; anything unknown means English.</summary>
        [SaveField(6)]
        public string? LanguagePreference { get; set; }

        [SaveField(7)]
        public List<string> MagazineContentUnlocked { get; set; } = [];

        [SaveField(8)]
        public List<DailyChallenge> ActiveDailyChallenges { get; set; } = [];

        [SaveField(9)]
        public DateTime ObsoleteProp1 { get; set; }

        [SaveField(10)]
        public DateTime ObsoleteProp2 { get; set; }

        [SaveField(11)]
        public float MusicVolume { get; set; } = 1;

        [SaveField(12)]
        public float SoundVolume { get; set; } = 1;

        [SaveField(13)]
        public bool HasShownTutorial { get; set; }

        [SaveField(15)]
        public Achievements Achievements { get; set; } = new();

        [SaveField(16)]
        public Goodies Goodies { get; set; } = new();

        [SaveField(17)]
        public OrvantaAccount OrvantaAccount { get; set; } = new();

        [SaveField(18)]
        public string? CloudSaveHash { get; set; }

        /// <summary>Seconds.</summary>
        [SaveField(19, CanWait = true)]
        public int LifeTimePlayed { get; set; }

        [SaveField(20)]
        public bool SocialPlatformOptIn { get; set; }

        [SaveField(21)]
        public bool FirstBoot { get; set; } = true;

        [SaveField(22)]
        public bool UseRezodAzov { get; set; }

        [SaveField(23)]
        public bool UseImmersionMode { get; set; }

        [SaveField(24)]
        public List<InputKey> Hotkeys { get; set; } = [];

        [SaveField(25)]
        public bool ShowHotkeys { get; set; } = true;

        [SaveField(26)]
        public float ToolTipDelay { get; set; } = 0.5f;

        [SaveField(30)]
        public bool FTUEFunnelCompleted { get; set; }

        /// <summary>Items that every campaign receives once; each knows the slots that have it.</summary>
        [SaveField(33)]
        public List<Item> RewardedItems { get; set; } = [];

        [SaveField(34)]
        public List<string> ItemBundles { get; set; } = [];

        /// <summary>Diamonds, as last known.</summary>
        [SaveField(35)]
        public int HardCurrency { get; set; }

        [SaveField(36)]
        public bool GivenHardCurrency { get; set; }

        /// <summary>Marks of prompts that are shown only once.</summary>
        [SaveField(37)]
        public List<string> Limits { get; set; } = [];

        [SaveField(38)]
        public int DailyChallengeRerollsAvailable { get; set; }

        /// <summary>The game that last fetched the whole configuration.</summary>
        [SaveField(39)]
        public string? GameVersion { get; set; }

        [SaveField(40)]
        public List<string> Mounts { get; set; } = [];

        [SaveField(41)]
        public List<string> UnlockedRaces { get; set; } = [];

        [SaveField(42)]
        public List<string> SeenNotices { get; set; } = [];

        /// <summary>What the backend gave and hasn't yet heard of; nothing in it is taken twice.</summary>
        [SaveField(50)]
        public List<string> ReceivedRewards { get; set; } = [];

        /// <summary>Tells it from others when it was begun because nobody could open the real one, which may come back. The real one has none.</summary>
        [SaveField(51)]
        public string? StandInId { get; set; }

        /// <summary>What the player has listened for and not used yet; see <see cref="AdManager"/>.</summary>
        [SaveField(60)]
        public Dictionary<string, int> OwedByMerchant { get; set; } = [];

        public static General Create(string fileName) => new() { FileName = fileName };

        /// <summary>One saved key or button binding.</summary>
        public sealed class InputKey
        {
            /// <summary>0 undefined, 1 keyboard, 2 gamepad.</summary>
            [SaveField(1)]
            public int Type { get; set; }

            [SaveField(2)]
            public int Key { get; set; }

            [SaveField(3)]
            public int ControllerInput { get; set; }

            [SaveField(4)]
            public string? Event { get; set; }

            [SaveField(5)]
            public bool Hold { get; set; }

            /// <summary>0 undefined, 1 general, 2 battle, 3 controller.</summary>
            [SaveField(6)]
            public int Category { get; set; }
        }
    }
}
