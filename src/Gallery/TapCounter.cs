/*
 * Counts the clicks on its node, writes the number into a label and punches the node's scale; the
 * count starts at zero with each new component.
 */
using System.Globalization;
using System.Numerics;

namespace Tillory.Gallery;

/// <summary>Hops when it is tapped, and counts.</summary>
public sealed class TapCounter : Component, IClicked
{
    private int _taps;

    public required Label Count { get; set; }

    public void OnClicked(Touch touch)
    {
        Count.Text = (++_taps).ToString(CultureInfo.InvariantCulture);
        Node.PunchScale(new Vector2(.15f), .4f);
    }
}
