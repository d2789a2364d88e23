namespace Tillory.Ui;

/// <summary>A bar that shows how far something is, and if there is a label also how much of how much.</summary>
public sealed class ProgressBar : GameComponent
{
    public required Slider Slider { get; init; }
    public Label? ProgressBarText { get; init; }

    /// <summary>From 0 to 1.</summary>
    public float Progress
    {
        get;
        set => Slider.Share = field = Math.Clamp(value, 0, 1);
    }

    /// <param name="text">May hold a "{0}" for the two numbers.</param>
    public void Setup(float progress, float total, string text = "{0}")
    {
        Progress = total > 0 ? progress / total : 1;
        if (ProgressBarText is { } label) label.Text = string.Format(System.Globalization.CultureInfo.InvariantCulture, text, $"{(int)progress}/{(int)total}");
    }
}
