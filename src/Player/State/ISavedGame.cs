using System.Xml;

namespace Tillory.Core.State;

/// <summary>The saved game, as each of its controllers knows it. Which others there are, a controller is told when it is made.</summary>
public interface ISavedGame
{
    /// <summary>There was no saved game.</summary>
    bool IsFirstSession { get; }

    /// <summary>Writes everything, beside the frames. False when nothing is written now.</summary>
    bool Save();

    /// <summary>For changes of what stays on this device.</summary>
    bool SaveLocalOnly();

    /// <summary>Answers what is being written of all that also goes to the cloud; null when nothing is.</summary>
    XmlDocument? SaveGlobal();

    /// <summary>What <see cref="SaveGlobal"/> would write now.</summary>
    XmlDocument Describe();

    /// <summary>Also brings the saved game to the cloud.</summary>
    /// <param name="important">Also when the last upload was only a moment ago.</param>
    void SaveAndUpload(bool important);

    /// <summary>The player has paid for something, or was given it: the cloud gets it at once, or as soon as it can be reached.</summary>
    void UploadSoon();

    /// <summary>
    /// Puts a saved game from the cloud in the place of this one, which the caller has set aside if it is to be kept. False when the other one cannot be used, or
    /// the disk has no room for both; then everything stays as it is.
    /// </summary>
    /// <param name="text">The global document as it lies on the disk.</param>
    bool ReplaceSave(string text);

    /// <summary>The saved game that another one has taken the place of. Null when there is none.</summary>
    XmlDocument? ReadSetAside();

    /// <summary>Keeps a saved game that the player did not choose, until another one gives way. False when the disk did not take it.</summary>
    bool SetAside(XmlDocument document);

    /// <summary>Deletes the saved game from the disk. What is in memory stays until <see cref="Reload"/>.</summary>
    void ResetProfile();

    /// <summary>
    /// Loads everything anew into the same controllers. False when the last save could not be used, and an older or an empty one took its place.
    /// </summary>
    bool Reload();

    /// <inheritdoc cref="UnsaveGroup"/>
    /// <param name="saveAnyways">Save at the end even if nobody wanted to.</param>
    UnsaveGroup BeginUnsaveGroup(bool saveAnyways);

    /// <summary>For <see cref="UnsaveGroup"/> alone.</summary>
    void EndUnsaveGroup(bool saveAnyways);

    /// <summary>Gives every controller the configs of now.</summary>
    void TryRefreshConfigs();
}
