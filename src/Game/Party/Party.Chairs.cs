namespace FiveChairs.Game;

/// <summary>The five chairs, and who sits down or gets up.</summary>
public sealed partial class Party
{
    // With room for two, only these show.
    private const int SmallParty = 2;

    /// <summary>Where the members sit, by chair; none in games without a room.</summary>
    public IReadOnlyList<SceneObject> Chairs => field is { Count: > 0 } ? field : field = ITable.Current?.Chairs ?? [];

    public SceneObject? GetCharacterChair(Character character) =>
        ChairOf(member => member == character) is >= 0 and var chair ? Chairs.ElementAtOrDefault(chair) : null;

    /// <summary>Whether the table has this chair by now.</summary>
    public static bool IsChairShown(int chair, int partySize) => (chair > 0 ? chair : SmallParty) % partySize != 0;

    /// <summary>Shows the chairs for a party of this size, one after the other.</summary>
    public IEnumerator<Wait> EnableChairs(int count, bool animate)
    {
        for (var i = 0; i < Chairs.Count; i++)
        {
            var shown = IsChairShown(i, count) || Players.ContainsKey(i);
            if (Chairs[i].Active == shown)
                continue;
            Chairs[i].Active = shown;
            if (shown && animate && ITable.Current is { } table)
                yield return Wait.For(table.Reveal(i));
        }

        SetChairColliders(true);
    }

    public void EnableAvailableChairs(bool animate) => Run(EnableChairs(AvailableChairs, animate));

    /// <summary>Whether the chairs can be pressed.</summary>
    public void SetChairColliders(bool active)
    {
        foreach (var box in Chairs.SelectMany(static chair => chair.AllBelow<HitBox>()))
            box.IsEnabled = active;
    }

    /// <summary>Makes a new member, who sits down when the chair is free.</summary>
    /// <param name="brannoc">A guest of the opening scene, who doesn't count as the player's choice.</param>
    public PlayerCharacter CreateNewPlayer(Character type, CharacterClass classType, CharacterRace race, int chair, bool brannoc)
    {
        var member = MakeMember(type, classType, race);
        member.Level = 1;
        LearnSkills(member);
        if (!Players.ContainsKey(chair))
        {
            SitDown(member, chair);
            if (SaveManager.Campaign is { } campaign)
                campaign.NumPartyChanges++;
            if (!brannoc && AllPlayers.Count is 1 or 2)
                StatsCenter.StartProcess(AllPlayers.Count == 2 ? "add_second_player" : "add_first_player");
        }

        Welcome(member);
        StatsCenter.AddedNewCharacter(member);
        return member;
    }

    /// <summary>Makes a member anew, with what it had. Until the first party is formed it keeps its chair, later its place in the tavern.</summary>
    /// <param name="isAtTable">For whoever knows better: a new round begins with guests in the tavern.</param>
    public PlayerCharacter CreateResetNewPlayer(
        Character type, CharacterClass classType, CharacterRace race, List<Item> equippedItems, int chair, int level, int experience, bool? isAtTable = null)
    {
        var member = MakeMember(type, classType, race);
        member.Level = level;
        member.Experience = experience;
        member.Initialize();
        // It takes a third hand that only one of them has.
        if (member.BaseSpriteName != "jock" && equippedItems.Find(static item => item.Name == "Three-Handed Sword") is { } sword)
        {
            equippedItems.Remove(sword);
            Bag.Current.AddItemToInventory(sword, 1);
        }

        foreach (var item in equippedItems)
            member.Equipment.EquipItem(item, -1, load: false, fromInventory: false);
        if (isAtTable ?? QuestBook.Current.FormingInitialParty)
        {
            SitDown(member, chair);
        }
        else
        {
            TavernPlayers.Insert(Math.Clamp(chair, 0, TavernPlayers.Count), member);
            member.Active = false;
        }

        LearnSkills(member);
        Welcome(member);
        StatsCenter.ModifiedCharacter(member);
        return member;
    }

