namespace Tillory.ContentBuilder;

/// <summary>A figure's rig file that has been read and checked, but whose parts are not drawn yet.</summary>
/// <param name="Parts">The ids of the groups that the figure shows.</param>
/// <param name="IsFaulty">Something in the file is wrong: no figure can be made.</param>
/// <param name="ToFigure">Makes the figure from the sprites of these parts, in their order.</param>
public sealed record Rig(string Name, SvgPicture Art, IReadOnlyList<string> Parts, bool IsFaulty, Func<Sprite[], FigureData> ToFigure);
