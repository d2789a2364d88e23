namespace Tillory.Core.Common;

/// <summary>What the player is told while the game is closed. The names are those of the texts, the numbers those by which the device knows them.</summary>
public enum NotificationType
{
    /// <summary>A life is back.</summary>
    LivesIncomeSmall = 1,

    /// <summary>All lives are back.</summary>
    LivesIncomeBig = 2,

    LetsPlay = 3,
    DailyReward = 4,
    NewLevels = 5,
    TestNotification = 6,
    Delivery = 7,
    DeliveryUnique = 8,
    StrikeEvent = 9,
}
