using Tillory.Context;

namespace Tillory.Core.Controller;

/// <summary>Logs the player in to the backend.</summary>
public sealed class CloudController(GameState owner, DefsController defs, FarmContext context) : BaseStateController(owner)
{
    public override string Name => "cloud";

    public override void Reset() { }
}
