namespace Tillory.Core.Controller.State;

/// <summary>What the player has been taught.</summary>
public sealed class TutorialControllerState : XmlNodeSerializable<TutorialControllerState>
{
    /// <summary>Begun and left before the end.</summary>
    [Saved("unfinished_tutorial")] public List<string> UnfinishedTutorials { get; private set; } = [];

    /// <summary>True for those that are finished.</summary>
    [Saved("tutorial")] private Dictionary<string, bool> Tutorials { get; set; } = [];

    public bool IsTutorialFinished(string name) => Tutorials.GetValueOrDefault(name);

    public void SetTutorialFinished(string name, bool finished) => Tutorials[name] = finished;
}
