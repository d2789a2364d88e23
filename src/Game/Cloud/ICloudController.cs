namespace Tillory.Core.Controller;

/// <summary>One kind of login, from the player's side: by itself, or with an account.</summary>
public interface ICloudController
{
    ICloudConnector Connector { get; }
    bool IsLoggedIn { get; }
    bool IsReadyToLogin { get; }
    bool IsLoginInProgress { get; }
    LoginStatus CurLoginStatus { get; }
    string UserId { get; }

    event Action OnIsReadyToLogin;

    void Reset();
    void Init(ConnectorSettings settings);
    void PerformLogin(bool switchAuth);

    /// <summary>Rejected when this kind of login cannot be had.</summary>
    Promise EnsureLogin();

    void Logout(bool resetStoredId);
}
