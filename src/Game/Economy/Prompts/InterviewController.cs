namespace Tillory.Core.Controller;

/// <summary>Invites the player to an interview.</summary>
public sealed class InterviewController(GameState owner, DefsController defs, GeoInformationController geoInformation) : RecordController<InterviewControllerState>(owner)
{
    public override string Name => "interview";
}
