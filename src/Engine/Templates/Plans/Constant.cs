namespace Tillory.Engine;

internal sealed class Constant(object? value) : Value
{
    public override object? Make(Built built) => value;
}
