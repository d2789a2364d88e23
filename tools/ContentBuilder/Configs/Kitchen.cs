using System.Reflection;
using System.Xml;
using System.Xml.Linq;
using Tillory.Behaviour.Gameplay;
using Tillory.Common.Dishes;
using Tillory.Starter;

namespace Tillory.ContentBuilder.Configs;

/// <summary>The kitchen of a farm as its scene and the templates in it are written: what can be cooked there, put together and shown.</summary>
internal sealed class Kitchen
{
    private readonly string _bundles;

    /// <summary>For each food the devices that make it, or put it onto a dish: each as the upgrades without which it does not stand there.</summary>
    private readonly Dictionary<(FoodRole Role, string Food), List<HashSet<string>>> _devices = [];

    private readonly List<HashSet<string>> _trays = [];
    private readonly Dictionary<string, int> _places = [];
    private readonly ILookup<string, XElement> _pictures;
    private readonly HashSet<string>[] _drawnTogether;
    private readonly HashSet<(string Base, string Addition)> _allowed;
    private readonly string[][] _chains;

    private Kitchen(string assetsFolder, string scene)
    {
        _bundles = Path.Combine(assetsFolder, "bundles");
        Scene = scene;
        XElement root = XElement.Load(PathOf(scene));
        Visit(root, []);
        // A dish in the hand also takes what lies on a tray.
        foreach ((FoodRole role, string food) in _devices.Keys.Where(static made => made.Role == FoodRole.Made).ToArray())
            foreach (HashSet<string> tray in _trays)
                foreach (HashSet<string> device in _devices[(role, food)]) DevicesOf(FoodRole.Added, food).Add([.. device, .. tray]);
        _chains = [.. root.Descendants(nameof(FoodChainInfo)).Select(static chain => ValueOf(chain, "foods").Split(' '))];
        XElement? starter = root.Descendants(nameof(FarmStarter)).FirstOrDefault();
        (Pictures, Dishes) = (ValueOf(starter, "spriteSetup"), ValueOf(starter, "farmDishesInfo"));
        XElement pictures = XElement.Load(PathOf(Pictures));
        _pictures = pictures.Descendants(nameof(FoodSprites)).ToLookup(static food => ValueOf(food, "foodType"));
        _drawnTogether = [.. pictures.Descendants(nameof(AssembledDishSprites)).Select(static dish =>
            dish.Descendants(nameof(AssembledFoodSprites)).Select(static food => ValueOf(food, "foodName")).ToHashSet())];
        _allowed = [.. XElement.Load(PathOf(Dishes)).Descendants(nameof(DishInfo))
            .SelectMany(static dish => dish.Descendants(nameof(AdditiveInfo)).Select(food => (ValueOf(dish, "baseFood"), ValueOf(food, "name"))))];
    }

    /// <summary>The addresses of what describes the kitchen, its dishes and their pictures.</summary>
    public string Scene { get; }

    /// <inheritdoc cref="Scene"/>
    public string Dishes { get; }

    /// <inheritdoc cref="Scene"/>
    public string Pictures { get; }

    /// <summary>Whether a file may say something of a kitchen, or of its shop.</summary>
    public static bool Concerns(string file) => Path.GetFileName(Path.GetDirectoryName(file)!) is { } bundle
        && (bundle.StartsWith("kitchen_", StringComparison.Ordinal) || bundle.StartsWith("scene_farm_", StringComparison.Ordinal)
            || bundle.EndsWith("_upgrades_spritesetup", StringComparison.Ordinal));

    /// <summary>None when it is not written yet, or cannot be read: that is told with the templates.</summary>
    public static Kitchen? Read(string assetsFolder, string farm)
    {
        try
        {
            return new Kitchen(assetsFolder, $"scene_farm_{farm.ToLowerInvariant()}/Farm_{farm}");
        }
        catch (Exception error) when (error is XmlException or IOException)
        {
            return null;
        }
    }

