using FiveChairs.Stage;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>Brings an atlas page to the graphics card, at once or some rows at a time.</summary>
/// <param name="buffer">Shared by all: each step is done with it at its end.</param>
internal sealed class PageLoad(GraphicsDevice device, AtlasPage page, byte[] buffer) : IDisposable
{
    private readonly IEnumerator<(int Row, int Count)> _rows = page.ReadRows(buffer).GetEnumerator();
    private bool _isSolid = true;

    public Texture2D Texture { get; private set; } = PageFrame.Create(device, page);

    /// <summary>Loads some more.</summary>
    /// <returns>Whether there may be still more.</returns>
    public bool Continue()
    {
        try
        {
            if (!_rows.MoveNext())
            {
                Texture.Tag = _isSolid ? Pages.Solid : null;
                return false;
            }

            var (row, count) = _rows.Current;
            var pixels = buffer.AsSpan(0, count * page.Width * 4);
            _isSolid = _isSolid && Pages.IsSolid(pixels);
            PageFrame.SetRows(Texture, page, row, pixels);
            return true;
        }
        catch (Exception error) when (Pages.IsExpected(error))
        {
            // The game can be played without some of its pictures.
            Log.Error($"{error.Message}; its pictures stay away");
            Texture.Dispose();
            Texture = new(device, 1, 1);
            Texture.SetData(new byte[4]);
            _isSolid = false;
            return false;
        }
    }

    /// <summary>Loads all the rest.</summary>
    public Texture2D Finish()
    {
        while (Continue())
        {
        }

        Dispose();
        return Texture;
    }

    /// <summary>Closes the file; the texture belongs to whoever asked for it.</summary>
    public void Dispose() => _rows.Dispose();
}
