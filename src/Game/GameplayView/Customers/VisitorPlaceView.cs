namespace Tillory.Behaviour.Gameplay;

/// <summary>The order bubble of a seat. It is made once and shows the wishes of one customer after the other.</summary>
public sealed class VisitorPlaceView : BaseFarmComponent
{
    public required VisitorPlace VisitorPlace { get; init; }

    /// <summary>Where the bubble's tail points.</summary>
    public required Node OrderViewRoot { get; init; }

    /// <summary>None when there is no template for it.</summary>
    public VisitorOrderView? OrderView { get; private set; }

    protected override void InitInternal(Level level)
    {
        if (level.VisitorsController.GetOrderViewFromCache()?.Create<VisitorOrderView>(OrderViewRoot) is not { } view)
        {
            Log.TraceError(FarmLogTag.Behaviour, this, "There is no order bubble");
            return;
        }
        OrderView = view;
        view.CommonInit(level);
        Scenes.Find<FarmUi>()?.ShowGains(VisitorPlace, view);
        Listen(VisitorPlace.OnVisitorSpawned, view.Init);
        Listen(VisitorPlace.OnVisitorRemoved, view.Deinit);
    }
}
