/*
 * Gives the build's checks something to refuse: the attributes say what a property must hold, and
 * the default values keep to that, apart from Picture and Boards, which a template has to fill.
 */
using QN.Utils.Validation;

namespace Tillory.ContentBuilder.Tests.Authoring;

/// <summary>Says of its fields what they must hold.</summary>
public sealed class Gate : Component
{
    [Count(2, true)] public int[] Posts { get; set; } = [1, 2];
    /// <summary>
    /// Only the upper bound counts here: four rails are a fault, none are not.
    /// </summary>
    [Count(-1, 3, true)] public int[] Rails { get; set; } = [];
    [NotNullOrEmptyString] public string Sign { get; set; } = "farm";
    [EnumNotEquals((int)WindowAnim.None, true)] public WindowAnim Opens { get; set; } = WindowAnim.ScaleUp;
    [IsTrue(true)] public bool IsShut { get; set; } = true;
    [NotNull(checkTemplate: false)] public Sprite? Picture { get; set; }
}

public sealed class Fence : Component
{
    [NotNullOrEmptyCollection] public Sprite?[] Boards { get; set; } = [];
}
