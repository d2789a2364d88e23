namespace Tillory.Engine;

/// <summary>What holds for an interface object and everything below it.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>Multiplied with that of the groups above.</summary>
    public float Alpha
    {
        get;
        set
        {
            if (Changes(ref field, value) && IsActiveAndEnabled) Canvas.MarkChanged(Node);
        }
    } = 1;

    /// <summary>When false, no control in it works.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (Changes(ref field, value) && IsActiveAndEnabled) Control.ShowAllBelow(Node);
        }
    } = true;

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
        Canvas.MarkChanged(Node);
        if (!Interactable) Control.ShowAllBelow(Node);
    }

    protected internal override void OnDisabled()
    {
        Canvas.MarkChanged(Node);
        if (!Interactable) Control.ShowAllBelow(Node);
    }

    private static CanvasGroup? Of(Node node) => node.Get<CanvasGroup>() is { IsActiveAndEnabled: true } group ? group : null;
}
