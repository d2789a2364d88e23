namespace Tillory.Ui;

/// <summary>Tells the player something that one button answers.</summary>
[WindowContent(WindowContentType.Common)]
public sealed class InformationWindow : BaseWindow
{
    private const string DefaultContinueButtonTextId = "Common.Continue";

    public required LocaleTextDynamic TitleText { get; init; }
    public required LocaleTextDynamic MessageText { get; init; }
    public required LocaleTextDynamic ContinueButtonText { get; init; }
    public required Button ContinueButton { get; init; }

    /// <param name="continueButtonTextId">Empty for the usual word.</param>
    /// <param name="messageArguments">Take the places that the message has for them.</param>
    public void Init(string titleTextId, string messageTextId, string continueButtonTextId, params object?[] messageArguments)
    {
        TitleText.SetText(titleTextId);
        MessageText.SetTextFormat(messageTextId, messageArguments);
        ContinueButtonText.SetText(continueButtonTextId.Length > 0 ? continueButtonTextId : DefaultContinueButtonTextId);
        Listen(ContinueButton, OnHide);
        Controller.Show();
    }
}
