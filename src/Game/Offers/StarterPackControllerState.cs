namespace Tillory.Core.Controller.State;

/// <summary>The starter packs: one may run at a time.</summary>
public sealed class StarterPackControllerState : XmlNodeSerializable<StarterPackControllerState>
{
    [Saved("active")] public ActiveStarterPackState? ActiveStarterPackState { get; private set; }

    /// <summary>In the order in which they ended.</summary>
    public IReadOnlyList<FinishedStarterPackState> FinishedStarterPackStates => Finished;

    [Saved("finished")] private List<FinishedStarterPackState> Finished { get; set; } = [];

    public ActiveStarterPackState CreateActiveStarterPackState(string name, DateTime startTime)
    {
        if (ActiveStarterPackState is { } active)
            Log.TraceErrorFormat(FarmLogTag.StarterPack,
                "Trying to create new active starter pack state '{0}' when another starter pack '{1}' is already active", name, active.Name);
        return ActiveStarterPackState = new ActiveStarterPackState { Name = name, StartTime = startTime };
    }

    public void FinishActiveStarterPackState(DateTime finishTime, StarterPackFinishReason reason, bool shownAfterFinish, DateTime maxShowAfterFinishTime)
    {
        if (ActiveStarterPackState is not { } active)
        {
            Log.TraceError(FarmLogTag.StarterPack, "No active starter pack state");
            return;
        }
        Finished.Add(new FinishedStarterPackState
        {
            Name = active.Name,
            BoughtProductIds = active.BoughtProductIds,
            StartTime = active.StartTime,
            FinishTime = finishTime,
            FinishReason = reason,
            ShownAfterFinish = shownAfterFinish,
            MaxShowAfterFinishTime = maxShowAfterFinishTime,
        });
        ActiveStarterPackState = null;
    }
}
