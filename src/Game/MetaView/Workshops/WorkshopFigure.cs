namespace Tillory.Common.Meta;

/// <summary>What a figure of a workshop does while a product is made.</summary>
public sealed class WorkshopFigure
{
    public required FigureView Figure { get; init; }

    [AnimationName(nameof(Figure))] public string Idle { get; init; } = "idle";

    /// <summary>For goods that come while nothing is made. Empty for one that takes no notice.</summary>
    [AnimationName(nameof(Figure))] public string Delivery { get; init; } = "";

    /// <summary>Empty for one that waits while others get ready.</summary>
    [AnimationName(nameof(Figure))] public string Begin { get; init; } = "";

    /// <summary>Empty for one that is done after its <see cref="Begin"/>.</summary>
    [AnimationName(nameof(Figure))] public string Work { get; init; } = "";

    /// <summary><see cref="Work"/> is one long way to the end, not the same over and over.</summary>
    public bool WorksOnce { get; init; }

    /// <summary>One after the other. With the last one the product is there.</summary>
    [AnimationName(nameof(Figure))] public List<string> End { get; init; } = [];

    /// <summary>Rises during <see cref="Work"/>. Null for none.</summary>
    public ParticleSystem? BigSmokeParticleSystem { get; init; }

    /// <summary>Rises during <see cref="End"/>. Null for none.</summary>
    public ParticleSystem? SmallSmokeParticleSystem { get; init; }

    public void Rest()
    {
        Figure.Player.TimeScale = 1;
        Figure.Player.Play(Idle, loop: true);
    }

    public void Receive()
    {
        if (Delivery.Length == 0) return;
        Figure.Player.Play(Delivery);
        Figure.Player.Queue(Idle, loop: true);
    }

    internal WorkPace Fit(float time, bool inWholePasses)
    {
        float begin = Figure.Player.SecondsOf(Begin), end = End.Sum(Figure.Player.SecondsOf);
        return inWholePasses ? WorkPace.FitPasses(time, begin, Figure.Player.SecondsOf(Work), end) : WorkPace.Fit(time, begin, end);
    }

    /// <param name="elapsed">Seconds that the product has taken already.</param>
    internal void Make(WorkPace pace, float elapsed)
    {
        Figure.Player.TimeScale = pace.Speed;
        var plan = new FigurePlan(Figure.Player);
        if (Begin.Length > 0) plan.Do(Begin);
        else plan.Repeat(Idle, pace.Begin);
        if (WorksOnce) plan.Do(Work, pace.Work);
        else if (Work.Length > 0) Smoke(BigSmokeParticleSystem, plan.Repeat(Work, pace.Work));
        foreach (string step in End) Smoke(SmallSmokeParticleSystem, plan.Do(step));
        plan.GoOn(Idle);
        Figure.Player.Advance(elapsed);
    }

    private static void Smoke(ParticleSystem? smoke, FigureEntry? step)
    {
        if (smoke == null || step == null) return;
        step.Started += smoke.Play;
        step.Ended += smoke.Stop;
    }
}
