/*
 * Names a promise's states; Pending stays first because new promises start at 0.
 */
namespace Tillory.Engine;

public enum PromiseState
{
    Pending,
    Resolved,
    Rejected,
}
