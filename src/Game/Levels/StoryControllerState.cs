namespace Tillory.Core.Controller.State;

/// <summary>The levels whose story is told.</summary>
public sealed class StoryControllerState : XmlNodeSerializable<StoryControllerState>
{
    [Saved("finished", Item = "index")] public List<int> FinishedLevelIndexes { get; private set; } = [];
}
