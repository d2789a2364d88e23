namespace Tillory.Ui;

/// <summary>
/// Opens windows by their type and knows which are open. The last one to appear is on top and gets the back button and the clicks beside it;
/// what is to come later waits in a queue, of which one entry is let out each time the last open window leaves.
/// </summary>
public sealed class WindowManager
{
    private readonly WindowContentLoader _loader;
    private readonly WindowCache _cache;
    private readonly WindowCanvas _canvas;
    private readonly IBundlesLoader<BundleTag> _bundlesLoader;
    private readonly Queue<(Type? Type, Action Run)> _queue = new();
    private readonly List<WindowController> _activeWindows = [];
    private readonly List<WindowController> _windows = [];
    private readonly HashSet<Type> _loadingQueue = [];
    private WindowBackground? _background;
    private bool _isClosing;

    public WindowManager(WindowContentLoader loader, WindowCache cache, WindowCanvas canvas, IBundlesLoader<BundleTag> bundlesLoader)
    {
        _loader = loader;
        _cache = cache;
        _canvas = canvas;
        _bundlesLoader = bundlesLoader;
        EventManager.Subscribe<WindowStateChanged>(this, OnWindowStateChanged);
        EventManager.Subscribe<SceneLoadingStarted>(this, _ => _queue.Clear());
        BackButtonListener.Instance.SubscribeWithOrder(TryToHideByBackButton, BackButtonListener.BackButtonWatcherTypeOrder.WindowManager);
        App.Quitting += () => _isClosing = true;
    }

    /// <summary>Somebody asks for a window of this type. The function asks for it again in the same way.</summary>
    public event Action<Type, Func<Task<BaseWindow?>>>? Asked;

    /// <summary>Null until the first scene is loaded, like the backdrop.</summary>
    public BaseCommonUi? CommonUi { get; private set; }

    public WindowController? CurrentWindow => _windows.Count > 0 ? _windows[^1] : null;

    public int ActiveWindowsCount => _windows.Count;

    /// <summary>Open, waiting or on their way.</summary>
    public bool HasWindows => CurrentWindow != null || !IsQueueEmpty || _loader.IsWindowLoading;

    public bool IsQueueEmpty => _queue.Count == 0;

    public bool IsBackgroundShown => _background is { IsShown: true };

    private bool HasWindowsWithBackground => _windows.Exists(static window => window.WithBackground);

    /// <summary>
    /// Opens a window, or finds it when it is open already. <paramref name="init"/> binds it to what it is about and shows it; it does so again
    /// when the open window is made anew, so whatever happens only once has no place there.
    /// Answers null, after saying why, when there is no such window.
    /// </summary>
    public async Task<T?> ShowWindow<T>(Action<T>? init = null) where T : BaseWindow
    {
        if (Asked != null) TellAsked(init);
        await LetGo<T>();
        if (Find<T>() == null)
        {
            bool isReady = _cache.Contains(typeof(T)) || await TryLoad(typeof(T));
            if (isReady && _cache.Load(typeof(T)) is { } item && Find<T>() == null) Open(item, init);
        }
        if (_windows.FindLast(static window => window.Window is T)?.Window is T found) return found;
        Log.TraceErrorFormat(FarmLogTag.Window, "Can't find active window of type '{0}'", typeof(T).Name);
        return null;
    }

    public void ShowWindowNoWait<T>(Action<T>? init = null) where T : BaseWindow => ShowWindow(init).Forget(this);

    /// <summary>Opens the window now, or after the open ones. Dropped when something waits already.</summary>
    public void ShowOrEnqueueSingleWindow<T>(Action<T>? init = null) where T : BaseWindow
    {
        if (!HasWindows) ShowWindowNoWait(init);
        else if (IsQueueEmpty && CurrentWindow?.Window is not T)
        {
            _queue.Enqueue((typeof(T), () => ShowWindowNoWait(init)));
            EventManager.Fire(new WindowWindowEnqueued(typeof(T)));
        }
    }

    /// <summary>Runs now, or after the open windows.</summary>
    public void EnqueueCallback(Action callback)
    {
        if (!HasWindows)
        {
            callback();
            return;
        }
        _queue.Enqueue((null, callback));
        EventManager.Fire(new WindowActionEnqueued());
    }

    public bool HasActiveWindow<T>() where T : BaseWindow => _windows.Exists(static window => window.Window is T);

