namespace Tillory.Events.Windows;

/// <summary>One level of a road on its bar.</summary>
public sealed class StrikeEventProgressPoint : GameComponent
{
    public required Node LockedRoot { get; init; }
    public required Node CompletedRoot { get; init; }
    public required Node InProgressRoot { get; init; }

    /// <summary>The road is about to break here.</summary>
    public required Node RegressMark { get; init; }

    public void SetCompleted() => Show(CompletedRoot);

    public void SetInProgress() => Show(InProgressRoot);

    public void SetLocked() => Show(LockedRoot);

    /// <summary>The road has no such level.</summary>
    public void SetDisabled() => Node.Active = false;

    public void ShowRegressMark() => RegressMark.Active = true;

    private void Show(Node look)
    {
        Node.Active = true;
        LockedRoot.Active = look == LockedRoot;
        CompletedRoot.Active = look == CompletedRoot;
        InProgressRoot.Active = look == InProgressRoot;
        RegressMark.Active = false;
    }
}
