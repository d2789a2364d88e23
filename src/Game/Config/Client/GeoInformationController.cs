namespace Tillory.Core.Controller;

/// <summary>Knows the country the player plays in.</summary>
public sealed class GeoInformationController(GameState owner) : RecordController<GeoInformationControllerState>(owner)
{
    public override string Name => "geo";
}
