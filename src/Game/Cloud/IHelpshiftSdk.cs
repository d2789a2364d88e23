namespace Tillory.Core.Controller.Helpshift;

/// <summary>The support's own client on phones.</summary>
public interface IHelpshiftSdk
{
    /// <summary>As the support has it in its list.</summary>
    string StoreName { get; }

    /// <inheritdoc cref="StoreName"/>
    string SystemName { get; }

    void Install(string appId, string domainName, Dictionary<string, object> options);

    /// <param name="options">Among them what the support gets to know of the player.</param>
    void ShowFaqs(Dictionary<string, object> options);

    /// <inheritdoc cref="ShowFaqs"/>
    void ShowConversation(Dictionary<string, object> options);

    void Logout();
}
