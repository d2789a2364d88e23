/*
 * Changes the player's test groups by hand, in the same saved state from which config replacements
 * and patches are chosen. A switch first looks up the current group, which yields nothing in
 * production or for a test the player is not in, and then swaps the name in both ActiveTests and
 * Groups. The id methods change what Id can return and then rejoin all tests, since the id decides
 * on the groups.
 */
namespace Tillory.Core.Controller;

/// <remarks>For the debug tools: another group, or the groups of another player.</remarks>
public sealed partial class ABTestController
{
    private const string TestIdKey = "test_id";

    /// <summary>Moves the player to the test's next group, after the last to the first.</summary>
    public bool TryCheatChangeActiveTestGroup(string testName)
    {
        if (FindGroupToCheat(testName) is not { } group) return false;
        List<ABTestGroupInfo> groups = FindTest(testName)?.Groups ?? [];
        int index = groups.FindIndex(info => info.Name == group);
        if (index < 0)
        {
            Log.TraceErrorFormat(FarmLogTag.ABTest, "Can't find group '{0}' in test '{1}' info", group, testName);
            return false;
        }
        // The remainder wraps round: with three groups, index 2 gives (2 + 1) % 3 = 0, the first.
        ChangeGroup(testName, group, groups[(index + 1) % groups.Count].Name);
        return true;
    }

    public bool TryCheatChangeActiveTestGroup(string testName, string newGroup)
    {
        if (FindGroupToCheat(testName) is not { } group) return false;
        ChangeGroup(testName, group, newGroup);
        return true;
    }

    /// <summary>Makes the player another one, as far as tests can tell.</summary>
    public void RegenerateTestId()
    {
        ProjectContextResolver.DeviceStorage.SetString(TestIdKey,
            string.Concat(Enumerable.Range(0, ABTestCohorts.IdLength).Select(static _ => Chance.Game.Next(16).ToString("x"))));
        ForceUpdateCurrentTests();
    }

    public void ClearTestId()
    {
        ProjectContextResolver.DeviceStorage.DeleteKey(TestIdKey);
        ForceUpdateCurrentTests();
    }

    /// <summary>Leaves all tests and joins them anew.</summary>
    public void ForceUpdateCurrentTests()
    {
        // The loop runs over a copy, so a listener may change ActiveTests meanwhile.
        foreach ((string test, string group) in Saved.ActiveTests.ToArray()) OnTestRemoved.Fire(new ABTestRemoved(test, group, "force"));
        Saved.ActiveTests.Clear();
        // Groups may hold some that outlived their test, so clearing ActiveTests alone would leave
        // their effects on configs.
        Saved.Groups.Clear();
        CheckCurrentActiveTests();
    }

    private string? FindGroupToCheat(string testName)
    {
        if (!Configs.IsProd && Saved.ActiveTests.TryGetValue(testName, out string? group)) return group;
        Log.TraceError(FarmLogTag.ABTest, Configs.IsProd ? "No cheating in production!" : $"No active test '{testName}'");
        return null;
    }

    private void ChangeGroup(string testName, string oldGroup, string newGroup)
    {
        Saved.ActiveTests[testName] = newGroup;
        int index = Saved.Groups.IndexOf(oldGroup);
        // The new name takes the old one's place because order counts: of two patches to the same
        // value the later group's wins, but of two variant replacements the first.
        if (index >= 0) Saved.Groups[index] = newGroup;
    }
}
