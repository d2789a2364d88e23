namespace Quarnel.VentrixAdNetwork.Internal;

internal enum CachedFileType
{
    Icon = 0,
    Static = 1,
    Video = 2,
    EndCard = 3,
}
