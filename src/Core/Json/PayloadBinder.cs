using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace QN.Utils.Serializers;

/// <summary>Resolves type names in JSON among the program's own payload classes and nowhere else, whatever a server sends.</summary>
internal sealed class PayloadBinder : DefaultSerializationBinder
{
    private readonly Lazy<Dictionary<string, Type>> _payloads = new(FindPayloads);

    public override Type BindToType(string? assemblyName, string typeName) =>
        _payloads.Value.TryGetValue(typeName, out Type? type)
            ? type
            : throw new JsonSerializationException($"JSON names the type '{typeName}', which is no payload of this program.");

    private static Dictionary<string, Type> FindPayloads() =>
        TypeProvider.LookupTypes(type => type is { IsAbstract: false, IsGenericTypeDefinition: false } && type.IsAssignableTo(typeof(IJsonPayload)))
            .DistinctBy(type => type.FullName)
            .ToDictionary(type => type.FullName!);
}
