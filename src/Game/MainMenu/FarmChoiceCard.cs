namespace Tillory.MainMenu;

/// <summary>A farm among two: where it is, how far, how rich, and how much was built there.</summary>
public sealed class FarmChoiceCard : WindowPart
{
    public required LocaleTextDynamic NameText { get; init; }
    public required LocaleTextDynamic LevelText { get; init; }
    public required Label SoftText { get; init; }
    public required LocaleTextDynamic BuiltText { get; init; }
    public required Button KeepButton { get; init; }
    public required LocaleTextDynamic KeepText { get; init; }

    /// <param name="texts">Begin the ids of its texts.</param>
    public void Show(FarmGlance farm, string texts)
    {
        NameText.SetText(texts + ".Name");
        LevelText.SetTextFormat("MainMenu.FarmChoiceWindow.Level", farm.Level);
        SoftText.Text = SoftCurrencyUtils.GetPrettyString(farm.Soft);
        BuiltText.SetTextFormat("MainMenu.FarmChoiceWindow.Built", farm.Built);
        KeepText.SetText(texts + ".Keep");
    }
}
