namespace QN.Backend;

/// <summary>Logs the player in to the backend in one certain way, and keeps the session.</summary>
public interface ICloudConnector
{
    /// <summary>The device knows who the player is there, whether or not there is a session.</summary>
    bool IsLoggedIn { get; }

    /// <summary>There is a session.</summary>
    bool IsConnected { get; }

    UserInfo? UserInfo { get; }
    string UserId { get; }
    bool IsReadyToLogin { get; }

    /// <summary>Says how each login ended.</summary>
    EventBus<bool> OnLogin { get; }

    EventBus OnLogout { get; }

    /// <summary>The login that is under way, or the next one.</summary>
    Promise LoginPromise { get; }

    void Init(ConnectorSettings settings);

    /// <param name="switchAuth">Leaves another login's profile for that of this one.</param>
    Promise Login(bool switchAuth);

    /// <param name="resetStoredId">Also forgets who the player was.</param>
    void Logout(bool resetStoredId);

    /// <summary>Ends all that goes on by itself.</summary>
    void Reset();

    void RequestReconnect();
    void OnAppFocus(bool inFocus);
    Promise TryChangePlayerName(string localPlayerName);
}
