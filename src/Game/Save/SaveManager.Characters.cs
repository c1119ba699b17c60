namespace FiveChairs.Game;

/// <summary>The party between the game and its records.</summary>
public sealed partial class SaveManager
{
    private static void SaveCharacters(SaveData.Campaign campaign)
    {
        var count = 0;
        foreach (var member in Party.Current.Players.Seated)
            Fill(NextOf(campaign.TableCharacters, ref count), member, member.SeatIndex);
        Cut(campaign.TableCharacters, count);
        count = 0;
        foreach (var member in Party.Current.TavernPlayers)
            Fill(NextOf(campaign.TavernCharacters, ref count), member, count - 1);
        Cut(campaign.TavernCharacters, count);
    }

    private static void Fill(SaveData.Character record, PlayerCharacter member, int position)
    {
        var real = member.StandsInFor;
        record.CharacterName = real?.CharacterName ?? member.Name;
        record.RaceName = real?.RaceName ?? member.CharacterRace?.Name;
        record.ClassName = real?.ClassName ?? member.CharacterClass.Name;
        record.Level = member.BaseLevel; // the stored one: what a condition takes in battle isn't lost for ever
        record.Health = member.HasDeathMark ? 0 : member.HpTarget; // whoever leaves a fight keeps nobody who was raised for it
        record.Energy = member.MpTarget;
        record.XP = member.Experience + member.GainedXP; // the bar takes its time
        record.Position = position;
        record.IsDead = member.IsDead || member.HasDeathMark;

        var (trinkets, weapons, armor) = (0, 0, 0);
        foreach (var item in member.EquippedItemsFiltered)
        {
            if (item.ItemType == ItemType.Trinket)
                Fill(NextOf(record.Trinkets, ref trinkets), item, 1);
            else if (item.ItemType is ItemType.Weapon or ItemType.Shield)
                Fill(NextOf(record.Weapons, ref weapons), item, 1);
            else if (item.ItemType == ItemType.Armor)
                Fill(NextOf(record.Armor, ref armor), item, 1);
        }

        Cut(record.Trinkets, trinkets);
        Cut(record.Weapons, weapons);
        Cut(record.Armor, armor);

        record.SkillLevels.Clear();
        if (real?.ClassName is not null)
        {
            record.SkillLevels.AddRange(real.SkillLevels); // what was learnt meanwhile comes back as points
            return;
        }

        foreach (var skill in member.Skills)
            record.SkillLevels.Add(skill.LearntLevel);
    }

    /// <summary>The record after those in use, a new one if need be.</summary>
    private static T NextOf<T>(List<T> records, ref int used)
        where T : new()
    {
        if (used == records.Count)
            records.Add(new());
        return records[used++];
    }

    private static void Cut<T>(List<T> records, int used) => records.RemoveRange(used, records.Count - used);

    private static void RestoreParty(SaveData.Campaign campaign)
    {
        Party.Current.Players.Clear();
        Party.Current.TavernPlayers.Clear();
        var levels = campaign.TableCharacters.Where(static record => record.Level >= 1).Select(static record => record.Level).ToList();
        var usualLevel = levels.Count == 0 ? 1 : levels.Sum() / levels.Count;
        var party = new List<(PlayerCharacter Member, SaveData.Character Record)>();
        foreach (var record in campaign.TableCharacters)
        {
            var member = MemberFrom(record, usualLevel, campaign.UnknownStash);
            party.Add((member, record));
            // Two on one chair can't be, but nobody is lost for it.
            if (record.Position is >= 0 and < Constants.MaxPlayerCharacters && !Party.Current.Players.ContainsKey(record.Position))
                Party.Current.SitDown(member, record.Position);
            else
                SendToTavern(member);
        }

        foreach (var record in campaign.TavernCharacters)
        {
            var member = MemberFrom(record, usualLevel, campaign.UnknownStash);
            party.Add((member, record));
            SendToTavern(member);
        }

        // Instruments play for everyone: only when all are dressed is it known how healthy one can be.
        party.ForEach(static one => one.Member.Equipment.NotifyOfEquipmentChange(true));
        party.ForEach(static one => one.Member.Equipment.NotifyOfEquipmentChange(false));
        foreach (var (member, record) in party)
        {
            member.SetHealth(record.Health, instant: true);
            member.SetMana(record.Energy, instant: true);
            member.AddXp(0); // what was still being counted may be worth a level
        }

        foreach (var skill in Party.Current.Players.Values.SelectMany(static member => member.Skills))
        {
            if (skill is { PermanentEffect: true, LearntLevel: > 0 })
                skill.CreatePermanentVisualEffect();
        }

        void SendToTavern(PlayerCharacter member)
        {
            Party.Current.TavernPlayers.Add(member);
            member.SeatIndex = Party.Current.TavernPlayers.Count - 1;
            member.Active = false;
        }
    }

    /// <param name="unknown">Receives what they wear and the game doesn't know.</param>
    private static PlayerCharacter MemberFrom(SaveData.Character record, int usualLevel, List<SaveData.Item> unknown)
    {
        // Whoever the game doesn't know at the moment is played by somebody else.
        var library = GameLibrary.Instance;
        if (library.GetPlayerByName(record.CharacterName ?? "") is not { } template
            || library.GetClassByName(record.ClassName ?? "") is not { } type
            || library.GetRaceByName(record.RaceName ?? "") is not { } race)
            throw new InvalidDataException($"There is nobody like {record.CharacterName}, {record.RaceName} {record.ClassName}");
        var member = Party.MakeMember(template, type, race);
        member.StandsInFor = UnknownOf(record, member);
        Party.LearnSkills(member);
        foreach (var (skill, level) in member.Skills.Zip(record.SkillLevels))
            skill.LearntLevel = level;
        member.Level = record.Level >= 0 ? record.Level : LevelFromSkills(record, usualLevel);
        member.Experience = Math.Max(0, record.XP);
        member.Initialize();
        foreach (var worn in record.Trinkets.Concat(record.Weapons).Concat(record.Armor))
        {
            if (ItemModelToItem(worn) is { } item)
                member.Equipment.EquipItem(item, -1, load: true, fromInventory: true);
            else
                KeepUnseen(worn, unknown);
        }

        member.IsDead = record.IsDead;
        return member;
    }

    /// <summary>What of somebody the game doesn't know: the names, and the skills if it is the class. None when it knows all.</summary>
    private static SaveData.Character? UnknownOf(SaveData.Character record, PlayerCharacter standIn)
    {
        var real = new SaveData.Character
        {
            CharacterName = Unknown(record.CharacterName, standIn.Name),
            RaceName = Unknown(record.RaceName, standIn.CharacterRace?.Name),
            ClassName = Unknown(record.ClassName, standIn.CharacterClass.Name),
            SkillLevels = [.. record.SkillLevels],
        };
        return (real.CharacterName ?? real.RaceName ?? real.ClassName) is null ? null : real;

        static string? Unknown(string? name, string? found)
        {
            if (name is not { Length: > 0 } || name == found)
                return null;
            Log.Warning($"Somebody in the party is \"{name}\", which the game doesn't know; \"{found}\" stands in, and the save keeps the name");
            return name;
        }
    }

    // Old saves can hold a negative level. Each level brought a skill point, and only humans begin with one.
    private static int LevelFromSkills(SaveData.Character record, int usualLevel)
    {
        var level = record.SkillLevels.Sum() + (record.RaceName == "Race-Human" ? 0 : 1);
        return Math.Max(1, level > 1 ? level : usualLevel);
    }
}
