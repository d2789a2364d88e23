namespace Tillory.Common.Meta;

/// <summary>The café: beside its grill it has seats for its guests.</summary>
public sealed class MetaBurgerShopAnimationController : MetaWorkshopAnimationController
{
    /// <summary>In the order in which the town counts them.</summary>
    [NotNullOrEmptyCollection] public required List<Node> CafePlaces { get; init; }

    protected override void Begin()
    {
        base.Begin();
        if (State.CafeLogic is not { } cafe) return;
        Listen(cafe.OnCharacterAdded, id => SitDown(Town.BuildManager.FindActiveCharacter(id)));
        Listen(cafe.OnCharacterRemoved, GetUp);
        // Some sat here before anybody saw them.
        Listen(Town.MetaCharacterPool.OnMetaActiveCharacterViewCreated, OnGuestSeen);
    }

    private void OnGuestSeen(MetaActiveCharacterView guest)
    {
        if (guest.CharacterState is { IsBeingInCafe: true } state && state.ProviderId == State.Id) SitDown(guest);
    }

    private void SitDown(MetaActiveCharacterView? guest)
    {
        if (guest?.CharacterState is not { } state) return;
        int place = State.CafeLogic!.PlaceStates.TakeWhile(id => id != state.Id).Count();
        if (place == State.CafeLogic.Places)
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Can't find cafe place index for character '{0}'", state.Id);
        }
        else if (place >= CafePlaces.Count)
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this,
                "Character '{0}' cafe place index '{1}' is higher than total cafe places '{2}'", state.Id, place, CafePlaces.Count);
        }
        else
        {
            guest.Node.SetParent(CafePlaces[place], keepWorldPlace: false);
            guest.Node.LocalPosition = default;
        }
    }

    /// <summary>The road knows where they stand.</summary>
    private void GetUp(string id)
    {
        if (Town.BuildManager.FindActiveCharacter(id) is not { } guest)
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Can't find character '{0}' view in cafe places", id);
            return;
        }
        guest.Node.SetParent(Town.NpcParent, keepWorldPlace: false);
        // A café without a road is grey, and so is everybody in it.
        foreach (FigureView figure in guest.Node.GetAllBelow<FigureView>(inactiveToo: true)) figure.Color = Color.White;
    }
}
