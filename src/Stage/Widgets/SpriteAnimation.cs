namespace FiveChairs.Stage;

/// <summary>Shows a sprite's pictures in turn: all that its prefix and a number name ("bat-idle-1", "bat-idle-2" ...).</summary>
public sealed class SpriteAnimation : Component
{
    private float _time;
    private IReadOnlyList<SpriteData>? _frames;

    public SpriteAnimation(string namePrefix = "", float framesPerSecond = 12, bool loop = true)
    {
        NamePrefix = namePrefix;
        FramesPerSecond = framesPerSecond;
        Loop = loop;
    }

    /// <summary>Another prefix starts its pictures from the first.</summary>
    public string NamePrefix
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _frames = null;
            if (IsShown)
                Restart();
        }
    }

    = "";

    public float FramesPerSecond { get; set; }

    public bool Loop { get; set; }

    /// <summary>Runs backwards; <see cref="Restart"/> then begins with the last picture.</summary>
    public bool Reverse { get; set; }

    /// <summary>Goes on while the game is paused.</summary>
    public bool RealTime { get; set; }

    public bool DestroyWhenDone { get; set; }

    public bool IsPlaying { get; private set; } = true;

    public int Frames => Pictures.Count;

    /// <summary>The picture on show, from 0. -1 stands before the first: the next step shows that one.</summary>
    public int FrameIndex
    {
        get;
        set
        {
            field = Math.Clamp(value, -1, Math.Max(-1, Frames - 1));
            _time = 0;
            ShowFrame();
        }
    }

    private IReadOnlyList<SpriteData> Pictures
    {
        get
        {
            if (_frames is not null)
                return _frames;
            if (Scene.Current.Find<Atlas>() is not { } atlas)
                return [];
            return _frames = atlas.Frames(NamePrefix);
        }
    }

    private int First => Reverse ? Math.Max(0, Frames - 1) : 0;

    public override void Activated()
    {
        if (IsPlaying)
            ShowFrame();
    }

    /// <summary>Plays from the first picture.</summary>
    public void Restart()
    {
        IsPlaying = true;
        FrameIndex = First;
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Goes on where it stands.</summary>
    public void Resume() => IsPlaying = true;

    public override void EachFrame()
    {
        if (!IsPlaying || FramesPerSecond <= 0)
            return;
        var clock = Scene.Current.Clock;
        _time += (RealTime ? clock.RealDelta : clock.GameDelta) * FramesPerSecond;
        // A little early rather than a frame late, when both run at the same pace.
        var steps = (int)(_time + 0.001f);
        if (steps == 0)
            return;
        var rest = _time - steps;
        Advance(steps);
        _time = rest;
    }

    private void Advance(int steps)
    {
        if (Frames == 0)
        {
            End();
            return;
        }

        var next = FrameIndex + (Reverse ? -steps : steps);
        if (next >= 0 && next < Frames)
        {
            FrameIndex = next;
        }
        else if (Loop)
        {
            FrameIndex = ((next % Frames) + Frames) % Frames;
        }
        else
        {
            FrameIndex = Reverse ? 0 : Frames - 1;
            End();
        }
    }

    private void End()
    {
        IsPlaying = false;
        if (DestroyWhenDone)
            Destroy();
    }

    private void ShowFrame()
    {
        if (FrameIndex >= 0 && FrameIndex < Frames && Find<Sprite>() is { } sprite)
            sprite.Picture = Pictures[FrameIndex].Name;
    }
}
