namespace QN.Utils;

/// <summary>The application's folders as Android names them, for error reports. No other system has them.</summary>
public static class AndroidFsWrapper
{
    public static string GetFilesDir() => "";

    public static string GetExternalFilesDir() => "";
}
