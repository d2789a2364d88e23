namespace Tillory.Common.Meta;

/// <summary>What hangs over the town is as large on the screen at every zoom.</summary>
public sealed class MetaHintScaler : CameraDependentScaler
{
    public MetaHintScaler() => ReferenceSize = MetaCommonComponents.DefaultCameraSize;
}
