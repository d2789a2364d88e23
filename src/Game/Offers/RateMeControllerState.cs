namespace Tillory.Core.Controller.State;

/// <summary>Where the player was asked for a rating.</summary>
public sealed class RateMeControllerState : XmlNodeSerializable<RateMeControllerState>
{
    /// <summary>The player does not want to be asked again.</summary>
    [Saved("stop")] public bool IsStopped { get; set; }

    /// <summary>Everything that the player has passed already counts as asked. For one load.</summary>
    [Saved("skip")] public bool Skip { get; set; }

    [Saved("shown", Item = "id")] public List<string> ShownIds { get; private set; } = [];
}
