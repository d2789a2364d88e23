using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tillory.ContentBuilder;

/// <summary>Reads values of a rig file. What is wrong with them is reported with its line, and a harmless value takes its place.</summary>
public sealed class RigFile(string file, Problems problems)
{
    /// <summary>Something was reported as an error: what was read has harmless values in its place.</summary>
    public bool IsFaulty { get; private set; }

    /// <summary>None after reporting why this is no JSON.</summary>
    public JObject? Load()
    {
        try
        {
            return JObject.Parse(File.ReadAllText(file), new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
        }
        catch (JsonReaderException error)
        {
            problems.Add(file, error.LineNumber, error.Message);
            return null;
        }
    }

    public void Add(JToken place, string text)
    {
        IsFaulty = true;
        problems.Add(file, LineOf(place), text);
    }

    public void Warn(JToken place, string text) => problems.Warn(file, LineOf(place), text);

    /// <summary>The place of a name among the right ones; the first place after reporting an unknown name.</summary>
    public int IndexOf(JToken place, string kind, string name, IReadOnlyList<string> rightNames)
    {
        for (int i = 0; i < rightNames.Count; i++)
            if (rightNames[i] == name) return i;
        IsFaulty = true;
        problems.Unknown(file, LineOf(place), $"there is no {kind} \"{name}\"", name, rightNames);
        return 0;
    }

    /// <summary>The fields of an object; those that do not belong there are reported.</summary>
    public JObject Fields(JToken? token, params string[] rightNames)
    {
        JObject fields = Object(token);
        foreach (JProperty field in fields.Properties()) IndexOf(field, "field", field.Name, rightNames);
        return fields;
    }

    /// <summary>An object whose fields have names of the figure's own; empty when it is not there.</summary>
    public JObject Object(JToken? token)
    {
        if (token is JObject fields) return fields;
        if (token != null) Add(token, "here belongs { … }");
        return [];
    }

    public IEnumerable<JToken> List(JToken? token)
    {
        if (token is JArray list) return list;
        if (token != null) Add(token, "here belongs [ … ]");
        return [];
    }

    public string Text(JObject owner, string field, string? otherwise = null)
    {
        if (owner[field] is JValue { Value: string text }) return text;
        if (owner[field] != null || otherwise == null) Add(owner[field] ?? owner, $"\"{field}\" must be a text");
        return otherwise ?? "";
    }

    /// <summary>So many numbers from a list, from its given place on; no numbers (NaN) after reporting that they are not there.</summary>
    public float[] Numbers(JToken? token, int count, JToken owner, int from = 0)
    {
        float[] numbers = [.. (token as JArray ?? []).Skip(from)
            .Where(item => item.Type is JTokenType.Integer or JTokenType.Float)
            .Select(item => item.Value<float>())];
        if (numbers.Length == count && ((JArray)token!).Count == from + count) return numbers;
        Add(token ?? owner, $"here {(count == 1 ? "belongs one number" : $"belong {count} numbers")}");
        return [.. Enumerable.Repeat(float.NaN, count)];
    }

    public float Number(JToken? token, float otherwise)
    {
        if (token?.Type is JTokenType.Integer or JTokenType.Float) return token.Value<float>();
        if (token != null) Add(token, "here belongs a number");
        return otherwise;
    }

    private static int LineOf(IJsonLineInfo place) => place.LineNumber;
}
