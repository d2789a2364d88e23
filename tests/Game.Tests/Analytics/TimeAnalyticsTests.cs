/*
 * Measures the steps of a loading with a clock that the test moves by hand, and reads the single
 * event that comes of it. The test class is itself the analytics backend: it adds itself to the
 * list of backends and keeps what it is sent as text in _events. The event goes out when the
 * context is disposed.
 */
namespace Tillory.Tests.Analytics;

public class TimeAnalyticsTests : GameTest, IAnalyticsBackend
{
    private readonly List<string> _events = [];

    [Fact]
    public void Analytics_hear_how_long_each_step_took()
    {
        double now = 100;
        Time.RealClock = () => now;
        GameAnalytics.Instance.Amplitude.Backends.Add(this);
        // The block has to end before the check, because disposing closes the last step as "Final"
        // and sends the event.
        using (var times = new TimeAnalyticsContext("Loading"))
        {
            times.RecordCustom("Scene name", "MainMenu");
            now += 1.5;
            Step(frames: 3);
            times.RecordTime("Bundles");
            now += 0.25;
            Step();
        }
        // The first pair is the step alone, the second the sum since the start: Final took 0.25
        // seconds and 1 frame, which makes 1.75 seconds and 4 frames with Bundles.
        Assert.Equal(
            "TimeAnalytics: _Placement=Loading, _Scene name=MainMenu, 02. Bundles=(1.5000 / 3) | (1.5000 / 3), 03. Final=(0.2500 / 1) | (1.7500 / 4), Total=1.7500 / 4",
            Assert.Single(_events));
    }

    [Fact]
    public void Nothing_is_told_while_the_feature_is_off()
    {
        DefsController defs = Start().DefsController;
        GameAnalytics.Instance.Amplitude.Backends.Add(this);
        new TimeAnalyticsContext("Loading").Dispose();
        Assert.Empty(_events);

        // The switch is read anew for a later context, without a restart.
        defs.SetFeatureOverride(FeatureNames.TimeAnalytics, true);
        new TimeAnalyticsContext("Loading").Dispose();
        Assert.Single(_events);
    }

    void IAnalyticsBackend.LogEvent(string name, Dictionary<string, object?>? properties, Guid correlationId) =>
        _events.Add($"{name}: {string.Join(", ", properties!.Select(property => $"{property.Key}={property.Value}"))}");

    void IAnalyticsBackend.SetUserProperty(string name, string value) { }
}
