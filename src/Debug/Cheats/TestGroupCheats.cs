/*
 * Changes the player's test groups, country and campaign. A move to another group asks FindGroup
 * for the present one, which refuses in production or when the test is not active, and then
 * ChangeGroup rewrites the saved names. A new or deleted test id goes further: all tests are left,
 * and the controller checks anew which ones to join.
 */
namespace Tillory.Cheats;

/// <summary>Any player: their groups in tests, their country, the campaign that brought them.</summary>
public static class TestGroupCheats
{
    extension(ABTestController tests)
    {
        /// <summary>Moves the player to the test's next group, after the last to the first.</summary>
        public bool TryCheatChangeActiveTestGroup(string testName)
        {
            if (FindGroup(tests, testName) is not { } group) return false;
            IReadOnlyList<string> groups = tests.GetTestGroups(testName) ?? [];
            int index = groups.ToList().IndexOf(group);
            if (index < 0)
            {
                Log.TraceErrorFormat(FarmLogTag.ABTest, "Can't find group '{0}' in test '{1}' info", group, testName);
                return false;
            }
            // From the last of three groups, index 2, (2 + 1) % 3 leads back to 0. The list cannot
            // be empty here, as the group was found in it.
            ChangeGroup(tests.Saved, testName, group, groups[(index + 1) % groups.Count]);
            return true;
        }

        // The new name is not looked up in the test's groups, so the caller must pass one that
        // exists.
        public bool TryCheatChangeActiveTestGroup(string testName, string newGroup)
        {
            if (FindGroup(tests, testName) is not { } group) return false;
            ChangeGroup(tests.Saved, testName, group, newGroup);
            return true;
        }

        /// <summary>Makes the player another one, as far as tests can tell.</summary>
        public void RegenerateTestId()
        {
            string id = string.Concat(Enumerable.Range(0, ABTestCohorts.IdLength).Select(static _ => Chance.Game.Next(16).ToString("x")));
            ProjectContextResolver.DeviceStorage.SetString(ABTestController.TestIdKey, id);
            // Comes after the id is stored, so that the tests are joined with the new one.
            tests.ForceUpdateCurrentTests();
        }

        public void ClearTestId()
        {
            ProjectContextResolver.DeviceStorage.DeleteKey(ABTestController.TestIdKey);
            tests.ForceUpdateCurrentTests();
        }

        /// <summary>Leaves all tests and joins them anew.</summary>
        public void ForceUpdateCurrentTests()
        {
            // Told before the lists are cleared, and over a copy, so that a listener may change
            // the active tests meanwhile.
            foreach ((string test, string group) in tests.ActiveTests.ToArray()) tests.OnTestRemoved.Fire(new ABTestRemoved(test, group, "force"));
            tests.Saved.ActiveTests.Clear();
            tests.Saved.Groups.Clear();
            tests.CheckCurrentActiveTests();
        }
    }

    extension(GeoInformationController geo)
    {
        public void CheatSetUserCountryCode(string code)
        {
            if (Configs.IsProd) return;
            geo.TestCountryCode = code;
            // Listeners get what the controller now answers, not the code as it was passed in.
            geo.OnUserCountryCodeChanged.Fire(geo.UserCountryCode);
        }

        public void CheatResetUserCountryCode() => geo.CheatSetUserCountryCode("");
    }

    extension(AfCampaignController campaign)
    {
        public void CheatResetAfCampaign() => campaign.AfCampaign = "";
    }

    private static string? FindGroup(ABTestController tests, string testName)
    {
        if (!Configs.IsProd && tests.ActiveTests.TryGetValue(testName, out string? group)) return group;
        Log.TraceError(FarmLogTag.ABTest, Configs.IsProd ? "No cheating in production!" : $"No active test '{testName}'");
        return null;
    }

    private static void ChangeGroup(ABTestControllerState saved, string testName, string oldGroup, string newGroup)
    {
        saved.ActiveTests[testName] = newGroup;
        int index = saved.Groups.IndexOf(oldGroup);
        // This list holds group names without their tests, so the old name is searched for and
        // replaced at its own place. If it is not there, only the test's entry above changes.
        if (index >= 0) saved.Groups[index] = newGroup;
    }
}
