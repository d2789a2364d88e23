namespace Tillory.Common.Meta;

/// <summary>Hangs over a building to which no road leads. A tap explains it.</summary>
public sealed class MetaMainRoadDisconnectView : MetaObjectPart<BaseRuntimeMetaProductionState>, ITownTapped
{
    public required Button Root { get; init; }

    /// <summary>The explanation.</summary>
    public required Node ExtendedRoot { get; init; }

    public bool IsShown => Root.Node.Active;

    public void OnTapped()
    {
        if (IsShown) ExtendedRoot.Active = true;
    }

    protected override void Begin()
    {
        Listen(Root, OnTapped);
        Listen(State.OnIsConnectedToMainRoadChanged, _ => Show());
        Listen(Town.MetaController.OnMetaRestorationObjectStepUnlockShown, _ => Show());
        Listen(Town.BuildManager.OnCurModeChanged, OnCurModeChanged);
        OnCurModeChanged(Town.BuildManager.CurMode);
    }

    /// <summary>Who builds sees the signs of all that a new road reaches, or a cleared one has cut off, as soon as it does.</summary>
    private void OnCurModeChanged(MetaBuildManager.Mode mode)
    {
        if (mode == MetaBuildManager.Mode.Idle) Show();
        else Root.Node.Active = false;
    }

    private void Show() => Root.Node.Active = State is { IsConnectedToMainRoad: false, IsRestorationComplete: true };
}
