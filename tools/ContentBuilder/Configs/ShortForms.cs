/*
 * Rewrites a config's XML tree in place: attributes that stand for child elements become those
 * elements, and levels written as plain text become full level elements. Expand starts at the root
 * with the type known for the config's class and goes down record by record, led by the members of
 * each type. Make, MakeRecord and MakeEntries build the new elements from an attribute's text, and
 * faults in that text go to the shared problems.
 */
using System.Xml.Linq;

namespace Tillory.ContentBuilder.Configs;

/// <summary>
/// Puts whole elements in the place of the short forms in which a config may be written; assets/configs/README.md shows them.
/// </summary>
internal sealed class ShortForms(ConfigFile file, Problems problems)
{
    private bool _isAny;

    /// <summary>False when there were none.</summary>
    public bool Expand()
    {
        if (ConfigChecker.Types.TryGetValue(file.Class, out Type? type)) Expand(file.Root, type);
        return _isAny;
    }

    private void Expand(XElement record, Type type)
    {
        ConfigMember[] members = [.. ConfigMember.Of(type).Where(static member => !member.IsAttribute)];
        // Goes through a copy, since attributes are removed on the way.
        foreach (XAttribute attribute in record.Attributes().ToArray())
        {
            int place = Array.FindIndex(members, member => member.Element == attribute.Name);
            // An attribute that the type itself declares is an ordinary value, even if an element
            // shares its name.
            if (place < 0 || ConfigMember.Of(type).Any(member => member.IsAttribute && member.Name == attribute.Name)) continue;
            XElement[] made = [.. Make(members[place], attribute)];
            attribute.Remove();
            _isAny = true;
            // Some records want their elements in order.
            XElement? next = record.Elements().FirstOrDefault(child => Array.FindIndex(members, member => member.Element == child.Name) > place);
            // With members A, B, C and children A, C, an attribute B has place 1; C has 2, so B
            // goes in before C.
            if (next == null) record.Add(made);
            else next.AddBeforeSelf(made);
        }
        // Comes after the attributes, so that elements just made from them are expanded too.
        foreach (ConfigMember member in members.Where(static member => member.IsRecord))
            foreach (XElement child in Find(record, member).ToArray()) ExpandChild(child, member);
    }

    private static IEnumerable<XElement> Find(XElement record, ConfigMember member) =>
        (member.Wrapper.Length > 0 ? record.Elements(member.Wrapper) : [record]).Elements(member.Name);

    private void ExpandChild(XElement child, ConfigMember member)
    {
        // Only a level with text and no child elements is read as a plan; the rest are searched
        // for short forms of their own.
        if (member.Type != typeof(LevelInfo) || child.HasElements || child.Value.Length == 0)
        {
            Expand(child, member.Type);
            return;
        }
        _isAny = true;
        int line = file.LineOf(child);
        // Counts the earlier siblings of the same name: with two before it, a level has number 3.
        int number = child.ElementsBeforeSelf(child.Name).Count() + 1;
        var plan = new LevelPlan($"{number} | {child.Value}", line);
        string[] faults = [.. plan.FindFaults(number)];
        foreach (string fault in faults) problems.Add(file.Path, line, fault);
        if (faults.Length == 0) child.ReplaceWith(plan.ToXml(child.Name));
    }

    private IEnumerable<XElement> Make(ConfigMember member, XAttribute written)
    {
        if (!member.IsMany) return [MakeRecord(member, written)];
        IEnumerable<XElement> entries = MakeEntries(member, written.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries), written);
        return member.Wrapper.Length > 0 ? [new XElement(member.Wrapper, entries)] : entries;
    }

    /// <summary>The text is the record's first value. If it has a list of its own, "50 Wood:4 Nails:3" goes on with that.</summary>
    private XElement MakeRecord(ConfigMember member, XAttribute written)
    {
        ConfigMember? list = ConfigMember.Of(member.Type).FirstOrDefault(static part => part.IsMany);
        // Only a record with a list is split at spaces; otherwise a text with spaces stays whole.
        string[] parts = list == null ? [written.Value] : written.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        XElement record = MakeEntries(member, parts.Take(1), written).FirstOrDefault() ?? new XElement(member.Name);
        if (list != null) record.Add(MakeEntries(list, parts.Skip(1), written));
        return record;
    }

    /// <summary>The values of "Wood:4" are those of the record's first attributes.</summary>
    private IEnumerable<XElement> MakeEntries(ConfigMember member, IEnumerable<string> entries, XAttribute written)
    {
        string[] names = member.IsRecord
            ? [.. ConfigMember.Of(member.Type).Where(static field => field.IsAttribute).Select(static field => field.Name)]
            : ["value"];
        foreach (string entry in entries)
        {
            string[] values = entry.Split(':');
            // Zip stops at the shorter side: surplus values are dropped after this report, and for
            // missing ones the last attributes are left out.
            if (values.Length > names.Length)
                problems.Add(file.Path, file.LineOf(written), $"\"{entry}\" says more than a \"{member.Name}\" has: {string.Join(':', names)}");
            yield return new XElement(member.Name, names.Zip(values, static (name, value) => new XAttribute(name, value)));
        }
    }
}
