using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>What the player wants to hear, and where each sound lies.</summary>
public sealed class SoundController(GameState owner, IConfigsLoader configs) : DeviceRecordController<SoundControllerState>(owner)
{
    public override string Name => "sound";
}
