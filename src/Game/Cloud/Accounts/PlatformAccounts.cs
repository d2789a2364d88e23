namespace Tillory.Core.Controller;

/// <summary>What a platform brings along for its players' accounts. A desktop build of our own has none of them.</summary>
public static class PlatformAccounts
{
    static PlatformAccounts() => World.Cleared += static () =>
    {
        Facebook = null;
        Steam = null;
        Portal = null;
    };

    public static IFacebookSdk? Facebook { get; set; }
    public static ISteamService? Steam { get; set; }
    public static IAgRuManager? Portal { get; set; }
}
