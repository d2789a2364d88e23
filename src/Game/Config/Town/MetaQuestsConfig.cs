namespace Tillory.Core.Config;

public sealed class MetaQuestsConfig : BaseFarmConfig;
