/*
 * Passes calls made on the game manager to the object that owns the matter: the party, bag, purse,
 * journey, quest book, drops, merchant or monsters. The members here hold no state and add no
 * checks; they hand on arguments and results as they are. Current is read anew at each use, so a
 * call reaches whichever owner is current at that moment, and that owner has to be in place first.
 * A rule changed here would bind callers of this manager but not those who ask the owner directly.
 */
namespace FiveChairs.Game;

/// <summary>What has found its owner. Whoever comes by asks that one.</summary>
public sealed partial class GameManager
{
    /// <summary>
    /// The property bears the name of its type. C# still lets MonsterManager.Current mean the
    /// static member of the type, so the getter doesn't call itself.
    /// </summary>
    public MonsterManager MonsterManager => MonsterManager.Current;

    /// <summary>
    /// HaveEnoughGoldToResurrect looks for the dead among these seats, so members in TavernPlayers
    /// aren't asked about there.
    /// </summary>
    public Seats Players => Party.Current.Players;

    public List<PlayerCharacter> TavernPlayers => Party.Current.TavernPlayers;

    /// <summary>
    /// Both directions go straight to the party; a value set here is lost to view if another party
    /// becomes current.
    /// </summary>
    public float DmgRange { get => Party.Current.DmgRange; set => Party.Current.DmgRange = value; }

    public List<PlayerCharacter> AllPlayers => Party.Current.AllPlayers;

    public int TopLevel => Party.Current.TopLevel;

    /// <summary>
    /// An int can't carry a fraction: levels 2 and 3 average 2.5. Take FloatLevelAvg where the
    /// fraction matters.
    /// </summary>
    public int LevelAvg => Party.Current.LevelAvg;

    public float FloatLevelAvg => Party.Current.FloatLevelAvg;

    public bool LevelUpNotice() => Party.Current.LevelUpNotice();

    public int PlayersAlive() => Party.Current.PlayersAlive();

    public int DeadPlayers() => Party.Current.DeadPlayers();

    public List<PlayerCharacter> GetAlivePlayers() => Party.Current.GetAlivePlayers();

    public List<PlayerCharacter> GetPlayersByInitiative() => Party.Current.GetPlayersByInitiative();

    public List<PlayerCharacter> GetPlayersByThreat() => Party.Current.GetPlayersByThreat();

    /// <summary>
    /// Can be null, so callers have to allow for there being nobody to return.
    /// </summary>
    public PlayerCharacter? GetPlayerWithHighestHP() => Party.Current.GetPlayerWithHighestHP();

    /// <summary>
    /// Typed as a list of Character, and C# lists don't convert between element types, so it can't
    /// be passed where a List&lt;PlayerCharacter&gt; is wanted.
    /// </summary>
    public List<Character> GetAllCharacters() => Party.Current.GetAllCharacters();

    public bool EveryoneUnderCover() => Party.Current.EveryoneUnderCover();

    public int PlayersHasCharacter(string characterName) => Party.Current.PlayersHasCharacter(characterName);

    public int PlayersHasClass(string className) => Party.Current.PlayersHasClass(className);

    /// <summary>
    /// Null is a possible answer here too; check it before aiming anything at the target.
    /// </summary>
    public Character? GetRandomTarget(bool allowBackRow) => Party.Current.GetRandomTarget(allowBackRow);

    public void DistributeExp(int amount) => Party.Current.DistributeExp(amount);

    public float PlayerAverageXPBonus() => Party.Current.PlayerAverageXPBonus();

    /// <summary>
    /// The read-only type lets callers look at the chairs by index but gives them no way to add or
    /// remove one.
    /// </summary>
    public IReadOnlyList<SceneObject> Chairs => Party.Current.Chairs;

    public SceneObject? GetCharacterChair(Character character) => Party.Current.GetCharacterChair(character);

    /// <summary>
    /// Static, and answered from the two numbers passed in, so it can be asked without a current
    /// party.
    /// </summary>
    public static bool IsChairShown(int chair, int partySize) => Party.IsChairShown(chair, partySize);

    /// <summary>
    /// The enumerator is handed back without being stepped. The caller has to run it, or an
    /// iterator behind it does none of its work.
    /// </summary>
    public IEnumerator<Wait> EnableChairs(int count, bool animate) => Party.Current.EnableChairs(count, animate);

