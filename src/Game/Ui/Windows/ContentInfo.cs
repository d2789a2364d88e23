namespace Tillory.Ui;

/// <param name="Identifier">The name of the window's template.</param>
public sealed record ContentInfo(WindowContentType ContentType, string Identifier);
