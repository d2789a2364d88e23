/*
 * Gives SystemLanguage the parsing and naming of BaseEnumFactory without adding anything.
 */
namespace QN.Utils;

public abstract class SystemLanguageFactory : BaseEnumFactory<SystemLanguage>;
