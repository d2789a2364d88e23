using System.Xml;
using System.Xml.Linq;
using QN.Configs;
using QN.Core.ConfigSerializer;
using QN.Core.Utils;

namespace Tillory.ContentBuilder.Configs;

/// <summary>Reads configs as the game does and reports everything that the reader complains of, and everything that it would silently pass over.</summary>
internal sealed class ConfigChecker : IDisposable
{
    private static readonly Dictionary<string, Type> Types = typeof(ConfigPack).Assembly.GetTypes()
        .Where(static type => type is { IsAbstract: false, IsClass: true } && type.IsAssignableTo(typeof(IConfig))).ToDictionary(static type => type.Name);

    private readonly Problems _problems;
    private readonly int _thread = Environment.CurrentManagedThreadId;
    private ConfigFile _config = new("", "", "", "");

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
            XElement root = config.Root;
            if (root.Name != "root") _problems.Add(file, config.LineOf(root), $"a config begins with \"root\", not with \"{root.Name}\"");
            else if (type.IsAssignableTo(typeof(IParseableConfig))) CheckNames(root, type);
            if (!((IConfig)Activator.CreateInstance(type)!).Load(config.Open())) _problems.Add(file, 0, $"{name} cannot be read from this");
        }
        catch (XmlException error)
        {
            _problems.Add(file, config.LineOf(error.LineNumber), error.Message);
        }
        catch (Exception error)
        {
            _problems.Add(file, 0, $"{name} cannot be read from this: {error.GetBaseException().Message}");
        }
    }

    /// <summary>The reader knows no misspelt names: what it does not look for is not there for it.</summary>
    private void CheckNames(XElement element, Type type)
    {
        IReadOnlyList<ParseablePropertyInfo> properties = ConfigRecords.Cache.GetImplementationInfo(type).Properties;
        string[] attributes = [.. properties.Where(static property => property is { Shape: PropertyShape.Single, Kind: ValueKind.Simple })
            .Select(static property => property.PropertyConfigName)];
        // A value that loads itself from the record's own element knows its names alone.
        if (properties.Any(static property => property.HostedInParentNode)) return;
        foreach (XAttribute attribute in element.Attributes().Where(attribute => !attributes.Contains(attribute.Name.LocalName)))
            _problems.Unknown(_config.Path, _config.LineOf(attribute), $"{type.Name} has no attribute \"{attribute.Name}\"",
                attribute.Name.LocalName, attributes);

        ParseablePropertyInfo[] children = [.. properties.Where(static property => property.Shape != PropertyShape.Single
            || property.Kind != ValueKind.Simple)];
        foreach (XElement child in element.Elements())
        {
            string name = child.Name.LocalName;
            ParseablePropertyInfo[] wrapped = [.. children.Where(property => property.ParentItemName == name)];
            ParseablePropertyInfo? own = children.FirstOrDefault(property => property.ParentItemName.Length == 0 && property.PropertyConfigName == name);
            if (own != null) CheckItem(child, own);
            else if (wrapped.Length > 0) CheckItems(child, wrapped);
            else _problems.Unknown(_config.Path, _config.LineOf(child), $"{type.Name} has no element \"{name}\"", name,
                children.Select(static property => property.ParentItemName.Length > 0 ? property.ParentItemName : property.PropertyConfigName));
        }
    }

    private void CheckItems(XElement wrapper, ParseablePropertyInfo[] properties)
    {
        foreach (XElement item in wrapper.Elements())
        {
            string name = item.Name.LocalName;
            if (properties.FirstOrDefault(property => property.PropertyConfigName == name) is { } property) CheckItem(item, property);
            else _problems.Unknown(_config.Path, _config.LineOf(item), $"\"{wrapper.Name}\" holds no \"{name}\"", name,
                properties.Select(static property => property.PropertyConfigName));
        }
    }

    private void CheckItem(XElement item, ParseablePropertyInfo property)
    {
        if (property.Kind == ValueKind.Record && property.Shape != PropertyShape.Dictionary) CheckNames(item, property.ValueType);
    }

    private void OnWritten(ConsoleRecord record)
    {
        if (Environment.CurrentManagedThreadId == _thread && record.Kind is ConsoleKind.Error or ConsoleKind.Exception or ConsoleKind.Warning)
            _problems.Add(_config.Path, 0, record.Exception?.GetBaseException().Message ?? record.Text);
    }
}
