export const CONFIDENCE_RANKS = {
  very_high: 4,
  high: 3,
  medium: 2,
  low: 1,
  not_reconstructable: 0,
};

export type Confidence = keyof typeof CONFIDENCE_RANKS;

/** "very high" and 92 are both "very_high". A text that names no confidence stays what it is. */
export function normalizeConfidence(value: string | number | null | undefined): string {
  if (typeof value !== 'number') {
    return (value ?? '')
      .trim()
      .toLowerCase()
      .replace(/[\s-]+/g, '_');
  }
  if (value >= 90) return 'very_high';
  if (value >= 85) return 'high';
  if (value >= 80) return 'medium';
  return value >= 70 ? 'low' : 'not_reconstructable';
}

export function isConfidence(key: string): key is Confidence {
  return Object.hasOwn(CONFIDENCE_RANKS, key);
}
