namespace Tillory.Common.Meta;

/// <summary>Shows how something in the town is repaired.</summary>
public sealed class MetaRestorationUnlockAnimation : BaseTownComponent
{
    public EventBus<MetaRestorationStep> OnRestorationUnlockAnimationStarted { get; } = new();
    public EventBus<MetaRestorationStep> OnRestorationUnlockAnimationFinished { get; } = new();

    protected override void InitInternal(MetaCommonComponents town) { }
}
