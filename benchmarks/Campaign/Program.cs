using FiveChairs.Evenings;

// Plays the campaign from the main menu to the credits and into the next round, and reports on it: dotnet run --project benchmarks/Campaign -c Release
// "ordinary" thinks in two turns of three, "careless" plays without thought
// A number chooses the dice, a quest's name ends the evening after it, classes seat a party: Knight,Cleric,Mage
// "busy" leaves every other side quest alone
// "listening" takes whatever the travelling merchant gives for it
// "restless" keeps pressing things that have nothing to do with what goes on: whatever gets stuck or is called a fault then is one of the game
// "interrupting" turns to the settings, a book or the main menu at any moment, and comes back: whatever that changes is a fault, too
// "saves=folder" leaves a save from before each quest, to be played on by hand: FIVE_CHAIRS_DATA=folder/C3MQ07 ./play
// "from=folder" plays on from such a save, and a quest with a plus, +C2MQ06_Battle, is the one of the next round
// Two parties by default; each is a campaign of many hours, played in a minute or so.
string[][] parties = args.Where(static word => word.Contains(',')).Select(static word => word.Split(',')).ToArray() is { Length: > 0 } asked
    ? asked
    : [["Knight", "Cleric", "Mage", "Hunter", "Warrior"], ["Paladin", "Druid", "Warlock", "Thief", "Psion"]];
var seed = args.Select(static word => int.TryParse(word, out var number) ? number : 0).DefaultIfEmpty().Max();
var goal = args.FirstOrDefault(static word => word.Contains('Q') && !word.Contains(',') && !word.Contains('=')) ?? "";
var saves = args.FirstOrDefault(static word => word.StartsWith("saves=", StringComparison.Ordinal))?["saves=".Length..];
var from = args.FirstOrDefault(static word => word.StartsWith("from=", StringComparison.Ordinal))?["from=".Length..];
foreach (var party in parties)
{
    var habits = new RobotHabits(party)
    {
        IsCareful = !args.Contains("careless"),
        Listens = args.Contains("listening"),
        IsRestless = args.Contains("restless"),
        Interrupts = args.Contains("interrupting"),
        SkipsErrands = args.Contains("busy"),
        IsAbsentMinded = args.Contains("ordinary"),
    };
    new Evening(habits, seed, saves, from).Play(goal);
}
