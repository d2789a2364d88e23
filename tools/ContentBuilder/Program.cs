using Tillory.ContentBuilder;

const string Usage = "ContentBuilder ASSETS OUTPUT [--only BUNDLE | --for-game FOLDER]: "
    + "turns the texts and pictures below ASSETS into the bundles that the game loads from OUTPUT. "
    + "For a game that is open it does so after every change, until something is wrong, and tells that in FOLDER.";
const int MostNames = 8;

if (args is not ([_, _] or [_, _, "--only" or "--for-game", _]) || !Directory.Exists(args[0]))
{
    Console.Error.WriteLine(args.Length >= 2 && !Directory.Exists(args[0]) ? $"There is no folder {args[0]}." : Usage);
    return 2;
}

if (args is not [_, _, "--for-game", var folder])
{
    Problems problems = Build(args is [_, _, "--only", var bundle] ? bundle : null);
    // Warnings can wait: with new texts there is one for each language.
    return Tell(problems.Errors > 0 ? problems.ErrorLines() : problems.Lines(), problems.Errors);
}

var game = new OpenGame(folder, args[0]);
while (game.WaitForChange())
{
    IReadOnlyList<string> errors = game.Build(() => Build().ErrorLines());
    game.Tell(errors);
    if (errors.Count > 0) return Tell(errors, errors.Count);
}
return 0;

Problems Build(string? only = null)
{
    var build = new ContentBuild(args[0], args[1], BuildSteps.All);
    try
    {
        Write(build, only);
    }
    catch (Exception error) when (FirstOf(error) is UnauthorizedAccessException or IOException and not (FileNotFoundException or DirectoryNotFoundException))
    {
        // A full disk, or a folder of somebody else.
        build.Problems.Add(args[1], 0, FirstOf(error).Message);
    }
    return build.Problems;
}

void Write(ContentBuild build, string? only)
{
    if (!build.Run(only)) return;
    if (build.Written.Contains(ResourceTextStep.Bundle)) ConfigPacks.Write(args[1]);
    ServedPictures.Write(args[0], args[1], build.Problems);
    if (build.Written.Count > 0)
    {
        string bundles = build.Written.Count > MostNames ? $"{build.Written.Count} bundles" : string.Join(", ", build.Written);
        Console.WriteLine($"Built {bundles}; {build.Made} pictures, sounds and the like were new.");
    }
}

static Exception FirstOf(Exception error) => error is AggregateException many ? FirstOf(many.InnerExceptions[0]) : error;

static int Tell(IReadOnlyList<string> lines, int errors)
{
    foreach (string line in lines) Console.Error.WriteLine(line);
    if (errors > 0) Console.Error.WriteLine($"The content has {errors} errors.");
    return errors > 0 ? 1 : 0;
}
