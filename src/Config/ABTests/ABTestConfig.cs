namespace Tillory.Core.Config;

/// <summary>The tests, their groups, and what each group plays with.</summary>
[Unique("test", "@name")]
[Unique("test/group", "@name")]
public sealed class ABTestConfig : BaseFarmConfig
{
    [ConfigValue("device_override", ParentName = "device_overrides"), Optional, AtLeast(0)]
    public List<ABTestDeviceOverrideInfo> DeviceOverrides { get; private set; } = [];
    [ConfigValue("migration", ParentName = "migrations"), Optional, AtLeast(0)] public List<ABTestMigrationInfo> MigrationInfos { get; private set; } = [];
    [ConfigValue("test"), Optional] public List<ABTestInfo> TestInfos { get; private set; } = [];
    [ConfigValue("overrides")] public ABTestOverrideInfo Overrides { get; private set; } = new();
}

/// <summary>Puts one device into a group, whatever its id says.</summary>
public sealed class ABTestDeviceOverrideInfo : IParseableConfig
{
    [ConfigValue("id"), CustomValue("DeviceId")] public string DeviceId { get; private set; } = "";
    [ConfigValue("test_name")] public string TestName { get; private set; } = "";
    [ConfigValue("new_group_name")] public string NewGroupName { get; private set; } = "";
}

/// <summary>Where the players of a group go that no longer has any effect.</summary>
public sealed class ABTestMigrationInfo : IParseableConfig
{
    [ConfigValue("old_test_name")] public string OldTestName { get; private set; } = "";
    [ConfigValue("old_group_name")] public string OldGroupName { get; private set; } = "";
    [ConfigValue("new_test_name")] public string NewTestName { get; private set; } = "";
    [ConfigValue("new_group_name")] public string NewGroupName { get; private set; } = "";
}
