using QN.BrainCloudSupport.Dto;

namespace QN.BrainCloudSupport.Events;

/// <summary>An event: somebody has written in a channel that the player is in.</summary>
public readonly record struct NewChatMessage(ChannelMessage Message);
