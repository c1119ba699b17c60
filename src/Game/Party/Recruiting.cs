namespace FiveChairs.Game;

/// <summary>Who may join the party and at what price; how members are made, made anew and sent home.</summary>
public static class Recruiting
{
    public const int SkillResetCost = 50;

    /// <summary>Who stays must be able to play.</summary>
    private const int SmallestParty = 2;

    private const int FirstStep = 10;
    private const int MostSteps = 250;
    private const int StepPrice = 70;

    /// <summary>The first two friends come for nothing; each further one asks for a good deal more than the last.</summary>
    /// <param name="preview">Some have skills that make them cheaper.</param>
    public static int NewCharacterCost(Character preview) =>
        (int)MathF.Max(0, MathF.Round(Steps - (Steps * preview.PassiveLessPlayerCost))) * StepPrice;

    /// <summary>What most ask for.</summary>
    public static int UsualCost => Steps * StepPrice;

    private static int Steps => Party.Current.AllPlayers.Count - 1 is >= 1 and var further ? Math.Min(MostSteps, FirstStep * further * further * further) : 0;

    /// <summary>Nothing while the first party forms.</summary>
    public static int ResetCost(Character member)
    {
        if (QuestBook.Current.FormingInitialParty)
            return 0;
        var prices = GameConfiguration.Current.Balancing;
        return (int)MathF.Round(prices.ResetCharacterGold * MathF.Pow(member.Level, prices.ResetCharacterLevelExponent));
    }

    /// <summary>Nobody sits at the table twice.</summary>
    /// <param name="replaced">The member who is being made anew: what it has stays on offer.</param>
    public static bool IsOffered(Character person, PlayerCharacter? replaced) => person.Name == replaced?.Name
        || ((person.QuestPreRequisite.Count == 0 || person.QuestPreRequisite.Exists(QuestBook.Current.HasQuestEverBeenCompleted))
            && (person.MagazineArticlePreRequisite.Length == 0 || MagazineInfo.IsMagazineContentUnlocked(person.MagazineArticlePreRequisite))
            && !Party.Current.AllPlayers.Exists(member => member.Name == person.Name));

    /// <summary>No two members share a class.</summary>
    public static bool IsOffered(CharacterClass type, PlayerCharacter? replaced) => type.Name == replaced?.CharacterClass.Name
        || (type.IsUnlocked && !Party.Current.AllPlayers.Exists(member => member.CharacterClass.Name == type.Name));

    /// <summary>The classes on offer that could heal the others, if nobody could when this one takes the table's last chair.</summary>
    public static List<CharacterClass> HealersMissingWith(CharacterClass type, PlayerCharacter? replaced)
    {
        var isLastChair = Party.Current.FreeChairs <= (replaced is null ? 1 : 0);
        var hasHealer = type.HealsOthers || Party.Current.AllPlayers.Exists(member => member != replaced && member.CharacterClass.HealsOthers);
        return isLastChair && !hasHealer ? GameLibrary.Instance.PlayerClasses.FindAll(other => other.HealsOthers && IsOffered(other, replaced)) : [];
    }

    /// <summary>What somebody would be like, without being anybody yet.</summary>
    public static PlayerCharacter Preview(Character person, CharacterClass type, CharacterRace race, int level, int experience)
    {
        var preview = Party.MakeMember(person, type, race);
        Party.LearnSkills(preview);
        (preview.Level, preview.Experience) = (level, experience);
        preview.Initialize();
        preview.SetHealth(preview.MaxHP, instant: true);
        preview.SetMana(preview.MaxMP, instant: true);
        return preview;
    }

    /// <summary>A new friend pays and sits down.</summary>
    /// <returns>Null, and nothing is paid, when the chair is taken or the gold doesn't suffice.</returns>
    public static PlayerCharacter? Recruit(Character person, CharacterClass type, CharacterRace race, int chair)
    {
        var cost = NewCharacterCost(Preview(person, type, race, 1, 0));
        if (!Party.Current.IsFreeChair(chair) || !Purse.Current.SpendGold(cost))
            return null;
        var member = Party.Current.CreateNewPlayer(person, type, race, chair, brannoc: false);
        AnnounceChange();
        StatsCenter.PartyUsedGold(new(cost, "add_player", $"add_player_{Party.Current.AllPlayers.Count}"));
        return member;
    }

