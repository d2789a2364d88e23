namespace Tillory.ContentBuilder;

/// <param name="Pages">The pictures of the textures to which the font refers, by their names.</param>
/// <param name="Lacking">Characters that no face has.</param>
public sealed record BakedFont(Font Font, IReadOnlyDictionary<string, PixelImage> Pages, string Lacking);
