namespace Tillory.Common.Meta;

/// <summary>The seats of a café.</summary>
/// <param name="saved">Who sits where.</param>
public sealed class RuntimeMetaProviderCafeLogic(IReadOnlyList<string> saved, MetaFactoryCafeInfo info, RuntimeMetaGridState grid)
{
    public const string EmptyPlaceId = "_None";

    public EventBus<string> OnCharacterAdded { get; } = new();
    public EventBus<string> OnCharacterRemoved { get; } = new();

    /// <summary>How long a guest stays.</summary>
    public TimeDelta Time => info.Time;

    public int Places => info.Places;

    /// <summary>For each seat who sits there, or <see cref="EmptyPlaceId"/>.</summary>
    public IReadOnlyList<string> PlaceStates => throw new NotImplementedException();

    public bool HasEmptyPlaces => throw new NotImplementedException();

    public void PostLoad() => throw new NotImplementedException($"{saved}{grid}");

    public List<string> GetState() => throw new NotImplementedException();

    public void AddCharacter(string characterId) => throw new NotImplementedException();

    public void RemoveCharacter(string characterId) => throw new NotImplementedException();

    /// <summary>Everybody has to go. Afterwards all seats are free.</summary>
    public void ForceEmptyCafe() => throw new NotImplementedException();
}
