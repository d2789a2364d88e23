/*
 * Decides which service key file is read and which switches ConfigSettings turns on.
 */
namespace Tillory.Context;

public enum BuildType
{
    DEV = 0,
    INT = 1,
    PRODUCTION = 2,
}
