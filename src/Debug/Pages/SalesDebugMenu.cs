/*
 * Lists active and finished sales, with how often the latter report being shown as the controller
 * gives it, and has one button to reset either group.
 */
namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>Offers for a limited time.</summary>
public sealed class SalesDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    public override string Name => "Sales";

    public override void Draw()
    {
        SalesController sales = GameState.SalesController;
        ScopedLabel($"""
            <b>Active sales:</b>
            {Join(sales.ActiveSaleStates.Keys)}
            <b>Finished sales:</b>
            {Join(sales.FinishedSaleStates.Values.Select(static sale => $"{sale.Name}(shown:{sale.Shown})"))}
            """, 0, 0, (12, 4));
        if (ScopedWideButton("Reset active sales", 0, 4)) sales.CheatResetActiveSaleStates();
        if (ScopedWideButton("Reset finished sales", 6, 4)) sales.CheatResetFinishedSaleStates();
    }

    /// <summary>
    /// An empty list becomes "none", so a heading never stands without a line below it.
    /// </summary>
    private static string Join(IEnumerable<string> sales) => string.Join('\n', sales.DefaultIfEmpty("none"));
}
