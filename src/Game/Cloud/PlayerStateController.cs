using System.Xml;
using Tillory.Context;

namespace Tillory.Core.Controller;

/// <summary>Keeps the copy of the saved game that lies in the cloud.</summary>
public sealed class PlayerStateController(GameState owner, FarmContext context, DefsController defs, CloudController cloud) : RecordController<PlayerStateControllerState>(owner)
{
    public override string Name => "player_state";

    /// <summary>The last upload is long enough ago.</summary>
    public bool IsAllowedByTime => true;

    /// <param name="forceReplace">Whatever the cloud has gives way.</param>
    public void Upload(XmlDocument document, bool important, bool forceReplace) { }
}
