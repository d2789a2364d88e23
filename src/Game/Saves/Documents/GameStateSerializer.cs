using System.Xml;
using QN.Utils.Encoding;
using QN.Utils.Xml.Exceptions;
using Tillory.Core.State.Migrations;

namespace Tillory.Core.State;

/// <summary>
/// Keeps the game state in two files and always gets the best there is back: the last save, else its backup, else what the last successful
/// start had loaded, else a new game. Nothing here throws.
/// </summary>
internal static class GameStateSerializer
{
    private const string GlobalName = "save.xml";
    private const string LocalName = "localSave.xml";

    /// <summary>Ends the name of a file's copy from the last start that could load it.</summary>
    private const string Latest = ".latest";

    /// <summary>Ends the name of a file's copy from the last start that could not.</summary>
    private const string Corrupted = ".corrupted";

    /// <summary>Ends the name of the game that gave way to another one.</summary>
    public const string Replaced = ".replaced";

    private static bool IsEncoded => Configs.Current.EnableEncryptState;

    public static string GetFileName(bool isLocal) => isLocal ? LocalName : GlobalName;

    /// <summary>The player has played on this device before.</summary>
    public static bool WasSaved => GameStateLogger.Has(GlobalName) || File.Exists(XmlUtils.GetDefaultDocumentPath(GlobalName));

    public static XmlDocument Generate(GameState state, bool isLocal)
    {
        var document = new XmlDocument();
        XmlElement root = document.CreateElement("root");
        root.AddAttrValue("client", ProjectContextResolver.Version.ClientUniqueVer);
        root.AddAttrValue("version", Configs.Current.CurrentStateVersion);
        root.AddAttrValue("changed_externally", false);
        document.AppendChild(root);
        state.Save(root, isLocal);
        return document;
    }

    /// <summary>The document that is on its way to the disk, or null when there is none.</summary>
    public static XmlDocument? Save(GameState state, bool isLocal, SaveWriter writer)
    {
        string name = GetFileName(isLocal);
        try
        {
            XmlDocument document = Generate(state, isLocal);
            writer.Write(name, ToText(document));
            return document;
        }
        catch (Exception error)
        {
            NoteEnd(name, error);
            return null;
        }
    }

    /// <summary>A save has ended, well or not.</summary>
    public static void NoteEnd(string name, Exception? error)
    {
        GameStateLogger.Set(name, error);
        if (error != null) Log.TraceException(new GameStateSaveException(name, error));
    }

    /// <summary>True when the last save itself was loaded.</summary>
    public static bool Load(GameState state, SaveWriter writer)
    {
        bool isLoaded = TryLoad(state, "");
        KeepCopies(isLoaded, writer);
        if (!isLoaded && !TryLoad(state, Latest)) StartEmpty(state);
        return isLoaded;
    }

    /// <summary>Keeps a copy of both files: the good ones for a bad day, the bad ones for us to look at.</summary>
    public static void KeepCopies(bool isLoaded, SaveWriter writer)
    {
        KeepCopy(LocalName, isLoaded ? Latest : Corrupted, writer);
        KeepCopy(GlobalName, isLoaded ? Latest : Corrupted, writer);
    }

    /// <summary>The text holds a saved game. Whether all of it is sound shows only when it is loaded.</summary>
    public static bool IsReadable(string text)
    {
        XmlLoadResult read = XmlUtils.LoadXmlDocumentFromText(text, GlobalName, IsEncoded || !IsPlain(text), crc32: 0);
        if (read.Document.SelectFirstNode("root") != null) return true;
        Log.TraceException(new GameStateLoadException(GlobalName, read.Exception));
        return false;
    }

    /// <summary>Keeps what is about to give way to another saved game, until the next one does.</summary>
    public static void SetAside(XmlDocument document, SaveWriter writer) => writer.Write(GlobalName + Replaced, ToText(document));

    public static XmlDocument? ReadSetAside() => Read(GlobalName + Replaced).Document;

