namespace Tillory.Core.Controller;

public static class FarmStateDefaults
{
    /// <summary>Between two uploads that are not important.</summary>
    public static readonly TimeSpan MinInterval = TimeSpan.FromMinutes(10);

    /// <summary>After a login or an upload has failed. Each further failure doubles it, up to <see cref="MinInterval"/>.</summary>
    public static readonly TimeSpan FirstRetry = TimeSpan.FromSeconds(30);

    public static readonly TimeSpan AnonymousStateTimeToLive = TimeSpan.FromDays(30);

    /// <summary>Kept for ever.</summary>
    public static readonly TimeSpan? AuthorizedStateTimeToLive;
}
