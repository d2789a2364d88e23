/*
 * Reports two checksums in decimal, with the context and excerpt as given, and no inner exception.
 */
namespace QN.Utils.Exceptions;

public sealed class Crc32MismatchException(uint expectedCrc32, uint actualCrc32, string context, string excerpt)
    : WrapperException($"Crc32 mismatch: expectedCrc32: {expectedCrc32}, actualCrc32: {actualCrc32}, context: '{context}' content (part of) {excerpt}");
