namespace Tillory.Ui;

public enum ForceUpdateReason
{
    DeprecatedClientVersion,

    /// <summary>The saved game is of a newer client.</summary>
    SaveFromFuture,
}
