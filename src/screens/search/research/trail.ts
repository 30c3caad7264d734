/** The queries of a session, in the order in which they led to each other. */
export interface Trail {
  queries: readonly string[];
  /** The current one; -1 while there is none. */
  at: number;
  /** The current one is still being typed. */
  isTyped: boolean;
}

/** Typing keeps one entry up to date; a push begins the next one; else the trail stays as it is. */
export type TrailAction = 'push' | 'replace' | 'none';

export const NO_TRAIL: Trail = { queries: [], at: -1, isTyped: false };

export function followTrail(trail: Trail, query: string, action: TrailAction): Trail {
  if (action === 'none' || !query) return trail;
  const isTyped = action === 'replace';
  const kept = trail.queries.slice(0, trail.at + 1);
  if (isTyped && trail.isTyped) kept.pop();
  if (kept.at(-1) !== query) kept.push(query);
  return { queries: kept, at: kept.length - 1, isTyped };
}
