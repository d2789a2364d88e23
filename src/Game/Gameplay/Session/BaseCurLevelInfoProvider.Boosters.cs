namespace Tillory.Behaviour.Gameplay;

/// <content>
/// What the boosters that were taken into the level do there. Everybody in the kitchen asks for that and nobody for a certain booster: a new one is added here.
/// </content>
public abstract partial class BaseCurLevelInfoProvider
{
    private const float ZenWalking = 2;

    /// <summary>How the boosters change the pace of the level.</summary>
    public Pace BoosterPace => new() { Patience = VisitorsWaitTimeSpeedCoefficient, Walking = HasBooster(BoosterType.Zen) ? ZenWalking : 1 };

    /// <summary>How fast patience runs out.</summary>
    public float VisitorsWaitTimeSpeedCoefficient => HasBooster(BoosterType.Zen) ? Defs.ZenSpeedCoefficient : 1;

    /// <summary>Hardly anything can upset the customers.</summary>
    public bool AreVisitorsCalm => VisitorsWaitTimeSpeedCoefficient < 1;

    /// <summary>Machines are done in <see cref="InstantCookingMachineTime"/>.</summary>
    public bool IsCookingInstant => HasBooster(BoosterType.Shield);

    /// <summary>What is done stays good.</summary>
    public bool IsBurningPrevented => HasBooster(BoosterType.Shield);

    /// <summary>Machines that can start by themselves do.</summary>
    public bool MachinesWorkAlone => HasBooster(BoosterType.Shield);

    /// <summary>A booster that the player has taken into this level.</summary>
    public bool HasBooster(BoosterType type) => State.LevelController.IsBoosterActive(type);
}
