using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>Knows whether this client is too old to play.</summary>
public sealed class VersionController(GameState owner, IConfigsLoader configs) : BaseStateController(owner)
{
    public override string Name => "version";

    /// <summary>The servers no longer serve this client.</summary>
    public bool IsDeprecated => false;

    public override void Reset() { }
}
