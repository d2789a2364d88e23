/*
 * Keeps the list of payments and derives from it whether the player is a payer, so no separate
 * flag has to be saved or kept in step.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>All that the player ever paid for.</summary>
public sealed class ShopControllerState : XmlNodeSerializable<ShopControllerState>
{
    private List<PaymentInfo> _payments = [];

    public IReadOnlyList<PaymentInfo> Payments => _payments;

    public bool IsPayer => _payments.Count > 0;

    public void AddPayment(PaymentInfo payment) => _payments.Add(payment);

    public ShopControllerState Load(XmlNode node)
    {
        // Replaces the list, so Payments must be read again after a load.
        _payments = node.LoadNodeList("payments", "payment", static _ => new PaymentInfo());
        return this;
    }

    public void Save(XmlElement element) => element.SaveNodeList("payments", "payment", _payments);
}
