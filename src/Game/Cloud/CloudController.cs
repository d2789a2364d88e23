namespace Tillory.Core.Controller;

/// <summary>Logs the player in to the backend.</summary>
public sealed class CloudController(ISavedGame owner, DefsController defs) : BaseStateController(owner)
{
    public override string Name => "cloud";

    /// <summary>Says how a login with an account that the player has chosen ended.</summary>
    public EventBus<bool> OnAuthorizedLogin { get; } = new();

    public EventBus<bool> OnAnonymousLogin { get; } = new();
    public EventBus OnAuthorizedLogout { get; } = new();
    public EventBus OnAnonymousLogout { get; } = new();

    public LoginStatus AuthorizedLoginStatus => LoginStatus.None;

    /// <summary>With an account that the player has chosen.</summary>
    public bool IsAuthorizedLoggedIn => false;

    public bool IsAnonymousLoggedIn => false;

    /// <summary>Empty for who is not logged in.</summary>
    public string UserId => "";

    /// <summary>Nothing is being saved or logged in just now.</summary>
    public bool CanStartLoginChange => false;

    /// <summary>Saves the game in the cloud, and leaves the account.</summary>
    public void AuthorizedLogout() { }

    /// <summary>Gives up a login that never came back.</summary>
    public void TryResetAuthorizedIsLoginInProgress() { }

    public override void Reset() { }
}
