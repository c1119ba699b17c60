/*
 * Keeps the portraits in step with the order of turns while a battle runs. UpdateBattleHUDs walks
 * the initiative list, numbers the fighters, fills the portraits in use and then hides the monster
 * portraits and player numbers it did not reach. InitHUDs and InitSpeficicMonsterHUD change
 * _arriving, which that walk reads, and run it again, so monsters come into sight one by one.
 * HideBattleHUD clears the state that would otherwise reach into the next battle.
 */
using System.Numerics;

namespace FiveChairs.Game;

// The portraits of all who fight, numbered by turn.
public sealed partial class HUD
{
    private const float PortraitSeconds = 0.1f;
    private const float SettleSeconds = 0.5f;
    private const float GapOverHead = 7;
    private const float RoomForNumber = 6;

    // Below the status bar. What stands behind must not lie on those in front.
    private const float HighestBackRow = 138;
    private const float HighestFrontRow = 128;

    /// <summary>
    /// Indexed by a monster's enemySize, so the sizes must keep to 0 through 3; another value
    /// throws in Place.
    /// </summary>
    private static readonly int[] HealthBarWidths = [32, 42, 54, 96];

    private readonly HashSet<CharacterHUD> _inUse = [];

    // Numbered already, but still to come.
    private readonly HashSet<CharacterHUD> _arriving = [];
    /// <summary>
    /// Kept between refreshes, so a refresh without an active character leaves the mark on whoever
    /// acted last.
    /// </summary>
    private CharacterHUD? _acting;

    public void UpdateBattleHUDs(Character? activeCharacter)
    {
        if (BattleManager.Instance is not { } battle || !IsInBattle)
            return;
        _inUse.Clear();
        // Null means "no news", not "nobody": health or arrival can be refreshed without losing
        // the highlight.
        if (activeCharacter is not null)
            _acting = Portrait(activeCharacter);
        var number = 0;
        foreach (var character in battle.Initiative.initiative)
        {
            if (!character.IsAlive())
                continue;
            var portrait = Portrait(character);
            // The dead and the feared take no number, so those behind them move up. Their
            // portraits also stay out of _inUse, which hides a monster's portrait at the end of
            // the walk.
            if (character.isDead || character.isFeared)
            {
                if (character is PlayerCharacter)
                    Retire(playerHUDs[character.position], character);
                continue;
            }

            if (portrait is null)
                continue;
            // Counted before the check for arrival, so numbers don't jump while portraits appear:
            // if the second of three is still to come, the others already show 1 and 3.
            number++;
            if (_arriving.Contains(portrait))
                continue;
            portrait.Active = true;
            _inUse.Add(portrait);
            portrait.UpdateInitiativeNumber(number, character.isPlayer, portrait == _acting);
            if (portrait is MonsterHUD monster)
            {
                Place(monster, character);
            }
            else
            {
                portrait.UpdateHealth(character, -1);
                UpdateMP(character);
            }

            portrait.SetConditions(character.conditions);
            FigureMotion.Enliven(character);
        }

        HideMonsterHUDs(_inUse);
        HidePlayerInitiatives(_inUse);
    }

    /// <summary>Shows the monsters' portraits one after the other, those who act last first.</summary>
    public IEnumerator<Wait> InitHUDs()
    {
        // Copied into a list of its own, since the initiative may change during the waits and a
        // live enumeration would then break.
        var order = (BattleManager.Instance?.Initiative.initiative ?? []).AsEnumerable().Reverse().ToList();
        // All monster portraits must be marked before the refresh, or it would show them at once.
        _arriving.UnionWith(monsterHUDs);
        UpdateBattleHUDs(null);
        foreach (var character in order)
        {
            // A player's turn in the order changes nothing here but still takes its wait.
            if (!character.isPlayer)
                InitSpeficicMonsterHUD(character);
            yield return Wait.Seconds(PortraitSeconds);
        }

        _arriving.Clear();

        yield return Wait.Seconds(SettleSeconds);
    }

