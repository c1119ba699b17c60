/*
 * Runs the ending as one routine, which Activated starts and Skip stops. With _skipChat set,
 * ShowCredits goes straight to the far view and the names; otherwise LastTalk plays the dialogue
 * at the table and collects the names, and LeaveTable then draws the view back. Both ways end in
 * the roll, the star and _isOver, after which the buttons stay and keys go to the base screen.
 * LineSeconds measures the talk by what is left of its music, so it has to be asked while that
 * music plays.
 */
namespace FiveChairs.Screens;

// The course of the ending: talk to the ending's music, away from the table, names to the game's theme, a star.
public sealed partial class EndingScreen
{
    private const string TalkMusic = "music-ending";
    private const string RollMusic = "main-theme";
    /// <summary>
    /// The view draws back in one movement of 5 + 9 = 14 seconds, but LineSeconds keeps only these
    /// 5 free of lines.
    /// </summary>
    private const float PanSeconds = 5;
    private const float SlowerPanSeconds = 9;
    private const float FadeSeconds = 4;
    private const float BlackSeconds = 0.5f;
    private const float SecondsForGroup = 4;
    private const float StaySeconds = 4;
    /// <summary>
    /// A share of the pan, not seconds: the beast sets off after 14 × 0.4 = 5.6 seconds, and its
    /// walk of 5 ends before the pan does.
    /// </summary>
    private const float BeastStartsAt = 0.4f;
    private const float BeastSeconds = 5;
    private const float BeastComesSeconds = 2.4f;

    // Where no music plays, somebody still has to read it.
    private const float UsualLineSeconds = 4;
    private const float UsualRollSeconds = 80;

    /// <summary>
    /// An end quest that can't be found, or that names no quest before it, doesn't count as known.
    /// </summary>
    private static bool IsEndKnown => GameLibrary.Instance.Campaigns.Exists(static campaign =>
        GameLibrary.Instance.GetQuest(campaign.EndQuest)?.PreviousQuestName is { Length: > 0 } last && QuestBook.Current.HasQuestEverBeenCompleted(last));

    private IEnumerator<Wait> ShowCredits()
    {
        var rolls = new List<CreditRollData>();
        // The rolls are numbered from 1 and the first number without one ends the list, so a gap
        // hides whatever comes after it.
        while (CreditRollData.Read(rolls.Count + 1) is { } roll)
            rolls.Add(roll);
        _table.Beast.Active = !_skipChat || IsEndKnown; // the names don't give away who joins them
        if (_skipChat)
        {
            CinematicsScreen.Show(true);
            _table.Distance = 1;
            _table.PlaceBeast(EveningTable.BeastInGrass);
            rolls.ForEach(_creditText.AddStuff);
            _creditText.AddThanksForPlayingLabel();
        }
        else
        {
            // The list is settled before the first of them comes back, because resurrecting
            // changes what the filter asks for.
            foreach (var fallen in Party.Current.AllPlayers.Where(static member => member.IsDead).ToList())
                fallen.Resurrect(100); // nobody misses this
            yield return Wait.For(LastTalk(rolls));
            _creditText.AddThanksForPlayingLabel();
            yield return Wait.For(LeaveTable());
        }

        MediaLibrary.PlayMusic(RollMusic, loop: false, crossFade: false);
        // The names take as long as their music; a length of 0, as for missing audio, falls back
        // to UsualRollSeconds.
        yield return Wait.For(_creditText.RollCredits(SecondsOf(RollMusic) is > 0 and var seconds ? seconds : UsualRollSeconds));
        _table.Add(new ShootingStar());
        yield return Wait.Seconds(ShootingStar.SoundSeconds);
        MediaLibrary.PlayAudio("shootingstar");
        _isOver = true;
        _skipButton?.Text = Texts.Current.Get("Credits_Thanks_Close");
        _plusButton?.Text = Texts.Current.Get("GamePlus_Available_Title", Texts.DefaultSheet, Helper.NewGamePlusString(additional: true, -1));
        _plusButton?.Active = !_skipChat;
        // A highlight still under way could fade the buttons out again, so it stops before they
        // are shown for good.
        _highlight?.Stop();
        _skip.AlphaTo(1, HighlightFade);
        ControllerSelector.Instance.ShowAnew();
    }

