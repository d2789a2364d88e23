namespace Tillory.Core.Controller;

/// <content>The old buildings, which the player repairs step by step.</content>
public sealed partial class MetaController
{
    /// <summary>The player has paid for a step.</summary>
    public EventBus<MetaRestorationStep> OnMetaRestorationObjectStepUnlockShown { get; } = new();

    public bool IsMetaRestorationObjectName(string name) => throw new NotImplementedException();

    public MetaRestorationObjectInfo? GetRestorationObjectInfo(string name) => throw new NotImplementedException();

    public MetaRestorationObjectStepInfo? GetRestorationObjectStepInfo(string name, string step) => throw new NotImplementedException();

    /// <summary>The step can be paid for.</summary>
    public bool IsRestorationObjectStepUnlocked(string name, string step) => throw new NotImplementedException();

    public bool IsRestorationObjectStepUnlocked(string name, int stepIndex) => throw new NotImplementedException();

    /// <summary>The step was paid for.</summary>
    public bool IsRestorationObjectStepUnlockShown(string name, string step) => throw new NotImplementedException();

    public bool IsRestorationObjectStepUnlockShown(string name, int stepIndex) => throw new NotImplementedException();

    public bool IsAllRestorationObjectStepUnlocksShown(string name) => throw new NotImplementedException();

    public MetaRestorationObjectStepInfo? GetRestorationObjectNextNotShownStepInfo(string name) => throw new NotImplementedException();

    /// <summary>Writes down that a step is repaired. Whoever calls has taken the price.</summary>
    public void SetRestorationObjectStepUnlockShown(string name, string step) => throw new NotImplementedException();

    /// <summary>What comes up next in the whole town, or has come up already. Null when all is repaired.</summary>
    public MetaRestorationStep? GetNextRestorationObject() => throw new NotImplementedException();

    public bool IsNextRestorationObject(string name) => GetNextRestorationObject()?.ObjectName == name;
}
