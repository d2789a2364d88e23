namespace Tillory.Core.Controller;

public static class FarmStateDefaults
{
    /// <summary>Between two uploads that are not important.</summary>
    public static readonly TimeSpan MinInterval = TimeSpan.FromMinutes(10);

    public static readonly TimeSpan AnonymousStateTimeToLive = TimeSpan.FromDays(30);

    /// <summary>Kept for ever.</summary>
    public static readonly TimeSpan? AuthorizedStateTimeToLive;
}
