/*
 * Names the forms of an ObjectState node; Invalid is what an unset Mode holds.
 */
namespace QN.Core.ConfigSerializer.Data;

public enum ObjectMode
{
    Invalid = 0,
    Simple = 1,
    Complex = 2,
    Array = 3,
    Dictionary = 4,
    DictionaryEntry = 5,
}
