/*
 * Reports a failed restore with both paths and passes on its cause.
 */
namespace QN.Utils.Xml.Exceptions;

public sealed class BackupRestoreException(string mainPath, string backupPath, Exception inner)
    : WrapperException($"Failed to restore to '{mainPath}' from '{backupPath}'.", inner);
