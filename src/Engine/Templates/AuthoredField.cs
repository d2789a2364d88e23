using System.Reflection;

namespace Tillory.Engine;

/// <summary>A field or property that templates can set.</summary>
internal sealed class AuthoredField(MemberInfo member, int order, Type type, Action<object, object?> set)
{
    /// <summary>The member's name as templates write it: without underscore, the first letter small.</summary>
    public string Name { get; } = char.ToLowerInvariant(member.Name.TrimStart('_')[0]) + member.Name.TrimStart('_')[1..];

    /// <summary>Fields are set in the order in which the class declares them, whatever that of the text.</summary>
    public int Order { get; } = order;

    public Type Type { get; } = type;
    public MemberInfo Member { get; } = member;

    public object? Get(object owner) => Member is FieldInfo field ? field.GetValue(owner) : ((PropertyInfo)Member).GetValue(owner);

    public void Set(object owner, object? value) => set(owner, value);

    /// <summary>None for a member that templates may not set.</summary>
    public static AuthoredField? Of(MemberInfo member, int order)
    {
        bool isMarked = member.IsDefined(typeof(AuthoredAttribute));
        return member switch
        {
            FieldInfo { IsInitOnly: false } field when field.IsPublic || isMarked => new AuthoredField(field, order, field.FieldType, field.SetValue),
            PropertyInfo { CanWrite: true } property when property.GetIndexParameters().Length == 0 && (property.SetMethod!.IsPublic || isMarked) =>
                new AuthoredField(property, order, property.PropertyType, SetterOf(property)),
            _ => null,
        };
    }

    private static Action<object, object?> SetterOf(PropertyInfo property)
    {
        if (property.DeclaringType!.IsValueType) return property.SetValue;
        MethodInfo make = typeof(AuthoredField).GetMethod(nameof(Typed), BindingFlags.Static | BindingFlags.NonPublic)!;
        return (Action<object, object?>)make.MakeGenericMethod(property.DeclaringType, property.PropertyType).Invoke(null, [property.SetMethod])!;
    }

    // A delegate of the setter's own types is several times as fast as a call by reflection.
    private static Action<object, object?> Typed<TOwner, TValue>(MethodInfo setter) where TOwner : class
    {
        var set = setter.CreateDelegate<Action<TOwner, TValue>>();
        return (owner, value) => set((TOwner)owner, (TValue)value!);
    }
}
