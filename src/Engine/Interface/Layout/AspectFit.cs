namespace Tillory.Engine;

public enum AspectFit
{
    /// <summary>The height follows from the width.</summary>
    KeepWidth,

    /// <summary>The width follows from the height.</summary>
    KeepHeight,

    /// <summary>As large as fits into the parent.</summary>
    Inside,

    /// <summary>As small as covers the parent: for backgrounds.</summary>
    Cover,
}
