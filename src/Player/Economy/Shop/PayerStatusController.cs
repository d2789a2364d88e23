namespace Tillory.Core.Controller;

/// <summary>Remembers where the player was when they first paid. Tests and ads treat them otherwise until they have left that farm.</summary>
public sealed class PayerStatusController(ISavedGame owner, ProgressController progress, ShopController shop)
    : RecordController<PayerStatusControllerState>(owner)
{
    public override string Name => "payer";

    public bool IsPayer => shop.IsPayer;

    /// <summary>The farm the player had reached with the first purchase. Empty for anyone who has never bought anything.</summary>
    public string PayerSetFarmName => Saved.PayerSetFarmName;

    public bool PayerMovedFromStartFarm => Saved.PayerMovedFromStartFarm;

    public override void Init()
    {
        Listen(progress.OnNextLevelChanged, OnNextLevelIdChanged);
        Listen(shop.OnIsPayerChanged, OnIsPayerChanged);
    }

    /// <summary>Older saves do not know the farm.</summary>
    public override void PostLoad()
    {
        if (IsPayer && PayerSetFarmName.Length == 0) SetStartFarm();
    }

    private void OnIsPayerChanged()
    {
        if (!IsPayer) return;
        SetStartFarm();
        Owner.Save();
    }

    private void OnNextLevelIdChanged(LevelId next)
    {
        if (!IsPayer || PayerMovedFromStartFarm || next.FarmName == PayerSetFarmName) return;
        Saved.PayerMovedFromStartFarm = true;
        Owner.Save();
    }

    private void SetStartFarm()
    {
        Saved.PayerSetFarmName = progress.NextLevelId?.FarmName ?? "";
        Saved.PayerMovedFromStartFarm = false;
    }
}
