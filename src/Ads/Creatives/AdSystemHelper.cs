namespace Quarnel.AdSystem;

/// <summary>Lets the ad system take part in every frame, whatever the scene.</summary>
internal sealed class AdSystemHelper : Component, IUpdate
{
    private Action? _update;

    public static AdSystemHelper Initialize(Action update)
    {
        AdSystemHelper helper = new Node("[AdSystemHelper]").Add<AdSystemHelper>();
        helper.Node.Keep();
        helper._update = update;
        return helper;
    }

    public void Update() => _update?.Invoke();
}
