namespace FiveChairs.Game;

/// <summary>
/// What one kind of quest does differently. It holds no state: all quests of the kind share it.
/// A new one says at least when it is done: in <see cref="Arrive"/>, or it derives from <see cref="FightKind"/> or <see cref="CountedKind"/>.
/// </summary>
public abstract class QuestKind
{
    private static readonly QuestKind[] Kinds = [.. Enum.GetValues<QuestType>().Select(Make)];

    /// <summary>More gold and experience for each monster that the quest <see cref="Wants"/>, as a share.</summary>
    public virtual float IncreaseGold => 0;

    public virtual float IncreaseExperience => 0;

    /// <summary>Found at the end of a quest that names no prize.</summary>
    public virtual DropType Drops => DropType.Nothing;

    /// <summary>It is done when there is enough of something.</summary>
    public virtual bool IsCounted => false;

    /// <summary>The party carries what is wanted: where the next quest of the chain waits for it, it is handed over without a word.</summary>
    public virtual bool IsCarried => false;

    /// <summary>Others want what the party has with it: each part of a way is an ambush.</summary>
    public virtual bool IsHunted => false;

    /// <summary>A fight begins as soon as the party is there; the game master has nothing to offer first.</summary>
    public virtual bool FightsOnArrival => false;

    /// <summary>Who wants to run from its fight is told that the quest fails.</summary>
    public virtual bool WarnsOfRunning => false;

    /// <summary>It is done in the rooms of a dungeon.</summary>
    public virtual bool IsInDungeon => false;

    public static QuestKind Of(QuestType type) => Kinds[(int)type];

    /// <summary>What its general texts are called by, as in "Quest_Type_Slay".</summary>
    public virtual string TextsOf(Quest quest) => $"{quest.QuestType}";

    public virtual string SignOf(Quest quest) => $"quest_{quest.QuestType}".ToLowerInvariant();

    /// <summary>Whom or what it is about. None: its place.</summary>
    public virtual string? PictureOf(Quest quest) => MonsterPictureOf(quest.BattleNames.FirstOrDefault(""));

    /// <summary>How hard it looks from the notice board.</summary>
    public virtual int LevelOf(Quest quest) => 0;

    /// <summary>What to do at the quest's place. None: being there is enough.</summary>
    public virtual QuestTask? TaskOf(Quest quest) => null;

    /// <summary>What else is good to know.</summary>
    public virtual string? NoteOf(Quest quest) => null;

    /// <summary>Gold that the party has to bring.</summary>
    public virtual int PriceOf(Quest quest) => 0;

    /// <summary>The party has failed, and has by now what it lacked then: nobody has to ask it to try again.</summary>
    public virtual bool IsMadeGood(Quest quest) => false;

    /// <summary>What the party has to make.</summary>
    public virtual Item? WorkOf(Quest quest) => null;

    /// <summary>Who can be met at its place because of it.</summary>
    public virtual IEnumerable<string> MonstersOf(Quest quest) => [];

    /// <summary>Whether this is one of those to be slain.</summary>
    public virtual bool Wants(Quest quest, Character monster) => false;

    /// <summary>Whether this one may have on it what the party looks for.</summary>
    public virtual bool Searches(Quest quest, Character monster) => false;

    /// <summary>Whoever wins its fight finds the prize at once.</summary>
    public virtual bool HasPrizeInFight(Quest quest) => false;

    /// <summary>Takes the party to where its story begins.</summary>
    public virtual void GoToBeginning(Quest quest) => Journey.Current.ChangePlace(quest.OriginPlaceName);

    /// <summary>The party has taken it on.</summary>
    public virtual void Begin(Quest quest)
    {
    }

    /// <summary>It goes on in a saved campaign.</summary>
    public virtual void Resume(Quest quest)
    {
    }

    /// <summary>Whether a saved campaign can go on with it, or has to begin it anew.</summary>
    public virtual bool CanResume(QuestState state, bool isFirst) => true;

    /// <summary>Whether other things may befall the party on its way to a place.</summary>
    public virtual bool AllowsTravelRoll(Quest quest, string place) => true;

    /// <summary>The party has reached the end of its way, or looks around where it is.</summary>
    /// <returns>Whether the quest goes on by itself.</returns>
    public virtual bool Arrive(Quest quest, string place) => false;

    /// <summary>The party passes through a place on its way.</summary>
    /// <returns>Whether it has to fight for the quest there.</returns>
    public virtual bool Pass(Quest quest, string place) => false;

    /// <summary>The party is at the quest's place, and there is nothing to do.</summary>
    public virtual void LookAround(Quest quest) => quest.ArrivingAt(Journey.Current.Place);

    /// <summary>What stands in the party's way at a place, one after the other. None: such a quest isn't won by its own fights.</summary>
    public virtual IReadOnlyList<QuestFight>? FightsAt(Quest quest, string place) => null;

    /// <summary>Counts again what the party has of the thing that it wants.</summary>
    public virtual void Recount(Quest quest)
    {
    }

    /// <summary>One of those that are still wanted gives up, or turns up.</summary>
    public virtual void ComesByItself(Quest quest) => quest.CurrentHowMany++;

    /// <summary>The party gives away what it brought.</summary>
    public virtual void HandOver(Quest quest)
    {
    }

    /// <summary>False while somebody's talk holds it up.</summary>
    public virtual bool MayProceed(Quest quest) => true;

    /// <summary>Whether talk was all that it still needed.</summary>
    public virtual bool EndsWithTalk(Quest quest) => false;

    /// <summary>What is wrong with it in content.</summary>
    public virtual IEnumerable<string> Problems(Quest quest, ContentFolder content, TextFolder texts) => [];

    protected static string? MonsterPictureOf(string monster) => GameLibrary.Instance.FindMonster(monster)?.SpriteName;

    // The compiler names each type that has no kind yet.
    private static QuestKind Make(QuestType type) => type switch
    {
        QuestType.Slay => new SlayKind(),
        QuestType.Collect => new CollectKind(),
        QuestType.Rescue => new RescueKind(),
        QuestType.Escort => new EscortKind(),
        QuestType.Deliver => new DeliverKind(),
        QuestType.Travel => new TravelKind(),
        QuestType.Battle => new BattleKind(),
        QuestType.Bribe => new BribeKind(),
        QuestType.Option => new OptionKind(),
        QuestType.CutScene => new CutSceneKind(),
        QuestType.Waves => new WavesKind(),
        QuestType.Dungeon => new DungeonKind(),
        QuestType.Credits => new CreditsKind(),
        QuestType.Craft => new CraftKind(),
    };
}
