namespace Tillory.Core.Controller;

/// <summary>The player's money.</summary>
public sealed class BalanceController(ISavedGame owner, DefsController defs) : RecordController<BalanceControllerState>(owner)
{
    public override string Name => "balance";

    public EventBus<SoftAdded> OnSoftAdded { get; } = new();

    public EventBus<SoftSubtracted> OnSoftSubtracted { get; } = new();

    public int Soft => Saved.Soft;

    /// <summary>Everybody hears of the money once, whether it has changed or not.</summary>
    public override void PostLoad()
    {
        if (Owner.IsFirstSession) AddSoft(defs.InitialSoft, "initial");
        EventManager.Fire(new BalanceChanged(Soft));
    }

    public bool IsEnoughSoft(int amount) => Soft >= amount;

    public bool CanSubSoft(int amount) => IsEnoughSoft(amount);

    /// <param name="source">What the money is for, for analytics.</param>
    public void AddSoft(int amount, string source)
    {
        if (amount == 0) return;
        SetSoft((long)Soft + amount);
        OnSoftAdded.Fire(new SoftAdded(amount, source));
    }

    /// <param name="source">What the money is spent on, for analytics.</param>
    /// <returns>False when the player has less. Then nothing happens.</returns>
    public bool TrySubSoft(int amount, string source)
    {
        if (amount == 0) return true;
        if (!IsEnoughSoft(amount)) return false;
        SetSoft(Soft - amount);
        OnSoftSubtracted.Fire(new SoftSubtracted(amount, source));
        return true;
    }

    /// <summary>A whole purchase: the money and what it buys are saved together, so that a game that ends in between has lost neither.</summary>
    /// <param name="deliver">Hands over what was bought. False when it could not: then it costs nothing.</param>
    public bool TryBuy(int price, string source, Func<bool> deliver)
    {
        if (!IsEnoughSoft(price)) return false;
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        return deliver() && TrySubSoft(price, source);
    }

    internal void SetSoft(long soft)
    {
        Saved.Soft = (int)Math.Clamp(soft, 0, int.MaxValue);
        Owner.Save();
        EventManager.Fire(new BalanceChanged(Soft));
    }
}
