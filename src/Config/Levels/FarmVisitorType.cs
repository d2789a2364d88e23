/*
 * Sorts customers by kind; a value left unset is Normal.
 */
namespace Tillory.Common;

public enum FarmVisitorType
{
    Unknown = -1,
    Normal = 0,
}
