/*
 * Measures the built game and prints the results beside their budgets. It runs in two ways: given
 * a game, the word "evening" and a number of minutes, it plays the game in this process; otherwise
 * it starts the game several times through Measured and collects rows in a Table. The second way
 * leads back to the first, since Measured.Evening starts this same program again as a process of
 * its own and reads the memory lines it prints.
 */
using System.Globalization;
using FiveChairs.Benchmarks;

if (args is [var played, "evening", var length])
{
    Evening.Play(Path.Combine(Path.GetDirectoryName(played) ?? "", "content"), int.Parse(length, CultureInfo.InvariantCulture));
    return 0;
}

if (args is not [var game, .. var more] || more is not ([] or ["--evening"]))
{
    Console.Error.WriteLine("Start it by benchmarks/run, or benchmarks/run --evening.");
    return 2;
}

var measured = new Measured(game);
var table = new Table();

const int Starts = 5;

// The quickest of several, each beside an empty window: whatever else the machine does only adds to both.
var (bare, menu) = (measured.EmptyWindow(), measured.Program());
// Counts from 1 because the first pair is measured above, so five of both are run.
for (var i = 1; i < Starts; i++)
{
    TakeQuickest(bare, measured.EmptyWindow());
    TakeQuickest(menu, measured.Program());
}

table.Add("start to the menu", menu["first-picture-ms"], "ms", 600, $"an empty window: {bare["first-picture-ms"]:0}");
table.Add("work until then, all cores", menu["first-picture-work-ms"], "ms", 1000, $"an empty window: {bare["first-picture-work-ms"]:0}");
table.Add("memory in the menu", menu["memory-mb"], "MB", 230, $"an empty window: {bare["memory-mb"]:0}");
table.Add("menu", menu["processor-percent"], "% of a core", 25);
table.Add("a village", measured.Program("village")["processor-percent"], "% of a core", 40);

var empty = measured.Program("empty");
table.Add("idle frame, window", empty["frame-ms"], "ms", 1);
table.Add("idle frame, window", empty["bytes-a-frame"], "bytes", 0);
table.Add("still picture drawn anew", empty["pictures-a-second"], "a second", 0);

// On Linux this becomes "taskset -c 0-1"; elsewhere the battle gets all cores.
var battle = measured.Program("battle", cores: 2);
table.Add("a full battle on 2 cores", battle["frames-a-second"], "frames a second", 60, atLeast: true);
table.Add("a full battle on 2 cores", battle["slow-frame-ms"], "ms, the slowest hundredth", 40);
table.Add("memory in battle", battle["memory-mb"], "MB", 300);

if (more.Length > 0)
{
    // An empty window takes 115, code and content 80. Pictures in sight take 40, and without a graphics card drawing borrows up to as much again
    // for a moment: so the middle of the last half hour counts.
    var evening = measured.Evening(minutes: 60);
    // An hour tells 13 numbers, from minute 0 to minute 60. The last seven are minutes 30 to 60,
    // and the fourth of them in order of size is their middle.
    table.Add("memory in an hour of play", evening[^7..].Order().ElementAt(3), "MB", 280, $"every 5 minutes: {string.Join(' ', evening)}");
}

var crowd = measured.Program("crowd");
table.Add("400 moving sprites, 60 labels", crowd["pictures-a-second"], "pictures a second", 60, atLeast: true);
// One percent of a core is 10 ms of work a second. So 120 percent at 60 frames a second is 1200 /
// 60 = 20 ms a frame.
table.Add("the same, work in a frame", crowd["processor-percent"] * 10 / crowd["frames-a-second"], "ms of all cores", 40);

table.Add("room on the disk", measured.MegabytesOnDisk(), "MB", 120);

var headless = measured.HeadlessFrame();
table.Add("idle frame without a window", headless.Microseconds, "µs", 50);
table.Add("idle frame without a window", headless.Bytes, "bytes", 0);

table.Print();
return 0;

// Changes the first dictionary in place, and only its two start rows: memory and processor load
// stay those of the first run.
static void TakeQuickest(Dictionary<string, double> first, Dictionary<string, double> next)
{
    foreach (var row in (string[])["first-picture-ms", "first-picture-work-ms"])
        first[row] = Math.Min(first[row], next[row]);
}
