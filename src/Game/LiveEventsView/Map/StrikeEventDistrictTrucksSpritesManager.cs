namespace Tillory.Events.Map;

/// <summary>Gives the cars of the whole map their looks, in turn: those that drive one behind the other are different.</summary>
public sealed class StrikeEventDistrictTrucksSpritesManager : GameComponent
{
    private int _nextSpriteSetupIndex;

    [NotNullOrEmptyCollection] public required List<TruckSpriteSetup> TruckSpriteSetups { get; init; }

    public TruckSpriteSetup GetTruckSpriteSetup()
    {
        TruckSpriteSetup next = TruckSpriteSetups[_nextSpriteSetupIndex];
        _nextSpriteSetupIndex = (_nextSpriteSetupIndex + 1) % TruckSpriteSetups.Count;
        return next;
    }
}
