/*
 * Describes one page of a search, and the answer that brings it. GroupService turns a
 * RequestContext into JSON and reads a PageData, whose items lie one level down in results.
 */
namespace QN.BrainCloudSupport.Dto;

public sealed record PageData<T>(Results<T>? results = null);

public sealed record Results<T>(T[]? items = null);

public sealed record Pagination(int rowsPerPage = 0, int pageNumber = 0);

/// <summary>Which page of which things, in which order.</summary>
public sealed record RequestContext(
    Pagination? pagination = null, IReadOnlyDictionary<string, object?>? searchCriteria = null, IReadOnlyDictionary<string, object?>? sortCriteria = null)
{
    /// <summary>
    /// Size comes before number, and both are int, so swapped arguments still compile.
    /// </summary>
    public static RequestContext Create(
        int rowsPerPage = 10, int pageNumber = 1, IReadOnlyDictionary<string, object?>? searchCriteria = null,
        IReadOnlyDictionary<string, object?>? sortCriteria = null) =>
        new(new Pagination(rowsPerPage, pageNumber), searchCriteria, sortCriteria);
}
