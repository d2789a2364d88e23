namespace Tillory.Behaviour.Gameplay;

/// <summary>A way from out of sight to a seat, and back.</summary>
public sealed class VisitorPath
{
    /// <summary>Where it begins; chance picks one.</summary>
    [NotNullOrEmptyCollection] public List<FarmAStarCell> SpawnPoints { get; init; } = [];

    /// <summary>The way leads past these seats and is open only while nobody sits there.</summary>
    public List<VisitorPlace> FreeVisitorPlaces { get; init; } = [];

    public bool IsOpen => FreeVisitorPlaces.TrueForAll(static place => !place.IsPlaceActive);
}
