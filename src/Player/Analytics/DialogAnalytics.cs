namespace Tillory.Analytics.Amplitude.Events;

// Dialogs, as long as the player is new.

public sealed class DialogStarted(string dialogId) : AnalyticsEvent("dialog_started", ("dialog_id", dialogId));

public sealed class DialogFinished(string dialogId, int lastStepIndex, bool skipped)
    : AnalyticsEvent("dialog_finished", ("dialog_id", dialogId), ("last_step_index", lastStepIndex), ("skipped", skipped));
