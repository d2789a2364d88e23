namespace QN.Core.ConfigSerializer.Data;

/// <summary>
/// A value, a record or a collection as a tree that an editor can show and change without knowing the classes:
/// names, types, texts, and notes on what may be entered.
/// </summary>
public sealed record ObjectState
{
    /// <summary>The property's name in the file, an item's place, or "key" and "value".</summary>
    public string Id { get; init; } = "";

    public ObjectMode Mode { get; init; }

    /// <summary>The full name of the value's type.</summary>
    public string Type { get; init; } = "";

    public string Format { get; init; } = "";

    public string? Value { get; init; }

    /// <summary>The properties of a record.</summary>
    public IReadOnlyList<ObjectState> Props { get; init; } = [];

    /// <summary>The items of an array, the entries of a dictionary.</summary>
    public IReadOnlyList<ObjectState> Items { get; init; } = [];

    public string ElementType { get; init; } = "";
    public string DKeyType { get; init; } = "";
    public string DValueType { get; init; } = "";
    public ObjectState? DKey { get; init; }
    public ObjectState? DValue { get; init; }

    public string? CustomValueFormat { get; init; }
    public string? ElementCustomValueFormat { get; init; }
    public string? DKeyCustomValueFormat { get; init; }
    public string? DValueCustomValueFormat { get; init; }
    public float MinValue { get; init; } = float.NaN;
    public float MaxValue { get; init; } = float.NaN;
    public float DefaultValue { get; init; } = float.NaN;
    public bool AllowCustomValues { get; init; }

    /// <summary>Lays an edited tree over the tree it was made from. Properties that the edited one lacks stay; items that it lacks are gone.</summary>
    public static ObjectState? Override(ObjectState? original, ObjectState? updated) => updated?.Mode switch
    {
        null => original,
        ObjectMode.Simple => updated,
        ObjectMode.Complex => updated with { Props = OverrideEach(original?.Props, Merge(original?.Props, updated.Props)) },
        ObjectMode.Array or ObjectMode.Dictionary => updated with { Items = OverrideEach(original?.Items, updated.Items) },
        ObjectMode.DictionaryEntry => updated with { DKey = Override(original?.DKey, updated.DKey), DValue = Override(original?.DValue, updated.DValue) },
        _ => throw new InvalidOperationException($"Unsupported mode: {updated.Mode}"),
    };

    /// <summary>The updated properties, then those of the original that are not among them.</summary>
    public static IReadOnlyList<ObjectState> Merge(IReadOnlyList<ObjectState>? original, IReadOnlyList<ObjectState> updated) =>
        [.. updated, .. (original ?? []).ExceptBy(updated.Select(state => state.Id), state => state.Id)];

    public override string ToString() => Mode switch
    {
        ObjectMode.Complex => $"'{Id}' = ... [{Type}]",
        ObjectMode.Array => $"'{Id}' = ... [Array<{ElementType}>, {Type}]",
        ObjectMode.Dictionary => $"'{Id}' = ... [Dictionary<{DKeyType}, {DValueType}>, {Type}]",
        ObjectMode.DictionaryEntry => $"{DKey} => {DValue}",
        _ => $"'{Id}' = '{Value}' [{Type}]",
    };

    private static IReadOnlyList<ObjectState> OverrideEach(IReadOnlyList<ObjectState>? original, IReadOnlyList<ObjectState> updated) =>
        [.. updated.Select(state => Override(original?.FirstOrDefault(candidate => candidate.Id == state.Id), state)!)];
}
