namespace Tillory.Behaviour.Gameplay;

/// <summary>A station that gives something at once. What it looks like follows its events.</summary>
public abstract class FoodEmitterProvider : BaseFarmerPOI
{
    public EventBus OnSuccessfulUse { get; } = new();
    public EventBus OnEmitterClick { get; } = new();

    /// <summary>The farmer has been here, with or without success.</summary>
    public EventBus OnFarmerVisited { get; } = new();

    public bool PlaySound { get; init; }
    public SoundClip? Sound { get; init; }

    public override void OnPostFarmerVisit() => OnFarmerVisited.Fire();

    public override void CheckDescription()
    {
        if (PlaySound && Sound == null) Log.TraceError(FarmLogTag.Behaviour, this, "Sound is null");
    }

    protected override void OnClick() => OnEmitterClick.Fire();

    protected void TellSuccess()
    {
        if (PlaySound) SoundHelper.PlaySound(Sound);
        OnSuccessfulUse.Fire();
    }
}
