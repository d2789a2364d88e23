namespace Tillory.Common.Meta;

/// <summary>The part of a template that knows how much room the thing takes.</summary>
public interface IMetaFootprintSource
{
    GridArea GridArea { get; }
}
