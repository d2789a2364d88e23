namespace Tillory.Common.Meta;

/// <summary>Shows or does something for one thing of the town. Stands anywhere below its <see cref="PlaceableMetaObject"/>.</summary>
public interface IMetaObjectPart
{
    /// <summary>Once, as soon as the thing stands in the town. From then on it looks as if it had always been there.</summary>
    void Init(PlaceableMetaObject thing, MetaCommonComponents town);
}