    /// <summary>Sets one monster's portrait up again.</summary>
    public void InitSpeficicMonsterHUD(Character? monster)
    {
        if (monster is null || monster.position < 0 || monster.position >= monsterHUDs.Count)
            return;
        // The position serves as index, so monsterHUDs has to be in the order of the places. Once
        // the mark is gone, the refresh shows this portrait with the number it already held.
        _arriving.Remove(monsterHUDs[monster.position]);
        UpdateBattleHUDs(null);
    }

    public void InitMonsterHUDs()
    {
        foreach (var place in Formation.placesLeftToRight)
            InitSpeficicMonsterHUD(place.monster);
        UpdateBattleHUDs(null);
    }

    /// <summary>Some parts of a boss need their bar elsewhere.</summary>
    public static Vector2 MonsterHudOffset(Character monster) => monster.isKingCookie
        ? monster.Name switch
        {
            "King Cookie Leg Left" => new(15, -25),
            "King Cookie Leg Right" => new(-15, -25),
            "King Cookie Torso" => new(0, 10),
            "King Cookie Arm Left" => new(5, -15),
            "King Cookie Arm Right" => new(-5, -15),
            _ => default,
        }
        : default;

    /// <summary>Hides all that aren't in the list.</summary>
    public void HideMonsterHUDs(IReadOnlySet<CharacterHUD>? hudsInUse = null)
    {
        // The &= can only switch off; showing is left to UpdateBattleHUDs. Without a list every
        // monster portrait goes.
        foreach (var portrait in monsterHUDs)
            portrait.Active &= hudsInUse is not null && hudsInUse.Contains(portrait);
    }

    public void HidePlayerInitiatives(IReadOnlySet<CharacterHUD>? hudsInUse = null)
    {
        foreach (var portrait in playerHUDs)
        {
            if (hudsInUse is null || !hudsInUse.Contains(portrait))
                portrait.UpdateInitiativeNumber(-1, true, false);
        }
    }

    /// <summary>Takes away all that only a battle shows.</summary>
    public void HideBattleHUD()
    {
        // InitHUDs starts with a refresh that passes null, which would bring an old _acting back.
        _acting = null;
        _arriving.Clear();
        HideMonsterHUDs();
        HidePlayerInitiatives();
        terrainEffectHud.ClearAndHide();
    }

    public void AddTerrainEffect(TerrainEffect effect) => terrainEffectHud.AddEffect(effect);

    public void RemoveTerrainEffect(TerrainEffect effect) => terrainEffectHud.RemoveEffect(effect);

    public void ClearTerrainEffects() => terrainEffectHud.ClearAndHide();

    /// <summary>
    /// A dead member keeps the plate, without highlight and conditions; one who is only feared
    /// loses the whole portrait. Dead wins when both are set.
    /// </summary>
    private static void Retire(PlayerHUD portrait, Character member)
    {
        if (member.isDead)
        {
            portrait.EnableInitiativeHighlight(false);
            portrait.ClearConditions();
        }
        else
        {
            portrait.Active = false;
        }
    }

    /// <summary>Puts the portrait over the monster's head, wherever the table has it.</summary>
    private void Place(MonsterHUD portrait, Character monster)
    {
        var width = HealthBarWidths[(int)monster.enemySize];
        portrait.SetWidth(width);
        portrait.IsImmortal = monster.Immortal;
        portrait.UpdateHealth(monster, width);

        var offset = MonsterHudOffset(monster) + new Vector2(RoomForNumber, 0);
        var feet = Object.FromScene(monster.Object.ScenePosition);
        // Feet at 60 and a sprite 64 high give 60 + 64 + 7 = 131 without a HudOffset. An even
        // position is cut to 128, an odd one keeps 131, as its limit is 138.
        var head = feet.Y + (monster.Sprite?.Size.Y ?? 0) + GapOverHead + ((monster as MonsterCharacter)?.HudOffset ?? 0);
        SlotCare.Attend(monster.position);
        var highest = monster.position % 2 == 0 ? HighestFrontRow : HighestBackRow;
        // The offset is added after the limit, so a boss part can still end above it, such as the
        // torso with its 10 upwards.
        portrait.Position = new Vector2(feet.X, Math.Min(head, highest)) + offset;
    }
}
