/*
 * Brings the saved tests and groups in line with the test config. One pass first moves players
 * from groups without effect to their successors, then drops such groups, ends tests that are over
 * and finally starts new ones. Each step reports whether it changed anything, and only then is the
 * state saved and are the configs refreshed.
 */
namespace Tillory.Core.Controller;

/// <remarks>
/// How the player joins and leaves tests. A test holds the player's group; the group's name in the list of groups is what gives it its effects.
/// </remarks>
public sealed partial class ABTestController
{
    internal void CheckCurrentActiveTests()
    {
        if (TryUpdateActiveTests()) Owner.TryRefreshConfigs();
    }

    /// <summary>True when the player's tests or groups have changed.</summary>
    private bool TryUpdateActiveTests()
    {
        // Without the tests nobody can say which of them are over.
        if (!TryUpdateTestConfig()) return false;
        // Nothing to leave and nothing to join, so the pass can be spared.
        if (Saved is { ActiveTests.Count: 0, Groups.Count: 0 } && !_config.TestInfos.Exists(static test => test.Enabled)) return false;
        using UnsaveGroup changes = Owner.BeginUnsaveGroup(saveAnyways: false);
        // The single bar makes both calls run, left to right. Migration has to be first, because
        // it finds its candidates in the list that the removal empties of them.
        bool isChanged = TryMigrateFromDisabledGroups() | TryRemoveFromDisabledGroups();
        foreach (string testName in ActiveTestNames.Where(IsOver))
        {
            RemoveFromTest(testName);
            isChanged = true;
        }
        foreach (ABTestInfo test in _config.TestInfos) isChanged |= TryStartTest(test);
        if (isChanged) Owner.Save();
        return isChanged;
    }

    private bool TryStartTest(ABTestInfo test)
    {
        // The level limit is inclusive and only bars entry: with a limit of 30, a player at 30 may
        // join and one at 31 may not, but whoever is in stays in while levelling up.
        if (!test.Enabled || test.MaxUserLevel < MaxLevelIndex || Saved.ActiveTests.ContainsKey(test.Name)) return false;
        if (CalculateCurrentTestGroup(test) is not { } group) return false;
        Join(test.Name, group, "test_start");
        return true;
    }

    /// <summary>
    /// The override goes first and ignores the test's running time; the cohort counts only while
    /// the test runs.
    /// </summary>
    private string? CalculateCurrentTestGroup(ABTestInfo test) =>
        FindDeviceOverride(test) ?? (test.IsRunningAt(_time.InterpolatedTime) ? ABTestCohorts.FindGroup(test, Id) : null);

    /// <summary>The group that the config wants this very device in, at any time.</summary>
    private string? FindDeviceOverride(ABTestInfo test)
    {
        string id = Id;
        if (_config.DeviceOverrides.Find(info => info.DeviceId == id && info.TestName == test.Name) is not { } wanted) return null;
        // An override that names an unknown group is logged and ignored, so the cohort decides
        // instead.
        if (test.Groups.Exists(group => group.Name == wanted.NewGroupName)) return wanted.NewGroupName;
        Log.TraceErrorFormat(
            FarmLogTag.ABTest, "ABTestController.TryOverrideTestGroup: can't find device override group info '{0}' for test '{1}'",
            wanted.NewGroupName, test.Name);
        return null;
    }

    /// <summary>
    /// A test that is gone from the config or disabled is over even for a device with an override;
    /// the override only outlasts the running time.
    /// </summary>
    private bool IsOver(string testName) =>
        FindTest(testName) is not { Enabled: true } test || (!test.IsRunningAt(_time.InterpolatedTime) && FindDeviceOverride(test) == null);

    private void Join(string testName, string group, string reason)
    {
        Saved.ActiveTests[testName] = group;
        // An empty group name still marks the player as being in the test, but adds no group to
        // the list.
        if (group.Length > 0 && !Saved.Groups.Contains(group)) Saved.Groups.Add(group);
        OnTestStarted.Fire(new ABTestStarted(testName, group, reason));
    }

    private void RemoveFromTest(string testName)
    {
        string group = Saved.ActiveTests[testName];
        // A persistent group outlives its test: it stays in the list and no removal is announced,
        // though the test's own entry goes.
        if (!IsGroupPersist(group))
        {
            Saved.Groups.Remove(group);
            OnTestRemoved.Fire(new ABTestRemoved(testName, group, "test_removed"));
        }
        Saved.ActiveTests.Remove(testName);
    }

    /// <summary>The tests of these groups go on without effects.</summary>
    private bool TryRemoveFromDisabledGroups() => Saved.Groups.RemoveAll(group => FindEffectiveGroup(group) == null) > 0;

    private bool TryMigrateFromDisabledGroups()
    {
        bool isMigrated = false;
        // Works on a copy, since TryMigrate changes the list, and takes the group added last
        // first.
        foreach (string group in Saved.Groups.Where(group => FindEffectiveGroup(group) == null).Reverse().ToArray())
        {
            // A group that has outlived its test finds no entry here; the empty name then rules
            // out any migration.
            string oldTest = Saved.ActiveTests.FirstOrDefault(test => test.Value == group).Key ?? "";
            foreach (ABTestMigrationInfo migration in _config.MigrationInfos.FindAll(info => oldTest.Length > 0
                && (info.OldTestName, info.OldGroupName) == (oldTest, group)))
            {
                isMigrated |= TryMigrate(migration);
            }
        }
        return isMigrated;
    }

    /// <summary>A group may have several successors, each in a test of its own. The player leaves the old group with the first of them.</summary>
    private bool TryMigrate(ABTestMigrationInfo migration)
    {
        if (!HasTest(migration.NewTestName))
        {
            Log.TraceException(new AbTestMigrationException($"TryMigrateFromDisabledGroups: can't find test info for '{migration.NewTestName}'"));
            return false;
        }
        // Being in the new test already is accepted only with the old group's name, as when a
        // migration leads from one group to another within the same test.
        if (Saved.ActiveTests.TryGetValue(migration.NewTestName, out string? current) && current != migration.OldGroupName)
        {
            Log.TraceException(new AbTestMigrationException("TryMigrateFromDisabledGroups: unsupported migration scenario, trying to migrate from "
                + $"({migration.OldTestName},{migration.OldGroupName}) to ({migration.NewTestName},{migration.NewGroupName})"));
            return false;
        }
        // True only for the first successor, so the old test is left and announced once. It comes
        // before Join, because within one test the removal would otherwise erase the new entry.
        if (Saved.Groups.Remove(migration.OldGroupName))
        {
            Saved.ActiveTests.Remove(migration.OldTestName);
            OnTestRemoved.Fire(new ABTestRemoved(migration.OldTestName, migration.OldGroupName, "test_migrate"));
        }
        Join(migration.NewTestName, migration.NewGroupName, "test_migrate");
        return true;
    }
}
