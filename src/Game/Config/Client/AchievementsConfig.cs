namespace Tillory.Core.Config;

public sealed class AchievementsConfig : BaseFarmConfig;
