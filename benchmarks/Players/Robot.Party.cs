namespace FiveChairs.Players;

// Who sits at the table, what they know and wear, and how they are.
public sealed partial class Robot
{
    private const float RestedHealth = 0.8f;
    private const float RestedMana = 0.5f;
    private const float TiredHealth = 0.4f;
    private const float HungryHealth = 0.5f;

    // Times the defeats after the first; then the next try, whether or not it has helped.
    private const int MostTraining = 5;

    // Taken off for something better. What a thing is worth depends on the others, so two could change places for ever.
    private readonly HashSet<(PlayerCharacter Member, Item? Thing, int Level)> _outgrown = [];

    private static IEnumerable<PlayerCharacter> Members => Party.Current.Players.Values;

    /// <summary>The party was beaten here twice and isn't stronger since, or has to pay what it hasn't got: a way, a quest, a friend's return.</summary>
    private bool NeedsTraining => !Purse.Current.CanAfford(_fare) || (_habits.IsCareful ? IsAnybodyDown : IsBeaten)
        || (Quest is { } quest && (_trained < MostTraining * (quest.NumPartyDeaths - 1) || !Purse.Current.CanAfford(PriceOf(quest))));

    private static bool IsAnybodyDown => Members.Any(static member => member.IsDead);

    private static IEnumerable<PlayerCharacter> Standing => Members.Where(static member => !member.IsDead);

    /// <summary>Most lie on the floor: like that nobody wins anything.</summary>
    private static bool IsBeaten => Party.Current.PlayersAlive() * 2 < Party.Current.Players.Count;

    /// <summary>What the quest itself takes out of the purse.</summary>
    private static int PriceOf(Quest quest) => quest.Kind.PriceOf(quest)
        + (RecipeFor(quest) is { } recipe ? Workshop.Cost + MissingFor(recipe).Sum(static part => part.Price) : 0);

    /// <summary>What is marked on the table: the fallen, points to spend, better things in the bag, an empty chair, tired faces.</summary>
    private bool CareForParty()
    {
        if (HasWorkshop && (CanEnchant || (FreeSlots > Workshop.MostParts && Hobby is not null)) && Press("Button-Crafting"))
            return true;
        if (BuysSalts(Here) && Press("Button-Enchanter"))
            return true;
        for (var chair = 0; chair < Constants.MaxPlayerCharacters; chair++)
        {
            if (Party.Current.Players[chair] is not { } member)
            {
                if (Party.Current.IsFreeChair(chair) && Party.Current.TavernPlayers.Count == 0 && CanInvite && PressChair(chair))
                    return true;
            }
            else if (WantsCare(member) && PressChair(chair))
            {
                return true;
            }
        }

        return Rest() || OpenStash() || GoShopping() || (_habits.IsCareful && LookAround());
    }

    private bool WantsCare(PlayerCharacter member) => member.IsDead
        ? !CanWake && CanRaise(member)
        : CanWake || member.CanImproveSkill || (!QuestBook.Current.FormingInitialParty && ThingFor(member) is not null) || TreatFor(member) is not null;

    private bool PressChair(int chair) => Press(Party.Current.Chairs.ElementAtOrDefault(chair)?.FindBelow<SimpleButton>(hiddenToo: false));

    private static bool CanInvite => Party.Current.AllPlayers.Count < 2 || FriendCost <= Gold;

    private static int FriendCost => Recruiting.NewCharacterCost(Party.Current.AllPlayers[0]);

    /// <summary>A free chair, and a third of its price in the purse or a fight that was lost twice: no sword is worth a friend.</summary>
    private static bool SavesForFriend => HasFreeChair && (FriendCost < Gold * 3 || IsBeatenTwice);

    private static bool HasFreeChair => Enumerable.Range(0, Constants.MaxPlayerCharacters).Any(Party.Current.IsFreeChair);

    /// <summary>Some food wakes the dead, and costs less than their return.</summary>
    private static Item? Salts => Carried.FirstOrDefault(static item => item.UsableOutsideBattle && item.GetIntAttribute(ItemAttributeType.Resurrect) > 0);

    // Before the first quest of a round, the sheet changes people instead of feeding them.
    private static bool CanWake => CanFeedFallen && Salts is not null;

    private static bool CanFeedFallen => Party.Current.PlayersAlive() > 0 && !QuestBook.Current.FormingInitialParty && IsAnybodyDown;

    // With nobody left, pressing a grave tells what to do.
    private static bool CanRaise(PlayerCharacter member) => Party.Current.PlayersAlive() == 0
        ? !Revival.CanPayForOne() || Purse.Current.CanAfford(Revival.CostOf(member))
        : Purse.Current.CanAfford(Revival.CostOf(member));

    /// <summary>Of those who stand, 0 to 1.</summary>
    private static float Health => Standing.Select(static member => member.HpTarget / (float)member.MaxHP).DefaultIfEmpty(1).Average();

    /// <summary>Where nobody can sleep, there is still something to eat.</summary>
    private static bool IsHungry(PlayerCharacter member) => Here is { IsDungeon: true } && member.HpTarget < HungryHealth * member.MaxHP && Food() is not null;

