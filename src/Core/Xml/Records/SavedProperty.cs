using System.Reflection;
using System.Xml;

namespace QN.Utils.Xml;

/// <summary>One mapped property of a record.</summary>
internal abstract class SavedProperty<TRecord>
{
    public static SavedProperty<TRecord> Of(PropertyInfo property)
    {
        if (property.SetMethod == null || typeof(TRecord).IsValueType)
            throw new InvalidOperationException($"{property.DeclaringType}.{property.Name} is saved, so it needs a setter, and its type must be a class.");
        Type type = typeof(Typed<>).MakeGenericType(typeof(TRecord), property.PropertyType);
        return (SavedProperty<TRecord>)Activator.CreateInstance(type, BindingFlags.DoNotWrapExceptions, null, [property], null)!;
    }

    public abstract void Load(TRecord record, XmlNode node);

    public abstract void Save(TRecord record, XmlElement element);

    private sealed class Typed<TValue> : SavedProperty<TRecord>
    {
        private readonly Func<TRecord, TValue> _get;
        private readonly Action<TRecord, TValue> _set;
        private readonly SavedForm<TValue> _form;
        private readonly bool _isSaved;
        private readonly bool _skipsDefault;
        private readonly TValue? _default;

        public Typed(PropertyInfo property)
        {
            var mapping = property.GetCustomAttribute<SavedAttribute>()!;
            _get = property.GetMethod!.CreateDelegate<Func<TRecord, TValue>>();
            _set = property.SetMethod!.CreateDelegate<Action<TRecord, TValue>>();
            _form = SavedForms.Create<TValue>(mapping)
                ?? throw new InvalidOperationException($"{property.DeclaringType}.{property.Name} is saved, but there is no form for a {typeof(TValue)}.");
            _isSaved = mapping is not LoadedAttribute;
            _skipsDefault = mapping.SkipDefault;
            if (_skipsDefault) _default = _get(Activator.CreateInstance<TRecord>());
        }

        public override void Load(TRecord record, XmlNode node)
        {
            if (_form.TryLoad(node, out TValue value)) _set(record, value);
        }

        public override void Save(TRecord record, XmlElement element)
        {
            if (!_isSaved) return;
            TValue value = _get(record);
            if (!_skipsDefault || !EqualityComparer<TValue>.Default.Equals(value, _default)) _form.Save(element, value);
        }
    }
}
