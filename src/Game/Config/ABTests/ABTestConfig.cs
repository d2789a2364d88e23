namespace Tillory.Core.Config;

/// <summary>The tests, their groups, and what each group plays with.</summary>
public sealed class ABTestConfig : BaseFarmConfig;
