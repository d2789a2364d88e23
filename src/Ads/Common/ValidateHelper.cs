namespace Quarnel.AdCommon;

internal static class ValidateHelper
{
    /// <summary>False, after a report, when a template lacks something.</summary>
    public static bool ValidateReference(this Component context, AdCommonSettings settings, object? reference, string referenceName)
    {
        if (reference != null) return true;
        settings.Error("Quarnel.ValidateHelper.ValidateReference: context = '{0}', no reference provided for '{1}'", context.Node.Name, referenceName);
        return false;
    }
}
