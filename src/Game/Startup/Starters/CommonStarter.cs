namespace Tillory.Starter;

/// <summary>
/// Begins a scene: makes what the scene works with, and then gives itself to all components of the scene that wait for it. Every scene but the first has one.
/// </summary>
public abstract class CommonStarter<TStarter> : GameComponent where TStarter : CommonStarter<TStarter>
{
    protected virtual void Init() { }

    protected void InitComponents()
    {
        using var times = new TimeAnalyticsContext(typeof(TStarter).Name + ".InitComponents");
        foreach (BaseGameComponent<TStarter> component in BaseGameComponent<TStarter>.Instances.ToArray())
        {
            component.Init((TStarter)this);
            times.RecordTime(component.GetType().Name + ".Init");
        }
    }

    protected override void OnCreated() => GameState.TryCreate();

    protected override void OnStarted() => Init();

    protected override void OnDestroyed() => FarmContext.Instance.WindowManager.OnSceneUnloaded();
}
