namespace Tillory.Engine;

/// <summary>What holds for an interface object and everything below it.</summary>
public sealed class CanvasGroup : Component
{
    private float _alpha = 1;
    private bool _interactable = true;

    /// <summary>Multiplied with that of the groups above.</summary>
    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha == value) return;
            _alpha = value;
            MarkChanged();
        }
    }

    /// <summary>When false, no control in it works.</summary>
    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value) return;
            _interactable = value;
            if (IsActiveAndEnabled) Control.ShowAllBelow(Node);
        }
    }

    /// <summary>When false, taps go through to what lies behind.</summary>
    public bool TakesTaps { get; set; } = true;

    /// <summary>Whether all groups on the object and above it let their controls work.</summary>
    internal static bool IsInteractable(Node node)
    {
        for (Node? above = node; above != null; above = above.Parent)
            if (Of(above) is { Interactable: false }) return false;
        return true;
    }

    internal static float AlphaAbove(Node node)
    {
        float alpha = 1;
        for (Node? above = node.Parent; above != null; above = above.Parent) alpha *= Of(above)?.Alpha ?? 1;
        return alpha;
    }

    internal static bool TakesTapsAbove(Node node)
    {
        for (Node? above = node.Parent; above != null; above = above.Parent)
            if (Of(above) is { TakesTaps: false }) return false;
        return true;
    }

    protected internal override void OnEnabled()
    {
        MarkChanged();
        if (!Interactable) Control.ShowAllBelow(Node);
    }

    protected internal override void OnDisabled()
    {
        MarkChanged();
        if (!Interactable) Control.ShowAllBelow(Node);
    }

    private static CanvasGroup? Of(Node node) => node.Get<CanvasGroup>() is { IsActiveAndEnabled: true } group ? group : null;

    private void MarkChanged()
    {
        if (Node.ActiveInTree) Canvas.MarkChanged(Node);
    }
}
