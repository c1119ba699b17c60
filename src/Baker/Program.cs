/*
 * Chooses between drawing a contact sheet, making icons and baking a content folder into what the
 * game loads. The exit code is 0 for success, 1 when baking reports problems and 2 when the
 * arguments fit no command.
 */
using FiveChairs.Baker;
using FiveChairs.Baker.Atlases;

// The named commands must stay above the general case, which takes any two or more arguments.
switch (args)
{
    case ["sheet", var content, var picture, .. var names]:
        ContactSheet.Draw(Path.Combine(content, "art"), picture, names);
        return 0;
    case ["icon", var picture, .. var files]:
        ProgramIcon.Draw(picture, files);
        return 0;
    case [var content, var target, .. var cache]:
        return Bake(content, target, cache is [var folder] ? folder : Path.Combine(target, ".cache"));
    default:
        Console.Error.WriteLine("""
            Baker <content folder> <output folder> [<cache folder>]    makes what the game loads
            Baker sheet <content folder> out.png [scale=2.1] <name>...  shows sprites as a 1280 x 720 window does; * stands for any letters
            Baker icon <picture.svg> <file.ico, .icns or .bmp>...      makes a program's icon
            """);
        return 2;
}

static int Bake(string content, string target, string cache)
{
    // Folders are mirrored one by one, because Mirror deletes what its source lacks: used on the
    // whole target, it would remove the baked art and the default cache.
    foreach (var folder in Directory.EnumerateDirectories(content).Where(f => Path.GetFileName(f) != "art"))
        Folders.Mirror(folder, Path.Combine(target, Path.GetFileName(folder)));
    foreach (var file in Directory.EnumerateFiles(content))
        File.Copy(file, Path.Combine(target, Path.GetFileName(file)), overwrite: true);
    var problems = new AtlasBaker(Path.Combine(content, "art"), Path.Combine(target, "art"), cache).Bake();
    foreach (var problem in problems)
        Console.WriteLine($"{problem.File}({problem.Line}): error ART: {problem.Message}"); // the form that a build lists as its own
    return problems.Count > 0 ? 1 : 0;
}
