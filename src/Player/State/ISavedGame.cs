using System.Xml;

namespace Tillory.Core.State;

/// <summary>The saved game, as each of its controllers knows it. Which others there are, a controller is told when it is made.</summary>
public interface ISavedGame
{
    /// <summary>There was no saved game.</summary>
    bool IsFirstSession { get; }

    bool Save();

    /// <summary>For changes of what stays on this device.</summary>
    bool SaveLocalOnly();

    /// <summary>Answers what was written of all that also goes to the cloud; null when nothing was.</summary>
    XmlDocument? SaveGlobal();

    /// <inheritdoc cref="UnsaveGroup"/>
    /// <param name="saveAnyways">Save at the end even if nobody wanted to.</param>
    UnsaveGroup BeginUnsaveGroup(bool saveAnyways);

    /// <summary>For <see cref="UnsaveGroup"/> alone.</summary>
    void EndUnsaveGroup(bool saveAnyways);

    /// <summary>Gives every controller the configs of now.</summary>
    void TryRefreshConfigs();
}
