namespace Tillory.Core.Controller.State;

/// <summary>What was repaired of an old building.</summary>
public sealed class MetaRestorationObjectState : XmlNodeSerializable<MetaRestorationObjectState>
{
    [Loaded("name")] public string Name { get; set; } = "";
    [Saved("step")] public Dictionary<string, MetaRestorationObjectStepState> StepStates { get; private set; } = [];

    public MetaRestorationObjectStepState GetOrCreateStepState(string name)
    {
        if (!StepStates.TryGetValue(name, out MetaRestorationObjectStepState? state))
            StepStates[name] = state = new MetaRestorationObjectStepState { Name = name };
        return state;
    }
}
