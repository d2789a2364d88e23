namespace QN.BrainCloudSupport.Dto;

// What the backend says of files that are the same for all players. All names are the backend's.

public sealed record DirectoryData(int treeVersion = 0, FileList? fileList = null);

/// <param name="files">By their names.</param>
public sealed record FileList(
    string? folderPath = null, string? treeId = null, string? name = null, int totalFileSize = 0, int totalFileCount = 0, string? desc = null,
    Dictionary<string, FileData>? files = null);

public sealed record FileData(string? fileName = null, int fileSize = 0, long dateUploaded = 0, int version = 0, string url = "", string? fileId = null);
