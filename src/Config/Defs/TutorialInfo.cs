namespace Tillory.Core.Config;

/// <summary>A tutorial runs only when it is listed.</summary>
public sealed class TutorialInfo : IParseableConfig
{
    [ConfigValue("name")] public string TutorialName { get; private set; } = "";
    [ConfigValue("enabled")] public bool IsEnabled { get; private set; } = true;
}
