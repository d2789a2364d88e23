namespace Tillory.Engine;

/// <summary>Opens pages outside the game. Links may come from anywhere, so nothing that could start a program or open a file is let through.</summary>
public static class Links
{
    /// <summary>How the machine opens a link. Without a window there is nobody to show it to.</summary>
    public static Action<Uri>? Opener { get; set; }

    /// <summary>Opens a web page. False for anything but a full http or https address.</summary>
    public static bool OpenPage(string address) => Open(address, Uri.UriSchemeHttp, Uri.UriSchemeHttps);

    /// <summary>Opens a letter that the player may write.</summary>
    public static bool OpenMail(string to, string subject) => Open($"mailto:{to}?subject={Uri.EscapeDataString(subject)}", Uri.UriSchemeMailto);

    /// <summary>An address as a log may have it. What stands behind the question mark may say who asks.</summary>
    public static string WithoutQuery(string address) => address.Split('?')[0];

    private static bool Open(string address, params ReadOnlySpan<string> schemes)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) || !schemes.Contains(uri.Scheme))
        {
            EngineConsole.WriteError($"\"{WithoutQuery(address)}\" is not opened: it is no {string.Join(" or ", schemes!)} address.");
            return false;
        }
        try
        {
            Opener?.Invoke(uri);
            return Opener != null;
        }
        catch (Exception exception)
        {
            EngineConsole.WriteException(exception);
            return false;
        }
    }
}
