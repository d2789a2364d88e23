using System.Xml;
using QN.Utils.Xml.Exceptions;

namespace QN.Utils.Xml;

/// <summary>
/// Keeps whole XML documents as files, plain or as Base64, and gets them back: from the backup when the file itself is damaged or gone.
/// Except for <see cref="ParseXml"/> nothing here throws; every outcome is a result.
/// </summary>
public static class XmlUtils
{
    private const int ExcerptReach = 50;

    private static readonly XmlReaderSettings ReaderSettings = new()
    {
        IgnoreComments = true,
        // A player's name may hold a control character. It is saved as a reference such as "&#x1;", which has to load again.
        CheckCharacters = false,
    };

    public static string GetDefaultDataDirectory() => AppPaths.Data;

    /// <summary>Of a document that is a link, the file it leads to: replaced itself, the link would be gone after the first save.</summary>
    public static string GetDocumentPath(string rootPath, string name)
    {
        string path = Path.Combine(rootPath, name);
        return new FileInfo(path).LinkTarget == null ? path : File.ResolveLinkTarget(path, returnFinalTarget: true)!.FullName;
    }

    public static string GetDefaultDocumentPath(string name) => GetDocumentPath(GetDefaultDataDirectory(), name);

    public static XmlSaveResult SaveXmlDocument(XmlDocument xmlDoc, string name, bool encrypt, bool withBackup) =>
        SaveXmlDocumentToDirectory(xmlDoc, name, encrypt, withBackup, GetDefaultDataDirectory());

    public static XmlSaveResult SaveXmlDocumentToDirectory(XmlDocument xmlDoc, string name, bool encrypt, bool withBackup, string rootPath)
    {
        string path = GetDocumentPath(rootPath, name);
        string content = "";
        try
        {
            if (xmlDoc["root"] == null) Log.TraceException(NoRoot(name), true);
            if (encrypt)
            {
                // Without an element there is nothing to write, and an empty file would replace the good one.
                if (xmlDoc.DocumentElement == null) throw NoRoot(name);
                content = EncodingUtils.StringToBase64(GetOuterXmlUnsafe(xmlDoc));
                FileUtils.WriteAllText(path, content, withBackup);
            }
            else
            {
                FileUtils.MakeFolderOf(path);
                FileUtils.Replace(path, withBackup, xmlDoc.Save);
            }
            return XmlSaveResult.Saved();
        }
        catch (Exception error)
        {
            return XmlSaveResult.Failed(IOExceptionFilter.Handle(path, content, error));
        }
    }

    public static XmlSaveResult SaveXmlContent(string content, string name, bool encrypt, bool withBackup) =>
        SaveXmlContentToDirectory(content, name, encrypt, withBackup, GetDefaultDataDirectory());

    /// <summary>Saves an XML text exactly as it is. A file that has it already stays.</summary>
    public static XmlSaveResult SaveXmlContentToDirectory(string contents, string name, bool encrypt, bool withBackup, string rootPath)
    {
        try
        {
            string path = GetDocumentPath(rootPath, name), text = encrypt ? EncodingUtils.StringToBase64(contents) : contents;
            if (!FileUtils.Has(path, text)) FileUtils.WriteAllText(path, text, withBackup);
            return XmlSaveResult.Saved();
        }
        catch (Exception error)
        {
            return XmlSaveResult.Failed(error);
        }
    }

    /// <param name="crc32">What <see cref="HashUtils.Crc32String"/> gave for the plain text when it was saved; 0 checks nothing.</param>
    public static XmlLoadResult LoadXmlDocumentFromSave(string name, bool tryToDecode, uint crc32) =>
        LoadXmlDocumentFromDirectory(name, tryToDecode, crc32, GetDefaultDataDirectory());

    public static XmlLoadResult LoadXmlDocumentFromDirectory(string name, bool tryToDecode, uint crc32, string rootPath)
    {
        string path = GetDocumentPath(rootPath, name);
        try
        {
            XmlLoadResult main = LoadFile(path, tryToDecode, crc32);
            if (main.Success) return main;
            XmlLoadResult backup = LoadXmlDocumentFromBackupSave(name, tryToDecode, crc32, rootPath);
            return backup.Type == XmlLoadResultType.NotFound ? main : backup;
        }
        catch (Exception unreadable)
        {
            // The file may be whole and only locked: the older backup serves for now, but must not be written over it.
            XmlLoadResult backup = LoadBackup(path, tryToDecode, crc32);
            if (backup.Type == XmlLoadResultType.NotFound) return XmlLoadResult.Failed(unreadable);
            Log.TraceException(unreadable, true);
            return backup;
        }
    }

    /// <summary>Loads the backup and, when it is good, makes it the document again.</summary>
    public static XmlLoadResult LoadXmlDocumentFromBackupSave(string name, bool tryToDecode, uint crc32, string rootPath)
    {
        XmlLoadResult backup = LoadBackup(GetDocumentPath(rootPath, name), tryToDecode, crc32);
        if (backup.Success) RestoreSaveFromBackup(name, rootPath);
        return backup;
    }

    public static void RestoreSaveFromBackup(string name, string rootPath)
    {
        string path = GetDocumentPath(rootPath, name);
        string backupPath = path + FileUtils.BackupSuffix;
        try
        {
            File.Copy(backupPath, path, overwrite: true);
            // The next save lets go of the backup and keeps this copy in its place.
            DiskFlush.File(path);
        }
        catch (Exception error)
        {
            Log.TraceException(new BackupRestoreException(path, backupPath, error), false);
        }
    }