    /// <summary>
    /// Unlike EnableChairs this returns nothing to run, so a plain call is enough.
    /// </summary>
    public void EnableAvailableChairs(bool animate) => Party.Current.EnableAvailableChairs(animate);

    public void SetChairColliders(bool active) => Party.Current.SetChairColliders(active);

    /// <summary>
    /// Takes five arguments; the overload with names as strings takes four, and that one may return
    /// null.
    /// </summary>
    public PlayerCharacter CreateNewPlayer(Character type, CharacterClass classType, CharacterRace race, int chair, bool brannoc) => Party.Current.CreateNewPlayer(type, classType, race, chair, brannoc);

    /// <summary>
    /// Chair, level and experience are three ints in a row. Swapped arguments still compile, so
    /// keep the order or name them.
    /// </summary>
    public PlayerCharacter CreateResetNewPlayer(Character type, CharacterClass classType, CharacterRace race, List<Item> equippedItems, int chair, int level, int experience) => Party.Current.CreateResetNewPlayer(type, classType, race, equippedItems, chair, level, experience);

    /// <summary>
    /// The chair comes first and the tavern index second, as in RemoveCharacterFromGroup. Both are
    /// ints, so the compiler won't notice a mix-up.
    /// </summary>
    public void AddCharacterToGroup(int chairIndex, int tavernIndex) => Party.Current.AddCharacterToGroup(chairIndex, tavernIndex);

    public void RemoveCharacterFromGroup(int chairIndex, int tavernIndex) => Party.Current.RemoveCharacterFromGroup(chairIndex, tavernIndex);

    public bool IsFreeChair(int chair) => Party.Current.IsFreeChair(chair);

    /// <summary>
    /// Static like LearnSkills: it is given what it needs as arguments and doesn't go through
    /// Party.Current.
    /// </summary>
    internal static PlayerCharacter MakeMember(Character type, CharacterClass classType, CharacterRace race) => Party.MakeMember(type, classType, race);

    internal static void LearnSkills(PlayerCharacter member) => Party.LearnSkills(member);

    internal void SitDown(PlayerCharacter member, int chair) => Party.Current.SitDown(member, chair);

    public void SeatFirstParty() => Party.Current.SeatFirstParty();

    /// <summary>
    /// Null is a possible result, so check it before seating or equipping anybody.
    /// </summary>
    internal PlayerCharacter? CreateNewPlayer(string person, string type, string race, int chair) => Party.Current.CreateNewPlayer(person, type, race, chair);

    public int GetBetterItemDropBonus() => Party.Current.GetBetterItemDropBonus();

    public int GetIncreasedSecretEncounterChance() => Party.Current.GetIncreasedSecretEncounterChance();

    public int GetExtraEnemyCount() => Party.Current.GetExtraEnemyCount();

    public int GetBonusToTravelRoll() => Party.Current.GetBonusToTravelRoll();

    public int GetSuddenDeathLessConditions() => Party.Current.GetSuddenDeathLessConditions();

    public float GetIncreasedSellingPrice() => Party.Current.GetIncreasedSellingPrice();

    public int GetAdjacentEnemiesToAllEnemies() => Party.Current.GetAdjacentEnemiesToAllEnemies();

    public int GetEnemyResistDamage() => Party.Current.GetEnemyResistDamage();

    public float GetStartOfBattleConfusionBoth() => Party.Current.GetStartOfBattleConfusionBoth();

    public bool GetCharmsAsItemDrops() => Party.Current.GetCharmsAsItemDrops();

    public bool GetCharmDropBonus() => Party.Current.GetCharmDropBonus();

    public int BestiaryXpBonus => Party.Current.BestiaryXpBonus;

    /// <summary>
    /// An array, where GetBonusToTravelRoll gives one number. A caller who wants a total has to add
    /// up the entries.
    /// </summary>
    public int[] GetBonusesToEscapeRoll() => Party.Current.GetBonusesToEscapeRoll();

    public int[] GetBonusToInvestigateRoll() => Party.Current.GetBonusToInvestigateRoll();

    public int[] GetBonusToRestRoll() => Party.Current.GetBonusToRestRoll();

    public int[] GetBonusesToResistRoll(Condition condition) => Party.Current.GetBonusesToResistRoll(condition);

    public int[] GetBonusesToRoll(Func<PlayerCharacter, int> playerBonus) => Party.Current.GetBonusesToRoll(playerBonus);

