namespace Tillory.Core.Controller;

/// <summary>Invites the player to an interview.</summary>
public sealed class InterviewController(GameState owner, DefsController defs, GeoInformationController geoInformation) : RecordController<InterviewControllerState>(owner)
{
    public override string Name => "interview";

    /// <summary>The interview that is due at a level.</summary>
    public InterviewInfo? GetCurrentInterview(LevelId level) => null;

    /// <summary>The player was asked, and is not asked again.</summary>
    public void MarkInterviewPassed(InterviewInfo interview) { }
}
