/*
 * Turns a configured text into a grid cell once parsing has filled the raw field; text without
 * exactly two integers around one comma is logged and leaves the cell empty.
 */
using System.Globalization;

namespace Tillory.Core.Config;

/// <summary>A cell of the town, written "3, -4".</summary>
public sealed class MetaCoords : IParseableConfig
{
    [ConfigValue("value"), CustomValue("Cell")] public string ValueRaw { get; private set; } = "";

    /// <summary><see cref="GridCoords.Empty"/> when the text is not a cell.</summary>
    public GridCoords Value { get; private set; } = GridCoords.Empty;

    private void OnAfterParsing()
    {
        if (ValueRaw.Length == 0) Log.TraceException(new FormatException("Coords value is null or empty"));
        else if (ValueRaw.Split(',') is [var x, var y] && TryParse(x, out int column) && TryParse(y, out int row)) Value = new GridCoords(column, row);
        else Log.TraceException(new FormatException($"Coords value has invalid format '{ValueRaw}'"));
    }

    /// <summary>
    /// Allows spaces around the number and a leading sign, so the " -4" of "3, -4" gives -4.
    /// </summary>
    private static bool TryParse(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
