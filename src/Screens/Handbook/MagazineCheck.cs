/*
 * Checks the magazine's sheet against the sprites, quests, recipes, offers and coupons that it
 * names. Problems loads the known names into sets, then gathers three kinds of trouble: covers
 * without a sprite, lines that point to something unknown, and coupon words that can't be typed as
 * printed. The result is a finished list, so it can be read more than once.
 */
namespace FiveChairs.Screens;

/// <summary>The rules that the magazine's pages keep.</summary>
public sealed class MagazineCheck(string folder, ContentFolder content, TextFolder texts, Func<string, bool> hasSprite)
{
    public ContentCheck AddTo(ContentCheck check) => check.Rule(Problems);

    public IEnumerable<ContentProblem> Problems()
    {
        // Without the sheet nothing is checked, not even the coupon words.
        if (texts.Sheet(MagazineIssue.Sheet) is not { } sheet)
            return [];
        var file = Path.Combine(folder, MagazineIssue.Sheet, "Issues.csv");
        var quests = Names<Quest>("quests");
        // Recipes and offers share one set, because a line may give either.
        var gifts = Names<CraftRecipe>("recipes").Concat(Names<StoreOffer>("offers")).ToHashSet();
        var coupons = Names<Coupon>("coupons");
        // Counts up from 1 and stops at the first number without a title, so issues must be
        // numbered without a gap: with titles 1, 2 and 4, only the covers of 1 and 2 are checked.
        var covers = Enumerable.Range(1, int.MaxValue).TakeWhile(number => sheet.Has($"Mag{number}_Title")).Select(static number => $"magazine-{number}");
        return
        [
            .. covers.Where(cover => !hasSprite(cover))
                .Select(cover => new ContentProblem(file, 0, $"the cover \"{cover}\" isn't in content/art/variants.txt")),
            .. sheet.Keys.SelectMany(KeyProblems).Select(problem => new ContentProblem(file, 0, problem)),
            .. coupons.Where(static word => word.Length > Coupon.MaxLength || !word.All(IsCapitalOrDigit))
                .Select(static word => new ContentProblem("content/coupons", 0, $"\"{word}\" must have up to {Coupon.MaxLength} capital letters and digits")),
        ];

        HashSet<string> Names<T>(string kind)
            where T : class, INamed, new() => [.. content.LoadIfAny<T>(kind).Select(static thing => thing.Name)];

        // Only A to Z and 0 to 9 pass; small letters, accents and spaces don't.
        static bool IsCapitalOrDigit(char letter) => char.IsAsciiLetterUpper(letter) || char.IsAsciiDigit(letter);

        IEnumerable<string> KeyProblems(string key)
        {
            // An empty column means that the line makes no such claim, and its test is skipped.
            var (kind, picture, after, gives) = (Column(key, "kind"), Column(key, "picture"), Column(key, "after"), Column(key, "content"));
            if (kind.Length > 0 && !MagazineLine.Kinds.Contains(kind))
                yield return $"\"{key}\" is of the kind \"{kind}\"; must be one of {string.Join(", ", MagazineLine.Kinds)}";
            if (picture.Length > 0 && !hasSprite(picture))
                yield return $"\"{key}\" has the picture \"{picture}\", which isn't drawn";
            if (after.Length > 0 && !quests.Contains(after))
                yield return $"\"{key}\" comes after \"{after}\", which is not in content/quests";
            // The kind decides where to look: a coupon line that names a recipe is reported, even
            // though the recipe exists.
            if (gives.Length > 0 && !(kind == MagazineLine.Coupon ? coupons : gifts).Contains(gives))
                yield return $"\"{key}\" gives \"{gives}\", which is in none of content/recipes, offers and coupons";
        }

        string Column(string key, string column) => sheet.Find(key, column) ?? "";
    }
}
