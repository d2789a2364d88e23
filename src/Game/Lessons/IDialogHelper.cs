namespace Tillory.Tutorial;

/// <summary>Shows in its scene what the characters of a dialog talk about.</summary>
public interface IDialogHelper
{
    /// <summary>Leads the player's eyes there.</summary>
    /// <param name="targetName">What a step of the dialog calls its focus.</param>
    Motion GetFocusAnim(string targetName);

    /// <summary>At once, while it is dark.</summary>
    /// <inheritdoc cref="GetFocusAnim"/>
    void ForceFocus(string targetName);
}
