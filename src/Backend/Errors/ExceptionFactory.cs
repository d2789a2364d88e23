namespace QN.Backend;

public static class ExceptionFactory
{
    public static BrainCloudException Create(string className, string methodName, int status, int code, string error) => code switch
    {
        ReasonCodes.PlayerSessionExpired => new SessionExpiredException(className, methodName, status, code, error),
        ReasonCodes.NoSession => new NoSessionException(className, methodName, status, code, error),
        ReasonCodes.EntityVersionMismatch => new EntityVersionMismatchException(className, methodName, status, code, error),
        ReasonCodes.PlayerSessionLoggedOut => new PlayerSessionLoggedOutException(className, methodName, status, code, error),
        ReasonCodes.NetworkErrorTimeout => new NetworkErrorTimeoutException(className, methodName, status, code, error),
        ReasonCodes.ClientDisabled => new ClientDisabledException(className, methodName, status, code, error),
        _ => new BrainCloudException(className, methodName, status, code, error),
    };
}
