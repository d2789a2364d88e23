using System.Buffers;

namespace QN.Utils.Encoding;

/// <summary>UTF-8 and Base64, the two forms in which documents are stored.</summary>
public static class EncodingUtils
{
    private static readonly SearchValues<char> Base64Chars =
        SearchValues.Create("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/");

    public static byte[] StringToBytes(string text) => System.Text.Encoding.UTF8.GetBytes(text);

    public static string StringFromBytes(byte[] bytes) => System.Text.Encoding.UTF8.GetString(bytes);

    public static string StringToBase64(string text) => Convert.ToBase64String(StringToBytes(text));

    public static EncodingResult TryToDecodeStringFromBase64(string base64)
    {
        try
        {
            return EncodingResult.Encoded(StringFromBytes(Convert.FromBase64String(base64)));
        }
        catch (Exception exception) when (exception is FormatException or ArgumentNullException)
        {
            return EncodingResult.Failed(exception);
        }
    }

    /// <summary>Where a Base64 text is damaged: the first character that cannot stand there, -1 when there is none, 0 for an empty text.</summary>
    public static int GetInvalidBase64CharIndex(string? value)
    {
        if (string.IsNullOrEmpty(value)) return 0;
        int length = value.Length;
        for (int padding = 0; padding < 2; padding++)
        {
            if (value[length - 1] == '=') length--;
            if (length == 0) return 0;
        }
        return value.AsSpan(0, length).IndexOfAnyExcept(Base64Chars);
    }

    public static bool IsValidBase64Char(char c) => Base64Chars.Contains(c);
}
