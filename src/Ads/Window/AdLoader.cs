namespace Quarnel.AdCommon;

/// <summary>Says that the ad is on its way.</summary>
public sealed class AdLoader : Component
{
    public required Label LoadingText { get; init; }

    public void Show(LocalizationManager localization)
    {
        LoadingText.Text = localization.GetLocalizedValueByKey(LocaleKeys.Loading);
        Node.Active = true;
    }

    public void Hide() => Node.Active = false;
}
