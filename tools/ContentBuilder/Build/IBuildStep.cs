namespace Tillory.ContentBuilder;

/// <summary>
/// One kind of content: knows its files below the assets folder and makes assets of them.
/// A new kind is a class with this interface and a line in <see cref="BuildSteps"/>; see <see cref="ResourceTextStep"/> for a small one.
/// </summary>
public interface IBuildStep
{
    /// <summary>Everything else on which the result depends, besides the files and the builder itself: installed fonts, the types of the game.</summary>
    string Version => "";

    /// <summary>
    /// True when the step looks up what other steps made. Such steps run after the others, and again when names have changed, or templates, data and
    /// figures of the bundles that theirs depends on. Then they only look for faults: what they add, and need for it, follows from their own files.
    /// </summary>
    bool UsesOthers => false;

    /// <summary>The bundles this step adds to, with the files that decide what it adds.</summary>
    IEnumerable<BundlePart> Parts(string assetsFolder);

    /// <summary>Makes the assets of one part. Several parts are built at the same time; nothing is thrown for a faulty file, it is reported.</summary>
    void Build(BundlePart part, PartBuild build);
}
