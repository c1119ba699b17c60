using FiveChairs.Benchmarks;

if (args is not [var game])
{
    Console.Error.WriteLine("Start it by benchmarks/run.");
    return 2;
}

var measured = new Measured(game);
var table = new Table();

var empty = measured.Program("empty");
var menu = measured.Program("menu");
table.Add("start to the menu", menu["first-picture-ms"], "ms", 1100, $"an empty window: {empty["first-picture-ms"]:0}");
table.Add("memory in the menu", menu["memory-mb"], "MB", 250, $"an empty window: {empty["memory-mb"]:0}");
table.Add("idle frame, window", empty["frame-ms"], "ms", 1);
table.Add("idle frame, window", empty["bytes-a-frame"], "bytes", 0);
table.Add("still picture drawn anew", empty["pictures-a-second"], "a second", 0);
table.Add("menu, one core", menu["processor-percent"], "%", 100);

var battle = measured.Program("battle");
table.Add("a full battle", battle["frames-a-second"], "frames a second", 60, atLeast: true);
table.Add("a full battle", battle["slow-frame-ms"], "ms, the slowest hundredth", 33);
table.Add("memory in battle", battle["memory-mb"], "MB", 300);

var crowd = measured.Program("crowd");
table.Add("400 moving sprites, 60 labels", crowd["pictures-a-second"], "pictures a second", 60, atLeast: true);
table.Add("the same, work in a frame", crowd["processor-percent"] * 10 / crowd["frames-a-second"], "ms of all cores", 40);

var headless = measured.HeadlessFrame();
table.Add("idle frame without a window", headless.Microseconds, "µs", 50);
table.Add("idle frame without a window", headless.Bytes, "bytes", 0);

table.Print();
return 0;
