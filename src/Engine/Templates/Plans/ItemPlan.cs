namespace Tillory.Engine;

/// <summary>A component or record as a text wants it.</summary>
/// <param name="user">Where the outermost text uses the template to which this belongs; none for what stands in that text itself.</param>
internal sealed class ItemPlan(AuthoredType type, AuthoredPlace place, AuthoredPlace? user = null) : Value
{
    private readonly List<Setting> _settings = [];

    public AuthoredType Class => type;
    public AuthoredPlace Place => place;
    public AuthoredPlace? User => user;
    public IReadOnlyList<Setting> Settings => _settings;

    /// <summary>The last word on a field counts.</summary>
    public void Add(Setting setting)
    {
        _settings.RemoveAll(other => other.Field == setting.Field);
        int after = _settings.FindIndex(other => other.Field.Order > setting.Field.Order);
        _settings.Insert(after < 0 ? _settings.Count : after, setting);
    }

    public override object Make(Built built)
    {
        object item = type.New();
        Fill(item, built);
        return item;
    }

    public void Fill(object item, Built built)
    {
        foreach (Setting setting in _settings) setting.Apply(item, built);
        built.Items?.Add((item, this));
    }
}
