namespace QN.Backend;

/// <summary>Why the backend refuses something, as far as anybody here wants to know.</summary>
public static class ReasonCodes
{
    /// <summary>Our own mistakes and those of scripts have no code of the backend.</summary>
    public const int None = -1;

    public const int DuplicateIdentityType = 40211;
    public const int MergeProfiles = 40212;
    public const int PlayerSessionExpired = 40303;
    public const int NoSession = 40304;
    public const int EntityVersionMismatch = 40344;
    public const int PlayerSessionLoggedOut = 40356;

    /// <summary>Nothing is stored yet.</summary>
    public const int NoSuchEntity = 40675;

    /// <summary>No answer, or one that is not the backend's.</summary>
    public const int NetworkErrorTimeout = 90001;

    public const int ClientDisabled = 90200;
    public const int FacebookError = 500010;

    public static bool EndsSession(int code) => code is PlayerSessionExpired or NoSession or PlayerSessionLoggedOut;

    /// <summary>The backend itself has said no, so asking again will not help.</summary>
    public static bool IsRefusal(int status, int code) => status is > 0 and < 500 && code is not (None or NetworkErrorTimeout or ClientDisabled);
}
