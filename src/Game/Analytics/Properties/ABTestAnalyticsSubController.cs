/*
 * Tells the group of each active test as a user property, and fires an event when a test starts or
 * is removed.
 */
namespace Tillory.Core.Controller.Analytics;

public sealed class ABTestAnalyticsSubController(ABTestController abTests) : BaseAnalyticsSubController
{
    private const string Prefix = "ab_test_";

    public override void Init()
    {
        Listen(abTests.OnTestStarted, test => Tell(new AbTestStarted(test.TestName, test.TestGroup, test.Reason)));
        Listen(abTests.OnTestRemoved, test => Tell(new AbTestFinished(test.TestName, test.TestGroup, test.Reason)));
    }

    public override void UpdateUserProperties()
    {
        // Names get the prefix only if they lack it: "color" and "ab_test_color" both end as
        // "ab_test_color".
        foreach ((string test, string group) in abTests.ActiveTests)
            UserProperty.Tell(test.StartsWith(Prefix, StringComparison.Ordinal) ? test : Prefix + test, group);
    }

    private void Tell(IAnalyticsEvent change)
    {
        // Properties go first, so the event is fired with the groups already up to date.
        UpdateUserProperties();
        EventManager.Fire(change);
    }
}
