/*
 * Checks how MediaLibrary chooses, fades, resumes and refuses music and sounds. The constructor
 * gives the game a speaker whose card only notes what it is told, so music is judged by
 * CurrentMusic and short sounds by the card's lists. CurrentMusic is static and is read right
 * after a call, often before any time has passed; fades, intros and repeats need Advance to move
 * the clock. Dispose ends the game after each test.
 */
using FiveChairs.Stage.Tests;

namespace FiveChairs.Game.Tests;

public sealed class MediaLibraryTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly TestGame.NotingCard _card;

    public MediaLibraryTests() => _card = _game.AddSound();

    private static string? Music => MediaLibrary.CurrentMusic?.Clip.Name;

    /// <summary>
    /// Reading this with no music playing throws, so tests that expect silence ask for Music or
    /// CurrentMusic instead.
    /// </summary>
    private static float Volume => MediaLibrary.CurrentMusic!.Volume;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Music_fades_over_and_the_same_piece_goes_on()
    {
        MediaLibrary.PlayMusic("music-forest1", true, false);
        var forest = MediaLibrary.CurrentMusic!;
        Assert.True(forest.IsPlaying);
        MediaLibrary.PlayMusic("music-forest1", false, true);
        // Asking for the piece that is already on keeps the same object, though the other
        // arguments differ, so it does not start anew.
        Assert.Same(forest, MediaLibrary.CurrentMusic);

        MediaLibrary.PlayMenuMusic();
        _game.Advance(.1f);
        Assert.InRange(forest.Volume, .3f, .8f);
        // The fades follow each other. After 0.1 seconds the menu music is already the current one
        // but still waits; it plays once the forest is over, by 0.3 seconds, and has risen to full
        // volume by 0.6.
        Assert.False(MediaLibrary.CurrentMusic!.IsPlaying);
        _game.Advance(.2f);
        Assert.True(forest.IsOver);
        Assert.True(MediaLibrary.CurrentMusic!.IsPlaying);
        _game.Advance(.3f);
        Assert.Equal(("main-theme", 1), (Music, Volume));

        MediaLibrary.FadeOutMusic(1);
        _game.Advance(1.1f);
        Assert.Null(MediaLibrary.CurrentMusic);
    }

    [Fact]
    public void Only_a_forced_change_of_place_cuts_off_battle_music()
    {
        MediaLibrary.PlayBattleMusic(BattleMusic.Hard);
        MediaLibrary.PlayPlaceMusic(PlaceMusic.Desert, false);
        Assert.Equal("music-battle-hard", Music);
        MediaLibrary.PlayPlaceMusic(PlaceMusic.Desert, true);
        Assert.Equal("music-desert", Music);
        // Desert music, unlike battle music, gives way without force. The credits leave no current
        // music, and that at once, with no time passing.
        MediaLibrary.PlayPlaceMusic(PlaceMusic.Credits, false);
        Assert.Null(Music);
    }

    [Fact]
    public void A_place_goes_on_with_its_music_after_a_fight()
    {
        MediaLibrary.PlayPlaceMusic(PlaceMusic.Forest, true);
        var sections = MediaLibrary.CurrentMusic!.Clip.Seconds / 5; // all as long
        // Leaves the forest 1.2 sections into the piece, so that the return has something to round
        // up.
        _game.Advance((float)sections * 1.2f);
        MediaLibrary.PlayBattleMusic(BattleMusic.Easy);
        _game.Advance(1);
        MediaLibrary.PlayPlaceMusic(PlaceMusic.Forest, true);
        // The piece resumes at the start of the section after the one it was left in: 1.2 sections
        // in becomes 2, neither the exact spot nor the beginning.
        Assert.Equal(2 * sections, MediaLibrary.CurrentMusic!.Position, 2);
        MediaLibrary.PlayBattleMusic(BattleMusic.Easy);
        Assert.Equal(("music-battle-easy-2", 0), (Music, Math.Round(MediaLibrary.CurrentMusic!.Position, 2))); // not the same as in the last fight
        MediaLibrary.PlayBattleMusic(BattleMusic.Easy);
        Assert.Equal("music-battle-easy-2", Music); // more of them came at once
    }

    [Fact]
    public void Fights_one_after_the_other_begin_differently()
    {
        var heard = new List<string>();
        // Repeats and changes of kind are mixed, so that both the turn within a kind and the turn
        // across kinds are tried.
        foreach (var kind in "EHHEEHEHE")
        {
            MediaLibrary.PlayBattleMusic(kind == 'E' ? BattleMusic.Easy : BattleMusic.Hard);
            heard.Add(Music!);
            // Place music has to come between two fights: a second request during battle music
            // would just go on with the same piece.
            MediaLibrary.PlayPlaceMusic(PlaceMusic.Forest, true);
        }

        // Two kinds with two pieces each make four, so every one of them must have been heard.
        Assert.Equal(4, heard.Distinct().Count());
        // Zipping the list with itself shifted by one pairs each fight with the next one.
        Assert.DoesNotContain(heard.Zip(heard.Skip(1)), static fights => fights.First == fights.Second);
        Assert.DoesNotContain(heard.Zip(heard.Skip(1)), static fights => !fights.First.EndsWith("-2") && !fights.Second.EndsWith("-2")); // both with the region's tune
    }

    [Fact]
    public void Music_that_fades_out_comes_back_when_it_is_asked_for_again()
    {
        MediaLibrary.PlayPlaceMusic(PlaceMusic.Forest, true);
        _game.Advance((float)MediaLibrary.CurrentMusic!.Clip.Seconds / 2);
        MediaLibrary.FadeOutMusic(3);
        _game.Advance(1);
        MediaLibrary.PlayPlaceMusic(PlaceMusic.Forest, false);
        // Four seconds outlast the three of the fade, so full volume here shows that the new
        // request ended the fade and did not merely interrupt it.
        _game.Advance(4);
        Assert.Equal(("music-forest1", 1), (Music, Volume));

        MediaLibrary.FadeOutMusic(3);
        _game.Advance(4);
        Assert.Null(Music);
        MediaLibrary.PlayPlaceMusic(PlaceMusic.Forest, false);
        // Even after the fade has run out, the place remembers how far its piece had come and does
        // not begin at 0.
        Assert.NotEqual(0, MediaLibrary.CurrentMusic!.Position);
    }

    [Fact]
    public void Fights_sound_like_the_region_they_happen_in()
    {
        _game.StartGame();
        // The place changes silently here, so the next line alone is responsible for the music
        // that is heard.
        Journey.Current.ChangePlace("Place_Swamp", changeMusic: false, forceChange: true);
        Journey.Current.PlayMusicFromPlace(forceStart: true);
        Assert.Equal("music-swamp", Music);
        MediaLibrary.PlayBattleMusic(BattleMusic.Hard);
        // The caller names only the kind of fight; the region of the current place is added behind
        // the @.
        Assert.Equal("music-battle-hard@swamp", Music);
        Journey.Current.PlayMusicFromPlace(forceStart: false);
        Assert.Equal("music-battle-hard@swamp", Music);

        Journey.Current.ChangePlace("Place_Forest", changeMusic: false, forceChange: true);
        MediaLibrary.PlayMusic("music-victory-easy", loop: false);
        // PlayMusic with a plain name looks for the region's version too, so the clip that plays
        // can have another name than the one asked for.
        Assert.Equal("music-victory-easy@forest1", Music);
    }

    [Fact]
    public void Every_place_has_music_and_fights_of_its_own()
    {
        _game.StartGame();
        var places = GameLibrary.Instance.Places.Where(place => place.PlaceMusic != PlaceMusic.Credits).ToList();
        // Assert.All passes on an empty list, so without this line missing content would go
        // unnoticed.
        Assert.NotEmpty(places);
        Assert.All(places, place =>
        {
            Assert.NotNull(MediaLibrary.GetAudio("music-" + MediaLibrary.RegionOf(place)));
            Assert.NotNull(MediaLibrary.GetAudio("music-battle-easy@" + MediaLibrary.RegionOf(place)));
        });
    }

    /// <summary>The thump of whoever is hit starts with them: what strikes later sounds like a second blow.</summary>
    [Fact]
    public void Sounds_of_blows_strike_at_once()
    {
        _game.StartGame();
        // Gathers the sounds of skills that deal damage, directly or through a child skill, and
        // the common sounds of blows. Names without a clip or a first take are passed over; the
        // others are listed if their first blow comes later than .02, so a failure names the
        // clips.
        var late = from name in GameLibrary.Instance.Skills
                       .Where(static skill => !skill.ShowWhenAttacking && (skill.PerformAttack || skill.ChildSkills.Exists(static child => child.Skill == SkillsEnum.Damage)))
                       .Select(static skill => skill.AudioEffect)
                       .Concat(["character-attack", "hit-slash", "character-hit", "critical-hit", "protection"]).Distinct()
                   where MediaLibrary.GetAudio(name)?.FirstTake is { } take && Ears.FirstBlow(take.Samples) > .02
                   select name;
        Assert.Empty(late);
    }

    [Fact]
    public void Boss_music_follows_its_intro_unless_other_music_started()
    {
        MediaLibrary.PlayBattleMusic(BattleMusic.Boss);
        _game.Advance(5);
        // The intro is still on after 5 seconds and has handed over to the main part by 8.
        Assert.Equal("music-battle-boss-intro", Music);
        _game.Advance(3);
        Assert.Equal("music-battle-boss", Music);
        _game.Advance(100);
        Assert.True(MediaLibrary.CurrentMusic!.IsPlaying);

        MediaLibrary.PlayBattleMusic(BattleMusic.Dragon);
        _game.Advance(2);
        // Breaks off the dragon's intro after 2 seconds. Ten seconds later its main part would be
        // due, and it must not push the village music aside.
        MediaLibrary.PlayPlaceMusic(PlaceMusic.Village, true);
        _game.Advance(10);
        Assert.Equal("music-village1", Music);
    }

    [Fact]
    public void Same_clip_starts_again_only_after_half_its_length_but_taps_always_sound()
    {
        // The refused call reports this message, so it is announced as expected beforehand.
        _game.Expected.Add("Clip level-up is already playing!");
        MediaLibrary.PlayLevelUpSound();
        _game.Advance(.9f);
        MediaLibrary.PlayLevelUpSound();
        Assert.Equal(["level-up"], _card.Started);
        // Now 1.3 seconds after the first start. The call at 0.9 was refused and this one is
        // accepted, so half the clip's length lies between the two.
        _game.Advance(.4f);
        MediaLibrary.PlayLevelUpSound();
        MediaLibrary.PlayTapSound();
        MediaLibrary.PlayTapSound();
        Assert.Equal(["level-up", "level-up", "button-press", "button-press"], _card.Started);
    }

    [Fact]
    public void In_battle_a_clip_starts_again_after_a_tenth_of_a_second()
    {
        _game.Expected.Add("Clip character-hit is already playing!");
        _game.StartGame();
        if (MasterManager.Instance is null)
            _game.Open<MasterManager>();
        ScreenHelper.Instance.Trigger(PanelStates.BattleMode);
        _game.Frame();
        // Starting the game and entering battle may have made sounds already; the list must begin
        // empty for the comparisons below.
        _card.Started.Clear();
        MediaLibrary.PlayCharacterHitSound();
        _game.Advance(.05f);
        MediaLibrary.PlayCharacterHitSound();
        Assert.Equal(["character-hit"], _card.Started);
        // 0.12 seconds after the first start but only 0.07 after the refused call: the wait counts
        // from the last sound that really started.
        _game.Advance(.07f);
        MediaLibrary.PlayCharacterHitSound();
        Assert.Equal(["character-hit", "character-hit"], _card.Started);
    }

    [Fact]
    public void Sound_with_a_duration_repeats_and_ends_in_real_time()
    {
        // Stops the scaled clock, so that only a duration measured in real time can still run out.
        _game.Scene.Clock.Scale = 0;
        MediaLibrary.PlayAudio("character-hit", 2.5f);
        _game.Advance(2.4f);
        Assert.Equal(0, _card.Stopped);
        _game.Advance(.2f);
        Assert.Equal(1, _card.Stopped);
    }

    [Fact]
    public void Music_is_softer_while_a_journey_sounds()
    {
        MediaLibrary.PlayMusic("music-plains1");
        var horse = MediaLibrary.PlayAudioUntilStopped("travel-horse-loop", true); // while the music still rises
        _game.Advance(1);
        Assert.Equal(.3f, Volume, 3);
        var camp = MediaLibrary.PlayAudioUntilStopped("rest-loop", true);
        horse.Action();
        // The second call must have no effect. If each call counted as one sound ending, the music
        // would rise here although the camp still sounds.
        horse.Action();
        Assert.Equal(.3f, Volume, 3);
        camp.Action();
        Assert.Equal(1, Volume, 3);
        // The volume is right as soon as the last sound is given back; the stops on the card are
        // counted after one more frame.
        _game.Frame();
        Assert.Equal(2, _card.Stopped);
    }

    [Fact]
    public void Missing_clips_are_reported_and_leave_silence()
    {
        _game.Expected.AddRange(["Music polka not found!", "There is no audio called belch"]);
        MediaLibrary.PlayMenuMusic();
        MediaLibrary.PlayMusic("polka");
        MediaLibrary.PlayAudio("belch");
        MediaLibrary.PlayAudio("");
        _game.Advance(.5f);
        // A missing piece does not leave the old one running: the menu music fades out and nothing
        // follows.
        Assert.Null(MediaLibrary.CurrentMusic);
    }
}
