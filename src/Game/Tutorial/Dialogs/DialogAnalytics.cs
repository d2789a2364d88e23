namespace Tillory.Analytics;

// Dialogs, as long as the player is new.

public sealed class FirstSessionDialogStarted(string dialogId) : AnalyticsEvent("dialog_started", ("dialog_id", dialogId));

public sealed class FirstSessionDialogFinished(string dialogId, int lastStepIndex, bool skipped)
    : AnalyticsEvent("dialog_finished", ("dialog_id", dialogId), ("last_step_index", lastStepIndex), ("skipped", skipped));