    /// <summary>
    /// The three overloads differ in what the function returns, and the compiler chooses by that: a
    /// lambda returning 1 picks this one, 1f the float one and true the bool one. Changing the type
    /// of a member used in such a lambda can therefore switch the overload without any edit to the
    /// call.
    /// </summary>
    public int GetBonusesFromPlayersAndGoodies(Func<PlayerCharacter, int> playerBonusFunc, ItemAttributeType attrType) => Party.Current.GetBonusesFromPlayersAndGoodies(playerBonusFunc, attrType);

    public float GetBonusesFromPlayersAndGoodies(Func<PlayerCharacter, float> playerBonusFunc, ItemAttributeType attrType) => Party.Current.GetBonusesFromPlayersAndGoodies(playerBonusFunc, attrType);

    public bool GetBonusesFromPlayersAndGoodies(Func<PlayerCharacter, bool> playerBonusFunc, ItemAttributeType attrType) => Party.Current.GetBonusesFromPlayersAndGoodies(playerBonusFunc, attrType);

    public int GetInstrumentAmount() => Party.Current.GetInstrumentAmount();

    public float GetFloatInstrumentBonus(ItemAttributeType attribute) => Party.Current.GetFloatInstrumentBonus(attribute);

    public int GetIntInstrumentBonus(ItemAttributeType attribute) => Party.Current.GetIntInstrumentBonus(attribute);

    public float GetMaxInstrumentBonus(ItemAttributeType attribute) => Party.Current.GetMaxInstrumentBonus(attribute);

    /// <summary>
    /// A constant, so it needs no bag and can stand in a case label or a default argument. Its
    /// value is built into the code that uses it, so other assemblies must be rebuilt when it
    /// changes.
    /// </summary>
    public const int InventorySlots = Bag.InventorySlots;

    /// <summary>
    /// One entry for each item, with how many there are as its value. Three ropes and a torch make
    /// a Count of 2, not 4; add up the values to count things.
    /// </summary>
    public Dictionary<Item, int> ItemInventory => Bag.Current.ItemInventory;

    public Dictionary<Item, int> ItemStash => Bag.Current.ItemStash;

    /// <summary>
    /// Null has to be expected, so test it before touching the dialog.
    /// </summary>
    public IDialog? InventoryFullPopup => Bag.Current.InventoryFullPopup;

    public int FreeInventorySlots => Bag.Current.FreeInventorySlots;

    public bool InventoryFull => Bag.Current.InventoryFull;

    /// <summary>
    /// Ask this before AddItemToInventory, which returns nothing and so can't tell its caller
    /// whether the item went in.
    /// </summary>
    public bool CanAddItemToInventory(Item item) => Bag.Current.CanAddItemToInventory(item);

    /// <summary>
    /// Takes the whole list because single answers don't add up: two different items may each fit
    /// the last free slot, but not both.
    /// </summary>
    public bool CanAddMultipleItemsToInventory(List<Item> items) => Bag.Current.CanAddMultipleItemsToInventory(items);

    /// <summary>
    /// The default for ignoreNotice is the one written here. It is passed on explicitly, so a
    /// default in Bag has no effect on calls made this way.
    /// </summary>
    public void AddItemToInventory(Item item, int count, bool ignoreNotice = false) => Bag.Current.AddItemToInventory(item, count, ignoreNotice);

    public void RemoveItemFromInventory(Item item, int count) => Bag.Current.RemoveItemFromInventory(item, count);

    public void RemoveAllSpecificItemsFromInventory(Item item) => Bag.Current.RemoveAllSpecificItemsFromInventory(item);

    public void AddItemToStash(Item item, int count) => Bag.Current.AddItemToStash(item, count);

    public void RemoveItemFromStash(Item item, int count) => Bag.Current.RemoveItemFromStash(item, count);

    public void RemoveAllSpecificItemsFromStash(Item item) => Bag.Current.RemoveAllSpecificItemsFromStash(item);

    /// <summary>
    /// Gives an answer, which RemoveItemFromStash doesn't; use this one when the next step depends
    /// on the removal.
    /// </summary>
    public bool TryRemoveFromStash(Item item, int count) => Bag.Current.TryRemoveFromStash(item, count);

    public int NumberOfUsableItems() => Bag.Current.NumberOfUsableItems();