    // Each section of names may have lines that are said before it; each line stays equally long, unless the player reads on.
    private IEnumerator<Wait> LastTalk(List<CreditRollData> rolls)
    {
        _table.Distance = 0;
        _table.Active = false;
        MediaLibrary.PlayMusic(TalkMusic, loop: false, crossFade: false);
        Blackness.Current.FadeTo(1, BlackSeconds);
        yield return Wait.Seconds(BlackSeconds);
        _table.Active = true;
        Blackness.Current.FadeTo(0, FadeSeconds);
        yield return Wait.Seconds(FadeSeconds);

        var quest = QuestBook.Current.CurrentQuest?.Name;
        var groups = Enumerable.Range(1, rolls.Count).Select(number => Script.Read($"{quest}_Dialogue_{number}", Sheet)).ToList();
        // Reckoned once, after the fades, so the music they used up is already gone. Whoever reads
        // ahead ends the talk sooner; the other lines don't get longer.
        var pace = LineSeconds(groups.Count(static group => group.Count > 0), groups.Sum(static group => group.Count));
        for (var i = 0; i < rolls.Count; i++)
        {
            // groups[i] belongs to rolls[i]. Without lines, or without a ChatManager, the section
            // is silent but its names are still added.
            if (groups[i].Count > 0 && ChatManager.Instance is { } talk)
            {
                if (groups[i].Exists(static line => line.Speaker == Speaker.NPCRight))
                {
                    _table.SendBeast(EveningTable.BeastAtTable, BeastComesSeconds);
                    yield return Wait.Seconds(BeastComesSeconds);
                }

                talk.SendGuestsAway(); // whoever has had a word gives room to the next
                var said = talk.AddChat(groups[i]);
                while (!said.IsDone)
                {
                    var (left, end) = (said.Left, Clock.Current.Game + pace);
                    // Left falls when the player reads on; then the loop starts over with a full
                    // pace for the new line. Only when the time ran out does the code move on by
                    // itself, so one line is never passed twice.
                    yield return Wait.Until(() => said.Left < left || Clock.Current.Game >= end);
                    if (said.Left < left)
                        continue;
                    ChatBalloon.Shown?.Finish();
                    talk.GoToNextChat();
                }
            }

            _creditText.AddStuff(rolls[i]);
        }
    }

    private IEnumerator<Wait> LeaveTable()
    {
        const float seconds = PanSeconds + SlowerPanSeconds;
        CinematicsScreen.Show(true);
        var pan = Scene.Current.Tweens.Start(_table, seconds, share => _table.Distance = share, Ease.SineInOut);
        yield return Wait.Seconds(seconds * BeastStartsAt);
        _table.SendBeast(EveningTable.BeastInGrass, BeastSeconds);
        yield return pan;
        MediaLibrary.FadeOutMusic(StaySeconds); // it still plays for whoever has read faster
        yield return Wait.Seconds(StaySeconds);
    }

    /// <summary>How long a line stays, so that the talk ends with its music.</summary>
    private static float LineSeconds(int groups, int lines)
    {
        var left = MediaLibrary.CurrentMusic is { } music ? (float)(music.Clip.Seconds - music.Position) : 0;
        var talkSeconds = left - PanSeconds - (SecondsForGroup * groups);
        // With 200 seconds left, 5 groups and 35 lines, (200 - 5 - 20) / 35 gives 5 seconds a
        // line. No music, too little of it or no lines gives the usual 4, which also avoids
        // dividing by zero.
        return talkSeconds > 0 && lines > 0 ? talkSeconds / lines : UsualLineSeconds;
    }

    private static float SecondsOf(string music) => (float)(MediaLibrary.GetAudio(music)?.Seconds ?? 0);
}
