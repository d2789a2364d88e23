namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>A short remark above what it is about. The next press, wherever it is, puts it away.</summary>
public sealed class WindowTooltip : GameComponent, IUpdate
{
    private Motion? _hide;
    private int _shownIn;

    public required Label Text { get; init; }

    public void Init(LevelTarget target, LocaleController locale) => Text.Text = locale.Trans("Common.WindowTooltips.LevelTarget." + target.ConvertToString());

    public void Init(LevelType type, LocaleController locale) => Text.Text = locale.Trans("Common.WindowTooltips.LevelType." + type.ConvertToString());

    public void Init(LevelLimitType limit, LocaleController locale) => Text.Text = locale.Trans("Common.WindowTooltips.LevelLimit." + limit.ConvertToString());

    public void Show()
    {
        _hide?.Kill();
        _shownIn = Time.Frame;
        Node.Active = true;
    }

    /// <summary>It also goes by itself.</summary>
    public void Show(float seconds)
    {
        Show();
        _hide = Motion.Sequence(this).Wait(seconds).OnDone(Hide);
    }

    public void Hide()
    {
        _hide?.Kill();
        Node.Active = false;
    }

    /// <summary>The press that called it does not count.</summary>
    public void Update()
    {
        if (Pointer.WasPressed() && Time.Frame != _shownIn) Hide();
    }
}
