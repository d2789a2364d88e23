namespace QN.Backend;

/// <summary>Reasons of our own scripts, beside the backend's.</summary>
public static class CustomReasonCodes
{
    public const int EmptyNameFound = 700011;
    public const int FeatureDisabled = 900001;
}
