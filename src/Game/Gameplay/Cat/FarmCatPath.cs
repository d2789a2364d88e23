namespace Tillory.Behaviour.Gameplay;

/// <summary>A way of the cat through the kitchen.</summary>
public sealed class FarmCatPath
{
    /// <summary>Where the cat sits down and asks for something. None when it only walks through.</summary>
    public FarmAStarCell? WaitStop { get; init; }

    [Count(2, int.MaxValue, true)] public List<FarmAStarCell> Nodes { get; init; } = [];
}
