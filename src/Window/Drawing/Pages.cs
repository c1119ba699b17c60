using FiveChairs.Game;
using FiveChairs.Screens;
using FiveChairs.Stage;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>
/// The atlas pages on the graphics card. Each is loaded when one of its sprites is first drawn, and leaves when others
/// need its room: an evening shows more pictures than fit into memory.
/// </summary>
internal sealed class Pages(GraphicsDevice device) : IDisposable
{
    /// <summary>The tag of textures without a hole: whatever lies below them needn't be drawn.</summary>
    public static readonly object Solid = new();

    // What is in sight stays, even if it takes more, as in the largest fights. Others are small and soon read again.
    private const int MostBytes = 22_000_000;

    // By then the first ones have been seen for a moment, and a short halt disturbs nobody.
    private const int PictureAfterStart = 12;

    private const double SecondsBetweenTidying = 60;
    private const double SecondsBetweenSweeping = 10;

    // A new place brings as much, which takes a moment anyway.
    private const int ManyBytes = 5_000_000;

    private readonly Dictionary<AtlasPage, Entry> _loaded = new(ReferenceEqualityComparer.Instance);
    private readonly HashSet<AtlasPage> _wanted = new(ReferenceEqualityComparer.Instance);
    private readonly byte[] _rows = new byte[1 << 18];
    private Dictionary<AtlasPage, byte[]> _unpacked = [];
    private (AtlasPage Page, PageLoad Load)? _early;
    private Task? _skimmed;
    private int _picture;
    private double _lastTidied;
    private double _lastSwept;

    // In a fight, only while it waits for the player.
    private static bool IsTableAtRest => BattleManager.Instance is not { InBattle: true } || IBattleMenu.Current is PlayerBattleScreen { IsChoosing: true };

    /// <summary>Loads what will be in the first picture, before that is known.</summary>
    public void Load(IEnumerable<AtlasPage> pages)
    {
        foreach (var page in pages)
            Of(page);
    }

    /// <summary>Takes pages over that were read ahead; they serve the first picture.</summary>
    public void Take(Dictionary<AtlasPage, byte[]> unpacked) => _unpacked = unpacked;

    /// <summary>Reads the pages that these panels are the first to need, all at once: a new screen brings many.</summary>
    public void Prepare(IReadOnlyList<Panel> panels)
    {
        _picture++;
        for (var i = 0; i < panels.Count; i++)
        {
            var widgets = panels[i].Widgets;
            for (var k = 0; k < widgets.Count; k++)
            {
                if (widgets[k] is not Sprite { Data.Page: { } page })
                    continue;
                if (_loaded.TryGetValue(page, out var known))
                    known.LastPicture = _picture;
                else
                    _wanted.Add(page);
            }
        }
        if (_picture == PictureAfterStart)
        {
            _unpacked.Clear(); // they are on the graphics card now
            Tidy();
        }
        if (_wanted.Count == 0)
        {
            if (Scene.Current.Clock.Real > _lastSwept + SecondsBetweenSweeping && IsTableAtRest)
                Sweep();
            return;
        }

        var bytes = _wanted.Sum(static page => (long)page.Bytes);
        MakeRoom(bytes);
        foreach (var page in _wanted)
            Of(page);
        if (bytes >= ManyBytes && Scene.Current.Clock.Real > _lastTidied + SecondsBetweenTidying)
            Tidy();
        _wanted.Clear();
    }

    /// <summary>Loads a little of a page that will soon be needed, so that the game needn't halt for it, and then keeps it.</summary>
    /// <returns>Whether all of it is there.</returns>
    public bool Expect(AtlasPage page)
    {
        if (_loaded.TryGetValue(page, out var known))
        {
            known.LastPicture = _picture;
            return true;
        }

        if (_early is null)
        {
            // The code that unpacks has to be loaded, too, which would halt the game.
            _skimmed ??= Task.Run(() => page.ReadRows(new byte[_rows.Length]).Count());
            if (!_skimmed.IsCompleted)
                return false;
            MakeRoom(page.Bytes);
            _early = (page, new(device, page, _rows));
        }

        if (!_early.Value.Load.Continue())
            Of(_early.Value.Page);
        return false;
    }