    public int NumberOfUsableItemsOutsideBattle() => Bag.Current.NumberOfUsableItemsOutsideBattle();

    public bool PlayerHasItem(Item item) => Bag.Current.PlayerHasItem(item);

    /// <summary>
    /// Callers can list items one by one or pass a whole sequence. It isn't walked here, just
    /// passed on.
    /// </summary>
    public void TellOfStash(int count, params IEnumerable<Item> things) => Bag.Current.TellOfStash(count, things);

    public bool CanAfford(int cost) => Purse.Current.CanAfford(cost);

    public bool CanAffordHardCurrency(int cost) => Purse.Current.CanAffordHardCurrency(cost);

    public void GainGold(int amount) => Purse.Current.GainGold(amount);

    /// <summary>
    /// Look at the result before handing over what was bought, as false means that the payment
    /// didn't go through.
    /// </summary>
    public bool SpendGold(int amount) => Purse.Current.SpendGold(amount);

    public void GainHardCurrency(int amount) => Purse.Current.GainHardCurrency(amount);

    public bool SpendHardCurrency(int amount) => Purse.Current.SpendHardCurrency(amount);

    public const string MenuPlace = Journey.MenuPlace;

    public const string EndPlace = Journey.EndPlace;

    /// <summary>
    /// A string, though a type has the same name. Inside this class the bare word Place in an
    /// expression means this string, so static members of the type need a qualified name there.
    /// </summary>
    public string Place => Journey.Current.Place;

    /// <summary>
    /// The place itself rather than its name, and possibly null.
    /// </summary>
    public Place? CurrentPlace => Journey.Current.CurrentPlace;

    public bool FirstVisit { get => Journey.Current.FirstVisit; set => Journey.Current.FirstVisit = value; }

    public int PlaceVariationVisitRequirement { get => Journey.Current.PlaceVariationVisitRequirement; set => Journey.Current.PlaceVariationVisitRequirement = value; }

    public string DefaultPlace => Journey.Current.DefaultPlace;

    public void ChangePlace(string place, bool changeMusic, bool forceChange) => Journey.Current.ChangePlace(place, changeMusic, forceChange);

    public void PlayMusicFromPlace(bool forceStart) => Journey.Current.PlayMusicFromPlace(forceStart);

    public void AddPlaceVisited(string placeName) => Journey.Current.AddPlaceVisited(placeName);

    public void HearOf(string placeName) => Journey.Current.HearOf(placeName);

    public bool IsPlaceNew(string placeName) => Journey.Current.IsPlaceNew(placeName);

    /// <summary>
    /// Null and 0 are different answers. A comparison such as VisitsOf(name) &gt; 0 is false for
    /// both, so test for null where the difference counts.
    /// </summary>
    public int? VisitsOf(string placeName) => Journey.Current.VisitsOf(placeName);

    public bool IsPlaceVisited(string placeName) => Journey.Current.IsPlaceVisited(placeName);

    public bool IsPlaceVisible(string placeName) => Journey.Current.IsPlaceVisible(placeName);

    /// <summary>
    /// Clues are kept by Place, while the questions about visits above take a name.
    /// </summary>
    public void UpdateCluesFound(Place place, int count) => Journey.Current.UpdateCluesFound(place, count);

    public int GetCluesFound(Place place) => Journey.Current.GetCluesFound(place);

    public void AddSecretFound(string secretName) => Journey.Current.AddSecretFound(secretName);

    public bool IsSecretFound(string secretName) => Journey.Current.IsSecretFound(secretName);

    public void AddRecipeUnlocked(string recipeId) => Journey.Current.AddRecipeUnlocked(recipeId);

    public void IncreaseCampaignDuration(int amount) => Journey.Current.IncreaseCampaignDuration(amount);

    /// <summary>
    /// Can be read as null and set to null, so don't count on a quest being there.
    /// </summary>
    public Quest? CurrentQuest { get => QuestBook.Current.CurrentQuest; set => QuestBook.Current.CurrentQuest = value; }

    public float ExperienceOnQuests { get => QuestBook.Current.ExperienceOnQuests; set => QuestBook.Current.ExperienceOnQuests = value; }

    /// <summary>
    /// Separate from IsInTutorial: each asks the quest book its own question, so one can't simply
    /// be put in place of the other.
    /// </summary>
    public bool IsReallyInTutorial => QuestBook.Current.IsReallyInTutorial;

