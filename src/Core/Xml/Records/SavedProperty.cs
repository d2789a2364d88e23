/*
 * Ties one property of a record type to the form of its values. Of turns the property's type,
 * known only at run time, into a type argument and creates a Typed for it. The constructor of
 * Typed finds the form and makes delegates for getter and setter, so Load and Save need no
 * reflection. A mapping that cannot work throws there, before a record is loaded or saved.
 */
using System.Reflection;
using System.Xml;

namespace QN.Utils.Xml;

/// <summary>One mapped property of a record.</summary>
internal abstract class SavedProperty<TRecord>
{
    private static readonly MethodInfo CreateMethod = typeof(SavedProperty<TRecord>).GetMethod(nameof(Create), BindingFlags.NonPublic | BindingFlags.Static)!;

    public static SavedProperty<TRecord> Of(PropertyInfo property, SavedAttribute saved)
    {
        // A struct would be passed to the setter as a copy, and the loaded value would be lost
        // with it.
        if (property.SetMethod == null || typeof(TRecord).IsValueType)
            throw new InvalidOperationException($"{property.DeclaringType}.{property.Name} is saved, so it needs a setter, and its type must be a class.");
        MethodInfo create = CreateMethod.MakeGenericMethod(property.PropertyType);
        // Through a delegate, unlike Invoke, an exception from the constructor comes out as it is,
        // not wrapped in a TargetInvocationException.
        return create.CreateDelegate<Func<PropertyInfo, SavedAttribute, SavedProperty<TRecord>>>()(property, saved);
    }

    public abstract void Load(TRecord record, XmlNode node);

    public abstract void Save(TRecord record, XmlElement element);

    private static SavedProperty<TRecord> Create<TValue>(PropertyInfo property, SavedAttribute saved) => new Typed<TValue>(property, saved);

    private sealed class Typed<TValue> : SavedProperty<TRecord>
    {
        private readonly SavedAttribute _saved;
        private readonly SavedForm<TValue> _form;
        private readonly Func<TRecord, TValue> _get;
        private readonly Action<TRecord, TValue> _set;
        private readonly TValue? _default;

        public Typed(PropertyInfo property, SavedAttribute saved)
        {
            _saved = saved;
            _form = (SavedForm<TValue>?)SavedForms.Find(typeof(TValue))
                ?? throw new InvalidOperationException($"{property.DeclaringType}.{property.Name} is saved, but there is no form for a {typeof(TValue)}.");
            // The property may be declared in a base class; the delegate still takes a TRecord.
            _get = property.GetMethod!.CreateDelegate<Func<TRecord, TValue>>();
            _set = property.SetMethod!.CreateDelegate<Action<TRecord, TValue>>();
            // Read once from a fresh record, so the constructor of a record should give the same
            // defaults each time.
            if (saved.SkipDefault) _default = _get(Activator.CreateInstance<TRecord>());
        }

        public override void Load(TRecord record, XmlNode node)
        {
            if (_form.TryLoad(node, _saved, out TValue value)) _set(record, value);
        }

        public override void Save(TRecord record, XmlElement element)
        {
            if (_saved is LoadedAttribute) return;
            TValue value = _get(record);
            // Equality is that of the type: lists and dictionaries are equal only when they are
            // the same object.
            if (!_saved.SkipDefault || !EqualityComparer<TValue>.Default.Equals(value, _default)) _form.Save(element, _saved, value);
        }
    }
}
