namespace Tillory.Engine;

/// <summary>Decides what is drawn first.</summary>
internal readonly record struct DrawKey(int Layer, int Order, float Nearness, int Age) : IComparable<DrawKey>
{
    public int CompareTo(DrawKey other)
    {
        if (Layer != other.Layer) return Layer.CompareTo(other.Layer);
        if (Order != other.Order) return Order.CompareTo(other.Order);
        if (Nearness != other.Nearness) return Nearness.CompareTo(other.Nearness);
        return Age.CompareTo(other.Age);
    }
}
