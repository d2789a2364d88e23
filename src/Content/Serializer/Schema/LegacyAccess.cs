/*
 * Reaches the Load and Save of a type known only at run time. Of finds the XmlNodeSerializable
 * interface of the type and closes Typed over its argument, so that the casts inside Typed can
 * call the strongly typed methods through object.
 */
using System.Xml;

namespace QN.Core.ConfigSerializer;

/// <summary>Calls the Load and Save that a type brings along.</summary>
internal abstract class LegacyAccess
{
    /// <summary>
    /// Needs a type for which Fits is true; without the interface there is no argument to build
    /// Typed from.
    /// </summary>
    public static LegacyAccess Of(Type type) =>
        (LegacyAccess)Activator.CreateInstance(typeof(Typed<>).MakeGenericType(GetInterface(type)!.GenericTypeArguments))!;

    public static bool Fits(Type type) => GetInterface(type) != null;

    public abstract object? Load(object item, XmlNode node);

    public abstract void Save(object item, XmlElement element);

    private static Type? GetInterface(Type type) =>
        type.GetInterfaces().FirstOrDefault(candidate => candidate.IsGenericType && candidate.GetGenericTypeDefinition() == typeof(XmlNodeSerializable<>));

    private sealed class Typed<T> : LegacyAccess
    {
        public override object? Load(object item, XmlNode node) => ((XmlNodeLoadable<T>)item).Load(node);

        public override void Save(object item, XmlElement element) => ((XmlNodeSaveable<T>)item).Save(element);
    }
}
