/*
 * Tells apart a property with one value from the collection kinds.
 */
namespace QN.Core.ConfigSerializer;

public enum PropertyShape
{
    Single,
    List,
    HashSet,
    Dictionary,
}
