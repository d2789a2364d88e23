namespace Tillory.Core.Config;

/// <summary>What the characters say to each other. Their words are texts: "Dialog.ID.Step_0" and so on.</summary>
[Unique("dialogs/dialog", "@id")]
public sealed class DialogConfig : BaseFarmConfig
{
    [ConfigValue("dialog", ParentName = "dialogs"), AtLeast(0)] public List<DialogInfo> Dialogs { get; private set; } = [];
}

public sealed class DialogInfo : IParseableConfig
{
    [ConfigValue("id")] public string Id { get; private set; } = "";
    [ConfigValue("step")] public List<DialogStepInfo> Steps { get; private set; } = [];
}

/// <summary>One thing that is said.</summary>
public sealed class DialogStepInfo : IParseableConfig
{
    /// <summary>The screen goes dark for a moment before it.</summary>
    [ConfigValue("darken")] public bool Darken { get; private set; }

    /// <summary>What the scene shows meanwhile, by name.</summary>
    [ConfigValue("focus"), Optional, CustomValue("Text")] public string Focus { get; private set; } = "";

    /// <summary>Empty when the scene itself is seen.</summary>
    [ConfigValue("background"), Optional, CustomValue("Text")] public string Background { get; private set; } = "";

    /// <summary>Whoever is left out stays as they were. All who take part are there from the first step on.</summary>
    [ConfigValue("char"), Optional, CustomRange(1, 3)] public List<DialogStepCharInfo> Characters { get; private set; } = [];
}

public sealed class DialogStepCharInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";
    [ConfigValue("emotion")] public string Emotion { get; private set; } = "";

    /// <summary>The one who speaks.</summary>
    [ConfigValue("active")] public bool IsActive { get; private set; }

    [ConfigValue("position")] public DialogCharPos Position { get; private set; } = DialogCharPos.Unknown;
}
