using System.Diagnostics;
using FiveChairs.Screens;
using FiveChairs.Stage;
using Microsoft.Xna.Framework;

namespace FiveChairs.Window;

/// <summary>The window: runs the scene frame by frame and shows it when it has changed.</summary>
internal partial class PlayWindow : Microsoft.Xna.Framework.Game
{
    private const float PictureFrameSeconds = 1 / 60f;
    private const float LongestWaitSeconds = 10;

    // A new or resized window may still have its old size in the first pictures, longer on a busy machine.
    private const int FramesToSettle = 12;

    private readonly Scene _scene;
    private readonly Devices _devices;
    private readonly Stopwatch _time = new();
    private readonly Pace _pace = new();
    private readonly Meter? _meter;
    private readonly Probe? _probe;
    private int _shownVersion = -1;
    private int _staleFrames = FramesToSettle;
    private string? _wantedPicture;
    private bool _isPlayed;
    private bool _isStill;

    protected override void Update(GameTime gameTime)
    {
        FollowSize();
        if (_launch.Picture is not null)
        {
            PlayUntilPicture();
            return;
        }
        if (_meter is { IsOver: true })
        {
            _meter.Print();
            Exit();
            return;
        }
        // The first picture comes as soon as it can. The window library doesn't wake up for a pad.
        var frames = _shownVersion < 0 ? 1 : _pace.WaitForFrame(_isStill && _gamepads is { HasAny: false });
        _meter?.FrameBegins(frames);
        var seconds = _meter is null ? (float)_time.Elapsed.TotalSeconds : frames * Meter.FrameSeconds;
        _time.Restart();
        _gamepads?.Read();
        _scene.Frame(Math.Min(seconds, Clock.LongestFrameSeconds));
        if (_shownVersion >= 0)
            PrepareWhatComes();
        _speaker?.Update();
        if (IsMouseVisible != _devices.IsCursorVisible)
            IsMouseVisible = _devices.IsCursorVisible;
        if (_wantedPicture is null && _probe?.Answer(_devices.Window) is { } file)
            (_wantedPicture, _staleFrames) = (file, FramesToSettle);
    }

    // A picture that is still the same isn't drawn anew.
    protected override bool BeginDraw()
    {
        _isStill = _scene.Version == _shownVersion && _staleFrames == 0;
        if (_renderer is null || _painter is null || _isStill)
            return NothingNew();
        _shownVersion = _scene.Version;
        _painter.Paint(_devices.Window, _renderer.Next);
        if (!_renderer.HasNews() && _staleFrames == 0)
        {
            _renderer.Next.Clear();
            return NothingNew();
        }
        _staleFrames = Math.Max(0, _staleFrames - 1);
        return base.BeginDraw();

        bool NothingNew()
        {
            _meter?.FrameEnds(drawn: false);
            return false;
        }
    }

    protected override void Draw(GameTime gameTime)
    {
        _renderer?.Draw(whole: _staleFrames > 0 || _wantedPicture is not null, isToBeSaved: _wantedPicture is not null);
        if (_wantedPicture is null || _staleFrames > 0)
            return;
        _renderer?.Save(_wantedPicture);
        _wantedPicture = null;
        if (_probe is null)
            Exit();
        else
            Probe.Say("saved");
    }

    protected override void EndDraw()
    {
        base.EndDraw();
        _meter?.FrameEnds(drawn: true);
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        _devices.Window.Close();
        _scene.Frame(0); // what is still to be saved
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            Task.WaitAny(_game); // it may still be at the player's files
            _events?.Dispose();
            _cursors?.Dispose();
            _sound?.Dispose();
            _painter?.Dispose();
            _renderer?.Dispose();
        }
        base.Dispose(disposing);
    }

    /// <summary>Shows a frame that somebody else has played.</summary>
    protected void ShowFrame()
    {
        PrepareWhatComes();
        _speaker?.Update();
        if (!BeginDraw())
            return;
        Draw(new());
        EndDraw();
    }

    // As fast as the machine can, since nobody watches.
    private void PlayUntilPicture()
    {
        if (_isPlayed)
            return;
        (_isPlayed, _wantedPicture) = (true, _launch.Picture);
        var waiting = Stopwatch.StartNew();
        for (var left = _launch.Seconds; left > 0; left -= PictureFrameSeconds)
        {
            // The disk can't keep up with this clock, so the clock stands still for it.
            while (LoadingIndicator.IsShown && waiting.Elapsed.TotalSeconds < LongestWaitSeconds)
            {
                Sdl.Delay(1);
                _scene.Frame(0);
            }

            _scene.Frame(PictureFrameSeconds);
        }
    }
}
