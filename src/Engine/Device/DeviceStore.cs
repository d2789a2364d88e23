using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tillory.Engine;

/// <summary>
/// Small settings of this device, kept by key in one file. A key holds one value: a text, a whole number or a fraction.
/// Every change is on disk before the call returns; a damaged file gives way to the one before it.
/// </summary>
public sealed class DeviceStore
{
    private static readonly JsonSerializerOptions Json = new()
    {
        WriteIndented = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    private static DeviceStore? _main;

    private readonly Lock _lock = new();
    private readonly string _path;
    private readonly Values _values;

    public DeviceStore(string path)
    {
        _path = path;
        _values = Read(path) ?? Read(Backup) ?? new Values([], [], []);
    }

    /// <summary>The store in the program's data folder.</summary>
    public static DeviceStore Main
    {
        get
        {
            string path = Path.Combine(AppPaths.Data, "device.json");
            return _main?._path == path ? _main : _main = new DeviceStore(path);
        }
    }

    private string Backup => _path + ".bac";

    public string GetText(string key, string fallback = "") => Get(_values.Texts, key, fallback);

    public int GetInt(string key, int fallback = 0) => Get(_values.Ints, key, fallback);

    public float GetFloat(string key, float fallback = 0) => Get(_values.Floats, key, fallback);

    public void SetText(string key, string value) => Set(_values.Texts, key, value);

    public void SetInt(string key, int value) => Set(_values.Ints, key, value);

    public void SetFloat(string key, float value) => Set(_values.Floats, key, value);

    public bool Has(string key)
    {
        lock (_lock) return _values.Texts.ContainsKey(key) || _values.Ints.ContainsKey(key) || _values.Floats.ContainsKey(key);
    }

    public void Delete(string key)
    {
        lock (_lock)
        {
            if (Remove(key)) Save();
        }
    }

    public void DeleteAll()
    {
        lock (_lock)
        {
            _values.Texts.Clear();
            _values.Ints.Clear();
            _values.Floats.Clear();
            Save();
        }
    }

    private static Values? Read(string path)
    {
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<Values>(File.ReadAllText(path), Json) : null;
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineConsole.WriteError($"{path} cannot be read: {exception.Message}");
            return null;
        }
    }

    private T Get<T>(Dictionary<string, T> values, string key, T fallback)
    {
        lock (_lock) return values.GetValueOrDefault(key, fallback);
    }

    private void Set<T>(Dictionary<string, T> values, string key, T value)
    {
        lock (_lock)
        {
            if (values.TryGetValue(key, out T? old) && EqualityComparer<T>.Default.Equals(old, value)) return;
            Remove(key);
            values[key] = value;
            Save();
        }
    }

    private bool Remove(string key) => _values.Texts.Remove(key) | _values.Ints.Remove(key) | _values.Floats.Remove(key);

    // A full disk costs the setting, never the game: the value holds until the program ends.
    private void Save()
    {
        try
        {
            string temporary = _path + ".tmp";
            Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
            using (FileStream file = File.Create(temporary))
            {
                JsonSerializer.Serialize(file, _values, Json);
                file.Flush(flushToDisk: true);
            }
            if (File.Exists(_path)) File.Replace(temporary, _path, Backup);
            else File.Move(temporary, _path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineConsole.WriteError($"{_path} cannot be written: {exception.Message}");
        }
    }

    private sealed record Values(Dictionary<string, string> Texts, Dictionary<string, int> Ints, Dictionary<string, float> Floats);
}
