using FiveChairs.Stage;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>The atlas pages on the graphics card. Each is loaded when one of its sprites is first drawn.</summary>
/// <param name="unpacked">Pages that were read ahead; they serve the first picture.</param>
internal sealed class Pages(GraphicsDevice device, Dictionary<AtlasPage, byte[]> unpacked) : IDisposable
{
    private readonly Dictionary<AtlasPage, Texture2D> _coloured = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<AtlasPage, Texture2D> _grey = new(ReferenceEqualityComparer.Instance);
    private readonly HashSet<(AtlasPage Page, bool Grey)> _wanted = [];
    private bool _hasLeftovers;

    // A place fills the window, and a party sees many: only those in sight stay.
    private const string PlacePrefix = "place-";

    /// <summary>Reads the pages that these panels are the first to need, all at once: a new screen brings many.</summary>
    public void Prepare(IReadOnlyList<Panel> panels)
    {
        for (var i = 0; i < panels.Count; i++)
        {
            var widgets = panels[i].Widgets;
            for (var k = 0; k < widgets.Count; k++)
            {
                if (widgets[k] is Sprite { Data: { } sprite, IsGrey: var grey } && !Loaded(grey).ContainsKey(sprite.Page))
                    _wanted.Add((sprite.Page, grey));
            }
        }
        // The last picture's pixels are on the graphics card now; by itself the system would keep their memory for long.
        if (_hasLeftovers)
            GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (_wanted.Any(static wanted => IsPlace(wanted.Page)))
            DropPlacesOutOfSight(panels);
        _hasLeftovers = _wanted.Count > 1;
        if (_hasLeftovers)
            Load([.. _wanted]);
        _wanted.Clear();
    }

    public Texture2D Of(AtlasPage page, bool grey)
    {
        if (!Loaded(grey).TryGetValue(page, out var texture))
            Loaded(grey)[page] = texture = Load(page, Pixels(page, grey));
        return texture;
    }

    public void Dispose()
    {
        foreach (var texture in _coloured.Values.Concat(_grey.Values))
            texture.Dispose();
        _coloured.Clear();
        _grey.Clear();
    }

    private static bool IsPlace(AtlasPage page) => Path.GetFileName(page.File).StartsWith(PlacePrefix, StringComparison.Ordinal);

    private void DropPlacesOutOfSight(IReadOnlyList<Panel> panels)
    {
        var inSight = panels.SelectMany(static panel => panel.Widgets).OfType<Sprite>().Select(static sprite => sprite.Data?.Page).ToHashSet();
        foreach (var page in _coloured.Keys.Where(page => IsPlace(page) && !inSight.Contains(page)).ToList())
        {
            _coloured.Remove(page, out var texture);
            texture?.Dispose();
        }
    }

    private Dictionary<AtlasPage, Texture2D> Loaded(bool grey) => grey ? _grey : _coloured;

    private void Load((AtlasPage Page, bool Grey)[] wanted)
    {
        var pixels = new byte[wanted.Length][];
        Parallel.For(0, wanted.Length, i => pixels[i] = Pixels(wanted[i].Page, wanted[i].Grey));
        unpacked.Clear();
        for (var i = 0; i < wanted.Length; i++)
            Loaded(wanted[i].Grey)[wanted[i].Page] = Load(wanted[i].Page, pixels[i]);
    }

    private byte[] Pixels(AtlasPage page, bool grey) => !grey && unpacked.TryGetValue(page, out var pixels) ? pixels : Read(page, grey);

    private Texture2D Load(AtlasPage page, byte[] pixels)
    {
        var (width, height) = pixels.Length > 0 ? (page.Width, page.Height) : (1, 1);
        var texture = new Texture2D(device, width, height);
        texture.SetData(pixels.Length > 0 ? pixels : new byte[4]);
        return texture;
    }

    /// <returns>Nothing for a page that can't be read: the game can be played without some of its pictures.</returns>
    public static byte[] Read(AtlasPage page, bool grey)
    {
        try
        {
            var pixels = GC.AllocateUninitializedArray<byte>(page.Bytes);
            page.ReadPixels(pixels);
            if (grey)
                TakeColours(pixels);
            return pixels;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"{error.Message}; its pictures stay away");
            return [];
        }
    }

    private static void TakeColours(Span<byte> pixels)
    {
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var grey = (byte)(((pixels[i] * 77) + (pixels[i + 1] * 150) + (pixels[i + 2] * 29)) >> 8);
            pixels[i..(i + 3)].Fill(grey);
        }
    }
}
