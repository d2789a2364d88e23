namespace Tillory.MainMenu;

/// <summary>
/// Shows two farms side by side. Either another machine's has taken the place of the one that was here, which can be taken back; or a key has brought
/// another farm along, and the player says which one stays.
/// </summary>
[WindowContent(WindowContentType.MainMenu)]
public sealed class FarmChoiceWindow : BaseWindow
{
    private const string Texts = "MainMenu.FarmChoiceWindow.";

    private FarmChoice _choice = null!;

    /// <summary>Null until the player has said it. Whoever leaves without an answer is asked again.</summary>
    private bool? _isHereKept;

    public required LocaleTextDynamic TitleText { get; init; }
    public required LocaleTextDynamic MessageText { get; init; }
    public required FarmChoiceCard Here { get; init; }
    public required FarmChoiceCard Other { get; init; }

    /// <summary>The other one was here until now.</summary>
    public void Tell(FarmChoice choice) => Show(choice, "Replaced.");

    /// <summary>The other one lies in the cloud.</summary>
    public void Ask(FarmChoice choice) => Show(choice, "Met.");

    public override void Deinit()
    {
        bool? answer = _isHereKept;
        _isHereKept = null;
        if (answer is { } isHereKept) _choice.Keep(isHereKept);
    }

    private void Show(FarmChoice choice, string kind)
    {
        _choice = choice;
        TitleText.SetText(Texts + kind + "Title");
        MessageText.SetText(Texts + kind + "Message");
        Here.Show(choice.Here, Texts + kind + "Here");
        Other.Show(choice.Other, Texts + kind + "Other");
        Listen(Here.KeepButton, () => Keep(true));
        Listen(Other.KeepButton, () => Keep(false));
        Controller.Show();
    }

    private void Keep(bool isHere)
    {
        _isHereKept = isHere;
        OnHide();
    }
}
