using System.Xml;
using System.Xml.Linq;

namespace Tillory.Engine;

/// <summary>Something wrong in the text of a template, scene or data asset. What it concerns keeps its default; everything else works.</summary>
/// <param name="Asset">The address of the asset.</param>
/// <param name="Name">The name that does not exist, if that is the fault.</param>
/// <param name="RightNames">Those that do.</param>
public sealed record TemplateFault(string Asset, int Line, string Text, string Name, IEnumerable<string> RightNames)
{
    /// <summary>Gets the faults in place of the report: for the content builder, which knows the files and proposes the nearest name.</summary>
    public static Action<TemplateFault>? Listener { get; set; }

    internal static void Tell(Place place, string text, string name = "", IEnumerable<string>? rightNames = null)
    {
        if (Listener is { } listener) listener(new TemplateFault(place.Asset, place.Line, text, name, rightNames ?? []));
        else Report.ErrorOnce($"{place.Asset}({place.Line}): {text}");
    }

    /// <summary>Where something stands in the text of an asset.</summary>
    internal readonly record struct Place(string Asset, int Line)
    {
        public Place(string asset, XObject item) : this(asset, ((IXmlLineInfo)item).LineNumber) { }
    }
}
