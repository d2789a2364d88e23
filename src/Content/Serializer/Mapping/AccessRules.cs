/*
 * Names access rules as constants, so that they can be attribute arguments.
 */
namespace QN.Core.ConfigSerializer;

public static class AccessRules
{
    public const string Transient = "Transient";
    public const string Developer = "Role:Developer";
}
