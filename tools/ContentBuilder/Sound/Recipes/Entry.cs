/*
 * Reads a JSON recipe into a tree of entries that remember their file and line, and hands out
 * their values as text, numbers, pairs or choices. Load builds the whole tree through the
 * recursive constructor. Readers then ask for fields by name, and each lookup is noted in the
 * entry it was made on. RefuseOthers compares the fields with those notes, so it must come after
 * the last lookup. Failures surface as RecipeError, which carries the place.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Tillory.ContentBuilder.Sound;

/// <summary>One value of a recipe. It knows its file and line, so that every complaint can name the place.</summary>
public sealed class Entry
{
    private readonly int _line;
    private readonly string _text = "";
    private readonly List<Entry>? _items;
    private readonly Dictionary<string, Entry> _fields = [];
    /// <summary>
    /// Names looked up so far, whether present or not. "about" is in from the start, so a recipe
    /// may hold it without anyone reading it.
    /// </summary>
    private readonly HashSet<string> _asked = ["about"];

    /// <summary>
    /// Expects the reader on the first token of the value and leaves it on the last, so the
    /// caller's next Read moves on to what follows.
    /// </summary>
    private Entry(string file, byte[] json, ref Utf8JsonReader reader)
    {
        File = file;
        _line = json.AsSpan(0, (int)reader.TokenStartIndex).Count((byte)'\n') + 1;
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    string name = reader.GetString()!;
                    reader.Read();
                    var field = new Entry(file, json, ref reader);
                    if (!_fields.TryAdd(name, field)) throw field.Error($"\"{name}\" stands here twice");
                }
                break;
            case JsonTokenType.StartArray:
                _items = [];
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) _items.Add(new Entry(file, json, ref reader));
                break;
            case JsonTokenType.String:
                _text = reader.GetString()!;
                break;
            default:
                // Numbers, true, false and null keep their raw spelling, so 3 and "3" read alike.
                _text = Encoding.UTF8.GetString(reader.ValueSpan);
                break;
        }
    }

    public string File { get; }
    /// <summary>
    /// Going through Fields marks nothing as asked, which suits entries whose field names are free,
    /// such as the tracks of a piece.
    /// </summary>
    public IReadOnlyDictionary<string, Entry> Fields => _fields;
    public string[] Words => _text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public static Entry Load(string file)
    {
        try
        {
            // Decoding to text and encoding again drops a byte order mark, which the JSON reader
            // would reject.
            byte[] json = Encoding.UTF8.GetBytes(System.IO.File.ReadAllText(file));
            var reader = new Utf8JsonReader(json);
            reader.Read();
            var root = new Entry(file, json, ref reader);
            // Nothing may follow the root; this read makes the reader throw if something does.
            reader.Read();
            return root;
        }
        catch (JsonException e)
        {
            // LineNumber counts from 0, hence the 1; the message is cut before its own position,
            // which the error already carries.
            throw new RecipeError(file, (int)(e.LineNumber ?? 0) + 1, $"this is not JSON: {e.Message.Split(" LineNumber")[0]}");
        }
        catch (IOException e)
        {
            throw new RecipeError(file, 0, $"this file cannot be read: {e.Message}");
        }
    }

    public Entry? Find(string name)
    {
        _asked.Add(name);
        return _fields.GetValueOrDefault(name);
    }

    public Entry Get(string name) => Find(name) ?? throw Error($"\"{name}\" is missing");

    /// <summary>The entries of a list; a single value counts as a list of one, a missing one as an empty list.</summary>
    public IReadOnlyList<Entry> List(string name) => Find(name) is not { } entry ? [] : entry._items ?? [entry];

    /// <summary>
    /// An object or a list has empty text, so the fallback serves only a missing field.
    /// </summary>
    public string Text(string name, string fallback = "") => Find(name)?._text ?? fallback;
    public bool Flag(string name) => Text(name) == "true";

    public double Number(string name, double fallback, double least = double.MinValue, double most = double.MaxValue)
    {
        // The fallback is returned as it is, without being held to the limits.
        if (Find(name) is not { } entry) return fallback;
        double number = entry.ToNumber(entry._text);
        if (number < least) throw entry.Error($"\"{name}\" must be at least {least}");
        return number <= most ? number : throw entry.Error($"\"{name}\" must be at most {most}");
    }

    /// <summary>Two numbers in one text, or nothing when the field is missing.</summary>
    public (double First, double Second)? Pair(string name, string meaning)
    {
        if (Find(name) is not { } entry) return null;
        return entry.Words is [var first, var second]
            ? (entry.ToNumber(first), entry.ToNumber(second))
            : throw entry.Error($"\"{name}\" needs two numbers: {meaning}");
    }

    /// <summary>
    /// The invariant culture makes "0.5" mean the same on every machine; infinity and NaN are
    /// refused although they parse.
    /// </summary>
    public double ToNumber(string word, string kind = "number") =>
        double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) && double.IsFinite(number)
            ? number
            : throw Error($"\"{word}\" is not a {kind}");

    public T Choose<T>(string word, IReadOnlyDictionary<string, T> choices, string kind) =>
        choices.TryGetValue(word, out T? choice) ? choice : throw Error($"there is no {kind} \"{word}\"{Nearest(word, choices.Keys)}");

    /// <summary>Call when everything known has been read: what is left over is a mistake.</summary>
    public void RefuseOthers()
    {
        // Checks one level only: a nested entry keeps its own list of asked names and needs its
        // own call.
        foreach ((string name, Entry entry) in _fields)
            if (!_asked.Contains(name)) throw entry.Error($"\"{name}\" means nothing here{Nearest(name, _asked)}");
    }

    public RecipeError Error(string message) => new(File, _line, message);

    /// <summary>
    /// Offers the closest name if there is one, otherwise lists all the choices.
    /// </summary>
    private static string Nearest(string word, IEnumerable<string> choices) =>
        NearestName.Of(word, choices) is { } near ? $"; did you mean \"{near}\"?" : $"; known are: {string.Join(", ", choices)}";
}
