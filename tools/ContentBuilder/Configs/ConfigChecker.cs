using System.Xml.Linq;
using QN.Configs;
using QN.Core.ConfigSerializer;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Reads configs as the game does and reports everything that the reader complains of, and everything that it would silently pass over.</summary>
internal sealed class ConfigChecker : IDisposable
{
    /// <summary>The classes of all configs by their names.</summary>
    public static readonly IReadOnlyDictionary<string, Type> Types = typeof(ConfigPack).Assembly.GetTypes()
        .Where(static type => type is { IsAbstract: false, IsClass: true } && type.IsAssignableTo(typeof(IConfig))).ToDictionary(static type => type.Name);

    private readonly Problems _problems;
    private readonly int _thread = Environment.CurrentManagedThreadId;
    private ConfigFile? _config;

    /// <summary>False when a value is wrong. The reader would complain of it again, without its line.</summary>
    private bool _isReadable;

    public ConfigChecker(Problems problems)
    {
        _problems = problems;
        EngineConsole.Written += OnWritten;
    }

    public void Dispose() => EngineConsole.Written -= OnWritten;

    public void Check(ConfigFile config)
    {
        _config = config;
        _isReadable = true;
        string file = config.Path, name = config.Class;
        if (!Types.TryGetValue(name, out Type? type))
        {
            _problems.Unknown(file, 0, $"there is no config class \"{name}\"", name, Types.Keys);
            return;
        }
        try
        {
            if (config.Root.Name != "root") _problems.Add(file, config.LineOf(config.Root), $"a config begins with \"root\", not with \"{config.Root.Name}\"");
            else if (type.IsAssignableTo(typeof(IParseableConfig))) CheckNames(config, config.Root, type);
            if (_isReadable && !((IConfig)Activator.CreateInstance(type)!).Load(config.Open())) _problems.Add(file, 0, $"{name} cannot be read from this");
        }
        catch (Exception error)
        {
            _problems.Add(file, 0, $"{name} cannot be read from this: {error.GetBaseException().Message}");
        }
    }

    /// <summary>The reader knows no misspelt names: what it does not look for is not there for it.</summary>
    private void CheckNames(ConfigFile config, XElement element, Type type)
    {
        ConfigMember[] members = [.. ConfigMember.Of(type)];
        string[] names = [.. members.Select(static member => member.IsAttribute ? member.Name : member.Element)];
        foreach (XAttribute attribute in element.Attributes())
        {
            if (Array.Find(members, member => member.IsAttribute && member.Name == attribute.Name) is { } known) CheckValue(config, attribute, known);
            else Tell(attribute, attribute.Name, "attribute");
        }
        foreach (XElement child in element.Elements())
        {
            ConfigMember? member = Array.Find(members, member => !member.IsAttribute && member.Element == child.Name);
            if (member == null) Tell(child, child.Name, "element");
            else foreach (XElement entry in member.Wrapper.Length > 0 ? child.Elements() : [child])
            {
                if (entry.Name != member.Name)
                    _problems.Unknown(config.Path, config.LineOf(entry), $"\"{child.Name}\" holds no \"{entry.Name}\"", entry.Name.LocalName, [member.Name]);
                else if (member is { IsRecord: true, IsDictionary: false }) CheckNames(config, entry, member.Type);
                else if (!member.IsRecord && entry.Attribute("value") is { } value) CheckValue(config, value, member);
            }
        }

        void Tell(XObject item, XName name, string kind) =>
            _problems.Unknown(config.Path, config.LineOf(item), $"{type.Name} has no {kind} \"{name}\"", name.LocalName, names);
    }

    private void CheckValue(ConfigFile config, XAttribute attribute, ConfigMember member)
    {
        if (member.FormMissedBy(attribute.Value) is not { } form) return;
        _isReadable = false;
        _problems.Unknown(config.Path, config.LineOf(attribute), $"\"{attribute.Name}\" takes {form}, not \"{attribute.Value}\"", attribute.Value,
            member.Type.IsEnum ? Enum.GetNames(member.Type) : []);
    }

    private void OnWritten(ConsoleRecord record)
    {
        if (Environment.CurrentManagedThreadId == _thread && record.Kind is ConsoleKind.Error or ConsoleKind.Exception or ConsoleKind.Warning)
            _problems.Add(_config!.Path, 0, record.Exception?.GetBaseException().Message ?? record.Text);
    }
}
