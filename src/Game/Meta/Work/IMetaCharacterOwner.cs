namespace Tillory.Common.Meta;

/// <summary>Where people of the town belong.</summary>
public interface IMetaCharacterOwner
{
    /// <summary>Somebody has set out, or was out already when the game was loaded.</summary>
    void RegisterActiveCharacter(RuntimeMetaActiveCharacterState character);

    /// <summary>Somebody is back or gone for ever. Comes once for each <see cref="RegisterActiveCharacter"/>.</summary>
    /// <param name="resource">What they bring home. Empty for nothing.</param>
    /// <param name="amount">How much of it.</param>
    void FinishTransfer(string resource, int amount);
}
