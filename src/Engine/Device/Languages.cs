using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tillory.Engine;

/// <summary>Finds out which language the machine speaks. The runtime cannot tell: the program runs in the invariant culture.</summary>
internal static partial class Languages
{
    private static readonly Dictionary<string, SystemLanguage> ByCode = new()
    {
        ["bg"] = SystemLanguage.Bulgarian,
        ["bs"] = SystemLanguage.SerboCroatian,
        ["cs"] = SystemLanguage.Czech,
        ["da"] = SystemLanguage.Danish,
        ["de"] = SystemLanguage.German,
        ["el"] = SystemLanguage.Greek,
        ["en"] = SystemLanguage.English,
        ["es"] = SystemLanguage.Spanish,
        ["fi"] = SystemLanguage.Finnish,
        ["fr"] = SystemLanguage.French,
        ["hr"] = SystemLanguage.SerboCroatian,
        ["hu"] = SystemLanguage.Hungarian,
        ["it"] = SystemLanguage.Italian,
        ["ja"] = SystemLanguage.Japanese,
        ["ko"] = SystemLanguage.Korean,
        ["nb"] = SystemLanguage.Norwegian,
        ["nl"] = SystemLanguage.Dutch,
        ["nn"] = SystemLanguage.Norwegian,
        ["no"] = SystemLanguage.Norwegian,
        ["pl"] = SystemLanguage.Polish,
        ["pt"] = SystemLanguage.Portuguese,
        ["ro"] = SystemLanguage.Romanian,
        ["ru"] = SystemLanguage.Russian,
        ["sr"] = SystemLanguage.SerboCroatian,
        ["sv"] = SystemLanguage.Swedish,
        ["tr"] = SystemLanguage.Turkish,
        ["uk"] = SystemLanguage.Ukrainian,
        ["vi"] = SystemLanguage.Vietnamese,
        ["zh"] = SystemLanguage.ChineseSimplified,
    };

    public static string CodeOf(SystemLanguage language) =>
        language == SystemLanguage.ChineseTraditional ? "zh" : ByCode.FirstOrDefault(entry => entry.Value == language).Key ?? "en";

    public static SystemLanguage FindOfSystem() => FromLocale(FindLocale());

    /// <summary>Reads "de-DE", "pt_BR.UTF-8" and the like.</summary>
    public static SystemLanguage FromLocale(string locale)
    {
        string[] parts = locale.Split('-', '_', '.', '@');
        if (parts[0] == "zh" && parts.Any(part => part is "Hant" or "TW" or "HK" or "MO")) return SystemLanguage.ChineseTraditional;
        return ByCode.GetValueOrDefault(parts[0], SystemLanguage.Unknown);
    }

    private static string FindLocale()
    {
        if (OperatingSystem.IsWindows()) return FindWindowsLocale();
        string[] variables = ["LC_ALL", "LC_MESSAGES", "LANG"];
        string? locale = variables.Select(Environment.GetEnvironmentVariable).FirstOrDefault(value => !string.IsNullOrEmpty(value));
        return locale ?? (OperatingSystem.IsMacOS() ? FindMacLocale() : "");
    }

    private static string FindWindowsLocale()
    {
        Span<char> name = stackalloc char[85];
        int length = GetUserDefaultLocaleName(ref MemoryMarshal.GetReference(name), name.Length);
        return new string(name[..Math.Max(0, length - 1)]);
    }

    // A program started from the desktop gets no language in its environment there.
    private static string FindMacLocale()
    {
        try
        {
            using Process? defaults = Process.Start(new ProcessStartInfo("/usr/bin/defaults", "read -g AppleLocale") { RedirectStandardOutput = true });
            return defaults?.StandardOutput.ReadToEnd().Trim() ?? "";
        }
        catch (System.ComponentModel.Win32Exception)
        {
            return "";
        }
    }

    [LibraryImport("kernel32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int GetUserDefaultLocaleName(ref char name, int length);
}
