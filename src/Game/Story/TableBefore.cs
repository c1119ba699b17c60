namespace FiveChairs.Game;

/// <summary>How the party sat down to a scene: what the scene did to it can be taken back.</summary>
public sealed class TableBefore
{
    private readonly List<(PlayerCharacter Member, int Hp, int Mp, bool IsDead, List<int> Skills)> _party =
        [.. Party.Current.Players.Values.Select(static member =>
            (member, member.HpTarget, member.MpTarget, member.IsDead, member.Skills.ConvertAll(static skill => skill.LearntLevel)))];

    private readonly Dictionary<Item, int> _items = new(Bag.Current.ItemInventory);

    public void Restore()
    {
        foreach (var (member, hp, mp, isDead, skills) in _party.Where(static before => before.Member.IsAlive()))
        {
            member.StopAll();
            member.ClearSummonedMinions();
            for (var i = 0; i < skills.Count; i++)
                member.Skills[i].LearntLevel = skills[i];
            (member.IsDead, member.HasDeathMark, member.IsFeared) = (isDead, false, false);
            (member.HpTarget, member.MpTarget) = (hp, mp);
        }

        Bag.Current.ItemInventory.Clear();
        foreach (var (item, count) in _items)
            Bag.Current.ItemInventory[item] = count;
        Party.Current.TellOfChange(); // the bars still show what the scene did
    }
}
