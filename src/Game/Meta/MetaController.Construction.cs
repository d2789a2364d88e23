namespace Tillory.Core.Controller;

/// <content>Ways to have a new building sooner. All take its id.</content>
public sealed partial class MetaController
{
    public int GetBuildingSkipPrice(TimeDelta timeLeft) => _metaConfig.BuildingSkipInfo.GetPrice(timeLeft);

    public bool CanAdSkipBuilding(string id) => throw new NotImplementedException();

    /// <summary>The player has watched a clip for it.</summary>
    public void TryAdSkipBuilding(string id) => throw new NotImplementedException();

    /// <summary>False when it is finished already. Whoever calls takes the price.</summary>
    public bool TrySoftSkipBuilding(string id) => throw new NotImplementedException();
}
