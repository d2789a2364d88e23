namespace Tillory.Engine;

/// <summary>The languages the program tells apart.</summary>
public enum SystemLanguage
{
    Unknown,
    Bulgarian,
    Chinese,
    ChineseSimplified,
    ChineseTraditional,
    Czech,
    Danish,
    Dutch,
    English,
    Finnish,
    French,
    German,
    Greek,
    Hungarian,
    Italian,
    Japanese,
    Korean,
    Norwegian,
    Polish,
    Portuguese,
    Romanian,
    Russian,
    SerboCroatian,
    Spanish,
    Swedish,
    Turkish,
    Ukrainian,
    Vietnamese,
}
