namespace FiveChairs.Screens;

// What happens to the characters, as it happens.
public sealed partial class HUD
{
    public void UpdateHP(Character c) => GetHUD<CharacterHUD>(c)?.UpdateHealth(c, -1);

    public void UpdateMP(Character c) => GetHUD<PlayerHUD>(c)?.UpdateMP(c);

    public void UpdateXPBar(Character c) => GetHUD<PlayerHUD>(c)?.UpdateXP(c);

    public void UpdateLevel(Character c) => GetHUD<PlayerHUD>(c)?.Level = c.Level;

    public void UpdateConditions(Character c)
    {
        GetHUD<CharacterHUD>(c)?.SetConditions(c);
        UpdateLevel(c); // some of them lower it
    }

    public void UpdatePlayerIndicators()
    {
        foreach (var member in Party.Current.Players.Values)
            UpdateSpecificPlayerIndicators(member);
    }

    /// <summary>The stone of the dead, or the star of those with points to spend.</summary>
    public void UpdateSpecificPlayerIndicators(Character player)
    {
        // A bar may still run down for somebody who sat here before.
        if (player is not PlayerCharacter member || PlayerHUDs.ElementAtOrDefault(member.SeatIndex) is not { } portrait
            || Party.Current.Players[member.SeatIndex] != member)
            return;
        if (member.IsDead)
            FigureMotion.AddTo(member); // it makes way for the stone, also when another sat here before
        if (portrait.Dead.Active != member.IsDead)
        {
            portrait.EnableDeadAnimation(member.IsDead);
            return;
        }

        var isBeginner = member.Level == 1 && !QuestBook.Current.IsInitialQuestCompleted();
        portrait.EnableLevelUpAnimation(!IsInBattle && !Session.IsInCutScene && !isBeginner && member.CanImproveSkill);
    }

    private void Subscribe()
    {
        var events = Character.Events;
        events.HPChanged += UpdateHP;
        events.MPChanged += UpdateMP;
        events.XPChanged += UpdateXPBar;
        events.LevelChanged += UpdateLevelAndStar;
        events.ConditionsChanged += UpdateConditions;
        events.StatsChanged += UpdateConditions; // a shield makes them cost less
        events.DeathStateChanged += UpdateSpecificPlayerIndicators;
        Party.Current.PartyChanged += UpdateHUD;
        DrawBackground.BackgroundChanged += UpdateForBackground;
        FollowFight();
    }

    private void Unsubscribe()
    {
        var events = Character.Events;
        events.HPChanged -= UpdateHP;
        events.MPChanged -= UpdateMP;
        events.XPChanged -= UpdateXPBar;
        events.LevelChanged -= UpdateLevelAndStar;
        events.ConditionsChanged -= UpdateConditions;
        events.StatsChanged -= UpdateConditions;
        events.DeathStateChanged -= UpdateSpecificPlayerIndicators;
        Party.Current.PartyChanged -= UpdateHUD;
        DrawBackground.BackgroundChanged -= UpdateForBackground;
        LeaveFight();
    }

    // An ally that was called has a level too, but no portrait.
    private void UpdateLevelAndStar(Character c)
    {
        UpdateLevel(c);
        if (GetHUD<PlayerHUD>(c) is not null)
            UpdateSpecificPlayerIndicators(c);
    }

    private void UpdateForBackground(string background) => UpdateHUD();
}