    public Texture2D Of(AtlasPage page)
    {
        if (!_loaded.TryGetValue(page, out var entry))
            _loaded[page] = entry = new(Load(page));
        entry.LastPicture = _picture;
        return entry.Texture;
    }

    public void Dispose()
    {
        foreach (var entry in _loaded.Values)
            entry.Texture.Dispose();
        _loaded.Clear();
        _early?.Load.Finish().Dispose();
    }

    /// <summary>Lets go of what was out of sight for longest. The last picture's pages stay: it had icons that no sprite tells of.</summary>
    private void MakeRoom(long bytes)
    {
        bytes += _loaded.Keys.Sum(static page => (long)page.Bytes);
        if (bytes <= MostBytes)
            return; // as at the start, which shall not wait for the code of what follows
        foreach (var (page, entry) in _loaded.OrderBy(static pair => pair.Value.LastPicture).ToList())
        {
            if (bytes <= MostBytes || entry.LastPicture >= _picture - 1)
                return;
            bytes -= page.Bytes;
            _loaded.Remove(page);
            entry.Texture.Dispose();
        }
    }

    private Texture2D Load(AtlasPage page)
    {
        if (_unpacked.TryGetValue(page, out var pixels))
        {
            var texture = PageFrame.Create(device, page);
            texture.Tag = IsSolid(pixels) ? Solid : null;
            PageFrame.SetRows(texture, page, 0, pixels);
            return texture;
        }

        if (_early is not var (earlyPage, load) || earlyPage != page)
            return new PageLoad(device, page, _rows).Finish();
        _early = null;
        return load.Finish();
    }

    // By itself the system would keep for long what the last screens have left.
    private void Tidy()
    {
        _lastTidied = _lastSwept = Scene.Current.Clock.Real;
        Memory.GiveBack();
    }

    // Drawing and pictures that left have made holes since.
    private void Sweep()
    {
        _lastSwept = Scene.Current.Clock.Real;
        Memory.GiveBackUnused();
    }

    /// <summary>Unpacks what these panels show, side by side. What is read quickly can wait until it is drawn.</summary>
    public static Dictionary<AtlasPage, byte[]> ReadAhead(IReadOnlyList<Panel> panels)
    {
        var shown = panels.SelectMany(static panel => panel.Widgets).OfType<Sprite>();
        var pages = shown.Select(static sprite => sprite.Data?.Page).OfType<AtlasPage>().Where(static page => !page.IsQuick).Distinct();
        var reads = pages.ToDictionary(static page => page, static page => Task.Run(() => Read(page)));
        var unpacked = new Dictionary<AtlasPage, byte[]>();
        foreach (var (page, pixels) in reads)
        {
            if (pixels.Result is { } read)
                unpacked[page] = read;
        }

        return unpacked;
    }

    private static byte[]? Read(AtlasPage page)
    {
        try
        {
            var pixels = GC.AllocateUninitializedArray<byte>(page.Bytes);
            page.ReadPixels(pixels);
            return pixels;
        }
        catch (Exception error) when (IsExpected(error))
        {
            return null; // whoever draws it will tell
        }
    }

    internal static bool IsExpected(Exception error) => error is InvalidDataException or IOException or UnauthorizedAccessException;

    internal static bool IsSolid(ReadOnlySpan<byte> pixels)
    {
        for (var i = 3; i < pixels.Length; i += 4)
        {
            if (pixels[i] != byte.MaxValue)
                return false;
        }

        return true;
    }

    private sealed class Entry(Texture2D texture)
    {
        public Texture2D Texture { get; } = texture;

        public int LastPicture { get; set; }
    }
}
