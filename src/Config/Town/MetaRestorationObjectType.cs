/*
 * Kinds of restored buildings; RestorationObject, being zero, is the unset value.
 */
namespace Tillory.Common.Meta;

public enum MetaRestorationObjectType
{
    RestorationObject = 0,
    House = 1,
    Factory = 2,
    Market = 3,
}
