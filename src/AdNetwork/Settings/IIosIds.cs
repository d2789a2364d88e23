namespace Quarnel.VentrixAdNetwork;

/// <summary>What an iOS phone knows of its owner.</summary>
public interface IIosIds
{
    /// <param name="callback">Gets the id, whether the owner lets it be used, and an error's text or nothing.</param>
    void RequestAdvertisingIdentifier(Action<string, bool, string> callback);
}
