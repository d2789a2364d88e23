using Tillory.Core.Controller.Analytics.State;

namespace Tillory.Core.Controller.Analytics;

/// <summary>One run of the program is one session: from the first load of the saved game to the last pause, or the end.</summary>
public sealed class SessionAnalyticsSubController(DefsController defs, Func<SessionAnalyticsSubControllerState> state) : BaseAnalyticsSubController
{
    private bool _isBegun;

    private static AnalyticsFacade Services => GameAnalytics.Instance.Amplitude;

    public override void PostLoad()
    {
        // The saved game may be loaded anew, and the session goes on.
        if (_isBegun) return;
        _isBegun = true;
        SessionAnalyticsSubControllerState session = state();
        session.PreviousSessionEnd = session.CurrentSessionEnd;
        UpdateSessionTime();
        if (session.IsSessionStarted && defs.GetFeature(FeatureNames.SessionAnalytics))
        {
            session.IsSessionStarted = false;
            Services.LogSessionEnd(session.PreviousSessionEnd, session.CurrentSessionId);
        }
        if (session.IsSessionStarted) return;
        session.IsSessionStarted = true;
        session.CurrentSessionId++;
        Services.LogSessionStart(SessionAnalyticsSubControllerState.Now, session.CurrentSessionId);
        GameAnalytics.Instance.Adjust.LogEvent(AdjustEventNames.StartSession);
    }

    public void UpdateSessionTime() => state().CurrentSessionEnd = SessionAnalyticsSubControllerState.Now;
}
