namespace Tillory.Core.Controller;

/// <summary>Offers our other games in the menu, and what the player gets for trying them.</summary>
public sealed class CrossPromoController : RecordController<CrossPromoControllerState>
{
    /// <summary>Those of the pictures that are stretched.</summary>
    private static readonly Dictionary<string, Border> Borders = new() { ["title"] = new Border(73, 0, 73, 0), ["timer"] = new Border(52, 52, 52, 52) };

    private readonly TimeController _time;

    public CrossPromoController(ISavedGame owner, DefsController defs, TimeController time, ProgressController progress) : base(owner)
    {
        _time = time;
        System = new CrossPromoSystem(defs, time, progress, SaveCrossPromoSystemState);
    }

    public override string Name => "cross_promo";

    internal CrossPromoSystem System { get; }

    /// <summary>Not valid when there is none.</summary>
    public PublicPromoInfo CurrentPromo => System.CurrentPromo;

    public bool HaveActivePromo => CurrentPromo.IsPromoValid;

    /// <summary>The player has got a game, and not yet the reward for it.</summary>
    public bool HavePendingPromo => GetPendingPromoInfo().IsPromoValid;

    public override void Reset()
    {
        base.Reset();
        System.Stop();
    }

    public override void PostLoad() => System.Start(Saved.CrossPromoSystemState);

    public override void Update()
    {
        if (_time.IsNewSecond) System.TryEndCurrentPromo();
    }

    public PublicPromoInfo GetPendingPromoInfo() => System.PendingPromo;

    public void TryStartPromo() => System.RequestPromoStart();

    /// <summary>The pictures by their names, ready to be stretched. Null when there are none.</summary>
    public IReadOnlyDictionary<string, Sprite>? GetCurrentPromoResources() => FixBorders(CurrentPromo.Resources);

    /// <inheritdoc cref="GetCurrentPromoResources"/>
    public IReadOnlyDictionary<string, Sprite>? GetPendingPromoResources() => FixBorders(GetPendingPromoInfo().Resources);

    /// <summary>The player wants to see the game.</summary>
    public void ApplyPromo()
    {
        if (HaveActivePromo) System.ApplyPromo();
        else Log.TraceError(FarmLogTag.CrossPromo, "ApplyPromo: active promo is invalid");
    }

    /// <summary>Null when there is nothing to get.</summary>
    public RewardInfo? GetCurrentPromoReward() => GetReward(CurrentPromo, "GetCurrentPromoReward: no active promo");

    /// <inheritdoc cref="GetCurrentPromoReward"/>
    public RewardInfo? GetPendingReward() => GetReward(GetPendingPromoInfo(), "GetPendingReward: no pending promo");

    /// <summary>To be called by whoever hands the reward out.</summary>
    public void ApplyPendingPromoReward()
    {
        if (GetPendingPromoInfo() is { IsPromoValid: true } promo) System.ApplyReward(promo.PromoId!);
        else Log.TraceError(FarmLogTag.CrossPromo, "ApplyPendingPromoReward: no pending promo");
    }

    private static Dictionary<string, Sprite>? FixBorders(IReadOnlyDictionary<string, Sprite>? pictures) => pictures?.ToDictionary(
        static picture => picture.Key,
        static picture => new Sprite(picture.Value.Texture, picture.Value.Uv)
        {
            Size = picture.Value.Size,
            Area = picture.Value.Area,
            Pivot = picture.Value.Pivot,
            Border = Borders.GetValueOrDefault(picture.Key),
        });

    private static RewardInfo? GetReward(PublicPromoInfo promo, string complaint)
    {
        if (!promo.IsPromoValid)
        {
            Log.TraceError(FarmLogTag.CrossPromo, complaint);
            return null;
        }
        if (promo.RewardJson!.Length == 0
            || !JsonUtils.Serializer.TryParse(promo.RewardJson, out CrossPromoRewardDto? written) || written == null)
        {
            return null;
        }
        var reward = new RewardInfo { Soft = Math.Max(0, written.Soft) };
        foreach (CrossPromoBoosterRewardDto booster in written.Boosters.Where(static booster => booster is { Count: > 0 }))
        {
            if (BaseEnumFactory<BoosterType>.TryParse(booster.Name, out BoosterType type, BoosterType.Unknown, silent: true))
                reward.Boosters.Add(new RewardBoosterInfo { BoosterType = type, Amount = booster.Count });
            else Log.TraceError(FarmLogTag.CrossPromo, "Unsupported booster type: " + booster.Name);
        }
        return reward.IsEmpty ? null : reward;
    }

    /// <summary>Reaches the disk with the next save.</summary>
    private void SaveCrossPromoSystemState(string json) => Saved.CrossPromoSystemState = json;
}
