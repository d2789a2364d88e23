namespace Tillory.Service.Loading;

/// <summary>Something that a scene hands to the next one.</summary>
public interface ILoadingPayload;
