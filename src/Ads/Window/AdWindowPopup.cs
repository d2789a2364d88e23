namespace Quarnel.AdCommon;

/// <summary>Slides in after a while and says what the ad is for.</summary>
public sealed class AdWindowPopup : Component
{
    /// <summary>There is no room for more. Others write these texts.</summary>
    private const int LongestTitle = 50, LongestDescription = 110;

    public required Button PopupButton { get; init; }
    public required Image GameIcon { get; init; }
    public required Label GameTittleText { get; init; }
    public required Label GameDescriptionText { get; init; }
    public required Label CallToActionButtonText { get; init; }
    public DefaultPopupAnimation? AdPopupAnimation { get; init; }

    public bool IsShowing => Node.Active;

    /// <param name="hasPage">There is a page to go to. Without one nothing offers it.</param>
    public void Init(LocalizationManager localization, AppMetadata app, bool hasPage)
    {
        Node.Active = false;
        GameIcon.Sprite = app.AppIcon;
        GameIcon.Node.Active = app.AppIcon != null;
        GameTittleText.Text = Shorten(localization.Translate(app.AppTitle), LongestTitle);
        GameDescriptionText.Text = Shorten(localization.Translate(app.AppDescription), LongestDescription);
        CallToActionButtonText.Text = localization.GetLocalizedValueByKey(LocaleKeys.CallToAction);
        PopupButton.Node.Active = hasPage;
    }

    public void Show()
    {
        Node.Active = true;
        AdPopupAnimation?.Show();
    }

    public void Hide()
    {
        if (IsShowing && AdPopupAnimation is { } animation) animation.Hide(() => Node.Active = false);
        else Node.Active = false;
    }

    private static string Shorten(string text, int length) => text.Length > length ? text[..length].TrimEnd() + "…" : text;
}
