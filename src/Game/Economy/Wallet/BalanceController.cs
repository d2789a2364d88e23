namespace Tillory.Core.Controller;

/// <summary>The player's money.</summary>
public sealed class BalanceController(GameState owner, DefsController defs) : RecordController<BalanceControllerState>(owner)
{
    public override string Name => "balance";

    public int Soft => Saved.Soft;

    public bool IsEnoughSoft(int amount) => Soft >= amount;

    /// <param name="source">What the money is spent on, for analytics.</param>
    public bool TrySubSoft(int amount, string source) => amount == 0;

    /// <param name="source">What the money is for, for analytics.</param>
    public void AddSoft(int amount, string source) { }
}
