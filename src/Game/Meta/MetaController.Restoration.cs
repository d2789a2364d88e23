namespace Tillory.Core.Controller;

/// <content>The old buildings, which the player repairs step by step. A step is unlocked when it may be paid for, and shown when it was.</content>
public sealed partial class MetaController
{
    /// <summary>The player has paid for a step.</summary>
    public EventBus<MetaRestorationStep> OnMetaRestorationObjectStepUnlockShown { get; } = new();

    public bool IsMetaRestorationObjectName(string name) => FindRestorationObjectInfo(name) != null;

    public MetaRestorationObjectInfo? GetRestorationObjectInfo(string name)
    {
        MetaRestorationObjectInfo? found = FindRestorationObjectInfo(name);
        if (found == null) Log.TraceErrorFormat(FarmLogTag.Meta, "No restoration object info for name '{0}'", name);
        return found;
    }

    public MetaRestorationObjectStepInfo? GetRestorationObjectStepInfo(string name, string step)
    {
        if (GetRestorationObjectInfo(name) is not { } info) return null;
        MetaRestorationObjectStepInfo? found = info.StepInfos.Find(known => known.Name == step);
        if (found == null) Log.TraceErrorFormat(FarmLogTag.Meta, "No restoration step info for step '{0}' object '{1}'", step, name);
        return found;
    }

    public bool IsValidRestorationObjectStep(string name, string step) => GetRestorationObjectStepInfo(name, step) != null;

    /// <summary>The step can be paid for.</summary>
    public bool IsRestorationObjectStepUnlocked(string name, string step) =>
        GetRestorationObjectStepInfo(name, step) is { } info && IsRestorationObjectStepUnlocked(name, info);

    /// <inheritdoc cref="IsRestorationObjectStepUnlocked(string, string)"/>
    public bool IsRestorationObjectStepUnlocked(string name, int stepIndex) =>
        GetStepInfo(name, stepIndex) is { } info && IsRestorationObjectStepUnlocked(name, info);

    /// <inheritdoc cref="IsRestorationObjectStepUnlocked(string, string)"/>
    public bool IsRestorationObjectStepUnlocked(string name, MetaRestorationObjectStepInfo step) =>
        progress.IsLastRegularLevelWon || HasReached(step.UnlockLevelId) || IsShown(name, step.Name);

    /// <summary>The step was paid for.</summary>
    public bool IsRestorationObjectStepUnlockShown(string name, string step) => IsValidRestorationObjectStep(name, step) && IsShown(name, step);

    /// <inheritdoc cref="IsRestorationObjectStepUnlockShown(string, string)"/>
    public bool IsRestorationObjectStepUnlockShown(string name, int stepIndex) => GetStepInfo(name, stepIndex) is { } info && IsShown(name, info.Name);

    public bool IsAllRestorationObjectStepUnlocksShown(string name) =>
        GetRestorationObjectInfo(name) is { } info && info.StepInfos.TrueForAll(step => IsShown(name, step.Name));

    /// <summary>An old building that nobody has repaired yet.</summary>
    public bool IsRuin(string id) => IsMetaRestorationObjectName(id) && !IsAllRestorationObjectStepUnlocksShown(id);

    /// <summary>All of it is repaired, and by now it may be.</summary>
    public bool IsRestorationObjectAllUnlocksShown(string name) =>
        GetRestorationObjectInfo(name) is { } info && info.StepInfos.TrueForAll(step => IsDone(name, step));

    public MetaRestorationObjectStepInfo? GetRestorationObjectNextNotShownStepInfo(string name) =>
        GetRestorationObjectInfo(name)?.StepInfos.Find(step => !IsShown(name, step.Name));

    /// <summary>Writes down that a step is repaired. Whoever calls has taken the price.</summary>
    public void SetRestorationObjectStepUnlockShown(string name, string step)
    {
        if (!IsValidRestorationObjectStep(name, step)) return;
        MetaRestorationObjectStepState state = GetOrCreateRestorationObjectState(name).GetOrCreateStepState(step);
        if (state.IsUnlockShown) return;
        state.IsUnlockShown = true;
        // Land that opens because of it is a part of the same save.
        using UnsaveGroup repair = Owner.BeginUnsaveGroup(saveAnyways: true);
        OnMetaRestorationObjectStepUnlockShown.Fire(new MetaRestorationStep(name, step));
        UpdateProgressBuildingsCount();
    }

    /// <summary>What comes up next in the whole town, or has come up already. Null when all is repaired.</summary>
    public MetaRestorationStep? GetNextRestorationObject()
    {
        MetaRestorationStep? next = null;
        int nextLevel = int.MaxValue;
        foreach (MetaRestorationObjectInfo info in RestorationObjectInfos)
        {
            foreach (MetaRestorationObjectStepInfo step in info.StepInfos)
            {
                int level = step.UnlockLevelId?.GlobalIndex ?? 0;
                if (level >= nextLevel || IsDone(info.Name, step)) continue;
                next = new MetaRestorationStep(info.Name, step.Name);
                nextLevel = level;
            }
        }
        return next;
    }

    public bool IsNextRestorationObject(string name) => GetNextRestorationObject()?.ObjectName == name;

    /// <summary>The player's next level is this one, or lies behind it.</summary>
    private bool HasReached(LevelId? levelId) => levelId == null || progress.NextRegularLevelId.GlobalIndex >= levelId.GlobalIndex;

    private bool IsDone(string name, MetaRestorationObjectStepInfo step) => IsShown(name, step.Name) && IsRestorationObjectStepUnlocked(name, step);

    private bool IsShown(string name, string step) => Saved.RestorationObjectStates.TryGetValue(name, out MetaRestorationObjectState? state)
        && state.StepStates.TryGetValue(step, out MetaRestorationObjectStepState? stepState) && stepState.IsUnlockShown;

    private MetaRestorationObjectInfo? FindRestorationObjectInfo(string name) => _metaRestorationConfig.ObjectInfos.Find(info => info.Name == name);

    private MetaRestorationObjectStepInfo? GetStepInfo(string name, int stepIndex)
    {
        if (GetRestorationObjectInfo(name) is not { } info) return null;
        if (stepIndex >= 0 && stepIndex < info.StepInfos.Count) return info.StepInfos[stepIndex];
        Log.TraceErrorFormat(FarmLogTag.Meta, "Invalid step index '{0}' for restoration object '{1}'", stepIndex, name);
        return null;
    }

    private MetaRestorationObjectState GetOrCreateRestorationObjectState(string name)
    {
        if (!Saved.RestorationObjectStates.TryGetValue(name, out MetaRestorationObjectState? state))
            Saved.RestorationObjectStates[name] = state = new MetaRestorationObjectState { Name = name };
        return state;
    }
}
