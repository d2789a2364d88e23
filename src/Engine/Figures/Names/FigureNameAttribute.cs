namespace Tillory.Engine;

/// <summary>Marks a field that names something of a figure.</summary>
/// <param name="what">What is named, for the message.</param>
/// <param name="figure">
/// The field beside it with the figure, or with the component that shows it. While that is empty, only the running game knows the figure.
/// </param>
public abstract class FigureNameAttribute(string what, string figure) : KnownNameAttribute(what)
{
    public sealed override IEnumerable<string>? NamesFor(object owner)
    {
        object? found = AuthoredType.Of(owner.GetType()).Fields.First(field => field.Member.Name == figure).Get(owner);
        return (found as FigureData ?? (found as IFigure)?.Player.Data) is { } data ? NamesOf(data) : null;
    }

    protected abstract IEnumerable<string> NamesOf(FigureData figure);
}
