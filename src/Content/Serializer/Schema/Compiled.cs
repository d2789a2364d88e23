/*
 * Each public method names a private generic helper, which Make closes over the member's types and
 * runs once. The helper returns a delegate that casts its object arguments and calls the member
 * directly.
 */
using System.Reflection;

namespace QN.Core.ConfigSerializer;

/// <summary>Turns members found by reflection into delegates, once a type, so that reading a file never reflects.</summary>
internal static class Compiled
{
    public static Func<object, object?> Getter(PropertyInfo property) =>
        Make<Func<object, object?>>(nameof(GetterOf), [property.DeclaringType!, property.PropertyType], property.GetMethod!);

    /// <summary>
    /// A missing setter fails here, while the delegate is made, and not when a value is first set.
    /// </summary>
    public static Action<object, object?> Setter(PropertyInfo property) =>
        property.SetMethod is { } setter
            ? Make<Action<object, object?>>(nameof(SetterOf), [property.DeclaringType!, property.PropertyType], setter)
            : throw new InvalidOperationException($"{property.DeclaringType}.{property.Name} is mapped to a config value, but has no setter.");

    public static Action<object> Call(MethodInfo method) => Make<Action<object>>(nameof(CallOf), [method.DeclaringType!], method);

    /// <summary>Adds an item to a list or a set.</summary>
    public static Action<object, object?> Adder(Type itemType) => Make<Action<object, object?>>(nameof(AdderOf), [itemType]);

    /// <summary>
    /// Searches non-public static methods by name only, so the helpers must stay private and
    /// without overloads.
    /// </summary>
    private static T Make<T>(string name, Type[] types, params object[] arguments) =>
        (T)typeof(Compiled).GetMethod(name, BindingFlags.NonPublic | BindingFlags.Static)!.MakeGenericMethod(types).Invoke(null, arguments)!;

    /// <summary>
    /// With no target given, the record becomes the delegate's first argument, so one delegate
    /// serves all instances.
    /// </summary>
    private static Func<object, object?> GetterOf<TRecord, TValue>(MethodInfo method)
    {
        var get = method.CreateDelegate<Func<TRecord, TValue>>();
        return record => get((TRecord)record);
    }

    /// <summary>
    /// The cast unboxes, so the value must have the exact type: a boxed int fails for a long
    /// property, and null fails for either.
    /// </summary>
    private static Action<object, object?> SetterOf<TRecord, TValue>(MethodInfo method)
    {
        var set = method.CreateDelegate<Action<TRecord, TValue?>>();
        return (record, value) => set((TRecord)record, (TValue?)value);
    }

    /// <summary>
    /// Binds only to a method that returns void.
    /// </summary>
    private static Action<object> CallOf<TRecord>(MethodInfo method)
    {
        var call = method.CreateDelegate<Action<TRecord>>();
        return record => call((TRecord)record);
    }

    /// <summary>
    /// List and HashSet share ICollection, whose Add silently drops a duplicate in a set.
    /// </summary>
    private static Action<object, object?> AdderOf<T>() => (collection, item) => ((ICollection<T?>)collection).Add((T?)item);
}
