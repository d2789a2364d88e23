namespace Tillory.Core.Controller;

/// <summary>Invites the player to surveys on a page in the web, each once.</summary>
public sealed class InterviewController(ISavedGame owner, DefsController defs, GeoInformationController geoInformation)
    : RecordController<InterviewControllerState>(owner)
{
    public override string Name => "interview";

    /// <summary>The survey that is due at a level.</summary>
    public InterviewInfo? GetCurrentInterview(LevelId level) => defs.InterviewsInfo.Interviews.Find(interview =>
        interview.Level >= 0 && level.GlobalIndex >= interview.Level && !Saved.IsInterviewPassed(interview.Id) && IsForPlayersCountry(interview));

    /// <summary>The player was asked, and is not asked again.</summary>
    public void MarkInterviewPassed(InterviewInfo interview)
    {
        Saved.PassInterview(interview.Id);
        Owner.Save();
    }

    private bool IsForPlayersCountry(InterviewInfo interview) => interview.AllowedCountries.Length == 0
        || geoInformation.UserCountryCode is { Length: > 0 } country && interview.AllowedCountries.Split(',').Contains(country);
}
