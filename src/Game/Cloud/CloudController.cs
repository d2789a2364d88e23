using QN.Utils;
using Tillory.Context;

namespace Tillory.Core.Controller;

/// <summary>Logs the player in to the backend.</summary>
public sealed class CloudController(GameState owner, DefsController defs, FarmContext context) : BaseStateController(owner)
{
    public override string Name => "cloud";

    /// <summary>Says how a login with an account that the player has chosen ended.</summary>
    public EventBus<bool> OnAuthorizedLogin { get; } = new();

    public EventBus<bool> OnAnonymousLogin { get; } = new();

    public LoginStatus AuthorizedLoginStatus => LoginStatus.None;

    /// <summary>With an account that the player has chosen.</summary>
    public bool IsAuthorizedLoggedIn => false;

    public bool IsAnonymousLoggedIn => false;

    /// <summary>Gives up a login that never came back.</summary>
    public void TryResetAuthorizedIsLoginInProgress() { }

    public override void Reset() { }
}
