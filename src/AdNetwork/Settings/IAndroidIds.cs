namespace Quarnel.VentrixAdNetwork;

/// <summary>What an Android phone knows of its owner.</summary>
public interface IAndroidIds
{
    /// <summary>Asks the services that most stores' phones have. Throws on a phone without them.</summary>
    string GetAdvertisingIdInfoId();

    /// <summary>One of the phone's protected settings.</summary>
    int GetSecureInt(string name);

    /// <inheritdoc cref="GetSecureInt"/>
    string GetSecureString(string name);
}
