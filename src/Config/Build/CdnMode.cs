namespace Tillory.Context;

/// <summary>Which servers the content comes from.</summary>
public enum CdnMode
{
    Dev = 0,
    Prod = 1,
}
