namespace Tillory.Common.Meta;

/// <summary>A workshop whose figures all do the same steps for each product.</summary>
public class MetaWorkshopAnimationController : BaseMetaWorkshopView
{
    /// <summary>The first one sets the pace.</summary>
    [NotNullOrEmptyCollection] public required List<WorkshopFigure> Figures { get; init; }

    /// <summary>Its work is never broken off in the middle of a pass.</summary>
    public bool WorksInWholePasses { get; init; }

    protected override void Rest()
    {
        foreach (WorkshopFigure figure in Figures) figure.Rest();
    }

    protected override void Receive()
    {
        foreach (WorkshopFigure figure in Figures) figure.Receive();
    }

    protected override void Make(float time, float elapsed)
    {
        WorkPace pace = Figures[0].Fit(time, WorksInWholePasses);
        foreach (WorkshopFigure figure in Figures) figure.Make(pace, elapsed);
    }
}
