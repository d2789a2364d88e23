/*
 * Keeps a flag that says whether the named building is still a ruin, read from the town at the
 * start and, if it is one, again whenever a restoration step has been shown.
 */
namespace Tillory.Common.Meta;

/// <summary>Knows whether an old building is repaired.</summary>
public sealed class RuntimeMetaProductionRestorationLogic
{
    private readonly string _name;
    private readonly MetaController _town;

    public RuntimeMetaProductionRestorationLogic(string name, MetaController town)
    {
        _name = name;
        _town = town;
        // An unknown name gives -1, so it is logged like a wrong number of steps.
        int steps = town.GetRestorationObjectInfo(name)?.StepInfos.Count ?? -1;
        if (steps != 1) Log.TraceErrorFormat(FarmLogTag.Meta, "Unexpected number of restoration object '{0}' steps '{1}'", name, steps);
        Update();
        if (!IsRestorationComplete) town.OnMetaRestorationObjectStepUnlockShown.Subscribe(this, OnStepRepaired);
    }

    public bool IsRestorationComplete { get; private set; }

    public void Deinit() => _town.OnMetaRestorationObjectStepUnlockShown.Unsubscribe(OnStepRepaired);

    private void OnStepRepaired(MetaRestorationStep step) => Update();

    private void Update() => IsRestorationComplete = !_town.IsRuin(_name);
}