    /// <summary>The first words of a new friend.</summary>
    public static void Greet(PlayerCharacter member)
    {
        if (Enum.TryParse<ChatCategory>(member.Name.Replace('-', '_'), out var greeting))
            ITalk.Current?.RandomChat(greeting, 1, member.SeatIndex);
    }

    /// <summary>Somebody comes back as somebody else, with the old level, experience and equipment.</summary>
    /// <returns>Null, and nothing changes, when the gold doesn't suffice.</returns>
    public static PlayerCharacter? Rebuild(PlayerCharacter member, Character person, CharacterClass type, CharacterRace race)
    {
        var isForming = QuestBook.Current.FormingInitialParty;
        var isAtTable = isForming && !Party.Current.TavernPlayers.Contains(member);
        var place = isAtTable ? ChairOf(member) : Party.Current.TavernPlayers.IndexOf(member);
        var cost = ResetCost(member);
        if (place < 0 || !Purse.Current.SpendGold(cost))
            return null;
        var (level, experience) = (member.BaseLevel, member.Experience + member.GainedXP);
        var (health, mana) = (member.HpTarget / (float)member.MaxHP, member.MpTarget / (float)Math.Max(1, member.MaxMP));
        List<Item> things = [.. member.EquippedItemsFiltered];
        if (isAtTable)
            Party.Current.Players.Remove(place);
        else
            Party.Current.TavernPlayers.RemoveAt(place);
        member.Destroy();
        var reborn = Party.Current.CreateResetNewPlayer(person, type, race, things, place, level, experience, isAtTable);
        if (isForming)
        {
            // What costs nothing heals nobody.
            reborn.SetHealth(Math.Max(1, (int)MathF.Round(health * reborn.MaxHP)), instant: true);
            reborn.SetMana((int)MathF.Round(mana * reborn.MaxMP), instant: true);
        }

        AnnounceChange();
        if (isForming)
            StatsCenter.PartyUsedGold(new(cost, "add_player", $"add_player_{Party.Current.AllPlayers.Count}"));
        else
            StatsCenter.PartyUsedGold(new(cost, "tavern"));
        return reborn;
    }

    /// <summary>Sends somebody home from the tavern; what it wore stays with the party.</summary>
    /// <returns>False when too few would be left.</returns>
    public static bool Dismiss(PlayerCharacter member)
    {
        if (!CanDismiss || !Party.Current.TavernPlayers.Contains(member))
            return false;
        member.RemoveEquippedItems(forced: true);
        Party.Current.TavernPlayers.Remove(member);
        member.Destroy();
        ITalk.Current?.RandomChat(ChatCategory.DeletePlayer, 1);
        AnnounceChange();
        return true;
    }

    public static bool CanDismiss => Party.Current.AllPlayers.Count > SmallestParty;

    /// <summary>Gives all skill points back.</summary>
    /// <returns>False, and nothing changes, when the gold doesn't suffice.</returns>
    public static bool ResetSkills(PlayerCharacter member)
    {
        if (!Purse.Current.SpendGold(SkillResetCost))
            return false;
        StatsCenter.PartyUsedGold(new(SkillResetCost, "reset_skills", member.CharacterClass.ClassName));
        foreach (var skill in member.Skills)
            skill.LearntLevel = 0;
        member.Equipment.GiveUpLostSlots();
        member.UpdateStats();
        return true;
    }

    private static int ChairOf(PlayerCharacter member) =>
        Enumerable.Range(0, Constants.MaxPlayerCharacters).FirstOrDefault(chair => Party.Current.Players[chair] == member, -1);

    private static void AnnounceChange() => Party.Current.TellOfChange();
}