    /// <summary>To eat, or to read: lessons are for whoever knows least.</summary>
    private static Item? TreatFor(PlayerCharacter member)
    {
        if (IsHungry(member))
            return Food();
        if (member.IsDead || QuestBook.Current.FormingInitialParty)
            return null;
        var isLast = member == Standing.MinBy(static other => other.Level);
        return Carried.FirstOrDefault(item => item.UsableOutsideBattle && ((isLast && IsLesson(item)) || GivesGoodTimes(item)));
    }

    private static bool GivesGoodTimes(Item item) => item.GetStringAttribute(ItemAttributeType.GrantTimedBuff) is { Length: > 0 };

    private static bool IsLesson(Item item) => item.GetIntAttribute(ItemAttributeType.ExtraXpWhenUsed) > 0;

    private static Item? Food() => MostHealing(Carried.Where(static item => item.UsableOutsideBattle && Heals(item)));

    /// <summary>Whoever was beaten twice by the same begins to think, and sleeps before the next try.</summary>
    private bool IsHumble => _habits.IsCareful || IsBeatenTwice;

    private static bool IsBeatenTwice => Quest is { NumPartyDeaths: > 1 };

    private bool Rest()
    {
        var mana = Standing.Select(static member => member.MpTarget / (float)Math.Max(1, member.MaxMP)).DefaultIfEmpty(1).Average();
        var isTired = IsHumble || _errands > 0 ? Health < RestedHealth || mana < RestedMana : Health < TiredHealth;
        return isTired && (Press("Button-Inn") || Press("Button-Rest"));
    }

    private bool InviteFriend()
    {
        if (Seen<NewPlayerScreen>() is null)
            return false;
        var offered = GameLibrary.Instance.PlayerClasses.FindAll(static type => Recruiting.IsOffered(type, null));
        var wanted = _habits.Classes.Select(name => offered.Find(type => type.ClassName == name)).OfType<CharacterClass>().FirstOrDefault();
        // Some languages have another word for a woman.
        var names = wanted is null ? [] : GameLibrary.Instance.PlayerTypes.Select(wanted.NameOf).ToHashSet();
        if (wanted is not null && !names.Contains(_scene.Root.FindNamed("Choice Class", hiddenToo: false)?.Find<SimpleButton>()?.Text ?? ""))
            return names.Any(Press) || Press("Choice Class");
        return Press("Confirm") || Strike(Key.Escape, "invite nobody");
    }

    private bool ChooseParty()
    {
        if (Party.Current.TavernPlayers.Count > 0 && Enumerable.Range(1, Constants.MaxPlayerCharacters).Any(chair => Press($"Button-Add {chair}")))
            return true;
        return Press("Tavern_Exit_Button");
    }

    /// <summary>Learns what is least known first, then looks into the bag.</summary>
    private bool ReadSheet()
    {
        if (Seen<PlayerSheet>() is not { Stats: { } stats } || Master?.SelectedPlayer is not { } member)
            return false;
        if (Master.IsInBattleMode)
            return Strike(Key.Escape, "go on with the fight");
        if (CanWake)
        {
            _medicine = Salts;
            return Press(member.IsDead ? "PlayerSheet_UseItem" : "Next");
        }

        if (member.CanImproveSkill)
        {
            var skill = _habits.IsCareful
                ? member.Skills.Where(static skill => !skill.IsMaxLevel).MinBy(skill => (skill.LearntLevel, member.Skills.IndexOf(skill)))
                : member.Skills.Find(static skill => !skill.IsMaxLevel);
            var slot = member.Skills.IndexOf(skill!) + 2; // there is one; person and race stand first
            return stats.SelectedSkill == slot ? Press("Improve") : Press($"Skill {slot + 1}");
        }

        if (ThingFor(member) is not null && Press("PlayerSheet_Stash"))
            return true;
        if (TreatFor(member) is { } treat)
        {
            _medicine = treat;
            return Press("PlayerSheet_UseItem");
        }

        return Strike(Key.Escape, "close the sheet");
    }

    private bool Dress()
    {
        if (Seen<PlayerStash>() is not { } stash || Master?.SelectedPlayer is not { } member)
            return false;
        if (ThingFor(member) is not { } thing || stash.Inventory.GetItemIndex(thing) is not (>= 0 and var slot))
            return Strike(Key.Escape, "close the bag");
        var button = stash.Inventory.InventorySlots[slot].Button;
        if (WeakestTrinket(thing, member) is { } worst && Seen<PaperDoll>() is { } doll)
        {
            button = doll.PlayerTrinkets[worst].Button;
            _outgrown.Add((member, member.Equipment.GetTrinket(worst), member.Level));
        }
        else if (ItemComparison.Of(thing, member) is { } change)
        {
            _outgrown.UnionWith(change.Worn.Select(worn => (member, (Item?)worn, member.Level)));
        }

        Note($"{thing.Name} for {member.CharacterClass.ClassName}");
        if (!Press(button))
            return Strike(Key.Escape, "close the bag");
        Wait(FrameSeconds);
        return Press(button); // the second tap puts it on, or takes it off
    }
}
