using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>A window with nothing in it, for the benchmarks: what the game costs is what it costs more than this.</summary>
internal sealed class EmptyWindow : Microsoft.Xna.Framework.Game
{
    private readonly Meter _meter = new(seconds: 1);
    private readonly Pace _pace = new();

    public EmptyWindow()
    {
        _ = new GraphicsDeviceManager(this) { PreferredBackBufferWidth = 1280, PreferredBackBufferHeight = 720, GraphicsProfile = GraphicsProfile.HiDef };
        IsFixedTimeStep = false;
    }

    protected override void Update(GameTime gameTime)
    {
        if (_meter.IsOver)
        {
            _meter.Print();
            Exit();
            return;
        }

        _pace.WaitForFrame();
        _meter.FrameBegins();
    }

    protected override void Draw(GameTime gameTime) => GraphicsDevice.Clear(Color.Black);

    protected override void EndDraw()
    {
        base.EndDraw();
        _meter.FrameEnds(drawn: true);
    }
}
