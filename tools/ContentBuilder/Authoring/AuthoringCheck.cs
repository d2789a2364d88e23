using System.Reflection;
using QN.Utils.Validation;

namespace Tillory.ContentBuilder;

/// <summary>Loads authored texts with the engine itself, beside all assets made so far, and reports whatever it tells.</summary>
internal sealed class AuthoringCheck : IAuthoringWatcher, IDisposable
{
    private readonly NullabilityInfoContext _nullability = new();
    private readonly Dictionary<string, string> _files = new(StringComparer.OrdinalIgnoreCase);
    private readonly HashSet<string> _faulty = new(StringComparer.OrdinalIgnoreCase);
    private readonly PartBuild _build;
    private (string File, int Line) _current;

    public AuthoringCheck(IEnumerable<string> files, string bundle, PartBuild build)
    {
        foreach (string file in files) _files.Add($"{bundle}/{AuthoredFile.NameOf(file, bundle, build.AssetsFolder)}", file);
        _build = build;
        Assets.Open("");
        foreach (IGrouping<string, BuiltAsset> made in build.Others.All.GroupBy(asset => asset.Bundle))
            Assets.Add(new BuiltBundle(made.Key, [.. made], _faulty));
        TextIdAttribute.All = GameTexts.ReadIds(build.AssetsFolder) is { Count: > 0 } ids ? ids : null;
        IAuthoringWatcher.Current = this;
        Report.ErrorFound += OnError;
        Report.ExceptionThrown += OnException;
        EngineConsole.Written += OnWritten;
    }

    public void Dispose()
    {
        EngineConsole.Written -= OnWritten;
        Report.ExceptionThrown -= OnException;
        Report.ErrorFound -= OnError;
        IAuthoringWatcher.Current = null;
        TextIdAttribute.All = null;
        Assets.Close();
    }

    public void Run()
    {
        foreach ((string address, string file) in _files)
        {
            _current = (file, 0);
            if (Assets.TryFind(typeof(Template), address) is Template template) _ = template.Model;
            else if (Assets.TryFind(typeof(SceneAsset), address) is SceneAsset scene) scene.Create();
            else Assets.TryFind(typeof(Record), address);
        }
    }

    /// <summary>What stands in another asset's text is told when that one is read.</summary>
    public void OnFault(AuthoredPlace place, string text, string name, IEnumerable<string> rightNames)
    {
        if (_files.TryGetValue(place.Asset, out string? file) && !_faulty.Contains(name)) _build.Problems.Unknown(file, place.Line, text, name, rightNames);
    }

    public void OnUsed(AuthoredPlace place, string address)
    {
        if (_files.ContainsKey(place.Asset)) _build.DependOn(Assets.Loaded(address[..address.IndexOf('/')])!.Name);
    }

    public void OnMade(IReadOnlyList<(object Item, ItemPlan Plan)> items)
    {
        Component[] scene = [.. items.Select(static made => made.Item).OfType<Component>()];
        foreach ((object item, ItemPlan plan) in items)
        {
            CheckLinks(item, plan);
            CheckConstraints(item, plan);
            foreach (Setting setting in plan.Settings) CheckNames(item, setting);
            if (item is IChecked check) Check(check, plan.Place);
            if (item is ICheckedInScene part && PlaceInScene(plan) is { } place && part.FindLack(scene) is { } lack) place.Tell($"{NameInScene(item, plan)} {lack}");
        }
    }

    /// <summary>
    /// A field whose type does not allow null must be set, by the text or by the class. What
    /// scenes add to a template is left to <see cref="CheckConstraints"/>.
    /// </summary>
    private void CheckLinks(object item, ItemPlan plan)
    {
        foreach (AuthoredField field in plan.Class.Fields)
            if (!field.Type.IsValueType && field.Get(item) == null && !AllowsNull(field.Member))
                plan.Place.Tell($"{plan.Class.Name} needs the field \"{field.Name}\"");
    }

    private static void CheckConstraints(object item, ItemPlan plan)
    {
        foreach (AuthoredField field in plan.Class.Fields)
        {
            foreach (BaseGameComponentAttribute constraint in field.Member.GetCustomAttributes<BaseGameComponentAttribute>())
            {
                (AuthoredPlace? place, string owner) = constraint.CheckTemplate ? (plan.Place, plan.Class.Name) : (PlaceInScene(plan), NameInScene(item, plan));
                if (constraint.FindFault(field.Get(item)) is { } fault) place?.Tell($"the field \"{field.Name}\" of {owner} {fault}");
            }
        }
    }

    /// <summary>Where a scene can add what is left open by the templates that it uses. None for what stands in no scene.</summary>
    private static AuthoredPlace? PlaceInScene(ItemPlan plan)
    {
        AuthoredPlace place = plan.User ?? plan.Place;
        return Assets.TryFind(typeof(SceneAsset), place.Asset) == null ? null : place;
    }

    /// <summary>Of all that a template brings into a scene, the line there tells only the template.</summary>
    private static string NameInScene(object item, ItemPlan plan) =>
        plan.User != null && item is Component { Node: var node } ? $"{plan.Class.Name} in \"{node.Name}\"" : plan.Class.Name;

    private bool AllowsNull(MemberInfo member) =>
        member.GetCustomAttribute<NotNullAttribute>() is { CheckTemplate: false }
            || (member is FieldInfo field ? _nullability.Create(field) : _nullability.Create((PropertyInfo)member)).WriteState != NullabilityState.NotNull;

    private static void CheckNames(object item, Setting setting)
    {
        if (setting.Field.Member.GetCustomAttribute<KnownNameAttribute>() is not { } known) return;
        object? value = setting.Field.Get(item);
        string[] names = value is string name ? [name] : [.. value as IEnumerable<string> ?? []];
        if (known.NamesFor(item)?.ToHashSet() is not { } right) return;
        foreach (string wrong in names.Where(one => one.Length > 0 && !right.Contains(one)))
            setting.Place.Tell($"there is no {known.What} \"{known.FullNameOf(wrong)}\"", wrong, right);
    }

    private void Check(IChecked item, AuthoredPlace place)
    {
        if (!_files.TryGetValue(place.Asset, out string? file)) return;
        (string, int) before = _current;
        _current = (file, place.Line);
        try
        {
            item.CheckDescription();
        }
        catch (Exception error)
        {
            OnException(error, item);
        }
        _current = before;
    }

    private void OnError(string text)
    {
        if (!_faulty.Any(address => text.Contains(address))) _build.Problems.Add(_current.File, _current.Line, text);
    }

    private void OnException(Exception error, object? source) => OnError($"{source}: {error.Message}");

    private void OnWritten(ConsoleRecord record)
    {
        if (record.Kind is ConsoleKind.Error or ConsoleKind.Assert or ConsoleKind.Exception) OnError(record.Text);
    }
}
