using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>The offers for players who have just begun.</summary>
public sealed class StarterPackController(GameState owner, IConfigsLoader configs, ProgressController progress, SegmentationController segmentation, TimeController time)
    : RecordController<StarterPackControllerState>(owner)
{
    public override string Name => "starter_pack";
}
