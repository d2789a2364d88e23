namespace Tillory.Common.Meta;

/// <summary>Gives everybody who sets out a figure, and has it back when they have left.</summary>
public sealed class MetaCharacterPool : GameComponent
{
    public MetaActiveCharacterView Take(RuntimeMetaActiveCharacterState character, MetaCommonComponents town)
    {
        Node node = character.IsDelivering ? town.Templates.GetMetaCourierInstance()! : town.Templates.GetMetaCustomerInstance();
        node.SetParent(town.NpcParent);
        var view = node.Get<MetaActiveCharacterView>()!;
        view.Init(character, town.IsoSorter, town.Templates);
        return view;
    }

    public void Return(MetaActiveCharacterView view) => view.Node.Destroy();
}
