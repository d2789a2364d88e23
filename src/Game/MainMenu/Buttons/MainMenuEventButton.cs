namespace Tillory.MainMenu;

/// <summary>Leads to something that is only there for a while, and tells how much of that is left. Away when there is nothing.</summary>
public abstract class MainMenuEventButton : BaseGameComponent<MainMenuStarter>, IUpdate
{
    public required Button Button { get; init; }
    public required Node TimerRoot { get; init; }
    public required LocaleTextDynamic TimerText { get; init; }

    protected MainMenuWindowsHelper Windows { get; private set; } = null!;

    public void Update()
    {
        if (IsInit && TimerUpdater.Instance.ShouldTick) Show();
    }

    protected override void InitInternal(MainMenuStarter starter)
    {
        Windows = starter.WindowsHelper;
        Listen(Button, Open);
        Show();
    }

    /// <summary>When it ends. Null when there is nothing now; the last date there is when nobody has to know the end.</summary>
    protected abstract DateTime? FindEnd();

    protected abstract void Open();

    private void Show()
    {
        DateTime? end = FindEnd();
        DateTime now = GameState.Instance.TimeController.InterpolatedTime;
        Button.Node.Active = end > now;
        TimerRoot.Active = end < DateTime.MaxValue;
        if (end > now && TimerRoot.Active) TimerText.SetTimeLeft(TimeDelta.FromSpan(end.Value - now));
    }
}
