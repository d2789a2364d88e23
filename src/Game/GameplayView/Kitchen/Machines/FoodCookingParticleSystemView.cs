namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// Steam and smoke of a machine. A playback of the particles takes as long as the stage, so their curves tell when they begin and how they grow;
/// a stage that has no end takes the particles' own duration.
/// </summary>
public sealed class FoodCookingParticleSystemView : BaseFoodCookingView
{
    private ParticleSystem? _current;

    public ParticleSystem? Cooking { get; init; }
    public ParticleSystem? Ready { get; init; }
    public ParticleSystem? Overcooking { get; init; }
    public ParticleSystem? Perished { get; init; }

    protected override void InitSpecific(Level level) => Listen(FoodCooking.OnTimerReset, Restart);

    protected override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        _current?.Stop();
        _current = stage switch
        {
            CookingStage.Cooking => Cooking,
            CookingStage.Ready => Ready,
            CookingStage.Overcooking => Overcooking,
            CookingStage.Perished => Perished,
            _ => null,
        };
        if (_current == null) return;
        if (FoodCooking.IsWorking) _current.Duration = FoodCooking.Interval;
        _current.Play();
    }

    private void Restart()
    {
        _current?.Stop();
        _current?.Play();
    }
}