    /// <summary>Takes the text for the global document; this device's own one is written anew with the next save.</summary>
    public static bool TryReplace(string text)
    {
        XmlSaveResult result = XmlUtils.SaveXmlContent(text, GlobalName, encrypt: false, withBackup: false);
        if (result.Success) TryDelete(LocalName);
        else Log.TraceException(new GameStateSaveException(GlobalName, result.Exception));
        return result.Success;
    }

    public static void Delete(bool isLocal)
    {
        string name = GetFileName(isLocal);
        TryDelete(name);
        TryDelete(name + Latest);
        TryDelete(name + Corrupted);
        TryDelete(name + Replaced);
    }

    /// <summary>Where people may read it, it has lines.</summary>
    private static string ToText(XmlDocument document)
    {
        if (IsEncoded) return EncodingUtils.StringToBase64(XmlUtils.GetOuterXmlUnsafe(document));
        var text = new MemoryStream();
        document.Save(text);
        return EncodingUtils.StringFromBytes(text.ToArray());
    }

    /// <summary>A build with readable saves opens those of all others too.</summary>
    private static XmlLoadResult Read(string name)
    {
        string path = XmlUtils.GetDefaultDocumentPath(name);
        bool isPlain = File.Exists(path) && SafeCallWrapper.Call(() => IsPlain(File.ReadAllText(path)), nameof(Read)).ValueOrDefault(false);
        return XmlUtils.LoadXmlDocumentFromSave(name, IsEncoded || !isPlain, crc32: 0);
    }

    private static bool IsPlain(string text) => text.StartsWith('<');

    // The settings of this device may be missing or broken: the player loses a volume, not the game.
    private static bool TryLoad(GameState state, string suffix)
    {
        state.Preload();
        if (!TryLoadFile(state, LocalName + suffix, isLocal: true)) state.Preload();
        if (!TryLoadFile(state, GlobalName + suffix, isLocal: false)) return false;
        state.PostLoad();
        return true;
    }

    private static void StartEmpty(GameState state)
    {
        state.Preload();
        state.IsFirstSession = true;
        state.PostLoad();
    }

    private static bool TryLoadFile(GameState state, string name, bool isLocal)
    {
        XmlLoadResult read = Read(name);
        if (read.Document is not { } document)
        {
            // A file that was never saved is missed by nobody.
            if (read.Type != XmlLoadResultType.NotFound || GameStateLogger.Has(name))
                Log.TraceException(new GameStateLoadException(XmlUtils.GetDefaultDocumentPath(name), GameStateLogger.Get(name), read.Exception));
            return false;
        }
        try
        {
            Result<XmlDocument> migrated = StateMigrator.TryMigrate(document, isLocal);
            if (!migrated.Success) return false;
            Apply(state, migrated.Value.SelectFirstNode("root") ?? throw new MalformedXmlException("The document has no root."), isLocal);
            return true;
        }
        catch (Exception exception)
        {
            Log.TraceException(new GameStateLoadException(name, exception));
            return false;
        }
    }

    private static void Apply(GameState state, XmlNode root, bool isLocal)
    {
        if (SavedClient.Read(root) > SavedClient.Running) state.IsFromFuture = true;
        else state.Load(root, isLocal);
    }

    // The file itself is written anew only after its copy: the writer takes one after the other.
    private static void KeepCopy(string name, string suffix, SaveWriter writer)
    {
        string path = XmlUtils.GetDefaultDocumentPath(name);
        string? source = new[] { path, path + FileUtils.BackupSuffix }.FirstOrDefault(File.Exists);
        if (source == null) return;
        SafeCallWrapper.Call(() => writer.Write(name + suffix, File.ReadAllText(source)), nameof(KeepCopy));
    }

    // One by one: a single file that is left behind could bring the deleted game back.
    private static void TryDelete(string name)
    {
        GameStateLogger.Forget(name);
        string path = XmlUtils.GetDefaultDocumentPath(name);
        foreach (string file in new[] { path, path + FileUtils.TemporarySuffix, path + FileUtils.BackupSuffix })
            SafeCallWrapper.Call(() => File.Delete(file), nameof(File.Delete));
    }
}