    public bool IsInTutorial => QuestBook.Current.IsInTutorial;

    public bool IsInQuestCutscene => QuestBook.Current.IsInQuestCutscene;

    public bool FormingInitialParty => QuestBook.Current.FormingInitialParty;

    public void TakeQuest(Quest template) => QuestBook.Current.TakeQuest(template);

    public bool IsInitialQuestCompleted() => QuestBook.Current.IsInitialQuestCompleted();

    public bool IsQuestCompleted(string questName) => QuestBook.Current.IsQuestCompleted(questName);

    public bool HasQuestEverBeenCompleted(string questName) => QuestBook.Current.HasQuestEverBeenCompleted(questName);

    public void AddQuestCompleted(string questName) => QuestBook.Current.AddQuestCompleted(questName);

    public void RemoveQuestCompleted(string questName) => QuestBook.Current.RemoveQuestCompleted(questName);

    public SecretEncounter? CurrentSecretEncounter { get => QuestBook.Current.CurrentSecretEncounter; set => QuestBook.Current.CurrentSecretEncounter = value; }

    public bool IsSecretEncounterCompleted(string questName) => QuestBook.Current.IsSecretEncounterCompleted(questName);

    public bool CanSecretEncounterBeCompleted(string name) => QuestBook.Current.CanSecretEncounterBeCompleted(name);

    public bool HasSecretEncounter() => QuestBook.Current.HasSecretEncounter();

    /// <summary>
    /// Returns just a name. Pass it to CreateSecretEncounter(string) to begin that encounter.
    /// </summary>
    public string GetRandomSecretEncounter(SecretEncounterTriggerType trigger) => QuestBook.Current.GetRandomSecretEncounter(trigger);

    public void CreateSecretEncounter(string name) => QuestBook.Current.CreateSecretEncounter(name);

    public void EndSecretEncounter() => QuestBook.Current.EndSecretEncounter();

    public void AddSecretEncounterCompleted(string name) => QuestBook.Current.AddSecretEncounterCompleted(name);

    /// <summary>
    /// Without a name the choice of encounter is left to the quest book.
    /// </summary>
    public void CreateSecretEncounter() => QuestBook.Current.CreateSecretEncounter();

    /// <summary>
    /// Takes the same arguments as GiveRandomRewardItem, so the compiler won't catch one used for
    /// the other. Either may return null.
    /// </summary>
    public Item? GetRandomRewardItem(DropType type, int maxItemLevel, bool includeUnique) => Drops.Current.GetRandomRewardItem(type, maxItemLevel, includeUnique);

    public Item? GiveRandomRewardItem(DropType type, int maxItemLevel, bool includeUnique) => Drops.Current.GiveRandomRewardItem(type, maxItemLevel, includeUnique);

    /// <summary>
    /// Go on with the returned item, as it need not be the one passed in.
    /// </summary>
    public Item CheckGreenItem(Item item) => Drops.Current.CheckGreenItem(item);

    public Item? GetGreenEquipment() => Drops.Current.GetGreenEquipment();

    /// <summary>
    /// The list itself isn't null but its entries may be, so check each one before use.
    /// </summary>
    public List<Item?> RandomNormalChestItems() => Drops.Current.RandomNormalChestItems();

    public List<Item?> RandomDiamondChestItems() => Drops.Current.RandomDiamondChestItems();

    public Item? RandomNormalChestItem() => Drops.Current.RandomNormalChestItem();

    public Item? RandomDiamondChestItem() => Drops.Current.RandomDiamondChestItem();

    public Dictionary<Item, int> MerchantItems => Merchant.Current.MerchantItems;

    public int MerchantPriceMultiplier { get => Merchant.Current.MerchantPriceMultiplier; set => Merchant.Current.MerchantPriceMultiplier = value; }

    public DateTime LastMerchantInventoryResetTime { get => Merchant.Current.LastMerchantInventoryResetTime; set => Merchant.Current.LastMerchantInventoryResetTime = value; }

    public bool HasMobileShop => Merchant.Current.HasMobileShop;

    public int MaxShopItemLevel => Merchant.Current.MaxShopItemLevel;

    /// <summary>
    /// Returns nothing; read the stock from MerchantItems afterwards.
    /// </summary>
    public void GenerateMerchantItemList() => Merchant.Current.GenerateMerchantItemList();
}