    /// <summary>Calls somebody from the tavern to the table.</summary>
    /// <param name="chairIndex">-1 for the best free chair.</param>
    public void AddCharacterToGroup(int chairIndex, int tavernIndex)
    {
        if (tavernIndex < 0 || tavernIndex >= TavernPlayers.Count)
            return;
        if (Players.Count >= Constants.MaxPlayerCharacters)
        {
            IDialogs.Current?.Tell(new(Texts.Current.Get("Tavern_Max_Title"), Texts.Current.Get("Tavern_Max")));
            return;
        }

        if (chairIndex < 0)
            chairIndex = Helper.GetFirstEmptyChair();
        if (!IsFreeChair(chairIndex))
            return;
        var member = TavernPlayers[tavernIndex];
        TavernPlayers.RemoveAt(tavernIndex);
        SitDown(member, chairIndex);
        member.Active = true;
        TellOfChange();
        foreach (var skill in LastingSkills(member))
            skill.CreatePermanentVisualEffect();
    }

    /// <summary>Sends somebody from the table to the tavern.</summary>
    public void RemoveCharacterFromGroup(int chairIndex, int tavernIndex)
    {
        if (Players[chairIndex] is not { } member)
            return;
        member.Active = false;
        TavernPlayers.Insert(Math.Clamp(tavernIndex, 0, TavernPlayers.Count), member);
        Players.Remove(chairIndex);
        TellOfChange();
        foreach (var skill in LastingSkills(member))
            skill.RemovePermanentVisualEffect();
    }

    /// <summary>Somebody could sit down there.</summary>
    public bool IsFreeChair(int chair) => chair is >= 0 and < Constants.MaxPlayerCharacters && !Players.ContainsKey(chair)
        && IsChairShown(chair, AvailableChairs);

    public int FreeChairs => Enumerable.Range(0, Constants.MaxPlayerCharacters).Count(IsFreeChair);

    /// <summary>By how many chairs two places lie apart. One that the table doesn't have yet separates nobody.</summary>
    public static int StepsBetween(int chair, int other) => Enumerable.Range(Math.Min(chair, other) + 1, Math.Abs(chair - other))
        .Count(static between => IsChairShown(between, AvailableChairs) || Current.Players.ContainsKey(between));

    private static int AvailableChairs => TableState.Current is null or { CanHave5Players: true } ? Constants.MaxPlayerCharacters : SmallParty;

    private static IEnumerable<Skill> LastingSkills(PlayerCharacter member) =>
        member.Skills.Where(static skill => skill is { PermanentEffect: true, LearntLevel: > 0 });

    public static PlayerCharacter MakeMember(Character type, CharacterClass classType, CharacterRace race)
    {
        var member = (PlayerCharacter)type.Copy();
        (member.CharacterClass, member.CharacterRace, member.IsPlayer) = (classType, race, true);
        return member;
    }

    internal static void LearnSkills(PlayerCharacter member)
    {
        member.Skills = [];
        foreach (var template in member.CharacterClass.Skills)
        {
            var skill = template.Copy();
            skill.Caster = member;
            skill.ActivatedViaCallback = false;
            member.Skills.Add(skill);
            if (!skill.IsPassive || skill.Condition is not { } condition)
                continue;
            var own = condition.Copy();
            own.Skill = skill;
            skill.Condition = own;
            member.CriticalConditions.Add(own);
        }
    }

    internal void SitDown(PlayerCharacter member, int chair)
    {
        if (Chairs.Count == 0)
            Scene.Current.Root.Add(member);
        else
            Chairs[chair].Active = true;
        Players[chair] = member;
        member.SeatIndex = chair;
        member.UpdateSprites();
    }

    private static void Welcome(PlayerCharacter member)
    {
        member.Initialize();
        member.FullHeal();
        member.CreateEffect("resurrect");
    }
}
