/*
 * Draws its controls anew with each call of DrawGui: the current values go in, and what a control
 * returns is stored for the next call. The fields therefore hold all that the page remembers.
 */
namespace Tillory.Gallery;

/// <summary>A page of plain controls, drawn by calling them.</summary>
public sealed class DebugPageShow : Component, IDrawGui
{
    private static readonly string[] Farms = ["America", "Sunny", "Animal", "Greece", "Lakehouse", "Summit"];

    private readonly GuiScroll _scroll = new();
    private int _farm, _coins;
    private string _name = "Robin";

    public void DrawGui()
    {
        using (Gui.BeginArea(new Rect(40, 120, 560, 520)))
        {
            Gui.Label(new Rect(0, 0, 560, 40), "<b>A farm for every day</b>");
            _farm = Gui.SelectionGrid(new Rect(0, 50, 560, 120), _farm, Farms, 3);
            _name = Gui.TextField(new Rect(0, 190, 360, 50), _name);
            // This comes before the label below, so the new coin is counted in the same drawing.
            if (Gui.Button(new Rect(380, 190, 180, 50), "Give a coin")) _coins++;
            Gui.Label(new Rect(0, 260, 560, 80), $"{_name} cooks in {Farms[_farm]}\nand has {_coins} coins.");
        }
        // Level i gives i coins, so clicking "Level 3" and "Level 30" adds 33. They show in the
        // next drawing, as the label is already drawn.
        using (Gui.BeginScroll(new Rect(640, 120, 500, 480), _scroll))
            for (int i = 1; i <= 30; i++)
                if (Gui.Button(Gui.Reserve(460, 44), $"Level {i}")) _coins += i;
    }
}
