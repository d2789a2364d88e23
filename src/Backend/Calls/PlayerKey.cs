using System.Security.Cryptography;

namespace QN.Backend;

/// <summary>
/// The line of chance that makes this folder's player. Copied to another machine, it brings the farm along. Only its owner may read the file.
/// </summary>
public sealed class PlayerKey(string folder)
{
    private const int Length = 32;
    private const UnixFileMode OnlyOwner = UnixFileMode.UserRead | UnixFileMode.UserWrite;
    private const string LostPlayerKey = "backend_lost_player";

    private string _value = "";
    private bool _isRead;

    public string Path => System.IO.Path.Combine(folder, "player.key");

    /// <summary>Empty when there is none.</summary>
    public string Value
    {
        get
        {
            if (!_isRead) SafeCallWrapper.Call(Read, nameof(PlayerKey));
            return _value;
        }
    }

    public static PlayerKey OfThisFolder => new(AppPaths.Data);

    /// <summary>Who the player was when the key was found damaged. Null again when the player has been told.</summary>
    public static string? LostPlayer
    {
        get => Store.HasKey(LostPlayerKey) ? Store.GetString(LostPlayerKey) : null;
        set
        {
            if (value == null) Store.DeleteKey(LostPlayerKey);
            else Store.SetString(LostPlayerKey, value);
        }
    }

    private static IDeviceStorage Store => ProjectContextResolver.DeviceStorage;

    /// <summary>Nobody's yet.</summary>
    public static string Make() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(Length));

    /// <summary>The player may have put a key here since the last look. Where it cannot be read this throws, and the key stays.</summary>
    public string GetOrMake()
    {
        if (_value.Length == 0) Read();
        if (_value.Length == 0) Write(Make());
        return _value;
    }

    /// <summary>The folder may have been deleted while playing. A key that was taken away on purpose is forgotten, and stays away.</summary>
    public void Keep()
    {
        if (_value.Length > 0 && !File.Exists(Path)) Write(_value);
    }

    /// <summary>A server may refuse a player by mistake. Whoever gives the file its name back is the same one again.</summary>
    public void Forget()
    {
        if (File.Exists(Path)) SetAside("forgotten");
        _value = "";
        _isRead = true;
    }

    // A key that cannot be understood may still be mended by its owner, so it is not written over.
    private void Read()
    {
        _isRead = true;
        if (!File.Exists(Path)) return;
        HideFromOthers();
        string text = File.ReadAllText(Path).Trim();
        if (text.Length == 2 * Length && text.All(char.IsAsciiHexDigit))
        {
            _value = text.ToLowerInvariant();
            return;
        }
        string name = SetAside("damaged");
        Log.TraceError(LogTag.BrainCloud, $"player.key is damaged and now called {name}. Copy it here again from another machine to get its farm back.");
        LostPlayer = Store.GetString(BrainCloudWrapper.ProfileIdKey);
    }

    /// <summary>Under a name that is free: each key may be the only way back to a farm.</summary>
    /// <returns>The name.</returns>
    private string SetAside(string reason)
    {
        string name = $"player.key.{reason}";
        for (int number = 2; File.Exists(System.IO.Path.Combine(folder, name)); number++) name = $"player.key.{reason}{number}";
        File.Move(Path, System.IO.Path.Combine(folder, name));
        return name;
    }

    /// <summary>Whoever has copied the key here may have let everybody on this machine read it.</summary>
    private void HideFromOthers()
    {
        if (OperatingSystem.IsWindows()) return;
        try
        {
            File.SetUnixFileMode(Path, OnlyOwner);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.TraceWarning(LogTag.BrainCloud, $"Others on this machine may be able to read player.key, and to play as you: {error.Message}");
        }
    }

    private void Write(string value)
    {
        Directory.CreateDirectory(folder);
        string partial = Path + FileUtils.TemporarySuffix;
        File.Delete(partial);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OnlyOwner;
        using (var file = new StreamWriter(partial, options)) file.WriteLine(value);
        FileUtils.ReplaceOrMove(Path, partial, withBackup: false);
        _value = value;
    }
}
