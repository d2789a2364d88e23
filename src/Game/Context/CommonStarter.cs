namespace Tillory.Starter;

/// <summary>
/// Begins a scene: makes what the scene works with, and then gives that to all components of the scene that wait for it. Every scene but the first has one.
/// </summary>
public abstract class CommonStarter : GameComponent
{
    protected virtual void Init() { }

    protected void InitComponents<T>(T scene)
    {
        using var times = new TimeAnalyticsContext(GetType().Name + ".InitComponents");
        foreach (BaseGameComponent<T> component in BaseGameComponent<T>.Instances.ToArray())
        {
            component.Init(scene);
            times.RecordTime(component.GetType().Name + ".Init");
        }
    }

    protected override void OnCreated() => FarmContext.OpenSavedGame();

    protected override void OnStarted() => Init();

    protected override void OnDestroyed() => FarmContext.Instance.WindowManager.OnSceneUnloaded();
}
