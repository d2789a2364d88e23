using System.Diagnostics.CodeAnalysis;

namespace Tillory.Common.SpriteSetups;

/// <summary>What the town is made of: buildings, roads and people. What it lacks is logged and answered with null.</summary>
public sealed class MetaTemplatesSetup : Record
{
    /// <summary>Those who come to buy.</summary>
    public List<Template> MetaCustomerTemplates { get; init; } = [];

    /// <summary>Those who bring goods from one building to the other.</summary>
    public List<Template> MetaCourierTemplates { get; init; } = [];

    public List<MetaObjectTemplate> MetaObjectTemplates { get; init; } = [];
    public List<MetaRoadTemplate> MetaRoadTemplates { get; init; } = [];
    public List<MetaRestorationObjectTemplate> MetaRestorationObjectTemplates { get; init; } = [];
    public List<MetaCourierProductTemplate> MetaCourierProductTemplates { get; init; } = [];

    public Template? GetMetaObjectTemplate(string type) =>
        Find(MetaObjectTemplates, item => item.Type == type, "No MetaObjectPrefab for type '{0}'", type)?.Template;

    public Node? GetMetaObjectInstance(string type) => GetMetaObjectTemplate(type)?.Create();

    /// <inheritdoc cref="MetaRoadTemplate.Tile"/>
    public IReadOnlyList<Sprite>? GetMetaRoadTile(string type) =>
        Find(MetaRoadTemplates, road => road.Type == type, "No MetaRoadPrefab for type '{0}'", type)?.Tile;

    public Template? GetMetaRestorationObjectTemplate(string name) =>
        Find(MetaRestorationObjectTemplates, item => item.Name == name, "No MetaRestorationObjectPrefab for object '{0}'", name)?.Template;

    public Node? GetMetaRestorationObjectInstance(string name) => GetMetaRestorationObjectTemplate(name)?.Create();

    /// <summary>What a courier carries.</summary>
    public Node? GetMetaCourierProductInstance(string productName) =>
        Find(MetaCourierProductTemplates, product => product.ProductName == productName, "No MetaCourierProductPrefab for product '{0}'", productName)
            ?.Template.Create();

    /// <param name="type">A road, or anything else that can be built.</param>
    public Sprite? GetMetaShopIcon(string type) =>
        MetaObjectTemplates.Find(item => item.Type == type)?.ShopIcon
            ?? Find(MetaRoadTemplates, road => road.Type == type, "Can't find shop icon for type '{0}'", type)?.ShopIcon;

    /// <summary>The room that everything takes: buildings by type, landmarks by name. What has no template takes none and cannot be placed.</summary>
    public IReadOnlyDictionary<string, MetaFootprint> ReadFootprints() =>
        MetaObjectTemplates.Select(static item => (Key: item.Type, item.Template))
            .Concat(MetaRestorationObjectTemplates.Select(static item => (Key: item.Name, Template: (Template?)item.Template)))
            .Select(static item => (item.Key, Area: item.Template?.Model.GetBelow<IMetaFootprintSource>(inactiveToo: true)?.GridArea))
            .Where(static item => item.Area is { IsEmpty: false })
            .ToDictionary(static item => item.Key, static item => new MetaFootprint(item.Area!));

    public override void CheckDescription()
    {
        foreach (Template character in MetaCustomerTemplates.Concat(MetaCourierTemplates))
            if (!Has<IMetaCharacterView>(character))
                Log.TraceError(FarmLogTag.SpriteSetup, this, "No MetaCharacter component on meta character prefab for type");
        foreach (MetaObjectTemplate item in MetaObjectTemplates) CheckObject(item.Template, item.Type);
        foreach (MetaRestorationObjectTemplate item in MetaRestorationObjectTemplates) CheckObject(item.Template, item.Name);
    }

    private void CheckObject(Template? template, string name)
    {
        if (template != null && !Has<IMetaFootprintSource>(template))
            Log.TraceErrorFormat(FarmLogTag.SpriteSetup, this, "No PlaceableMetaObject component on meta object prefab for type '{0}'", name);
    }

    private static bool Has<T>(Template template) where T : class => template.Model.GetBelow<T>(inactiveToo: true) != null;

    private T? Find<T>(List<T> items, Predicate<T> match, [StringSyntax(StringSyntaxAttribute.CompositeFormat)] string missing, string name) where T : class
    {
        T? found = items.Find(match);
        if (found == null) Log.TraceErrorFormat(FarmLogTag.SpriteSetup, this, missing, name);
        return found;
    }
}

public sealed class MetaObjectTemplate
{
    [MetaObjectType] public required string Type { get; init; }

    /// <summary>Null for what can be had, but not yet be placed.</summary>
    public Template? Template { get; init; }

    public required Sprite ShopIcon { get; init; }
}

public sealed class MetaRoadTemplate
{
    [MetaObjectType] public required string Type { get; init; }

    /// <summary>
    /// A picture for each way in which the road can go on. In its number, x + 1 counts 8, y + 1 counts 4, x - 1 counts 2 and y - 1 counts 1.
    /// </summary>
    [Count(16, true)] public required List<Sprite> Tile { get; init; }

    public required Sprite ShopIcon { get; init; }
}

public sealed class MetaRestorationObjectTemplate
{
    [MetaRestorationObjectName] public required string Name { get; init; }
    public required Template Template { get; init; }
}

public sealed class MetaCourierProductTemplate
{
    [MetaProductName] public required string ProductName { get; init; }
    public required Template Template { get; init; }
}
