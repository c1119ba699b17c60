/*
 * Plays the opening as one long coroutine. Intro makes a StoryScene from Opening and EndOpening;
 * Opening empties the party, seats a borrowed knight, hangs the beast over the table and hands
 * over to FightBeast, which runs a real battle and breaks it off once the beast is below half
 * health. EndOpening then clears the party and goes back to the menu place. The steps share the
 * current party and formation, and Guest and Beast look both fighters up there whenever they are
 * asked for.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The master's favourite knight meets the beast of the last page, while four friends watch. Then they don't.
public sealed partial class CutsceneManager
{
    private const string OpeningLines = "Campaign01_Cinematic01";
    private const string BeastName = "Tarrastuv";
    private const string OpeningPlace = "Place_SteamFlats";
    private const int KnightChair = 2;
    private const int KnightLevel = 99;

    // It came at a thousand, and took one.
    private const int BeastDamage = 1;

    /// <summary>
    /// Made at the first Intro and used again for later ones.
    /// </summary>
    private StoryScene? _opening;

    private static PlayerCharacter? Guest => Party.Current.Players[KnightChair];

    /// <summary>
    /// The dead count too, so callers that need a living beast check that themselves. Null when the
    /// formation is empty.
    /// </summary>
    private static MonsterCharacter? Beast => MonsterManager.Current.GetAllMonsters(includingDead: true).FirstOrDefault();

    public IEnumerator<Wait> Intro() => Perform(_opening ??= new(Opening, EndOpening));

    /// <summary>Brannoc, whom nobody else plays.</summary>
    private static void SeatKnight()
    {
        var library = GameLibrary.Instance;
        // The class is copied because its sprite is blanked below, and the library's entry has to
        // keep its own.
        if (library.GetClassByName("Class-Knight")?.Copy() is not { } knight || library.GetRaceByName("Race-Human") is not { } human)
            return;
        knight.ClassSprite = ""; // his armour is his own
        var template = new PlayerCharacter { Name = "Player-Brannoc", BaseSpriteName = "brannoc", BaseDmgRange = 0.1f, Body = 1 };
        var guest = Party.Current.CreateNewPlayer(template, knight, human, KnightChair, brannoc: true);
        if (library.GetItem("Greatsword", doNotReturnPlaceHolder: false)?.Copy() is { } sword)
            guest.Equipment.EquipItem(sword, -1, load: false, fromInventory: false);
        guest.Level = KnightLevel;
        // Healed last, so that whatever sword and level do to his maximum is filled up as well.
        guest.FullHeal();
        guest.CreateEffect("flashheal");
    }

    /// <summary>The beast hangs down from above, boots first.</summary>
    internal static MonsterCharacter? HangBeast()
    {
        var formation = MonsterManager.Current;
        formation.Reset();
        // The formation is already empty here, so an unknown beast leaves nobody hanging, and
        // callers have to cope with null.
        if (GameLibrary.Instance.GetMonster(BeastName)?.Copy() is not MonsterCharacter template)
            return null;
        (template.Name, template.BaseSpriteName, template.BaseLevel) = (BeastName, "tarrastuv-hanging", 16);
        (template.ScriptedDamage, template.MonsterSkills) = (BeastDamage, []);
        formation.AddMonster(template);
        formation.UpdateAllPositions(sort: true);
        // Read back from the formation; after the reset above, the first one in it is the beast.
        return Beast;
    }

    private IEnumerator<Wait> Opening()
    {
        foreach (var member in Party.Current.Players.Values)
            member.Destroy();
        // Cleared after the loop, because a collection must not change while foreach goes over it.
        Party.Current.Players.Clear();
        Run(Party.Current.EnableChairs(Constants.MaxPlayerCharacters, animate: false));
        Party.Current.SetChairColliders(false);
        // The fade takes 0.5 seconds and the wait 1, so it is dark before the place changes and
        // the knight sits down.
        Blackness.Current.FadeTo(1, 0.5f);
        yield return Wait.Seconds(1);
        Journey.Current.ChangePlace(Journey.MenuPlace, forceChange: true);
        SeatKnight();
        Party.Current.TellOfChange();
        Party.Current.SetChairColliders(false);
        // Stays off until TidyUpOpening switches it on again.
        HUD.Instance?.ActivateColliders(false);
        yield return Wait.Seconds(1);
        Blackness.Current.FadeTo(0, 4);
        yield return Wait.Seconds(4);
        yield return Wait.For(Say(OpeningLines, 1, Speaker.Master, Speaker.Player2, Speaker.Master, Speaker.Player3, Speaker.Master));
        var pointing = StatusBar.Instance is { } bar ? Run(bar.HighlightPHB()) : null;
        yield return Wait.For(Say(OpeningLines, 6, Speaker.Master));
        pointing?.Stop();
        StatusBar.Instance?.StopPointing();
        yield return Wait.Seconds(0.5f);

        Journey.Current.ChangePlace(OpeningPlace);
        yield return Wait.Seconds(1.3f);
        Darken(true);
        // Not waited for: the descent goes on during the three seconds below.
        if (HangBeast() is { } beast)
            Run(BeastDescent.Play(beast));
        yield return Wait.Seconds(3);
        // Say reads this flag when it starts, so it has to be set first.
        MasterManager.Instance?.InBattleChat = true;
        yield return Wait.For(Say(OpeningLines, 7, Speaker.Master, Speaker.Player4, Speaker.Monster, Speaker.Master, Speaker.Player3, Speaker.Monster));
        yield return Wait.For(FightBeast());
        if (!Session.IsCampaignLoaded)
            yield break; // the player left in the middle of it

        MasterManager.Instance?.InBattleChat = true;
        yield return Wait.For(Say(OpeningLines, 15, Speaker.Monster));
        // The fight can also end with the beast dead, and Beast would still find it; so the living
        // are counted before it blinks away.
        if (MonsterManager.Current.MonstersAlive > 0 && Beast is { } leaving)
            yield return Wait.For(leaving.Blink());
        Guest?.ShowBattleMenu(false);
        MonsterManager.Current.Reset();
        Darken(false);
        yield return Wait.Seconds(1.5f);

        Journey.Current.ChangePlace(Journey.MenuPlace);
        yield return Wait.Seconds(1);
        Journey.Current.PlayMusicFromPlace(forceStart: true);
        yield return Wait.Seconds(1);
        MasterManager.Instance?.InBattleChat = false;
        yield return Wait.For(Say(OpeningLines, 16, Speaker.Player5, Speaker.Master, Speaker.Player2));
        Guest?.Destroy();
        Party.Current.Players.Clear();
        Party.Current.TellOfChange();
        Party.Current.EnableAvailableChairs(false);
        yield return Wait.Seconds(0.5f);
        yield return Wait.For(Say(OpeningLines, 19, Speaker.Master, Speaker.Master));
        EndOpening();
    }

    /// <summary>Until it has lost half of its health, or the fight is over in another way.</summary>
    private IEnumerator<Wait> FightBeast()
    {
        if (BattleManager.Instance is not { } battle)
            yield break;
        // The battle runs beside this loop, which looks at both fighters once a frame and can
        // break in at any moment.
        var fight = Run(battle.IntroBattle());
        var isHurt = false;
        while (!fight.IsDone && MasterManager.Instance is { IsInBattleMode: true })
        {
            // Any difference from full health is the first wound. isHurt lets the words come once.
            if (!isHurt && Guest is { } knight && knight.HpTarget != knight.MaxHP)
            {
                isHurt = true;
                var words = Run(WonderAtWound());
                // Asked again each frame, because his turn can begin while the others are still
                // talking.
                while (!words.IsDone)
                {
                    // He listens first: his commands would lie under the words, and take the click that reads on.
                    if (knight is { MyTurn: true, CanAttack: true })
                    {
                        knight.AllowAttacking(false);
                        knight.ShowBattleMenu(false);
                    }

                    yield return Wait.NextFrame;
                }

                // Outside his turn there is nothing to give back.
                if (knight.MyTurn)
                {
                    knight.AllowAttacking(true);
                    knight.ShowBattleMenu(true);
                }

                Run(ButtonHints.Current.Attack());
            }

            // Runs each frame once both are hurt, so Remove has to bear being called with no hint
            // in sight.
            if (isHurt && Beast is { } hit && hit.HpTarget < hit.MaxHP)
                ButtonHints.Current.Remove(); // understood
            // Less than half, not half itself: of 100 health, 50 goes on and 49 breaks off. A dead
            // beast doesn't match, and then the loop waits for the battle itself to end.
            if (Beast is { IsDead: false } beast && beast.MaxHP * 0.5f > beast.HpTarget)
                break;
            yield return Wait.NextFrame;
        }

        // Without a campaign there is no table to tidy; Opening makes the same check and stops
        // too.
        if (!Session.IsCampaignLoaded)
            yield break;
        // After a break at half health the battle is still running. It is stopped before menus and
        // HUD are cleared, or it could go on with the next turn.
        fight.Stop();
        Guest?.StopAll();
        ButtonHints.Current.Remove();
        Guest?.ShowBattleMenu(false);
        BattleManager.ClearCharHudAndStates();
        BattleEvents.Current.Closed.Tell(static listener => listener());
        ScreenHelper.Current?.Trigger(PanelStates.Background);
        yield return Wait.Seconds(1);
        StatsCenter.StartProcess("hit_the_tarasque");
    }

    private IEnumerator<Wait> WonderAtWound()
    {
        yield return Wait.Seconds(1);
        yield return Wait.For(Say(OpeningLines, 13, Speaker.Player3, Speaker.Monster));
    }

    // The table is free for the party that the player makes.
    private void EndOpening()
    {
        // Repeats steps that Opening may have done already, so it doesn't matter how far the scene
        // got: an empty party just gives the loop nothing to do.
        var saves = SaveManager.Instance;
        MasterManager.Instance?.InBattleChat = false;
        TidyUpOpening();
        foreach (var member in Party.Current.Players.Values)
            member.Destroy();
        Party.Current.Players.Clear();
        Party.Current.TellOfChange();
        Journey.Current.ChangePlace(Journey.MenuPlace);
        Journey.Current.PlayMusicFromPlace(forceStart: true);
        Party.Current.EnableAvailableChairs(false); // they can be pressed again
        saves.IntroShown = true;
        saves.CampaignSave?.PlacesVisited.Remove(OpeningPlace); // the party itself was never there
        Session.OpenMenuSoon();
    }

    /// <summary>
    /// Takes back what the scene may have left on: the darkness, the pointing and the dead HUD.
    /// </summary>
    private static void TidyUpOpening()
    {
        Darken(false);
        StatusBar.Instance?.StopPointing();
        HUD.Instance?.ActivateColliders(true);
    }

    /// <summary>Only the middle of the table is lit, and the one who sits there.</summary>
    private static void Darken(bool isDark)
    {
        const string name = "Story dark";
        if (TableLayers.Room is not { } room)
            return;
        // The sprite is found by its name, so no field has to remember it. Darkening twice
        // replaces the old sprite, and lighting up when nothing is dark returns before the
        // master's room is touched.
        if (room.Child(name) is { } before)
            before.Destroy();
        else if (!isDark)
            return;
        SceneSubPanels.Instance?.HasRoomForMaster = !isDark;
        if (!isDark)
            return;
        var dark = new Sprite("story-dark") { Name = name, Depth = Room.ChairDepth + 1 };
        // Taken for width and height apart: a picture of 1000 by 600 on a canvas of 1600 by 500
        // becomes 1600 by 600, so no edge stays lit.
        dark.Size = Vector2.Max(dark.NaturalSize, Devices.Current.Window.CanvasSize);
        room.Add(dark).Alpha = 0;
        dark.AlphaTo(1, 0.8f);
        // The sum binds tighter than the ??, so without that chair the whole position is null and
        // falls back to zero.
        dark.Add(new Sprite("warm-light", new Vector2(190))
        {
            Depth = PlayerCharacter.SeatDepth - 1,
            Position = room.Child("chair 3")?.Position + PlayerCharacter.SeatPlace ?? default,
        });
    }
}
