namespace Tillory.Core.Config;

/// <summary>A booster that the player can own.</summary>
public sealed class BoosterInfo : IParseableConfig
{
    [ConfigValue("type")] public BoosterType BoosterType { get; private set; } = BoosterType.Unknown;

    /// <summary>The price of <see cref="BuyAmount"/> boosters.</summary>
    [ConfigValue("soft"), AtLeast(1)] public int PriceSoft { get; private set; }

    [ConfigValue("buy_amount"), AtLeast(1)] public int BuyAmount { get; private set; }

    /// <summary>A gift for the moment in which the booster unlocks.</summary>
    [ConfigValue("init_amount"), Optional] public int InitAmount { get; private set; }

    [ConfigValue("unlock_level"), CustomValue("LevelId")] public string UnlockLevelRaw { get; private set; } = "";

    public LevelId? UnlockLevel { get; private set; }

    private void OnAfterParsing() => UnlockLevel = LevelId.FromString(UnlockLevelRaw);
}
