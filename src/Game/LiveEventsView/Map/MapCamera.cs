namespace Tillory.Events.Map;

/// <summary>Shows as much of the map as the window has room for, and nothing beside it.</summary>
public sealed class MapCamera : GameComponent
{
    private float _usualSize;

    public required Camera Camera { get; init; }
    public required float MapWidth { get; init; }

    protected override void OnCreated()
    {
        _usualSize = Camera.Size;
        Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Screen.Resized -= Fit;

    private void Fit() => Camera.Size = Math.Min(_usualSize, MapWidth / 2 / Camera.Aspect);
}
