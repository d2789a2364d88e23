using Tillory.Context;

namespace Tillory.Core.Controller;

/// <summary>Logs the player in to the backend.</summary>
public sealed class CloudController(GameState owner, DefsController defs, FarmContext context) : BaseStateController(owner)
{
    public override string Name => "cloud";

    /// <summary>With an account that the player has chosen.</summary>
    public bool IsAuthorizedLoggedIn => false;

    public bool IsAnonymousLoggedIn => false;

    public override void Reset() { }
}
