namespace Tillory.Ui;

/// <summary>A window that is ready to be shown. The backdrop and the top bar have no controller.</summary>
public sealed record CacheItem(Node Instance, Component Component, WindowController? Controller);
