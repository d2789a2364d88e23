namespace Tillory.Engine;

/// <summary>Children side by side, from left to right.</summary>
public sealed class HorizontalLayout : RowLayout
{
    private protected override int Line => 0;
}
