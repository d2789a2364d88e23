/*
 * Binds the shared enum factory base to BundlesType for its subclasses.
 */
using QN.Utils;

namespace QN.Bundles;

public abstract class BundlesTypeFactory : BaseEnumFactory<BundlesType>;
