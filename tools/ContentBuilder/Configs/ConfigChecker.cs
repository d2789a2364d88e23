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

    static ConfigChecker() => ProjectContextResolver.Register<BuilderProject>();

    public ConfigChecker(Problems problems)
    {
        _problems = problems;
        EngineConsole.Written += OnWritten;
    }

    public void Dispose() => EngineConsole.Written -= OnWritten;

    public void Check(ConfigFile config)
    {
        _config = config;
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
            if (!((IConfig)Activator.CreateInstance(type)!).Load(config.Open())) _problems.Add(file, 0, $"{name} cannot be read from this");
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
        foreach (XAttribute attribute in element.Attributes().Where(attribute => !members.Any(member => member.IsAttribute && member.Name == attribute.Name)))
            Tell(attribute, attribute.Name, "attribute");
        foreach (XElement child in element.Elements())
        {
            ConfigMember? member = Array.Find(members, member => !member.IsAttribute && member.Element == child.Name);
            if (member == null) Tell(child, child.Name, "element");
            else foreach (XElement entry in member.Wrapper.Length > 0 ? child.Elements() : [child])
            {
                if (entry.Name != member.Name)
                    _problems.Unknown(config.Path, config.LineOf(entry), $"\"{child.Name}\" holds no \"{entry.Name}\"", entry.Name.LocalName, [member.Name]);
                else if (member is { IsRecord: true, IsDictionary: false }) CheckNames(config, entry, member.Type);
            }
        }

        void Tell(XObject item, XName name, string kind) =>
            _problems.Unknown(config.Path, config.LineOf(item), $"{type.Name} has no {kind} \"{name}\"", name.LocalName, names);
    }

    private void OnWritten(ConsoleRecord record)
    {
        if (Environment.CurrentManagedThreadId == _thread && record.Kind is ConsoleKind.Error or ConsoleKind.Exception or ConsoleKind.Warning)
            _problems.Add(_config!.Path, 0, record.Exception?.GetBaseException().Message ?? record.Text);
    }
}