    /// <param name="context">Names the text in messages.</param>
    public static XmlLoadResult LoadXmlDocumentFromText(string text, string context, bool tryToDecode, uint crc32) =>
        TryLoadWithCrc32Check(TryToDecodeStringFromBase64(text, context, tryToDecode), context, crc32);

    /// <summary>A text that is no Base64 is answered as it is, so that plain files still load after the stored form was changed.</summary>
    public static string TryToDecodeStringFromBase64(string base64String, string context, bool tryToDecode)
    {
        if (!tryToDecode) return base64String;
        EncodingResult decoded = EncodingUtils.TryToDecodeStringFromBase64(base64String);
        if (decoded.Success) return decoded.Value;
        int index = EncodingUtils.GetInvalidBase64CharIndex(base64String);
        Log.TraceException(new MalformedBase64Exception(context, index, StringFormatter.GetPartAround(base64String, index, ExcerptReach), decoded.Exception!),
            true);
        return base64String;
    }

    public static XmlLoadResult TryLoadWithCrc32Check(string content, string context, uint expectedCrc32)
    {
        if (expectedCrc32 == 0) return TextToXmlDocument(content);
        uint actualCrc32 = HashUtils.Crc32String(content);
        return actualCrc32 == expectedCrc32
            ? TextToXmlDocument(content)
            : XmlLoadResult.Failed(new Crc32MismatchException(expectedCrc32, actualCrc32, context, StringFormatter.GetPartAtStart(content, 100)));
    }

    public static XmlLoadResult TextToXmlDocument(string text)
    {
        try
        {
            return XmlLoadResult.Loaded(ParseXml(text));
        }
        catch (XmlException error)
        {
            return TryExtendXmlException(error, text);
        }
        catch (Exception error)
        {
            return XmlLoadResult.Failed(error);
        }
    }

    /// <summary>The one way from a text to a document. Throws, as no other here, for a text that is no XML or holds too much.</summary>
    public static XmlDocument ParseXml(string text)
    {
        XmlLimits.Check(text);
        using XmlReader reader = CreateXmlReader(text);
        var document = new XmlDocument();
        document.Load(reader);
        return document;
    }

    /// <summary>Adds the spot in the text to the error, when the error tells one.</summary>
    public static XmlLoadResult TryExtendXmlException(XmlException xmlError, string text)
    {
        string[] lines = text.Split('\n');
        if (text.Length == 0 || xmlError.LineNumber < 1 || xmlError.LineNumber > lines.Length) return XmlLoadResult.InvalidXml(xmlError);
        int position = xmlError.LinePosition - 1;
        string excerpt = StringFormatter.GetPartAround(lines[xmlError.LineNumber - 1], position, ExcerptReach);
        return XmlLoadResult.InvalidXml(new MalformedXmlException($"Invalid XML at {position} in {excerpt}: {xmlError}"));
    }

    /// <summary>A reader that leaves out comments.</summary>
    public static XmlReader CreateXmlReader(string text) => XmlReader.Create(new StringReader(text), ReaderSettings);

    /// <summary>A document that came with the game, by the path of its resource. Null when it is missing or malformed.</summary>
    public static XmlDocument? LoadXmlDocumentFromAssets(string filename) =>
        Assets.Resource<TextAsset>(filename) is { Text.Length: > 0 } resource ? TextToXmlDocument(resource.Text).Document : null;

    public static void DeleteSavedXmlDocument(string name) => DeleteSavedXmlDocumentInDirectory(name, GetDefaultDataDirectory());

    public static void DeleteSavedXmlDocumentInDirectory(string name, string rootPath) => FileUtils.DeleteAllFiles(GetDocumentPath(rootPath, name));

    public static string GetOuterXmlUnsafe(XmlDocument xmlDoc)
    {
        try
        {
            return xmlDoc.OuterXml;
        }
        catch (ArgumentException error)
        {
            throw new MalformedXmlException(error);
        }
    }

    /// <summary>Where a node stands, for messages: "root.levels.level.@id=5".</summary>
    public static string? GetXmlPath(XmlNode? node) => node switch
    {
        null => null,
        XmlAttribute attribute => $"{GetXmlPath(attribute.OwnerElement)}@{attribute.Name}={attribute.Value}",
        { ParentNode: null } => "",
        _ => $"{GetXmlPath(node.ParentNode)}{node.Name}.",
    };

    private static XmlLoadResult LoadBackup(string path, bool tryToDecode, uint crc32)
    {
        try
        {
            return LoadFile(path + FileUtils.BackupSuffix, tryToDecode, crc32);
        }
        catch (Exception error)
        {
            return XmlLoadResult.Failed(error);
        }
    }

    private static XmlLoadResult LoadFile(string path, bool tryToDecode, uint crc32)
    {
        string text;
        try
        {
            text = File.ReadAllText(path);
        }
        catch (Exception missing) when (missing is FileNotFoundException or DirectoryNotFoundException)
        {
            return XmlLoadResult.NotFound();
        }
        return LoadXmlDocumentFromText(text, path, tryToDecode, crc32);
    }

    private static MalformedXmlException NoRoot(string name) => new($"No root inside XmlDocument in {name}");
}
