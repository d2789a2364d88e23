namespace Tillory.Engine;

/// <summary>Children below one another, from top to bottom.</summary>
public sealed class VerticalLayout : RowLayout
{
    private protected override int Line => 1;
}
