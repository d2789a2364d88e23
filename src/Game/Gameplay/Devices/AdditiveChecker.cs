namespace Tillory.Behaviour.Gameplay;

/// <summary>Says which mixtures a machine takes.</summary>
public sealed class AdditiveChecker : GameComponent
{
    public enum CheckConditionType
    {
        All = 0,
        Any = 1,
    }

    public enum CheckType
    {
        MustHave = 0,
        MustNotHave = 1,
    }

    /// <summary>Every one of them must hold.</summary>
    public List<CheckAdditivePack> CheckAdditivePacks { get; init; } = [];

    public bool CanCook(Dish dish) => CheckAdditivePacks.TrueForAll(pack => pack.Holds(dish));

    /// <summary>All, or at least one, of some foods must, or must not, be on the dish.</summary>
    public sealed class CheckAdditivePack
    {
        public CheckConditionType ConditionType { get; init; }
        public CheckType Type { get; init; }
        [FarmFoodName, NotNullOrEmptyCollection] public List<string> Additives { get; init; } = [];

        public bool Holds(Dish dish)
        {
            return ConditionType == CheckConditionType.All ? Additives.TrueForAll(IsRight) : Additives.Exists(IsRight);

            bool IsRight(string additive) => dish.Additives.Contains(additive) == (Type == CheckType.MustHave);
        }
    }
}
