using System.Xml;
using System.Xml.Linq;

namespace Tillory.Engine;

/// <summary>Where something stands in the text of a template, scene or data asset.</summary>
internal readonly record struct AuthoredPlace(string Asset, int Line)
{
    public AuthoredPlace(string asset, XObject item) : this(asset, ((IXmlLineInfo)item).LineNumber) { }

    /// <summary>Tells of something wrong here. What it concerns keeps its default; everything else works.</summary>
    /// <param name="name">The name that does not exist, if that is the fault.</param>
    /// <param name="rightNames">Those that do.</param>
    public void Tell(string text, string name = "", IEnumerable<string>? rightNames = null)
    {
        if (IAuthoringWatcher.Current is { } watcher) watcher.OnFault(this, text, name, rightNames ?? []);
        else Report.ErrorOnce($"{Asset}({Line}): {text}");
    }
}
