namespace QN.Backend;

public sealed class NotConnectedException() : Exception("Player is not connected");
