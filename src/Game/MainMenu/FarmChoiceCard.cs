namespace Tillory.MainMenu;

/// <summary>A farm among two: where it is, how far, and how rich.</summary>
public sealed class FarmChoiceCard : WindowPart
{
    public required LocaleTextDynamic NameText { get; init; }
    public required LocaleTextDynamic LevelText { get; init; }
    public required Label SoftText { get; init; }
    public required Button KeepButton { get; init; }
    public required LocaleTextDynamic KeepText { get; init; }

    /// <param name="texts">Begin the ids of its texts.</param>
    public void Show(FarmGlance farm, string texts)
    {
        NameText.SetText(texts + ".Name");
        LevelText.SetTextFormat("MainMenu.FarmChoiceWindow.Level", farm.Level);
        SoftText.Text = SoftCurrencyUtils.GetPrettyString(farm.Soft);
        KeepText.SetText(texts + ".Keep");
    }
}
