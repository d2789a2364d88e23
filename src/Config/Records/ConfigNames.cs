namespace Tillory.Common;

// What fields of components and data assets may name. The content builder refuses everything else.

public sealed class FeatureNameAttribute() : ConfigNameAttribute("feature", nameof(FeaturesConfig), "features/feature/@name");

public sealed class TutorialNameAttribute() : ConfigNameAttribute("tutorial", nameof(DefsConfig), "tutorials/tutorial/@name");

public sealed class FarmNameAttribute() : ConfigNameAttribute("farm", nameof(FarmConfig), "farm/@name");

/// <param name="role">What the component does with the food.</param>
public sealed class FarmFoodNameAttribute(FoodRole role = FoodRole.Named) : ConfigNameAttribute("food", nameof(FarmConfig), "farm/foods/food/@name")
{
    public FoodRole Role => role;
}

public enum FoodRole
{
    Named,

    /// <summary>The farmer gets it here.</summary>
    Made,

    /// <summary>Here it is put onto the dish that the farmer brings.</summary>
    Added,
}

/// <summary>A dish that is made of several foods.</summary>
public sealed class FarmAliasNameAttribute() : ConfigNameAttribute("dish", nameof(FarmConfig), "farm/aliases/alias/@name");

public sealed class FarmUpgradeTypeAttribute() : ConfigNameAttribute("upgrade", nameof(FarmConfig), "farm/upgrades/upgrade/@name");

public sealed class MetaObjectTypeAttribute()
    : ConfigNameAttribute("town object", nameof(MetaConfig), "(main_road | (roads | decors | houses | factories | markets)/*)/@type");

public sealed class MetaProductNameAttribute() : ConfigNameAttribute("product", nameof(MetaConfig), "factories/factory/production/@produce");

public sealed class MetaRestorationObjectNameAttribute() : ConfigNameAttribute("old building", nameof(MetaRestorationConfig), "objects/object/@name");

public sealed class MetaRestorationObjectStepNameAttribute()
    : ConfigNameAttribute("step of a repair", nameof(MetaRestorationConfig), "objects/object/steps/step/@name");
