import { useState } from 'react';

interface History {
  /** The navigation that it began with. */
  request: unknown;
  refs: readonly string[];
  position: number;
  /** Whether the user has gone on from what was asked for. */
  hasMoved: boolean;
}

/** The verses that the user has gone through. Every navigation shows the verse that it asks for. */
export function useVerseHistory(request: unknown, asked?: string) {
  const [stored, setHistory] = useState<History>();
  let history = stored;
  if (history?.request !== request || !history) {
    history = start(request, asked, stored?.refs ?? []);
    setHistory(history);
  }
  const { refs, position, hasMoved } = history;

  const moveTo = (next: number) =>
    next >= 0 && next < refs.length
      ? () => setHistory({ request, refs, position: next, hasMoved: true })
      : undefined;

  return {
    ref: refs[position],
    hasMoved,
    /** Absent at the ends. */
    previous: moveTo(position - 1),
    next: moveTo(position + 1),
    /** What was ahead is forgotten. */
    jump(ref: string): void {
      const before = refs.slice(0, position + 1);
      const all = before.at(-1) === ref ? before : [...before, ref];
      setHistory({ request, refs: all, position: all.length - 1, hasMoved: true });
    },
  };
}

function start(request: unknown, ref: string | undefined, refs: readonly string[]): History {
  const all = ref === undefined || refs.at(-1) === ref ? refs : [ref];
  return { request, refs: all, position: Math.max(0, all.length - 1), hasMoved: false };
}
