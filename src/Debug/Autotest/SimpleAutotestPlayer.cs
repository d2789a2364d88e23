namespace Tillory.Autotest;

/// <summary>
/// Hands that need no kitchen: whoever has sat down gets what they want out of nothing. So the level takes its course, and ends by its own rules.
/// </summary>
public sealed class SimpleAutotestPlayer(IAutotestReports reports) : BaseAutotestPlayer(reports)
{
    private const float LowPatience = .05f;
    private const int ManyOrders = 5, ManyVisitors = 4;

    protected override void InitRun() => EventManager.Subscribe<VisitorSpawned>(this, OnVisitorSpawned);

    protected override void DeinitRun() => EventManager.Unsubscribe<VisitorSpawned>(OnVisitorSpawned);

    protected override void Serve()
    {
        if (!TryApplyWaitingVisitors() && !TryApplyFiveDishes()) TryApplyFourVisitors();
    }

    private bool TryApplyWaitingVisitors()
    {
        List<Visitor> waiting = Level.VisitorsManager.ActiveVisitors.FindAll(static visitor => visitor.WaitTimer <= LowPatience);
        foreach (Visitor visitor in waiting) visitor.CheatApply(Level.DishHelper);
        return waiting.Count > 0;
    }

    /// <summary>The most urgent ones first.</summary>
    private bool TryApplyFiveDishes()
    {
        TimedOrder[] orders = [.. Level.VisitorsManager.ActiveOrders.OrderBy(static order => order.Timer)];
        if (orders.Length < ManyOrders) return false;
        int served = 0;
        foreach (TimedOrder order in orders)
        {
            if (!order.Visitor.TryApply(Level.DishHelper.GetDishFromAliasOrFoodName(order.FoodName), FarmerHandType.None, Level.DishHelper)) continue;
            order.Visitor.TryFinish();
            if (++served == ManyOrders) return true;
        }
        throw new AutotestException("Can't complete 5 active orders");
    }

    private void TryApplyFourVisitors()
    {
        List<Visitor> visitors = Level.VisitorsManager.ActiveVisitors;
        if (visitors.Count != ManyVisitors) return;
        foreach (Visitor visitor in visitors) visitor.CheatApply(Level.DishHelper);
    }

    /// <summary>At once: guests who are left waiting like and pay less, and many levels could not be won.</summary>
    private void OnVisitorSpawned(VisitorSpawned spawned) => spawned.Visitor.CheatApply(Level.DishHelper);
}
