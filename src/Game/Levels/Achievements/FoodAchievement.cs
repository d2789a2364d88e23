namespace Tillory.Core.Controller;

/// <summary>Counts foods on one farm.</summary>
/// <param name="Step">How much each food counts.</param>
internal sealed record FoodAchievement(AchievementType Type, string FarmName, int Step, params string[] FoodNames);
