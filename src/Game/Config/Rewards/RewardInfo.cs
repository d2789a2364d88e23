using System.Xml;
using QN.Utils;
using QN.Utils.Xml;

namespace Tillory.Common;

/// <summary>What the player gets.</summary>
public sealed class RewardInfo : XmlNodeSerializable<RewardInfo>
{
    public int Soft { get; set; }
    public int Suns { get; set; }
    public int Lives { get; set; }
    public TimeDelta UnlimitedLives { get; set; }
    public List<RewardBoosterInfo> Boosters { get; set; } = [];
    public List<RewardUnlimitedBoosterInfo> UnlimitedBoosters { get; set; } = [];
    public List<RewardCollectibleInfo> Collectibles { get; set; } = [];
    public List<RewardMetaObjectInfo> MetaObjects { get; set; } = [];

    public RewardInfo Load(XmlNode node) => this;

    public void Save(XmlElement element) { }
}
