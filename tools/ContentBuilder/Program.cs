using Tillory.ContentBuilder;
using Tillory.ContentBuilder.Configs;

const string Usage = "ContentBuilder ASSETS OUTPUT [--only BUNDLE]: "
    + "turns the texts and pictures below ASSETS into the bundles that the game loads from OUTPUT.";
const int MostNames = 8;

if (args is not ([_, _] or [_, _, "--only", _]) || !Directory.Exists(args[0]))
{
    Console.Error.WriteLine(args.Length >= 2 && !Directory.Exists(args[0]) ? $"There is no folder {args[0]}." : Usage);
    return 2;
}

// Bundles are checked side by side, and the first of them may already ask for it.
ProjectContextResolver.Register<BuilderProject>();
var build = new ContentBuild(args[0], args[1], BuildSteps.All);
bool isDone = build.Run(args.Length == 4 ? args[3] : null);
foreach (string line in build.Problems.Lines()) Console.Error.WriteLine(line);
if (isDone && build.Written.Contains(ResourceTextStep.Bundle)) ConfigPacks.Write(args[1]);
if (isDone) ServedPictures.Write(args[0], args[1], build.Problems);
if (!isDone) Console.Error.WriteLine($"{build.Problems.Errors} errors, no content was written.");
else if (build.Written.Count > 0)
{
    string bundles = build.Written.Count > MostNames ? $"{build.Written.Count} bundles" : string.Join(", ", build.Written);
    Console.WriteLine($"Built {bundles}; {build.Made} pictures, sounds and the like were new.");
}
return isDone ? 0 : 1;
