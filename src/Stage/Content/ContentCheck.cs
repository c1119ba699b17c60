/*
 * Gathers mistakes in loaded content into one list instead of stopping at the first. Things,
 * Names, TextsIn and Rule only register what to look at and return the same object, so they chain;
 * Run comes last, since it walks just the kinds loaded by then. Run first registers the names of
 * each loaded kind, then follows every thing's members by reflection, testing marked numbers
 * against their range and marked texts against the registered names. The rules given by callers
 * run after that.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;

namespace FiveChairs.Stage;

/// <summary>Finds every mistake in the content in one go: files that can't be read, names that lead nowhere, numbers out of range, broken rules.</summary>
public sealed class ContentCheck(ContentFolder content)
{
    private readonly List<Func<IEnumerable<ContentProblem>>> _rules = [];
    /// <summary>
    /// A kind may have several entries, and a name counts as existing when one of them has it.
    /// </summary>
    private readonly List<(string Kind, Func<string, bool> Has)> _known = [];
    private readonly Dictionary<Type, Member[]> _members = [];

    /// <summary>Loads a kind and checks each thing of it by its own rules.</summary>
    public ContentCheck Things<T>(string kind, Func<T, IEnumerable<string>>? problems = null)
        where T : class, INamed
    {
        // Loads at once, because Run only sees loaded kinds; the rule below is evaluated later,
        // within Run.
        var things = content.Load<T>(kind);
        if (problems is not null)
            Rule(() => things.SelectMany(thing => problems(thing).Select(problem => content.Problem(thing, problem))));
        return this;
    }

    /// <summary>Says which names of a kind exist that are no things from its files, such as pictures.</summary>
    public ContentCheck Names(string kind, Func<string, bool> exists)
    {
        _known.Add((kind, exists));
        return this;
    }

    /// <summary>Makes every text key findable, as kind "texts/Sheet", and checks the sheets themselves.</summary>
    public ContentCheck TextsIn(TextFolder texts)
    {
        foreach (var name in texts.SheetNames)
        {
            // A sheet that yields nothing is not registered here, so a text key that refers to it
            // is reported unless another entry of that kind has it.
            if (texts.Sheet(name) is not { } sheet)
                continue;
            Names("texts/" + name, sheet.Has);
            Rule(() => [.. sheet.Problems, .. sheet.TranslationProblems()]);
        }
        return this;
    }

    public ContentCheck Rule(Func<IEnumerable<ContentProblem>> rule)
    {
        _rules.Add(rule);
        return this;
    }

    /// <summary>
    /// The order of the result is: problems of the files, then those of members, then those of the
    /// rules as they were added.
    /// </summary>
    public IReadOnlyList<ContentProblem> Run()
    {
        foreach (var kind in content.Kinds)
        {
            var names = content.Loaded(kind).Select(thing => thing.Name).ToHashSet(StringComparer.Ordinal);
            // What stands in a file that can't be read isn't missing.
            var folder = Path.Combine(content.Root, kind) + Path.DirectorySeparatorChar;
            // The separator at the end of the folder keeps "monsters" from matching
            // "monsters2/a.json". One problem below the folder, a doubled name included, makes all
            // names of this kind count as known. A missing folder is reported without that
            // separator, so references into it are still reported.
            var isWhole = !content.Problems.Any(problem => problem.File.StartsWith(folder, StringComparison.Ordinal));
            Names(kind, name => !isWhole || names.Contains(name));
        }
        // A copy, so that what is added here doesn't end up in the folder's own list.
        var problems = new List<ContentProblem>(content.Problems);
        foreach (var thing in content.Kinds.SelectMany(content.Loaded))
            CheckMembers(thing, thing, problems);
        foreach (var rule in _rules)
            problems.AddRange(rule());
        return problems;
    }

    /// <summary>
    /// Goes down into nested parts while the owner stays the named thing, because only that one can
    /// be traced to a file.
    /// </summary>
    private void CheckMembers(INamed owner, object part, List<ContentProblem> problems)
    {
        foreach (var (property, references, range) in MembersOf(part.GetType()))
        {
            var value = property.GetValue(part);
            if (range is not null)
            {
                // Null converts to 0 and is tested as 0. Both limits are allowed: with 1 to 10, 10
                // passes and 10.5 is a problem.
                var number = Convert.ToSingle(value, CultureInfo.InvariantCulture);
                if (number < range.MinLimit || number > range.MaxLimit)
                {
                    var field = AuthoredTypes.FieldName(property);
                    var problem = FormattableString.Invariant($"{field} is {number}, must be from {range.MinLimit} to {range.MaxLimit}");
                    problems.Add(content.Problem(owner, problem, field));
                }
                continue;
            }
            // A text is itself a sequence of characters, so it is kept whole; a single value is
            // treated as a list of one. A dictionary yields its pairs, which are then walked like
            // other parts.
            foreach (var item in value is IEnumerable list and not string ? list.Cast<object?>() : [value])
            {
                if (item is string name)
                {
                    if (name.Length > 0)
                        problems.AddRange(references.Select(reference => Missing(owner, property, reference, name)).OfType<ContentProblem>());
                }
                else if (item is not null)
                {
                    CheckMembers(owner, item, problems);
                }
            }
        }
    }

    /// <summary>
    /// With the pattern "Item_Name_{0}", the text "Sword" is looked up as "Item_Name_Sword". The
    /// problem is located by "Sword", since that is what stands in the file.
    /// </summary>
    private ContentProblem? Missing(INamed owner, PropertyInfo property, RefersAttribute reference, string text)
    {
        var name = string.Format(reference.Pattern, text);
        if (_known.Exists(known => known.Kind == reference.Kind && known.Has(name)))
            return null;
        return content.Problem(owner, $"{AuthoredTypes.FieldName(property)} \"{name}\" is not in content/{reference.Kind}", text);
    }

    // Only what can be wrong: marked texts and numbers, and parts that are our own types.
    private Member[] MembersOf(Type type)
    {
        if (_members.TryGetValue(type, out var known))
            return known;
        // A lookup gives an empty group for an unknown name, so properties without a matching
        // parameter need no special case.
        var parameters = type.GetConstructors().SelectMany(constructor => constructor.GetParameters()).ToLookup(parameter => parameter.Name);
        var onlyAuthored = AuthoredTypes.Has(type);
        // Kept per type, as the reflection would otherwise be repeated for each thing. Indexers
        // are left out because GetValue is called without an index.
        return _members[type] =
        [
            .. type.GetProperties(BindingFlags.Public | BindingFlags.Instance)
                .Where(property => property.GetIndexParameters().Length == 0)
                .Where(property => !onlyAuthored || AuthoredTypes.IsAuthored(property))
                .Select(property => new Member(property, [.. Marks<RefersAttribute>(property)], Marks<MinMaxRangeAttribute>(property).FirstOrDefault()))
                .Where(member => member.References.Length > 0 || member.Range is not null || IsPart(member.Property.PropertyType)),
        ];

        // A record's stand at its constructor's parameters.
        IEnumerable<T> Marks<T>(PropertyInfo property)
            where T : Attribute =>
            [.. property.GetCustomAttributes<T>(), .. parameters[property.Name].SelectMany(parameter => parameter.GetCustomAttributes<T>())];
    }

    /// <summary>
    /// Arrays and generic arguments are unwrapped first: List&lt;Reward[]&gt; leads to Reward and
    /// counts, Dictionary&lt;string, int&gt; doesn't. A type without a namespace is no part either.
    /// </summary>
    private static bool IsPart(Type type)
    {
        if (type.IsArray)
            return IsPart(type.GetElementType() ?? typeof(object));
        if (type.IsGenericType)
            return type.GetGenericArguments().Any(IsPart);
        return !type.IsPrimitive && !type.IsEnum && type.Namespace?.StartsWith("System", StringComparison.Ordinal) == false;
    }

    private sealed record Member(PropertyInfo Property, RefersAttribute[] References, MinMaxRangeAttribute? Range);
}
