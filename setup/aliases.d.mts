/**
 * Types for TypeScript the import aliases that `aliases.mjs` computes when loaded.
 */
export const alias: Record<string, string>;
