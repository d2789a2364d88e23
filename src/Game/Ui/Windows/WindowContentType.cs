namespace Tillory.Ui;

/// <summary>Windows that are loaded together.</summary>
public enum WindowContentType
{
    Common = 0,
    MainMenu = 1,
    Farm = 2,
    Endless = 3,
    StrikeMeta = 4,
    StrikeFarm = 5,
    ForceUpdate = 6,
    FarmUpgrades = 7,
    Login = 8,
    ProfileDelete = 9,
    Meta = 10,
    UpdateReward = 11,
    Interview = 12,
    RateMe = 13,
    Sale = 14,
    StarterPack = 15,
    CurrencyConversion = 16,
    QuitGame = 17,
    CrossPromo = 18,
    NoAdsOffer = 19,
}
