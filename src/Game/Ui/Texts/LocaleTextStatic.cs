namespace Tillory.Ui;

/// <summary>A label whose text is always the same.</summary>
public sealed class LocaleTextStatic : BaseLocaleText
{
    [TextId] public string Id { get; init; } = "";

    public override void UpdateText() => TextComponent.Text = Locale.Trans(Id);
}
