using System.Xml;

namespace Tillory.Core.State.Migrations;

/// <summary>Brings a document of any older version up to today's, step by step, and keeps a copy from before each of them.</summary>
internal static class StateMigrator
{
    /// <summary>The step at place 7 makes version 8 out of version 7. Only the global document has something to change.</summary>
    public static readonly Action<XmlElement>[] Steps =
    [
        Migrator0.MigrateTo1,
        Migrator1.MigrateTo2,
        Migrator2.MigrateTo3,
        Migrator3.MigrateTo4,
        Migrator4.MigrateTo5,
        Migrator5.MigrateTo6,
        Migrator6.MigrateTo7,
        Migrator7.MigrateTo8,
        Migrator8.MigrateTo9,
        Migrator9.MigrateTo10,
        Migrator10.MigrateTo11,
        Migrator11.MigrateTo12,
        Migrator12.MigrateTo13,
        Migrator13.MigrateTo14,
        Migrator14.MigrateTo15,
        Migrator15.MigrateTo16,
        Migrator16.MigrateTo17,
        Migrator17.MigrateTo18,
        Migrator18.MigrateTo19,
        Migrator19.MigrateTo20,
        Migrator20.MigrateTo21,
        Migrator21.MigrateTo22,
        Migrator22.MigrateTo23,
        Migrator23.MigrateTo24,
        Migrator24.MigrateTo25,
    ];

    /// <summary>The document may have been changed even when this fails.</summary>
    public static Result<XmlDocument> TryMigrate(XmlDocument document, bool isLocal)
    {
        if (document["root"] is not { } root) return Result<XmlDocument>.Of(document);
        string fileName = GameStateSerializer.GetFileName(isLocal);
        if (SavedClient.Read(root) < SavedClient.Running) Backup(document, "Upgrades", $"{SavedClient.GetNumber(root)}.{fileName}");
        try
        {
            for (int i = Math.Max(0, root.GetAttrValue("version", 0)); i < Steps.Length; i++)
            {
                Backup(document, "Migrations", $"{i:D4}.{fileName}");
                if (!isLocal) Steps[i](root);
            }
            return Result<XmlDocument>.Of(document);
        }
        catch (Exception exception)
        {
            return Result<XmlDocument>.Of(Log.TraceException<Exception>(new MigrationException(isLocal, exception)));
        }
    }

    // Without a copy the player still gets the game.
    private static void Backup(XmlDocument document, string folder, string name) => SafeCallWrapper.Call(() =>
    {
        Directory.CreateDirectory(XmlUtils.GetDefaultDocumentPath(folder));
        Log.TraceException(XmlUtils.SaveXmlDocument(document, Path.Combine(folder, name), Configs.Current.EnableEncryptState, withBackup: false).Exception);
    }, nameof(Backup));
}
