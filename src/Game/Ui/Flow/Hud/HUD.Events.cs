/*
 * Passes changes in the characters on to their portraits. Subscribe ties the handlers to the
 * events of characters, party and background, and Unsubscribe takes the same ones off again. Each
 * small handler looks up the portrait and does nothing if there is none, while
 * UpdateSpecificPlayerIndicators decides between the gravestone and the star for unspent points.
 */
namespace FiveChairs.Game;

// What happens to the characters, as it happens.
public sealed partial class HUD
{
    private const int LowestLevelWithPoints = 2;

    public void UpdateHP(Character c) => GetHUD<CharacterHUD>(c)?.UpdateHealth(c, -1);

    public void UpdateMP(Character c) => GetHUD<PlayerHUD>(c)?.UpdateMP(c);

    public void UpdateXPBar(Character c) => GetHUD<PlayerHUD>(c)?.UpdateXP(c);

    public void UpdateLevel(Character c) => GetHUD<PlayerHUD>(c)?.levelText.Say("Character_Level_Short", c.Level);

    public void UpdateConditions(Character c) => GetHUD<CharacterHUD>(c)?.SetConditions(c.conditions);

    public void UpdatePlayerIndicators()
    {
        foreach (var member in Session.players.Values)
            UpdateSpecificPlayerIndicators(member);
    }

    /// <summary>The stone of the dead, or the star of those with points to spend.</summary>
    public void UpdateSpecificPlayerIndicators(Character player)
    {
        if (player is not PlayerCharacter member || member.position < 0 || member.position >= playerHUDs.Count)
            return;
        var portrait = playerHUDs[member.position];
        // Compared with what is shown, so the stone's animation starts only when the state changes
        // and not anew with each call.
        if (portrait.dead.Active != member.isDead)
        {
            portrait.EnableDeadAnimation(member.isDead);
            FigureMotion.Enliven(member); // it makes way for the stone
            return;
        }

        // Level 3 with two points shows the star only if some skill can still grow; at level 1
        // even a spare point shows nothing.
        var mayShow = !IsInBattle && !Session.IsInCutScene && member.Level >= LowestLevelWithPoints && member.availableSkillPoints >= 1;
        portrait.EnableLevelUpAnimation(mayShow && member.skills.Exists(static skill => !skill.IsMaxLevel));
    }

    /// <summary>
    /// Named methods, not lambdas, because -= finds a handler by its target and method. A line
    /// added here needs its partner in Unsubscribe, or the static events keep a discarded HUD alive
    /// and calling.
    /// </summary>
    private void Subscribe()
    {
        var events = Character.Events;
        events.HPChanged += UpdateHP;
        events.MPChanged += UpdateMP;
        events.XPChanged += UpdateXPBar;
        events.LevelChanged += UpdateLevel;
        events.ConditionsChanged += UpdateConditions;
        events.DeathStateChanged += UpdateSpecificPlayerIndicators;
        GameManager.PartyChanged += UpdateHUD;
        DrawBackground.BackgroundChanged += UpdateForBackground;
    }

    private void Unsubscribe()
    {
        var events = Character.Events;
        events.HPChanged -= UpdateHP;
        events.MPChanged -= UpdateMP;
        events.XPChanged -= UpdateXPBar;
        events.LevelChanged -= UpdateLevel;
        events.ConditionsChanged -= UpdateConditions;
        events.DeathStateChanged -= UpdateSpecificPlayerIndicators;
        GameManager.PartyChanged -= UpdateHUD;
        DrawBackground.BackgroundChanged -= UpdateForBackground;
    }

    /// <summary>
    /// Only fits the event's signature; the name of the background plays no part.
    /// </summary>
    private void UpdateForBackground(string background) => UpdateHUD();
}
