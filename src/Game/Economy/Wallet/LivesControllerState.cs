using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The player's lives, and the times that bring more or end a time without end.</summary>
public sealed class LivesControllerState : XmlNodeSerializable<LivesControllerState>
{
    /// <summary>-1 until the game has decided how many a player begins with.</summary>
    public int Lives { get; set; } = -1;

    /// <summary>When the next lives come; the smallest date when none are on their way.</summary>
    public DateTime LivesDeliveryFinishTime { get; set; }

    public DateTime UnlimitedLivesFinishTime { get; set; }

    /// <summary>False for an old save: then the three values below tell what the two times above must be.</summary>
    public bool Migrated0200 { get; set; } = true;

    public DateTime LegacyLastTimerStart { get; private set; }
    public DateTime LegacyUnlimitedStartTime { get; private set; }
    public TimeDelta LegacyUnlimitedLivesDuration { get; private set; }

    public LivesControllerState Load(XmlNode node)
    {
        Lives = node.GetAttrValue("lives", -1);
        Migrated0200 = node.GetAttrValue("migrated_0200", true);
        LivesDeliveryFinishTime = Migrated0200 ? node.GetAttrValue("delivery_finish_time", DateTime.MinValue) : DateTime.MinValue;
        UnlimitedLivesFinishTime = Migrated0200 ? node.GetAttrValue("unlimited_finish_time", DateTime.MinValue) : DateTime.MinValue;
        if (Migrated0200) return this;
        LegacyLastTimerStart = node.GetAttrValue("last_time", DateTime.MinValue);
        if (node.SelectFirstNode("unlimited_lives") is not { } unlimited) return this;
        LegacyUnlimitedStartTime = unlimited.GetAttrValue("start", DateTime.MinValue);
        LegacyUnlimitedLivesDuration = unlimited.GetAttrValue("duration", TimeDelta.Zero);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("lives", Lives);
        element.AddAttrValue("delivery_finish_time", LivesDeliveryFinishTime);
        element.AddAttrValue("unlimited_finish_time", UnlimitedLivesFinishTime);
        element.AddAttrValue("migrated_0200", Migrated0200);
    }
}