    public bool HasActiveWindowType(Type type) => _windows.Exists(window => window.Window?.GetType() == type);

    public bool TryToHideByBackButton() => CurrentWindow?.TryBackButtonHide() ?? false;

    /// <summary>
    /// While a window comes, nobody has read it. While one goes, the click was meant for it and not for the one below, or came too early for
    /// what it still covers: whoever tries again is heard.
    /// </summary>
    public void TryToHideByBackgroundClick()
    {
        if (IsAny(WindowState.Appear)) return;
        if (IsAny(WindowState.Disappear)) EventSystem.ForgetClick();
        else if (CurrentWindow is { BackgroundHide: true } top) top.Window?.OnHide();
    }

    /// <summary>Closes windows from the top down, as far as a click beside them would.</summary>
    public void TryToHideAllWindows(Action? callback = null)
    {
        while (CurrentWindow is { BackgroundHide: true } top)
        {
            top.Window?.OnHide();
            if (CurrentWindow == top) break;
        }
        callback?.Invoke();
    }

    /// <summary>Gives the scene back its light while the last window still leaves.</summary>
    public void LiftBackground()
    {
        if (_windows.Count == 1) _background?.Hide(force: false);
    }

    /// <summary>Closes all open windows, whatever they say.</summary>
    public void HideAllWindows(bool force)
    {
        while (CurrentWindow is { } top)
        {
            top.Hide(force);
            if (CurrentWindow == top) break; // on its way already
        }
    }

    public void AddActiveWindow(WindowController controller)
    {
        if (!_activeWindows.Contains(controller)) _activeWindows.Add(controller);
    }

    public void RemoveActiveWindow(WindowController controller) => _activeWindows.Remove(controller);

