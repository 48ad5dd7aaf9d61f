/*
 * Renders the chosen sounds from the bank and checks their measured figures against limits. Each
 * recipe is offered to the Record function of every table, which returns recordings only for the
 * kind that table covers. Table.Write then measures and prints them, and its results are joined
 * into the exit code: 0 when no figure misses, 1 for a miss or an unknown name.
 */
using Dunmere.Sound;

// Renders the game's sounds and prints what can be judged without ears, each figure under its target.
// Arguments: the names of some sounds, such as "sword-hit music-boss"; without any, all of them.
var recipes = SoundBank.All.Where(recipe => args.Length == 0 || args.Contains(recipe.Name)).ToList();
// Names must match exactly, case included. One unknown name ends the run before anything is
// rendered, so a typing error can't pass as an empty, successful run.
if (args.Except(recipes.Select(recipe => recipe.Name)).FirstOrDefault() is { } unknown)
{
    Console.Error.WriteLine($"There is no sound '{unknown}'.");
    return 1;
}
Console.WriteLine("Loudness is in LUFS, bands in % of the energy. Side: how many dB more the right ear hears.");
Console.WriteLine("Laptop: how many dB are lost where nothing below 300 Hz is played.");
Console.WriteLine("Start, seam: the step that is heard where music begins, in any section, and where it repeats, in ‰ of full scale.");

// Membership goes by name. An effect not listed here lands in the last table, where -36 LUFS still
// passes and the fade has no limit.
string[] blows = ["sword-hit", "hit-wood", "hit-metal", "crit-hit", "hurt"];

Mark[] common =
[
    new("length", sound => sound.Seconds, Most: 4),
    new("side", sound => sound.Side, -3, 3),
    new("laptop", sound => sound.LossOnSmallSpeakers, Most: 6),
];
// Without limits, these are only there to be read. Share leaves out its upper bound, so 200 Hz
// counts in the second band alone.
Mark[] bands =
[
    new("< 200 Hz", sound => 100 * sound.Spectrum.Share(0, 200)),
    new("200-500", sound => 100 * sound.Spectrum.Share(200, 500)),
    new("500-2000", sound => 100 * sound.Spectrum.Share(500, 2000)),
    new("2-5 kHz", sound => 100 * sound.Spectrum.Share(2000, 5000)),
    new("> 5 kHz", sound => 100 * sound.Spectrum.Share(5000, 22050)),
];
var tables = new (Table Table, Func<SoundRecipe, IEnumerable<Recording>> Record)[]
{
    (new("Music", [
        new("length", music => music.Seconds, Least: 15),
        new("loudness", music => music.Loudness, -23, -17),
        new("range", music => music.Range, 2, 12),
        new("peak", music => music.Peak, Most: -2),
        new("side", music => music.Side, -1, 1),
        new("< 20 Hz", music => 100 * music.Spectrum.Share(0, 20), Most: 1),
        new("30-120", music => 100 * music.Spectrum.Share(30, 120)),
        new("120-300", music => 100 * music.Spectrum.Share(120, 300)),
        new("< 300 Hz", music => 100 * music.Spectrum.Share(0, 300), 45, 75),
        new("300-1000", music => 100 * music.Spectrum.Share(300, 1000)),
        new("1-3 kHz", music => 100 * music.Spectrum.Share(1000, 3000)),
        new("> 6 kHz", music => 100 * music.Spectrum.Share(6000, 22050)),
        new("laptop", music => music.LossOnSmallSpeakers, Most: 6),
        new("start", music => music.Start, Most: 3),
        new("seam", music => music.Seam, Most: 10),
    ]), recipe => recipe is MusicScore score ? new Performance(score).Recordings() : []),
    (new("Blows", [
        new("loudness", blow => blow.Loudest, -23, -14),
        new("fades ms", blow => blow.Fades, 50, 250),
        ..bands, ..common,
    ]), recipe => blows.Contains(recipe.Name) ? Effect(recipe) : []),
    (new("Other effects", [
        new("loudness", sound => sound.Loudest, -36, -14),
        new("fades ms", sound => sound.Fades),
        ..bands, ..common,
    ]), recipe => recipe is EffectRecipe && !blows.Contains(recipe.Name) ? Effect(recipe) : []),
};
var holds = true;
// A table without recordings is skipped. &= calls Write even after an earlier miss; && would leave
// the later tables unprinted.
foreach (var (table, record) in tables)
    if (recipes.SelectMany(record).ToList() is { Count: > 0 } recordings) holds &= table.Write(recordings);
return holds ? 0 : 1;

// Takes the first item that Render returns and applies the recipe's volume, so loudness is judged
// with that volume included.
static IEnumerable<Recording> Effect(SoundRecipe recipe) =>
    [new(recipe.Name, [.. recipe.Render()[0].Select(sample => sample * recipe.Volume)])];
