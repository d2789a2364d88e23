using System.Xml;

namespace Tillory.Core.State;

/// <summary>One concern of the saved game: lives, balance, town. The game state calls every hook for all controllers, in their order.</summary>
public abstract class BaseStateController(ISavedGame owner)
{
    private readonly Subscriptions _subscriptions = new();

    public ISavedGame Owner { get; } = owner;

    /// <summary>The element that holds this controller's record in a saved document.</summary>
    public abstract string Name { get; }

    /// <summary>Back to a new player's state. Comes first, before anything is loaded. The controller listens to nothing any more.</summary>
    public abstract void Reset();

    public virtual void Update() { }

    /// <summary>After all are reset.</summary>
    public virtual void Init() { }

    /// <summary>After all have had their <see cref="Init"/>.</summary>
    public virtual void PostInit() { }

    /// <summary>Not called when the document has no such element.</summary>
    public virtual void Load(XmlNode node) { }

    /// <summary>Everything is loaded and the configs are those of this player.</summary>
    public virtual void PostLoad() { }

    /// <summary>As <see cref="Load"/>, for what stays on this device and never goes to the cloud.</summary>
    public virtual void LocalLoad(XmlNode node) { }

    /// <summary>Everything is loaded, but the configs may still be another player's.</summary>
    public virtual void PostLocalLoad() { }

    /// <param name="elem">New and empty.</param>
    public virtual void Save(XmlElement elem) { }

    /// <inheritdoc cref="Save"/>
    public virtual void LocalSave(XmlElement elem) { }

    /// <summary>The configs may have changed.</summary>
    public virtual void TryRefreshConfig() { }

    /// <summary>
    /// A scene is on its way. Asks the loader at once for all bundles that the scene needs of this controller; resolves when their assets are ready.
    /// </summary>
    public virtual Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader) => Promise.Resolved();

    public virtual void OnAppPause(bool inPause) { }

    public virtual void OnAppQuit() { }

    /// <summary>The saved game is about to be loaded anew.</summary>
    public void StopListening() => _subscriptions.End();

    /// <summary>Hears an event until the saved game is loaded anew.</summary>
    protected void Listen(EventBus bus, Action handler) => _subscriptions.Add(bus, handler);

    /// <inheritdoc cref="Listen(EventBus, Action)"/>
    protected void Listen<T>(EventBus<T> bus, Action<T> handler) => _subscriptions.Add(bus, handler);

    /// <inheritdoc cref="Listen(EventBus, Action)"/>
    /// <typeparam name="T">An event of the whole game.</typeparam>
    protected void Listen<T>(Action<T> handler) => _subscriptions.Add(handler);
}
