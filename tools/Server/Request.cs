using System.Text;

namespace Tillory.Server;

/// <param name="Path">Without the slash it begins with.</param>
/// <param name="Query">What stands behind the question mark, by name.</param>
/// <param name="Headers">By name, in letters of any size.</param>
public sealed record Request(string Method, string Path, IReadOnlyDictionary<string, string> Query, IReadOnlyDictionary<string, string> Headers, byte[] Body)
{
    public string Text => Encoding.UTF8.GetString(Body);
}
