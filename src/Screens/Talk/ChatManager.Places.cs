/*
 * Works out for a line where its balloon points, which figure it belongs to and whose name it
 * bears. GetChatBalloonOptions picks a branch by the speaker and returns a copy of the options
 * that the branch has completed; FromMaster also takes over where no player is found. Asking has
 * effects: it can bring up a figure beside the table, move another out of the master's way, roll
 * dice for a speaker and store his chair in _lastPlayerThatTalked, which ChairOf reads at the next
 * pick. A second call for the same line can therefore give another answer.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// Where a line comes from.
public sealed partial class ChatManager
{
    // From the middle of his picture down to his mouth, and from the middle of others up to their heads: in world units.
    private const float MouthDepth = 0.1f;
    private const float ChairBackHeight = 26; // in canvas units
    private const float BehindMonster = 40; // in canvas units
    private const float PlayerHeadHeight = 0.45f;
    private const float MonsterHeadHeight = 0.325f;

    /// <summary>Between the last two chairs.</summary>
    internal static readonly Vector2 AmongFriends = new(171, -72);

    /// <summary>
    /// A seat index; -1 at first, so that nobody is passed over.
    /// </summary>
    private int _lastPlayerThatTalked = -1;

    /// <summary>The balloon of a line, beside whoever says it. Somebody from outside steps up to the table.</summary>
    public ChatBalloon.Options GetChatBalloonOptions(Chat line)
    {
        var options = new ChatBalloon.Options { GetText = () => line.Text, ShowNextButton = line.CallbackType };
        if (ScreenHelper.Current is { CurrentPanelState: PanelStates.Dungeon })
            return BelowFloorPlan(options, line);
        // The order of the cases matters. CheckIfPlayer is also true for the master, so his case
        // must come before it. The NPC cases stand above the campaign check, so they keep their
        // figures while the other speakers fall to the master until a campaign is loaded.
        switch (line.Speaker)
        {
            case Speaker.NPCRight when EndingScreen.Table is { } evening:
                return options with { GetSpeakerName = () => NPCScreen.NameOf(line.NPCSprite), Speaker = evening.Beast.Object, Target = evening.BeastMouth };
            case Speaker.NPCLeft or Speaker.NPCRight:
                // This also chooses the picture: PictureOf turns a foe's "bandit" into
                // "bandit-idle-1", while "npc_dennis_sailor" stays as it is.
                var isFoe = !line.NPCSprite.Contains("npc", StringComparison.Ordinal) && !line.NPCSprite.Contains("ending", StringComparison.Ordinal);
                return BesideTable(options, line, line.Speaker == Speaker.NPCLeft, isFoe);
            case var speaker when speaker == Speaker.Master || !GameManager.Instance.IsCampaignLoaded:
                return FromMaster(options);
            case var speaker when CheckIfPlayer(speaker):
                return FromPlayer(options, line);
            case Speaker.Monster when MasterManager.Instance is not { InBattleChat: true }:
                return BesideTable(options, line, line.Index == 0, isFoe: true);
            case Speaker.Monster:
                return FromMonster(options with { NpcSprite = line.NPCSprite }, line.Index);
            case >= Speaker.Monster1 and <= Speaker.Monster7:
                var formation = MonsterManager.Current;
                var place = line.Speaker - Speaker.Monster1;
                return options with
                {
                    Speaker = formation.GetPlace(place, useFillOrder: true)?.Monster?.Object,
                    Target = formation.GetMonsterPos(place, useFillOrder: true, getLocal: false) + new Vector2(0, MonsterHeadHeight * Units.World),
                };
            default:
                return FromMaster(options); // nobody here has that voice: he plays the part
        }
    }

    // The plan lies in front of everybody, and no word may lie on its rooms.
    private ChatBalloon.Options BelowFloorPlan(ChatBalloon.Options options, Chat line)
    {
        // CheckIfPlayer accepts the master too, and ChairOf could then pick a player for his line,
        // hence the test before it.
        var chair = line.Speaker != Speaker.Master && CheckIfPlayer(line.Speaker) ? ChairOf(line) : -1;
        if (chair >= 0)
            _lastPlayerThatTalked = chair;
        return options with
        {
            GetSpeakerName = () => Party.Current.Players[chair]?.CharacterName(1) ?? Texts.Current.Get("Story_Master"),
            Target = line.CallbackType ? DungeonScreen.PlaceForWords : DungeonScreen.PlaceForRemarks,
            IsUnseen = true,
            IsLine = true,
        };
    }

    /// <summary>
    /// The order of the initialisers counts: ShowNpc brings the figure up and sets LastShown, so
    /// Target must be worked out before Speaker is read. Swapped, the balloon would belong to
    /// whoever came up before. Without an NPCScreen the target is the zero vector.
    /// </summary>
    private static ChatBalloon.Options BesideTable(ChatBalloon.Options options, Chat line, bool isLeft, bool isFoe) => options with
    {
        GetSpeakerName = () => line.OtherName ?? NPCScreen.NameOf(line.NPCSprite),
        IsEnemy = isFoe,
        NpcSprite = line.NPCSprite,
        Target = NPCScreen.Instance?.ShowNpc(isLeft, line.NPCSprite, isFoe) ?? default,
        Speaker = NPCScreen.Instance?.LastShown,
    };

    internal static ChatBalloon.Options FromMaster(ChatBalloon.Options options)
    {
        if ((EndingScreen.Table?.Master.Object ?? SceneSubPanels.Instance?.MasterPanel) is not { } master)
            return options;
        if (EndingScreen.Table is null && NPCScreen.Instance is { HasBeastInMastersChair: true })
            return options with { GetSpeakerName = static () => Texts.Current.Get("Story_Master"), Target = AmongFriends };
        if (!master.IsActiveInScene)
        {
            // He looks on from behind his monsters; past one that stands where he sits he speaks on the left.
            var behind = new Vector2(0, (Devices.Current.Window.CanvasSize.Y / 2) - StatusBar.Height);
            options = options with { GetSpeakerName = static () => Texts.Current.Get("Story_Master"), Target = behind, IsUnseen = true };
            var tallest = MonsterManager.Current.GetAllMonsters(includingDead: false).MaxBy(static monster => FigureBounds.OfBody(monster.Object).Top);
            // The monster's own Y is put into the point, so his height plays no part. With a body
            // from -30 to 30 his X of 0 lies within, and the words move to -40 and belong to that
            // monster; with a body from 20 to 80 they stay at 0.
            return tallest is not null && FigureBounds.OfBody(tallest.Object).Contains(behind with { Y = tallest.Object.ScenePosition.Y })
                ? options with { Speaker = tallest.Object, Target = behind - new Vector2(BehindMonster, 0) }
                : options;
        }

        NPCScreen.Instance?.MakeWayForMaster();
        return options with { Speaker = master, Target = FigureBounds.OfPictures(master).Centre - new Vector2(0, MouthDepth * Units.World) };
    }

    private static ChatBalloon.Options FromMonster(ChatBalloon.Options options, int index)
    {
        var formation = MonsterManager.Current;
        // The dead count while their picture is shown, and so does a monster without a sprite.
        var visible = formation.GetAllMonsters(includingDead: true).FindAll(static monster => monster.Sprite is not { IsActiveInScene: false });
        if (visible.Count == 0)
            return options;
        // If no visible monster has this index a random one speaks, and the place below is looked
        // up by its own ChatIndex.
        var monster = visible.Find(monster => monster.ChatIndex == index) ?? Dice.Looks.Pick(visible);
        // Only X is corrected: a place at 50 beside a body from 80 to 120 moves to 100, while Y
        // stays.
        var (place, body) = (formation.GetMonsterChatPos(monster.ChatIndex, getLocal: false), FigureBounds.OfBody(monster.Object));
        // The one who hangs from the ceiling may have left his place.
        if (place.X < body.Left || place.X > body.Right)
            place.X = body.Centre.X;
        return options with { GetSpeakerName = () => monster.CharacterName(1), IsEnemy = true, Speaker = monster.Object, Target = place };
    }

    private ChatBalloon.Options FromPlayer(ChatBalloon.Options options, Chat line)
    {
        // Before anybody has a hero, friends speak up from where they sit.
        var session = GameManager.Instance;
        // The seat drawn here serves only for an empty chair. If a hero sits there, ChairOf below
        // starts again from the line's Index.
        var seat = session.IsInStartCutScene && !line.CallbackType ? Dice.Looks.Pick([0, 1, 3, 4]) : line.Index; // the crowd has remarks of its own
        if (session.IsInStartCutScene && !Party.Current.Players.ContainsKey(seat)
            && Party.Current.Chairs.ElementAtOrDefault(seat) is { IsActiveInScene: true } empty)
        {
            return options with
            {
                GetSpeakerName = static () => Texts.Current.Get("NewPlayer_Person"),
                Speaker = empty,
                Target = empty.ScenePosition + new Vector2(0, ChairBackHeight),
            };
        }

        var chair = ChairOf(line);
        if (Party.Current.Players[chair] is not { } member)
            return FromMaster(options);
        _lastPlayerThatTalked = chair;
        return options with
        {
            GetSpeakerName = () => session.IsInStartCutScene ? "" : member.CharacterName(1),
            Speaker = member.Object,
            Target = member.Object.ScenePosition + new Vector2(0, PlayerHeadHeight * Units.World),
        };
    }

    /// <summary>
    /// Tries in turn the chair that the line names, the person or class it belongs to, and a random
    /// player; -1 means that nobody can say it. Only the random pick looks at SayEvenIfDead.
    /// </summary>
    private int ChairOf(Chat line)
    {
        var session = GameManager.Instance;
        var chair = line.Index;
        // Here Index is a position in the order of initiative and is turned into a chair; outside
        // battle it is taken as a chair as it stands.
        if (chair >= 0 && line.IndexFromInitiative && MasterManager.Instance is { IsInBattleMode: true } && BattleManager.Instance is { } battle)
            chair = battle.Initiative.GetInitiativePosition(chair);
        if (Party.Current.Players.ContainsKey(chair))
            return chair;
        if (line.Speaker >= Speaker.Bookworm && CheckIfPlayer(line.Speaker, out var own))
            return own;

        // With seats 0, 1 and 3 able and 1 the last to talk, the pick is between 0 and 3. If only
        // 1 is able he talks again, since the filter would leave nobody. In a cutscene there is no
        // filter.
        IReadOnlyList<PlayerCharacter> able = line.SayEvenIfDead ? Party.Current.Players.Values : Party.Current.GetAlivePlayers();
        // Nobody talks twice in a row while others could.
        if (!session.IsInCutScene && able.Any(member => member.SeatIndex != _lastPlayerThatTalked))
            able = [.. able.Where(member => member.SeatIndex != _lastPlayerThatTalked)];
        return able.Count > 0 ? Dice.Looks.Pick(able).SeatIndex : -1;
    }
}
