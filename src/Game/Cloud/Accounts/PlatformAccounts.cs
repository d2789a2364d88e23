namespace Tillory.Core.Controller;

/// <summary>What a platform brings along for its players' accounts and for our support. A desktop build of our own has none of them.</summary>
public static class PlatformAccounts
{
    static PlatformAccounts() => World.Cleared += static () =>
    {
        Facebook = null;
        Steam = null;
        Portal = null;
        Support = null;
    };

    public static IFacebookSdk? Facebook { get; set; }
    public static ISteamService? Steam { get; set; }
    public static IAgRuManager? Portal { get; set; }

    /// <summary>Desktops have pages instead.</summary>
    public static IHelpshiftSdk? Support { get; set; }

    /// <summary>Ends the ids of texts that are only for players who have the game from a certain store.</summary>
    public static string FindTextSuffix() =>
        StoreDetector.CurrentStore == StoreDetector.MsStoreName ? "__MS_Store"
        : Steam == null ? ""
        : Steam.IsSteamDeck ? "__SteamDeck" : "__Steam";
}
