using System.Xml;

namespace Tillory.Tests.State;

/// <summary>Notes every step it is taken through, and fails at one if told to.</summary>
internal sealed class TestController(GameState owner, string name) : BaseStateController(owner)
{
    public List<string> Steps { get; set; } = [];

    public string? FailsAt { get; set; }

    public bool SavesAtEveryStep { get; set; }

    /// <summary>Saved, and nothing else.</summary>
    public string? Text { get; set; }

    public override string Name => name;

    public override void Reset() => Note(nameof(Reset));
    public override void Init() => Note(nameof(Init));
    public override void PostInit() => Note(nameof(PostInit));
    public override void LocalLoad(XmlNode node) => Note(nameof(LocalLoad));
    public override void PostLocalLoad() => Note(nameof(PostLocalLoad));
    public override void TryRefreshConfig() => Note(nameof(TryRefreshConfig));
    public override void PostLoad() => Note(nameof(PostLoad));
    public override void OnAppQuit() => Note(nameof(OnAppQuit));
    public override void LocalSave(XmlElement elem) => Note(nameof(LocalSave));

    public override void Load(XmlNode node)
    {
        Note(nameof(Load));
        if (node.HasAttrValue("broken")) throw new InvalidOperationException("Broken.");
    }

    public override void Save(XmlElement elem)
    {
        Note(nameof(Save));
        if (Text != null) elem.SetAttribute("text", Text);
    }

    private void Note(string step)
    {
        Steps.Add(step);
        if (SavesAtEveryStep && !step.EndsWith("Save")) Owner.Save();
        if (step == FailsAt) throw new InvalidOperationException(step);
    }
}