    /// <summary>The devices for a food; each is the upgrades that it takes.</summary>
    public IReadOnlyList<HashSet<string>> DevicesFor(FoodRole role, string food) => _devices.GetValueOrDefault((role, food)) ?? [];

    public bool Allows(string addition, string baseFood) => _allowed.Contains((baseFood, addition));

    /// <summary>How many foods a machine can hold at its best. 0 when it does not stand here.</summary>
    public int CountPlaces(string upgrade) => _places.GetValueOrDefault(upgrade);

    /// <summary>Whether the farmer knows that one food is made of the other. The first chain with a food counts, as in the game.</summary>
    public bool Tells(string raw, string food) =>
        Array.Find(_chains, chain => chain.Contains(food)) is { } chain && chain.TakeWhile(other => other != food).Contains(raw);

    /// <summary>The foods of a dish that a customer's bubble could not show. Some dishes have pictures of their own for them.</summary>
    public IEnumerable<string> FindUnseen(IReadOnlyCollection<string> foods) =>
        foods.Count > 1 && Array.Exists(_drawnTogether, together => together.IsSupersetOf(foods))
            ? [] : foods.Where(food => !HasPicture(food, "order", "ready"));

    /// <summary>Whether a food has one of these pictures at each of its levels.</summary>
    public bool HasPicture(string food, params string[] looks) => _pictures[food].Descendants(nameof(FoodLevelSprites)).ToArray() is { Length: > 0 } levels
        && Array.TrueForAll(levels, level => looks.Any(look => level.Attribute(look) != null || level.Element(look) != null));

    /// <summary>For how many levels of its upgrade a food has been drawn.</summary>
    public int CountLooks(string food) => _pictures[food].Elements().Where(static list => list.Name.LocalName is "levels" or "dependentLevels").Elements().Count();

    private string PathOf(string address) => Path.Combine(_bundles, address + ".xml");

    private void Visit(XElement item, HashSet<string> upgrades)
    {
        XElement? used = item.Attribute("template") is { } template ? XElement.Load(PathOf(template.Value)) : null;
        upgrades = [.. upgrades, .. item.Elements(nameof(UpgradeMachine)).Attributes("upgradeName").Select(static name => name.Value)];
        foreach (XElement machine in item.Elements(nameof(UpgradeMachine)))
        {
            // Whoever adds places to a template's machine need not name it again.
            string name = machine.Attribute("upgradeName")?.Value ?? ValueOf(used?.Element(machine.Name), "upgradeName");
            _places[name] = Math.Max(Math.Max(1, CountPlaces(name)), ValueOf(machine, "places").Split(' ', StringSplitOptions.RemoveEmptyEntries).Length);
        }
        if (used != null) Visit(used, upgrades);
        foreach (XElement child in item.Elements())
        {
            if (child.Name.LocalName is TemplateReader.Object or TemplateReader.Use or TemplateReader.Part) Visit(child, upgrades);
            else AddDevice(child, upgrades);
        }
    }

    private void AddDevice(XElement component, HashSet<string> upgrades)
    {
        if (component.Name == nameof(FoodTableTray)) _trays.Add(upgrades);
        if (AuthoredTypes.Find(component.Name.LocalName, typeof(Component)) is not [var type]) return;
        foreach (AuthoredField field in AuthoredType.Of(type).Fields)
        {
            if (field.Member.GetCustomAttribute<FarmFoodNameAttribute>() is not { Role: not FoodRole.Named } food) continue;
            foreach (string name in ValueOf(component, field.Name).Split(' ', StringSplitOptions.RemoveEmptyEntries)) DevicesOf(food.Role, name).Add(upgrades);
        }
    }

    private List<HashSet<string>> DevicesOf(FoodRole role, string food) =>
        _devices.TryGetValue((role, food), out List<HashSet<string>>? devices) ? devices : _devices[(role, food)] = [];
}
