namespace Tillory.Behaviour.Gameplay;

/// <summary>Everything of the interface that lies over a kitchen.</summary>
public sealed class FarmUi : BaseFarmComponent
{
    public required FarmTopUiLayout Layout { get; init; }
    public required ParticleSystem LevelWonParticleSystem { get; init; }

    /// <summary>What flies from a seat to the bar.</summary>
    public required Template VisitorGains { get; init; }

    public required Node VisitorGainsRoot { get; init; }

    public void ShowGains(VisitorPlace seat, VisitorOrderView orders) => VisitorGains.Create<VisitorGains>(VisitorGainsRoot)!.Init(seat, orders, Layout);

    protected override void InitInternal(Level level)
    {
        Layout.Init(level);
        Listen<LevelFinished>(OnLevelFinished);
    }

    private void OnLevelFinished(LevelFinished level)
    {
        if (level.LevelWon) LevelWonParticleSystem.Play();
    }
}
