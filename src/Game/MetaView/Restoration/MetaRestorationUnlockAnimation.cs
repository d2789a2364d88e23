namespace Tillory.Common.Meta;

/// <summary>Shows how something in the town is repaired.</summary>
public sealed class MetaRestorationUnlockAnimation : BaseTownComponent
{
    protected override void InitInternal(MetaCommonComponents town) { }
}
