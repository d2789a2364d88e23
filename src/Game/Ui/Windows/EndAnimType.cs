/*
 * Lists the choices for an end animation: none, scaling down or four directions.
 */
namespace Tillory.Ui;

public enum EndAnimType
{
    NoAnim = 0,
    ScaleDown = 1,
    ToLeft = 2,
    ToRight = 3,
    ToTop = 4,
    ToDown = 5,
}
