/*
 * Dims the scene and lets up to four pictures glide in around a screen. Init takes one screen's
 * settings and puts the pictures at their starts; Reveal then sends off the pair that suits the
 * window's shape. While the component is active, a change of orientation runs Reveal again through
 * Turn, without a new fade. Everything moves by _settings, so Init has to come before Reveal: with
 * the empty settings of the beginning nothing slides.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Darkens what lies behind a screen and slides pictures in from the sides, or from above in a high window.</summary>
public sealed class BackgroundDecorations : Component
{
    private const float SlideSeconds = 0.5f;

    private const int PictureDepth = -50; // behind the window

    private readonly Sprite _bgLeft = new() { Name = "Left", Depth = PictureDepth };
    private readonly Sprite _bgRight = new() { Name = "Right", Depth = PictureDepth };
    private readonly Sprite _bgTop = new() { Name = "Top", Depth = PictureDepth };
    private readonly Sprite _bgTopRight = new() { Name = "Top right", Depth = PictureDepth };
    private readonly Sprite _bgDarken = new(Sprite.Plain, new Vector2(4000)) { Name = "Darkness", Colour = Skin.Shade, Depth = -100 };
    private Settings _settings = new();

    public override void Wake()
    {
        foreach (var part in (Sprite[])[_bgDarken, _bgLeft, _bgRight, _bgTop, _bgTopRight])
            Add(part);
        // The same split as in Reveal: left and right for landscape, the two upper ones otherwise.
        Object.Attach(new ActivateByOrientation(SimpleOrientation.Landscape, [_bgLeft.Object, _bgRight.Object], [_bgTop.Object, _bgTopRight.Object]));
    }

    /// <summary>
    /// The event outlives this component, so Deactivated must take off the same handler, or a
    /// hidden screen would go on sliding its pictures.
    /// </summary>
    public override void Activated() => ResolutionChange.ScreenOrientationChanged += Turn;

    public override void Deactivated() => ResolutionChange.ScreenOrientationChanged -= Turn;

    public void Init(Settings settings)
    {
        _settings = settings;
        (_bgLeft.Picture, _bgRight.Picture, _bgTop.Picture, _bgTopRight.Picture) = (settings.Left, settings.Right, settings.Top, settings.TopRight);
        Reset(cancelTween: false);
    }

    public void Reset(bool cancelTween)
    {
        Put(_bgLeft, _settings.LeftStart);
        Put(_bgRight, _settings.RightStart);
        Put(_bgTop, _settings.TopStart);
        Put(_bgTopRight, _settings.TopRightStart);

        void Put(Sprite part, Vector2 start)
        {
            // A slide still under way would carry the picture off its start again, so it's stopped
            // before the position is set.
            if (cancelTween)
                part.Object.StopTweens();
            part.Position = start;
        }
    }

    /// <summary>
    /// Reveal changes only the alpha, so the darkness stays away in later calls too.
    /// </summary>
    public void RemoveRasterBg() => _bgDarken.Active = false;

    /// <param name="dontChangeDarkening">The window was only turned.</param>
    public void Reveal(bool landscape, bool dontChangeDarkening)
    {
        Reset(cancelTween: true);
        if (!dontChangeDarkening)
        {
            // Begins clear and ends at the shade's own alpha, not at 1.
            _bgDarken.Alpha = 0;
            _bgDarken.AlphaTo(Skin.Shade.A, SlideSeconds);
        }

        if (landscape)
        {
            Slide(_bgLeft, _settings.LeftEnd);
            Slide(_bgRight, _settings.RightEnd);
        }
        else
        {
            Slide(_bgTop, _settings.TopEnd);
            Slide(_bgTopRight, _settings.TopRightEnd);
        }
    }

    private void Turn(SimpleOrientation orientation) => Reveal(orientation == SimpleOrientation.Landscape, dontChangeDarkening: true);

    private static void Slide(Sprite part, Vector2 end)
    {
        // A side without a picture stays at its start.
        if (part.Picture.Length > 0)
            part.Object.MoveTo(end, SlideSeconds, realTime: true);
    }

    /// <summary>The pictures of one screen, and where each stands before and after it slid in. An empty name is no picture.</summary>
    public sealed record Settings
    {
        public string Left { get; init; } = "";

        public Vector2 LeftStart { get; init; }

        public Vector2 LeftEnd { get; init; }

        public string Right { get; init; } = "";

        public Vector2 RightStart { get; init; }

        public Vector2 RightEnd { get; init; }

        public string Top { get; init; } = "";

        public Vector2 TopStart { get; init; }

        public Vector2 TopEnd { get; init; }

        public string TopRight { get; init; } = "";

        public Vector2 TopRightStart { get; init; }

        public Vector2 TopRightEnd { get; init; }
    }
}
