namespace Tillory.Engine;

/// <summary>Children in a line; see <see cref="HorizontalLayout"/> and <see cref="VerticalLayout"/>.</summary>
public abstract class RowLayout : LayoutGroup
{
    public float Spacing { get; set; }

    /// <summary>Children get the width they prefer, and more or less of it as the room demands; else they keep their own.</summary>
    public bool SetsWidth { get; set; }

    public bool SetsHeight { get; set; }

    /// <summary>Children that are set share all the room there is, also those that ask for none of it.</summary>
    public bool Expands { get; set; }

    /// <summary>The last child comes first.</summary>
    public bool Reversed { get; set; }
}
