namespace FiveChairs.Screens;

// How lines are played.
public sealed partial class ChatManager
{
    private Talk? _current;

    private IEnumerator<Wait> PlayQueue()
    {
        yield return Wait.Until(static () => ChatBalloon.Shown is null);
        while (_chatQueue.Count > 0)
        {
            IsInChat = true;
            yield return Wait.Until(static () => ChatBalloon.Shown is null);
            if (!_chatQueue.TryDequeue(out var next))
                break;
            _current = next.Talk;
            yield return Wait.For(ShowChatBalloon(next.Line));
            EndLine(next.Talk);
        }

        IsInChat = false;
        // The last balloon still stands in this frame; one without a way on belongs to a screen that opened meanwhile, and so does its speaker.
        if (!Scene.Current.Root.Children.Any(static thing => thing.Find<ChatBalloon>() is { ShownOptions.ShowNextButton: false }))
            NPCScreen.Instance?.Close();
        _runner = null; // whoever is told now may begin the next chat
        ComeToRest();
    }

    private void EndLine(Talk talk)
    {
        var left = talk.Left--;
        MasterManager.Instance?.IsAvailable = true;
        if (talk.Owner is not { } owner)
            return;
        try
        {
            owner.ChatUpdated(left);
        }
        catch (Exception error)
        {
            Log.Error($"{owner} failed when its line was said", error); // the others still have theirs
        }

        if (talk.IsDone)
            Run(owner.ChatEnded());
    }

    private static bool IsMapOpen => ScreenHelper.Current is { CurrentPanelState: PanelStates.Map };

    private static bool IsPlanOpen => ScreenHelper.Current is { CurrentPanelState: PanelStates.Dungeon };

    // A die decides there, and the party has moved on.
    private static bool IsTravelling => ScreenHelper.Current is { CurrentPanelState: PanelStates.TravelMode };

    private IEnumerator<Wait> ShowChatBalloon(Chat line)
    {
        if (Chat.IsSign(line.Sign))
        {
            if (Perform(line) is { } scene)
                yield return Wait.For(scene);
            yield break;
        }

        _goToNextChat = false;
        var balloon = ChatBalloon.Create(GetChatBalloonOptions(line));
        var start = Clock.Current.Game;
        var end = start + Math.Clamp(line.Text.Length / ReadingSpeed, ShortestRemark, LongestRemark);
        var face = DungeonMasterAnimationController.Instance;
        face?.ChangeMoodToDefault();
        if (line.Speaker == Speaker.Master && face is not null)
        {
            if (line.Mood is { } mood)
                yield return Wait.For(face.ShowMood(mood));
            face.ChangeMoodToTalking();
        }

        yield return Wait.NextFrame;
        var isSaidOnMap = IsMapOpen;
        yield return Wait.Until(() => IsOver() || IsPlanOpen);
        if (!IsOver() && !balloon.ShownOptions.IsLine)
        {
            balloon.Destroy(); // whoever says it is out of sight now
            if (!line.CallbackType)
            {
                face?.ChangeMoodToDefault();
                if (Clock.Current.Game > (start + end) / 2)
                    yield break; // most of it was read: it would seem to be said twice
                yield return Wait.Seconds(DungeonNameSeconds);
                end += DungeonNameSeconds;
                if (!IsPlanOpen || ChatBalloon.Shown is not null)
                    yield break;
            }

            balloon = ChatBalloon.Create(GetChatBalloonOptions(line));
            balloon.Finish();
        }

        yield return Wait.Until(IsOver);
        Screens.GoToNextChat.Show(false); // in an encounter remarks wait for the player, too
        face?.ChangeMoodToDefault();
        balloon.Destroy();

        bool IsOver() => _goToNextChat || (!line.CallbackType && IsRemarkOver());

        // The story needn't wait for it, and it would lie over a map or a bag.
        bool IsRemarkOver() => Clock.Current.Game >= (_chatQueue.Count > 0 ? start + ShortestRemark : end)
            || IsTravelling || IsTableCovered
            || (IsMapOpen && !isSaidOnMap)
            || (balloon.ShownOptions.IsLine && !IsPlanOpen); // the party is in the next room
    }
}
