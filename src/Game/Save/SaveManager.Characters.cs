namespace FiveChairs.Game;

/// <summary>The party between the game and its records.</summary>
public sealed partial class SaveManager
{
    /// <summary>Copies the party at the table and in the tavern into the campaign; it is written at the end of the frame.</summary>
    public void SaveCharacters()
    {
        if (CampaignSave is not { } campaign || GameManager.Current is not { } session)
            return;
        campaign.TableCharacters = [.. session.Players.Values.Select(static member => Record(member, member.SeatIndex))];
        campaign.TavernCharacters = [.. session.TavernPlayers.Select(Record)];
        SaveCampaignToDisk();
    }

    private static SaveData.Character Record(PlayerCharacter member, int position) => new()
    {
        CharacterName = member.Name,
        RaceName = member.CharacterRace?.Name,
        ClassName = member.CharacterClass.Name,
        // The stored level: what a condition takes in battle isn't lost for ever.
        Level = member.BaseLevel,
        Health = member.HpTarget,
        Energy = member.MpTarget,
        XP = member.Experience + member.GainedXP, // the bar takes its time
        Position = position,
        Trinkets = Worn(member, ItemType.Trinket),
        Weapons = Worn(member, ItemType.Weapon, ItemType.Shield),
        Armor = Worn(member, ItemType.Armor),
        SkillLevels = member.Skills.ConvertAll(static skill => skill.LearntLevel),
        IsDead = member.IsDead,
    };

    private static List<SaveData.Item> Worn(PlayerCharacter member, params ItemType[] types) =>
        [.. member.EquippedItemsFiltered.Where(item => types.Contains(item.ItemType)).Select(static item => ItemToItemModel(item, 1))];

    private static void RestoreParty(SaveData.Campaign campaign, GameManager session)
    {
        session.Players.Clear();
        session.TavernPlayers.Clear();
        var levels = campaign.TableCharacters.Where(static record => record.Level >= 1).Select(static record => record.Level).ToList();
        var usualLevel = levels.Count == 0 ? 1 : levels.Sum() / levels.Count;
        var party = new List<(PlayerCharacter Member, SaveData.Character Record)>();
        foreach (var record in campaign.TableCharacters)
        {
            var member = Build(record, usualLevel);
            party.Add((member, record));
            // Two on one chair can't be, but nobody is lost for it.
            if (record.Position is >= 0 and < Constants.MaxPlayerCharacters && !session.Players.ContainsKey(record.Position))
                session.SitDown(member, record.Position);
            else
                SendToTavern(member);
        }

        foreach (var record in campaign.TavernCharacters)
        {
            var member = Build(record, usualLevel);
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

        foreach (var skill in session.Players.Values.SelectMany(static member => member.Skills))
        {
            if (skill is { PermanentEffect: true, LearntLevel: > 0 })
                skill.CreatePermanentVisualEffect();
        }

        void SendToTavern(PlayerCharacter member)
        {
            session.TavernPlayers.Add(member);
            member.SeatIndex = session.TavernPlayers.Count - 1;
            member.Active = false;
        }
    }

    private static PlayerCharacter Build(SaveData.Character record, int usualLevel)
    {
        // Someone whom the game no longer knows comes back as somebody else.
        var library = GameLibrary.Instance;
        if (library.GetPlayerByName(record.CharacterName ?? "") is not { } template
            || library.GetClassByName(record.ClassName ?? "") is not { } type
            || library.GetRaceByName(record.RaceName ?? "") is not { } race)
            throw new InvalidDataException($"There is nobody like {record.CharacterName}, {record.RaceName} {record.ClassName}");
        var member = GameManager.MakeMember(template, type, race);
        GameManager.LearnSkills(member);
        foreach (var (skill, level) in member.Skills.Zip(record.SkillLevels))
            skill.LearntLevel = level;
        member.Level = record.Level >= 0 ? record.Level : LevelFromSkills(record, usualLevel);
        member.Experience = Math.Max(0, record.XP);
        member.Initialize();
        foreach (var item in record.Trinkets.Concat(record.Weapons).Concat(record.Armor).Select(ItemModelToItem))
            member.Equipment.EquipItem(item, -1, load: true, fromInventory: true);
        member.IsDead = record.IsDead;
        return member;
    }

    // Old saves can hold a negative level. Each level brought a skill point, and only humans begin with one.
    private static int LevelFromSkills(SaveData.Character record, int usualLevel)
    {
        var level = record.SkillLevels.Sum() + (record.RaceName == "Race-Human" ? 0 : 1);
        return Math.Max(1, level > 1 ? level : usualLevel);
    }
}
