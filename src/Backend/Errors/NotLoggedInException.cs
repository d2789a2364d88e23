namespace QN.Backend;

public sealed class NotLoggedInException() : Exception("Player is not logged in");
