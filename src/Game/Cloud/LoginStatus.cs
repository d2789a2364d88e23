namespace Tillory.Core.Controller;

public enum LoginStatus
{
    None,

    /// <summary>The player is asked by the network of the account.</summary>
    AdapterLogin,

    /// <summary>The backend is asked.</summary>
    ConnectorLogin,
}
