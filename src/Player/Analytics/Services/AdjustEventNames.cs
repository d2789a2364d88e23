namespace Tillory.Analytics.Adjust;

public static class AdjustEventNames
{
    public const string FirstInteraction = "first_interaction";
    public const string IapPurchase = "iap_purchase";
    public const string StartSession = "start_session";

    public static string LevelWon(int number) => $"level_{number}_won";

    public static string RevenueCents(int cents) => $"revenue_{cents}cents";
}
