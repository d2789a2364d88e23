namespace Tillory.Ui;

/// <summary>Shows some things only while a feature of the game is on, and others only while it is off.</summary>
public sealed class FeatureDependentActivator : GameComponent
{
    [FeatureName] public required string FeatureName { get; init; }
    public List<Node> EnabledObjects { get; init; } = [];
    public List<Node> DisabledObjects { get; init; } = [];

    /// <summary>What is not shown is never needed.</summary>
    public bool DestroyInsteadOfDeactivate { get; init; }

    public bool DestroyComponentAfterActivation { get; init; }

    /// <summary>For whoever keeps such objects ready and uses them again.</summary>
    public void UpdateObjects()
    {
        bool isOn = GameState.SafeInstance?.DefsController.GetFeature(FeatureName) ?? false;
        EnabledObjects.ForEach(item => Show(item, isOn));
        DisabledObjects.ForEach(item => Show(item, !isOn));
        if (DestroyComponentAfterActivation) Destroy();
    }

    protected override void OnStarted() => UpdateObjects();

    private void Show(Node item, bool isShown)
    {
        if (isShown || !DestroyInsteadOfDeactivate) item.Active = isShown;
        else item.Destroy();
    }
}
