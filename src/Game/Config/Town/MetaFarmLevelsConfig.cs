namespace Tillory.Core.Config;

public sealed class MetaFarmLevelsConfig : BaseFarmConfig;
