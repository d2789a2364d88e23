namespace QN.Utils;

/// <summary>Calls what may fail and turns the error into a result. With a method name the error is logged too.</summary>
public static class SafeCallWrapper
{
    public static EmptyResult Call(Action action, string? methodName = null)
    {
        try
        {
            action();
            return EmptyResult.Ok();
        }
        catch (Exception exception)
        {
            return EmptyResult.Of(Report(exception, methodName));
        }
    }

    public static Result<T> Call<T>(Func<T> function, string? methodName = null)
    {
        try
        {
            return Result<T>.Of(function());
        }
        catch (Exception exception)
        {
            return Result<T>.Of(Report(exception, methodName));
        }
    }

    private static Exception Report(Exception exception, string? methodName)
    {
        if (!string.IsNullOrEmpty(methodName)) Log.TraceException(new InvocationException(methodName, exception));
        return exception;
    }
}
