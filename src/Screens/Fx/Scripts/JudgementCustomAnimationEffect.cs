/*
 * Hangs a book over the accused and lets bolts strike from it while a judgement skill goes through
 * its saving throws. PlayAt subscribes to the skill events, opens the book and waits frame by
 * frame. Meanwhile ExpectBolt hooks the lightning skills, CountBolts learns how many strikes to
 * expect, Strike counts and draws them, and Close notes the end. Death, the full count or that end
 * stops the waiting, and the book shuts and flies off.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The rule book opens over the accused and strikes once for each paragraph that hits; the last one claps it shut.</summary>
public sealed class JudgementCustomAnimationEffect : ScriptedEffect
{
    private const string JudgementMark = "judgement";
    private const string BoltMark = "lightning";
    private const float BookHeight = 26;
    private const float HalfBook = 30;
    private const float StepAsideSeconds = 0.12f;

    private readonly List<Skill> _bolts = [];
    private Character? _accused;
    private Prop? _book;
    /// <summary>
    /// Where the book hangs, in the spot's own coordinates; bolts start here, and StepAside may
    /// move it.
    /// </summary>
    private Vector2 _over;
    /// <summary>
    /// Below zero means not known yet; then only death or the end of the judgement stops the wait.
    /// </summary>
    private int _count = -1;
    private int _strikes;
    private bool _hasEnded;

    protected override IEnumerator<Wait> PlayAt(Spot spot, Character? caster)
    {
        var target = spot.Figure;
        _accused = target;
        KeepFromBlinking(target);
        // Comes before the first yield, so that no event is missed while the book opens.
        Listen();
        RoomLight.Lower(this);
        _over = spot.Head + new Vector2(0, BookHeight);
        _book = spot.Put("fx-book-1", _over + new Vector2(-20, 50), size: 0.7f, turn: 14);
        _book.MoveTo(_over, 0.12f).TurnTo(0, 0.12f).After(0.12f).Swap("fx-book-2").GrowTo(0.85f, 0.08f, Ease.BackOut);
        while (!target.IsDead && !_hasEnded && (_count < 0 || _strikes < _count))
        {
            StepAside(spot);
            yield return Wait.NextFrame;
        }

        yield return Pause(0.25f);
        _book.Swap("fx-book-1");
        foreach (var side in (int[])[-1, 1])
            spot.Puff(_over + new Vector2(side * 24, 0), new(side * 14, 10), 0.6f);
        _book.After(0.12f).MoveTo(_over + new Vector2(14, 90), 0.14f, Ease.BackIn).After(0.14f).Leave();
        RoomLight.Raise(this);
        yield return Pause(0.5f);
        End();
    }

    // The card that tells the throw wants the place over the head; the book hangs beside it, towards the middle of the table.
    private void StepAside(Spot spot)
    {
        if (FightStrip.WordsInSight is not { } words)
            return;
        var place = spot.Object.ToScene(_over);
        var x = place.X;
        // The book moves towards the middle until it clears the words: for a figure at 100 and
        // words from 60 to 140 it goes to 60 - 30 = 30. On the left half this is mirrored.
        if (spot.Object.ScenePosition.X > 0)
            x = Math.Min(x, words.Left - HalfBook);
        else
            x = Math.Max(x, words.Right + HalfBook);
        // A shift under one unit is skipped, so a book already beside the words isn't sent off
        // anew each frame. Words that lie wholly below the book don't bother it either.
        if (MathF.Abs(x - place.X) < 1 || words.Top < place.Y - HalfBook)
            return;
        _over = spot.Seen(place with { X = x });
        _book?.MoveTo(_over, StepAsideSeconds);
    }

    private void Listen()
    {
        // Held in a local so that the handlers are taken off the same object they were put on.
        var events = Skill.Events;
        events.SkillUsed += ExpectBolt;
        events.EffectCreated += CountBolts;
        events.SkillEnded += Close;
        Finally(() =>
        {
            events.SkillUsed -= ExpectBolt;
            events.EffectCreated -= CountBolts;
            events.SkillEnded -= Close;
            _bolts.ForEach(bolt => bolt.DamageThroughSavingThrow -= Strike);
        });
    }

    private void ExpectBolt(Skill skill)
    {
        if (!skill.EffectName.Contains(BoltMark, StringComparison.Ordinal))
            return;
        _bolts.Add(skill);
        skill.DamageThroughSavingThrow += Strike;
    }

    private void CountBolts(Skill skill)
    {
        // The first judgement sets the number and later effects can't change it.
        if (_count < 0 && IsJudgement(skill))
            _count = skill.CallbackSkills.Count;
    }

    /// <summary>
    /// Once true it stays true, whatever skills end afterwards.
    /// </summary>
    private void Close(Skill skill) => _hasEnded |= IsJudgement(skill);

    private static bool IsJudgement(Skill skill) => skill.RuleName.Contains(JudgementMark, StringComparison.OrdinalIgnoreCase);

    private void Strike(bool hits)
    {
        // Counted before the check, since a throw that was saved is a strike too: with three
        // paragraphs and one saved, the loop ends at 3 after two bolts.
        _strikes++;
        if (!hits || !_accused.IsAlive())
            return;
        var spot = At(_accused);
        // The first strike is number 1 and comes from the left of the book, the second from the
        // right, and so on in turn.
        var isMirrored = _strikes % 2 == 0;
        var bolt = spot.Put("fx-bolt-1", default).Span(_over + new Vector2(isMirrored ? 10 : -10, -8), spot.Middle, 0.9f);
        bolt.FlipX = isMirrored;
        bolt.After(0.06f).Shrink();
        var burst = spot.Put("fx-burst-gold", spot.Middle, Spot.Layer.Behind, 1.25f * spot.Size);
        burst.FlipX = isMirrored;
        burst.After(0.06f).Shrink();
        spot.Burst(spot.Middle, "gold", 8);
        Hit(spot, EffectFamily.Lightning, 0.08f);
    }
}
