/*
 * Ties the running and finished sales to the record named "sales" through the base class.
 */
using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>The sales that are on.</summary>
public sealed class SalesController(GameState owner, IConfigsLoader configs, TimeController time, SegmentationController segmentation)
    : RecordController<SalesControllerState>(owner)
{
    public override string Name => "sales";
}
