namespace Tillory.Starter.DebugDrawables;

/// <summary>A column of actions at the side of a level. Lessons and films have the screen to themselves.</summary>
public sealed class FarmDebugDrawable(FarmStarter starter) : BaseStarterDebugDrawable<FarmStarter>(starter)
{
    /// <summary>Above it the level has its counts and its pause button.</summary>
    private const int TopRow = 1;

    /// <summary>Open during a test, unless that taps the kitchen behind the column.</summary>
    private bool _isOpenForTest = Attendance.IsUnattended && AutotestSettings.Strategy != AutotestStrategyType.Cook;

    private bool _showDebugGui;
    private IDisposable? _frozen;
    private TapZonesDrawer? _tapZones;
    private FarmAStarHelper? _ways;
    private int _buttons;

    private Level Level => Starter.Level;

    private LevelType LevelType => Level.CurLevelInfoProvider.LevelType;

    public override void Draw()
    {
        if (!Starter.IsAlive() || Level == null || RunningLesson.IsActive || FarmContext.Instance.AdSystem.IsShowingAd) return;
        using var wholeWidth = new ExpandedScope();
        _ways?.DrawNames();
        _isOpenForTest &= Attendance.IsUnattended;
        if (_showDebugGui || _isOpenForTest) DrawColumn();
        else if (GridButton("Debug", MaxGridWidth - 4, TopRow, DefaultSmallControlSize)) _showDebugGui = true;
    }

    private void DrawColumn()
    {
        _buttons = 0;
        if (Button("Hide debug GUI")) Close();
        if (Button("Finish level")) Finish();
        if (Button("Win level")) Win();
        if (Button($"Visitors: {Level.VisitorsManager.ForceVisitorType}")) Level.VisitorsManager.CheatForceNextVisitorType();
        if (LevelType == LevelType.Time && Button("seconds_left_2")) Level.FarmManager.TryCheatSetTimeLeft(2);
        if (LevelType == LevelType.Visitors && Button("customer_left_1")) KeepLastVisitor();
        DrawTapZones();
        if (Button(_frozen == null ? "Freeze customers" : "Unfreeze customers")) ToggleFreeze();
        if (Button(PerformanceOverlayHelper.SwitchText)) PerformanceOverlayHelper.IsOverlayShown ^= true;
        if (AutotestManager.Instance is { } test && Button("Stop autotest")) test.StopAutotest();
        if (Button("Photo mode (30s)")) TakePhotos();
        if (Button(_ways is { IsShown: true } ? "Hide Ways" : "Draw Ways")) ToggleWays();
    }

    private void DrawTapZones()
    {
        bool isShown = _tapZones is { TapZonesActive: true };
        if (!isShown && Button("Draw Tap Zones")) (_tapZones ??= TapZonesDrawer.Create()).DrawAll();
        if (isShown && Button("Update Tap Zones")) _tapZones!.DrawAll();
        if (isShown && Button("Hide Tap Zones")) _tapZones!.ClearAll();
    }

    /// <summary>When the column is full, the next one begins beside it.</summary>
    private bool Button(string text)
    {
        (int column, int row) = Math.DivRem(_buttons++, MaxGridHeight - TopRow);
        return GridButton(text, MaxGridWidth - 6 - 4 * column, TopRow + row);
    }

    private void Finish()
    {
        Level.FarmManager.StartCompleteLevel(forcePreemptively: true);
        Close();
    }

    private void Win()
    {
        Level.FarmManager.CheatWinLevel();
        Close();
    }

    private void Close() => _showDebugGui = _isOpenForTest = false;

    private void KeepLastVisitor()
    {
        foreach (Visitor visitor in Level.VisitorsManager.ActiveVisitors.ToArray()) visitor.ForceFinish();
        Level.VisitorsManager.TryCheatSetVisitorsLeft(1);
    }

    private void ToggleFreeze()
    {
        IDisposable? held = _frozen;
        _frozen = held == null ? Level.Pace.Hold(new Pace { Patience = 0 }) : null;
        held?.Dispose();
    }

    private void ToggleWays()
    {
        _ways ??= FarmAStarHelper.Create();
        if (_ways.IsShown) _ways.Hide();
        else _ways.Refresh();
    }

    private static void TakePhotos()
    {
        PerformanceOverlayHelper.IsOverlayShown = false;
        DebugGuiController.Instance.DisableTemporarily();
    }
}
