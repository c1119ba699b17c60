/*
 * Brings the atlas folder up to date with the drawings. Bake gets the pictures from ArtFolder, has
 * the cache prepare each different look in parallel, and stops there if anything went wrong.
 * Otherwise Pack lays out each page group, Write fills the pages that don't exist yet, and the
 * index is written before old pages are deleted. A page's file name holds a hash of its content,
 * which is how unchanged pages are recognised.
 */
using System.Collections.Concurrent;

namespace FiveChairs.Baker.Atlases;

/// <summary>Draws all pictures that changed and packs them into the atlas that the game reads.</summary>
public sealed class AtlasBaker(string art, string target, string cacheFolder)
{
    private const int ReportEach = 500;

    private readonly PictureCache cache = new(cacheFolder);

    /// <summary>Leaves the atlas as it was when there are problems.</summary>
    public IReadOnlyList<ContentProblem> Bake()
    {
        Directory.CreateDirectory(target);
        Directory.CreateDirectory(cacheFolder);
        var folder = new ArtFolder(art);
        var pictures = folder.Pictures();
        // Copied after Pictures has run, which still adds problems. Several threads add to the bag
        // below.
        var problems = new ConcurrentBag<ContentProblem>(folder.Problems);
        var drawn = 0;
        // One at a time: some take a hundred times as long as others.
        Parallel.ForEach(Partitioner.Create(pictures.DistinctBy(p => p.Key), EnumerablePartitionerOptions.NoBuffering), picture =>
        {
            try
            {
                // Interlocked gives each thread a number of its own, so each multiple of 500 is
                // printed once.
                if (cache.Prepare(picture) && Interlocked.Increment(ref drawn) is var count && count % ReportEach == 0)
                    Console.WriteLine($"{count} pictures drawn"); // the first time there are thousands
            }
            catch (InvalidDataException e)
            {
                problems.Add(new(Path.Combine(art, picture.Name), 0, e.Message));
            }
        });
        // Nothing in the target has been written or deleted yet. The bag has no order, hence the
        // sorting.
        if (!problems.IsEmpty)
            return [.. problems.OrderBy(p => p.File, StringComparer.Ordinal).ThenBy(p => p.Line)];

        // AsOrdered keeps the index in the order of the groups, whichever is packed first. ToList
        // finishes all pages before the index names them.
        var sprites = pictures.GroupBy(p => p.Pages).AsParallel().AsOrdered()
            .SelectMany(group => Pack(group, folder.MenuPages.Contains(group.Key) ? AtlasPage.QuickEnding : AtlasPage.PackedEnding)).ToList();
        AtlasIndex.Write(target, sprites);
        var pages = sprites.Select(s => s.Page.File).ToHashSet();
        foreach (var old in Directory.EnumerateFiles(target, "*.page").Where(f => !pages.Contains(f)))
            File.Delete(old);
        // Only now, since packing still reads from the cache.
        cache.Tidy(pictures.DistinctBy(p => p.Key));
        return [];
    }

    private List<SpriteData> Pack(IGrouping<string, Picture> group, string ending)
    {
        // Pictures that look the same share their pixels.
        var looks = group.GroupBy(p => p.Key).Select(same => same.ToArray()).ToArray();
        var sprites = new List<SpriteData>();
        foreach (var sheet in Packer.Pack([.. looks.Select(same => cache.Trimmed(same[0]).Size)]))
        {
            // Holds whatever decides the pixels: the finishing code, the looks and their places.
            // If one of them changes, the page gets a new name.
            var content = Picture.Hash(Picture.PageCode + string.Concat(sheet.Places.Select(p => $"{looks[p.Index][0].Key} {p.At}")));
            var page = new AtlasPage(Path.Combine(target, $"{group.Key}.{content}{ending}"), sheet.Size.Width, sheet.Size.Height);
            if (!File.Exists(page.File))
                Write(page, sheet, looks);
            // One place gives a sprite for each name that shares the look.
            sprites.AddRange(sheet.Places.SelectMany(p => looks[p.Index].Select(picture => picture.Place(page, p.At, cache.Trimmed(picture)))));
        }
        return sprites;
    }

    private void Write(AtlasPage page, Packer.Sheet sheet, Picture[][] looks)
    {
        var pixels = new byte[page.Bytes];
        foreach (var (index, at) in sheet.Places)
            cache.CopyTo(looks[index][0], pixels, page.Width, at);
        page.WritePixels(pixels, [.. sheet.Places.Select(p => looks[p.Index][0].GrainAt(p.At, cache.Trimmed(looks[p.Index][0]))).OfType<Grain>()]);
    }
}
