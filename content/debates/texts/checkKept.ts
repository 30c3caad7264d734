import type { DebateContentItem } from '@contract/debates';

const LEAST_KEPT = 0.99;

/** Fails when words of the source are missing. Letters are counted: words may have been broken. */
export function checkKept(name: string, source: string, items: DebateContentItem[]): void {
  const kept = items.flatMap(({ text = '', annotations = [] }) => [
    text,
    ...annotations.map(({ note }) => note),
  ]);
  const share = lettersIn(kept.join()) / lettersIn(source);
  if (share < LEAST_KEPT) throw new Error(`${name} keeps only ${(share * 100).toFixed(1)} %`);
}

const lettersIn = (text: string) => text.match(/\p{L}/gu)?.length ?? 0;
