/*
 * Keeps the battle table in step with the target prompt, once per frame in LateFrame. It walks the
 * monster places from left to right, sets ring, cross-hairs and paleness, and notes which monster
 * has the focus. That monster, or a friend whose portrait or chair has the focus, becomes the aim,
 * and the aim decides who is reached. _reached is refreshed after the walk, so the walk uses the
 * result of the frame before.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Shows who can be hit and who can be picked. While commands are chosen, those in reach stand in a red ring. While the player
/// aims, each of them has cross-hairs over the head, and who is out of reach turns pale. Friends have a green frame and a heart.
/// What reaches several marks all of them, also those who couldn't be picked.
/// </summary>
public sealed class TargetMarks : Component
{
    public static ScreenRow Row => new("Panel-TargetMarks", ScreenList.EffectsDepth, static () => [new TargetMarks(), new ThrowerMark(), new MenuGuard()])
    {
        IsAlwaysThere = true,
    };

    private const float OverHead = 9;
    private const float BelowBossBar = 112; // up to which a boss reaches
    private const float DropHeight = 16;
    private const float DropSeconds = 0.12f;
    private const float StepSeconds = 0.03f;
    private const float FocusedSize = 1.4f;
    private const float BreathSize = 0.09f;
    private const float BreathSeconds = 0.9f;
    private const float PaleAlpha = 0.66f;
    private const float PaleSeconds = 0.15f;

    /// <summary>
    /// One sprite for each place, made once and then switched on and off. LateFrame indexes them by
    /// place, so there must be no fewer of them than places.
    /// </summary>
    private readonly Sprite[] _crosshairs =
        [.. Enumerable.Range(0, Constants.MaxMonsters).Select(static _ => new Sprite("battle_target") { Name = "Mark", Active = false })];
    private readonly PlayerBattleScreen _menu = Scene.Current.Service<PlayerBattleScreen>();
    private readonly PlayerChooseTarget _prompt = Scene.Current.Service<PlayerChooseTarget>();
    private readonly HashSet<MonsterCharacter> _pale = [];
    private double _aimingSince;
    private bool _isAiming;
    private Character? _aim;
    private IReadOnlyList<Character> _reached = [];

    public override void Wake()
    {
        foreach (var mark in _crosshairs)
            Add(mark);
    }

    public override void LateFrame()
    {
        // Out of battle this still runs if the last pass was aiming: the pass that finds the
        // prompt gone takes off the marks, the paleness and the green frames.
        if (BattleManager.Instance is not { InBattle: true } && MasterManager.Instance is not { IsInBattleMode: true } && !_isAiming)
            return;
        var isAiming = _prompt is { IsShown: true, IsActiveInScene: true };
        if (isAiming && !_isAiming)
            _aimingSince = Clock.Current.Real;
        _isAiming = isAiming;
        var atMonsters = isAiming && _prompt.AimsAtMonsters;
        var places = MonsterManager.Current.PlacesLeftToRight;
        var order = 0;
        MonsterCharacter? focused = null;
        for (var i = 0; i < places.Count; i++)
        {
            var monster = places[i].Monster;
            var canBeHit = monster is { IsDead: false, Targetable: true } && (!isAiming || _prompt.CanPick(monster));
            monster?.Find<MonsterStand>()?.IsInReach = canBeHit && (atMonsters || _menu.IsChoosing);
            // A monster that can't be picked is marked too if the present aim reaches it, but it
            // has to be alive.
            var isMarked = atMonsters && monster is { IsDead: false } && (canBeHit || _reached.Contains(monster));
            if (monster is not null)
                MakePale(monster, atMonsters && !isMarked && !monster.IsDead);
            if (_crosshairs[i].Active != isMarked)
            {
                _crosshairs[i].Active = isMarked;
                if (monster is not null)
                    HUD.Instance?.GetHUD<MonsterHUD>(monster)?.TellsHealth = isMarked;
            }

            if (isMarked)
                Place(_crosshairs[i], monster!, places[i].Button, order++); // it is there to be hit
            // A mark isn't enough for the focus: who is merely reached can't become the aim.
            if (atMonsters && canBeHit && IsFocused(places[i].Button))
                focused = monster;
        }

        if (isAiming)
            _prompt.LookAt(focused);
        var friend = isAiming && _prompt.AimsAtParty ? FocusedFriend() : null;
        Character? aim = friend is null ? focused : friend;
        // ReachedFrom is asked only when the aim changes. Without an aim, as after the prompt has
        // closed, the list is emptied, so no mark is kept by an old target.
        if (aim != _aim)
            (_aim, _reached) = (aim, aim is null ? [] : _prompt.ReachedFrom(aim));
        MarkParty(isAiming && _prompt.AimsAtParty, tellsReach: friend is not null && _prompt.ReachesSeveral);
    }

    private PlayerCharacter? FocusedFriend()
    {
        var focus = ControllerSelector.Instance;
        var portrait = HUD.Instance?.PlayerHUDs.Find(portrait =>
            focus.Initialized ? focus.CurrentSelection == portrait.Button : portrait.IsPointedAt || IsOverChairOf(portrait));
        return portrait?.CharacterRef is PlayerCharacter member && CanPick(member) ? member : null;
    }

    private bool CanPick(PlayerCharacter member) => (!member.IsDead || _prompt.AimsAtDead) && _prompt.CanPick(member);

    /// <summary>
    /// Without a hovered box the answer is no before anything is compared. Otherwise a seat without
    /// a chair would give null on both sides and count as pointed at.
    /// </summary>
    private static bool IsOverChairOf(PlayerHUD portrait) => Devices.Current.Pointer.Hovered is { } box
        && portrait.CharacterRef is { } member && Party.Current.Chairs.ElementAtOrDefault(member.SeatIndex)?.FindBelow<SimpleButton>()?.Collider == box;

    private void Place(Sprite mark, MonsterCharacter monster, SimpleButton? slot, int order)
    {
        // Each mark starts 0.03 seconds after the one before it. The third has order 2: 0.12
        // seconds after aiming began, its share is (0.12 - 0.06) / 0.12 = 0.5. CubicOut makes
        // 0.875 of that, so it hangs 16 × 0.125 = 2 above its resting height, half visible.
        var share = (float)Math.Clamp((Clock.Current.Real - _aimingSince - (order * StepSeconds)) / DropSeconds, 0, 1);
        var top = Object.FromScene(HUD.Instance?.TopOf(monster) ?? monster.Object.ScenePosition);
        // The mark comes to rest 9 above the top, so the top is held at 112 - 9 = 103 or lower.
        if (monster == BattleManager.Boss)
            top.Y = Math.Min(top.Y, BelowBossBar - OverHead);
        mark.Position = top + new Vector2(0, OverHead + (DropHeight * (1 - Ease.CubicOut.At(share))));
        mark.Alpha = share;
        // Only the focused one breathes, between 1.31 and 1.49; others that are reached stay at
        // 1.4, the rest at 1.
        var breath = IsFocused(slot) ? Breath() : 0;
        mark.Scale = new(breath + (IsFocused(slot) || _reached.Contains(monster) ? FocusedSize : 1));
    }

    private static bool IsFocused(SimpleButton? slot) => slot is not null && (ControllerSelector.Instance is { Initialized: true } selector
        ? selector.CurrentSelection == slot
        : slot.Find<MonsterSlotHover>() is { IsOver: true });

    private static float Breath() => BreathSize * MathF.Sin((float)(Clock.Current.Real / BreathSeconds % 1) * MathF.Tau);

    // What reaches several leaves a heart only to those who would get something.
    private void MarkParty(bool isAimedAt, bool tellsReach)
    {
        if (HUD.Instance is not { } hud)
            return;
        var someoneIsToRise = _prompt.AimsAtDead && Party.Current.DeadPlayers() > 0;
        for (var seat = 0; seat < hud.PlayerHUDs.Count; seat++)
        {
            var (portrait, member) = (hud.PlayerHUDs[seat], Party.Current.Players[seat]);
            // While several are reached, whoever isn't among them comes second. Otherwise the
            // living do, if the prompt takes the dead and somebody is dead.
            portrait.IsSecondChoice = member is not null && (tellsReach ? !_reached.Contains(member) : someoneIsToRise && !member.IsDead);
            portrait.IsAimedAt = isAimedAt && member is { IsFeared: false } && CanPick(member);
        }
    }

    private void MakePale(MonsterCharacter monster, bool isPale)
    {
        // Add and Remove return false if the set already agrees, so this can be called each frame
        // and the fade starts once per change.
        if (isPale ? !_pale.Add(monster) : !_pale.Remove(monster))
            return;
        foreach (var part in monster.Object.AllBelow<Sprite>())
        {
            part.IsGrey = isPale;
            // A fade still running would go on writing Alpha after it has been set back to 1.
            Scene.Current.Tweens.StopAll(part);
            if (isPale)
                part.AlphaTo(PaleAlpha, PaleSeconds);
            else
                part.Alpha = 1; // at once: a blow may want to tint it
        }

        HUD.Instance?.GetHUD<MonsterHUD>(monster)?.IsPale = isPale;
    }
}
