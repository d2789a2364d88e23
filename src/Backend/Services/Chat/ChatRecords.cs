/*
 * Holds the immutable records for chat channels, their messages, real-time messages and message
 * boxes. Each constructor parameter has a default, so a record can be made from partial data, and
 * readers have to reckon with null lists and objects.
 */
namespace QN.BrainCloudSupport.Dto;

// What travels in the backend's chat. All names are the backend's.

public sealed record ChannelMessage(
    ulong date = 0, long ver = 0, string msgId = "", MessageSender? from = null, string? chId = null, MessageContent? content = null);

public sealed record ChannelMessages(List<ChannelMessage>? messages = null);

public sealed record MessageSender(string? id = null, string? name = null);

/// <summary>
/// Goes both ways: it is read within a ChannelMessage, and SendMessage turns one into the JSON text
/// that it posts.
/// </summary>
public sealed record MessageContent(string? content_type = null, List<string>? custom_params = null, string? text = null);

public sealed record ChatChannel(
    string? id = null, string? type = null, string? code = null, string? name = null, string? desc = null, ChannelStats? stats = null);

public sealed record ChannelStats(int messageCount = 0, int memberCount = 0, int listenerCount = 0);

public sealed record ChatChannels(List<ChatChannel>? channels = null);

/// <summary>
/// ChatService checks service and operation before it takes data: only "chat" with "INCOMING"
/// counts as a new message.
/// </summary>
public sealed record RttMessage<T>(string? service = null, string? operation = null, T? data = default);

/// <summary>An entry of a player's message box.</summary>
public sealed record MessageItem<T>(string? msgbox = null, string? msgId = null, bool read = false, MessageData<T>? message = null);

public sealed record MessageData<T>(T? content = default);
