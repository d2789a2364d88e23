namespace Tillory.Core.Controller;

public enum LoginResultState
{
    Success,
    Cancelled,
    Error,
}
