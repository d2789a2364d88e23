namespace Tillory.Ui;

/// <summary>Pictures and texts of the interface that have one colour.</summary>
public sealed class GraphicsGroupColorControl : GameComponent, IAuthored
{
    /// <summary>All below this object unless some are named.</summary>
    public List<Graphic> Graphics { get; init; } = [];

    public Color Color
    {
        get;
        set
        {
            field = value;
            Graphics.ForEach(graphic => graphic.Color = value);
        }
    } = Color.White;

    public void OnAuthored()
    {
        if (Graphics.Count == 0) Node.GetAllBelow(Graphics, inactiveToo: true);
        Color = Color;
    }
}