    /// <summary>Makes the windows ready that the next scene may need.</summary>
    public Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader)
    {
        DropLoading();
        CommonUi?.OnSceneLoad(sceneName);
        return _loader.PreloadWindowsFromBundles(sceneName, bundlesLoader);
    }

    /// <summary>Binds the backdrop and the top bar, once.</summary>
    public Promise TryLoadWindowBackground()
    {
        if (_background != null) return Promise.Resolved();
        try
        {
            _background = Take<WindowBackground>();
            _background?.Init(TryToHideByBackgroundClick);
            CommonUi = Take<BaseCommonUi>();
            CommonUi?.Init(this);
            return Promise.Resolved();
        }
        catch (Exception exception)
        {
            return Promise.Rejected(exception);
        }
    }

    /// <summary>Lets go of the windows that belonged to the last scene.</summary>
    public void RefreshSceneRelatedWindows()
    {
        DropLoading();
        OnSceneUnloaded(); // whoever waits for an open window must not see it vanish
        foreach (Type type in _cache.GetCachedWindowTypes())
            if (!_loader.IsPersistent(type)) _cache.Remove(type);
    }

    /// <summary>
    /// All windows are made anew for the next who asks. Answers those that were open, from the lowest up: nobody sees them any more, but whoever
    /// waits for one to be closed still waits.
    /// </summary>
    public WindowController[] ForgetWindows()
    {
        WindowController[] open = [.. _windows];
        _windows.Clear();
        foreach (Type type in _cache.GetCachedWindowTypes())
        {
            if (_cache.Load(type) is not { Controller: { } window }) continue;
            if (open.Contains(window)) _cache.Release(type);
            else _cache.Remove(type);
        }
        return open;
    }

    /// <summary>The backdrop and the top bar are made anew for the next scene.</summary>
    public void ForgetBar()
    {
        foreach (Type type in _cache.GetCachedWindowTypes())
            if (_cache.Load(type) is { Controller: null }) _cache.Remove(type);
        (_background, CommonUi) = (null, null);
    }

    /// <summary>The scene ends: all windows with it, without a word to anybody.</summary>
    public void OnSceneUnloaded()
    {
        if (_isClosing) return;
        WindowController[] open = [.. _windows.Reverse<WindowController>().Concat(_activeWindows).Distinct().Where(static window => window.IsAlive())];
        _windows.Clear();
        foreach (WindowController window in open) window.KillSilently();
        _background?.Resetup(true);
    }

    private bool IsAny(WindowState state) => _activeWindows.Exists(window => window.State == state);

    private void TellAsked<T>(Action<T>? init) where T : BaseWindow => Asked!(typeof(T), async () => await ShowWindow(init));

    /// <summary>The one that is awake. All windows stand side by side, so the rest of the scene need not be searched.</summary>
    private T? Find<T>() where T : BaseWindow =>
        _canvas.Node.Children.Where(static window => window.Active).Select(static window => window.Get<T>()).FirstOrDefault(static found => found != null);

    /// <summary>A window that is just leaving goes at once, for somebody wants it back.</summary>
    private async Task LetGo<T>() where T : BaseWindow
    {
        if (Find<T>() is not { Controller.State: WindowState.Disappear } leaving) return;
        // It may still be telling everybody that it leaves.
        await Frames.Next();
        if (leaving.Controller.State == WindowState.Disappear) leaving.Controller.Kill();
    }

    private static void TellTopChange(WindowController? before, WindowController? now)
    {
        before?.Window?.OnFocusChanged(false);
        now?.Window?.OnFocusChanged(true);
        EventManager.Fire(new WindowTopWindowChanged(now));
    }

    private void DropLoading()
    {
        _loadingQueue.Clear();
        _loader.IsWindowLoading = false;
    }

    /// <summary>False also when another scene begins meanwhile: nobody there has asked for the window.</summary>
    private async Task<bool> TryLoad(Type type)
    {
        _loader.IsWindowLoading = true;
        _loadingQueue.Add(type);
        try
        {
            Template template = await _loader.LoadWindowFromBundle(type, _bundlesLoader);
            if (!_loadingQueue.Remove(type)) return false;
            _cache.Save(type, template);
            return true;
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
            Log.TraceErrorFormat(FarmLogTag.Window, "WindowManager.LoadWindow({0}): {1}", type.Name, exception);
            _loadingQueue.Remove(type);
            return false;
        }
        finally
        {
            _loader.IsWindowLoading = _loadingQueue.Count > 0;
        }
    }

    private void Open<T>(CacheItem item, Action<T>? init) where T : BaseWindow
    {
        WindowController controller = item.Controller!;
        item.Instance.Active = true;
        controller.CommonInit(this);
        if (init == null) controller.Show();
        else
        {
            try
            {
                init((T)item.Component);
            }
            catch (Exception exception)
            {
                Log.TraceException(exception);
            }
        }
        // One that nobody showed must not look open to the next who asks for it.
        if (controller.State == WindowState.Hidden) item.Instance.Active = false;
    }

    private T? Take<T>() where T : Component
    {
        if (_cache.Find<T>() is { } found) return found;
        Log.TraceErrorFormat(FarmLogTag.Window, "WindowManager.On{0}LoadedFromCache: cacheItem is null!", typeof(T).Name);
        return null;
    }

    private void OnWindowStateChanged(WindowStateChanged change)
    {
        switch (change.State)
        {
            case WindowState.Appear:
                OnShow(change.Window, change.Force);
                break;
            case WindowState.Disappear:
                OnHide(change.Window);
                break;
            case WindowState.Hidden:
                if (_windows.Contains(change.Window)) OnHide(change.Window);
                _canvas.OnWindowHidden(CurrentWindow, _background, HasWindowsWithBackground, change.Force);
                break;
        }
    }

    private void OnShow(WindowController window, bool force)
    {
        WindowController? before = CurrentWindow;
        // One that comes back after a pause is on the list already.
        _windows.Remove(window);
        _windows.Add(window);
        _canvas.OnWindowShow(window, _background, HasWindowsWithBackground, force);
        TellTopChange(before, window);
    }

    /// <summary>A window leaves the list when it begins to disappear.</summary>
    private void OnHide(WindowController window)
    {
        if (_windows.Count == 0) return;
        if (CurrentWindow != window)
            Log.TraceErrorFormat(FarmLogTag.Window, "WindowManager.OnHide: Try to hide non-top window ({0} instead of {1}).", window, CurrentWindow);
        _windows.RemoveAt(_windows.Count - 1);
        if (CurrentWindow is { } top)
        {
            TellTopChange(window, top);
            WindowCanvas.MoveToFirstPlane(window.Node);
            if (top.IsSuspended) top.WakeUp();
            return;
        }
        if (_background != null)
            _background.Hide(!window.WithBackground);
        else
            Log.TraceException(new WindowBackgroundNotReadyException(
                $"WindowManager.OnHide('{window.Window?.GetType().Name ?? "null"}'): window background not ready"));
        if (_queue.TryDequeue(out (Type? Type, Action Run) next)) next.Run();
    }
}
