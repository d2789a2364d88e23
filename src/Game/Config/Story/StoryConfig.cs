namespace Tillory.Core.Config;

/// <summary>What happens between the levels.</summary>
public sealed class StoryConfig : BaseFarmConfig;
