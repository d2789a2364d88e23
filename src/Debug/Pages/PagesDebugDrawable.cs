/*
 * Holds the pages and decides on each draw whether they can be seen. The constructor creates them
 * and takes their names for the tabs. Draw gives way to a running task and to anything else that
 * fills the screen, then shows either the single open button or the cover, the tabs and the active
 * page. Pages reach back through IDebugMenuOwner to hide everything or to run a task.
 */
using Tillory.Starter.DebugDrawables.Menus;

namespace Tillory.Starter.DebugDrawables;

/// <summary>Pages of tools: their names on the left, the chosen one beside them. Makes way for windows, comics and ads.</summary>
public abstract class PagesDebugDrawable<T> : BaseStarterDebugDrawable<T>, IDebugMenuOwner where T : CommonStarter
{
    private const int TabColumns = 2, TabsWidth = 4;

    private readonly List<BaseDebugMenu> _menus;
    private BaseDebugMenu? _activeDebugMenu;
    /// <summary>
    /// Starts as completed, since Draw shows nothing while it is not.
    /// </summary>
    private Task _running = Task.CompletedTask;
    private bool _showDebugGui;

    protected PagesDebugDrawable(T starter, Func<IDebugMenuOwner, IEnumerable<BaseDebugMenu>> createMenus) : base(starter)
    {
        // Pages receive this object while it is still being built and MenuNames is not set, so
        // their constructors should do no more than keep it.
        _menus = [.. createMenus(this)];
        MenuNames = [.. _menus.Select(static menu => menu.Name)];
    }

    public IReadOnlyList<string> MenuNames { get; }

    private static FarmContext Context => FarmContext.Instance;

    public void Hide() => SetDebugGuiState(false);

    public void Run(Task task)
    {
        // A failed or cancelled task counts as completed too, so the pages come back after an
        // error.
        _running = task;
        task.Forget(this);
    }

    public void ToggleDebugGuiState() => SetDebugGuiState(!_showDebugGui);

    public void SetDebugGuiState(bool isShown) => _showDebugGui = isShown;

    public void ResetActiveDebugMenu()
    {
        _activeDebugMenu?.OnHide();
        _activeDebugMenu = null;
    }

    public override void Draw()
    {
        if (!Starter.IsAlive() || !_running.IsCompleted) return;
        if (Context.LoadingService.IsActive || Context.WindowManager.HasWindows || ComicsService.IsComicsActive || Context.AdSystem.IsShowingAd) return;
        if (!_showDebugGui)
        {
            if (GridButton("Show debug GUI", 2, BottomRowIndex, (3, 1))) ToggleDebugGuiState();
            return;
        }
        // Drawn before the controls, so that it lies behind them.
        DebugBlock.Cover(new Rect(0, 0, Screen.Width, Screen.Height));
        if (GridButton("Hide debug GUI", 0, BottomRowIndex)) ToggleDebugGuiState();
        DrawTabs();
        // Pages count their cells from this area: their (0, 0) is the first cell right of the
        // tabs.
        using (GridAreaScope((TabsWidth, 0), (MaxGridWidth - TabsWidth, MaxGridHeight))) _activeDebugMenu?.Draw();
    }

    /// <summary>The names end just above the button that hides everything.</summary>
    private void DrawTabs()
    {
        using GuiScope area = GridAreaScope((0, 0), (TabsWidth, MaxGridHeight));
        // Rounds up to whole rows: 5 names in 2 columns give (5 + 1) / 2 = 3.
        int rows = (MenuNames.Count + TabColumns - 1) / TabColumns;
        int active = _activeDebugMenu == null ? -1 : _menus.IndexOf(_activeDebugMenu);
        int chosen = ScopedGridSelectionGrid(0, BottomRowIndex - rows, DefaultSmallControlSize, active, MenuNames, TabColumns);
        // Covers the case that no page is chosen yet: both are -1, which must not reach the list
        // below.
        if (chosen == active) return;
        // The old page gets its OnHide before the new one takes its place.
        ResetActiveDebugMenu();
        _activeDebugMenu = _menus[chosen];
    }
}
