namespace FiveChairs.Screens;

// Remarks that nobody planned.
public sealed partial class ChatManager
{
    private Routine? _remark;

    // The spoils would hide it.
    internal static bool IsVictoryAhead => BattleManager.Instance is { InBattle: true, Outcome: BattleOutcome.Won }
        || ScreenHelper.Current?.IsPanelActive("Panel-Victory") == true;

    // Who buys, searches or looks into a bag has something to read, and a great moment to see. It is talked about afterwards.
    private static bool IsTableCovered => ScreenHelper.Current is { } screens
        && (screens.Held != HeldTalk.None || GreatMoment.IsShown);

    public void RandomChat(ChatCategory category, float probability, int index = -1)
    {
        if (ChatBalloon.Shown is not null || _remark is { IsDone: false } || !ChatMap.TryGetValue(category, out var lines) || lines.Count == 0)
            return;
        if (probability < 1 && Dice.Looks.Share() >= probability)
            return;
        lines.RemoveAll(line => UsedChatsInCurrentScene.Contains(line.Text));
        var fitting = lines.FindAll(line => CanSay(line, index));
        if (fitting.Count == 0)
            return;
        var line = Dice.Looks.Pick(fitting);
        if (line.Speaker == Speaker.Master && !GameManager.Instance.IsMasterEnabled)
            return;
        line.SayEvenIfDead |= SuitsTheDead(category);
        if (index >= 0)
            line.Index = index;
        else if (CheckIfPlayer(line.Speaker, out var chair))
            line.Index = chair;
        var text = line.Text;
        if (_chatQueue.Any(queued => queued.Line.Text == text))
            return;
        UsedChatsInCurrentScene.Add(text);
        _remark = Run(InstantiateBalloonPub(line));
    }

    public void ShowRandomChat(ChatCategory category)
    {
        if (!ChatMap.TryGetValue(category, out var lines))
            return;
        if (lines.Count == 0)
            Log.Error($"No chats for {category}");
        else
            Run(InstantiateBalloonPub(Dice.Looks.Pick(lines)));
    }

    /// <summary>Says this line as soon as nobody else talks.</summary>
    public void Remark(Chat line) => Run(InstantiateBalloonPub(line));

    /// <summary>For effects that write it themselves.</summary>
    public string GetRandomChatString(ChatCategory category) =>
        ChatMap.TryGetValue(category, out var lines) && lines.Count > 0 ? Dice.Looks.Pick(lines).Text : "";

    private static bool SuitsTheDead(ChatCategory category) =>
        category is ChatCategory.TooTired or ChatCategory.FearOn or ChatCategory.FearOff;

    // Words that belong to one person or class wait until that one is at the table and can speak; nobody else has that voice.
    private static bool CanSay(Chat line, int index)
    {
        if (line.Speaker < Speaker.Bookworm)
            return true;
        if (!CheckIfPlayer(line.Speaker, out var chair))
            return false;
        return index >= 0 ? chair == index : SuitsTheDead(line.Category) || Party.Current.Players[chair] is { IsDead: false, IsFeared: false };
    }

    private IEnumerator<Wait> InstantiateBalloonPub(Chat line)
    {
        if (IsInChat)
        {
            Log.Info("Cancelled Instante Balloon because of visible chat");
            yield break;
        }

        // The balloon stands beside a head, which must be where it stays, and in sight.
        var isForMap = IsMapOpen;
        yield return Wait.Until(() => ChatBalloon.Shown is null && DrawBackground.IsEverybodySeated
            && !IsVictoryAhead && !IsTableCovered && (isForMap || !IsMapOpen));
        if (IsInChat || EndingScreen.Table is not null)
            yield break; // the story went on meanwhile, or is over
        yield return Wait.For(ShowChatBalloon(line));
    }
}
