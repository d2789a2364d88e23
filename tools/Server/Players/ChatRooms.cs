using System.Text.Json;
using System.Threading.Channels;

namespace Tillory.Server.Players;

/// <summary>What players say to each other, channel by channel. Lasts as long as the server.</summary>
internal sealed class ChatRooms
{
    private const int LongestMemory = 100;

    private readonly Dictionary<string, Room> _rooms = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Channel<string>> _lines = new(StringComparer.Ordinal);

    /// <summary>What the player is told from now on. The same player's earlier line ends.</summary>
    public ChannelReader<string> Listen(string player)
    {
        if (_lines.TryGetValue(player, out Channel<string>? earlier)) earlier.Writer.TryComplete();
        return (_lines[player] = Channel.CreateBounded<string>(LongestMemory)).Reader;
    }

    public void HangUp()
    {
        foreach (Channel<string> line in _lines.Values) line.Writer.TryComplete();
    }

    /// <summary>Null for an operation that is not known.</summary>
    public object? Answer(string operation, string player, Profile profile, JsonElement data)
    {
        if (operation == "GetSubscribedChannels")
        {
            string? type = data.GetProperty("channelType").GetString();
            return new { channels = _rooms.Where(room => room.Value.Members.Contains(player)).Select(room => new { id = room.Key, type }) };
        }
        string id = data.GetProperty("channelId").GetString() ?? throw new JsonException("The channel has no id.");
        if (!_rooms.TryGetValue(id, out Room? room)) _rooms[id] = room = new Room();
        switch (operation)
        {
            case "ChannelConnect":
                room.Members.Add(player);
                return new { messages = room.Messages.TakeLast(data.GetProperty("maxReturn").GetInt32()) };
            case "ChannelDisconnect":
                room.Members.Remove(player);
                return new { };
            case "PostChatMessage":
                Say(id, room, profile, data.GetProperty("contentJson").GetString()!);
                return new { };
            default:
                return null;
        }
    }

    private void Say(string id, Room room, Profile from, string contentJson)
    {
        using JsonDocument content = JsonDocument.Parse(contentJson);
        object message = new
        {
            date = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(),
            ver = 1,
            msgId = Guid.NewGuid().ToString("N"),
            from = new { id = from.Id, name = from.Name },
            chId = id,
            content = content.RootElement.Clone(),
        };
        room.Messages.Add(message);
        if (room.Messages.Count > LongestMemory) room.Messages.RemoveAt(0);
        string text = JsonSerializer.Serialize(new { service = "chat", operation = "INCOMING", data = message });
        foreach (string member in room.Members)
            if (_lines.TryGetValue(member, out Channel<string>? line)) line.Writer.TryWrite(text);
    }

    private sealed class Room
    {
        public HashSet<string> Members { get; } = [];
        public List<object> Messages { get; } = [];
    }
}
