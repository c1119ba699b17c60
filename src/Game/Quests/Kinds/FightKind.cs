namespace FiveChairs.Game;

/// <summary>Quests whose fights wait at their place.</summary>
public abstract class FightKind : QuestKind
{
    public override bool FightsOnArrival => true;

    public override void Resume(Quest quest) => quest.GoOnFighting();

    public override bool Arrive(Quest quest, string place) => Pass(quest, place);

    public override bool Pass(Quest quest, string place) => quest.IsAtDestination && quest.StartBattle(place);

    /// <summary>On the quest's panel: how many fights in a row wait there.</summary>
    protected static string? Ahead(Quest quest, int fights) => fights < 2 ? null : quest.QuestState switch
    {
        QuestState.Started => Texts.Current.Get("Quest_Waves_Ahead", Texts.DefaultSheet, fights),
        QuestState.Failed => Texts.Current.Get("Quest_Waves_Total", Texts.DefaultSheet, fights),
        _ => null,
    };

    /// <summary>Before each of several fights: how many there are, then which one it is.</summary>
    protected static string Count(int index, int fights) => index == 0
        ? Texts.Current.Get("Quest_Waves_Total", Texts.DefaultSheet, fights)
        : Texts.Current.Get("Quest_Waves_Fight", Texts.DefaultSheet, index + 1, fights);
}
