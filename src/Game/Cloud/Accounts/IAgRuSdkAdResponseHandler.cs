namespace Tillory.Core.Controller;

/// <summary>Hears how the portal's ad went.</summary>
public interface IAgRuSdkAdResponseHandler
{
    /// <param name="rawResult">JSON: which campaign was shown, and whether the player has earned a reward.</param>
    void OnAdShowComplete(string rawResult);

    void OnAdShowError(string error);
}
