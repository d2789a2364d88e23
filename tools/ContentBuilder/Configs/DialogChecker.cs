using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Finds who would speak without a face, without words, or unseen.</summary>
internal sealed class DialogChecker(ConfigFile dialogs, string assetsFolder, Problems problems)
{
    /// <summary>Where the portraits of somebody stand.</summary>
    public static string PortraitsOf(string assetsFolder, string name) =>
        Path.Combine(assetsFolder, "bundles", $"dialog_character_{name.ToLowerInvariant()}_spritesetup", name + ".xml");

    public void Check()
    {
        IReadOnlyCollection<string> texts = GameTexts.ReadIds(assetsFolder);
        foreach (XElement dialog in dialogs.Root.Elements("dialogs").Elements("dialog"))
        {
            HashSet<string> places = [.. dialog.Elements("step").Take(1).Elements("char").Select(PlaceOf)];
            foreach ((int index, XElement step) in dialog.Elements("step").Index())
            {
                string text = $"Dialog.{ValueOf(dialog, "id")}.Step_{index}";
                if (texts.Count > 0 && !texts.Contains(text)) Tell(step, $"there is no text \"{text}\"");
                if (ValueOf(step, "focus") is { Length: > 0 } focus)
                    Tell(step, $"the menu cannot show \"{focus}\", and all dialogs are held there: take out the focus");
                foreach (XElement character in step.Elements("char"))
                {
                    CheckPortrait(character);
                    if (!places.Contains(PlaceOf(character)))
                        Tell(character, $"\"{ValueOf(character, "name")}\" would not be seen: somebody must stand there from the first step on");
                }
            }
        }
    }

    private static string PlaceOf(XElement character) => ValueOf(character, "position");

    private void CheckPortrait(XElement character)
    {
        string name = ValueOf(character, "name"), emotion = ValueOf(character, "emotion"), file = PortraitsOf(assetsFolder, name);
        if (!File.Exists(file))
        {
            Tell(character, $"there are no portraits of \"{name}\": write {Path.GetRelativePath(assetsFolder, file)}");
            return;
        }
        string[] emotions = [.. XElement.Load(file).Descendants("EmotionSprite").Select(static portrait => ValueOf(portrait, "emotionName"))];
        if (!emotions.Contains(emotion))
            problems.Unknown(dialogs.Path, dialogs.LineOf(character), $"\"{name}\" has no portrait \"{emotion}\"", emotion, emotions);
    }

    private void Tell(XElement item, string text) => problems.Add(dialogs.Path, dialogs.LineOf(item), text);
}
