/*
 * Subscribes to the notifier on creation and raises the count in the label when the watched object
 * turns active; turning inactive changes nothing.
 */
using System.Globalization;

namespace Tillory.Gallery;

/// <summary>Counts how often something has appeared.</summary>
public sealed class ComingsCounter : Component
{
    private int _times;

    public required ActiveSelfNotifier Watched { get; set; }
    public required Label Count { get; set; }

    protected override void OnCreated() => Watched.OnActiveChanged.Subscribe(this, isActive =>
    {
        if (isActive) Count.Text = (++_times).ToString(CultureInfo.InvariantCulture);
    });
}
