import type { BibleSearchOptions, BibleSearchResult } from '@contract/bibleSearch';
import type { CrossReferenceIndex, VerseKey } from '@contract/searchIndexes';
import { parseVerseKey, verseKey } from '@core/search/verseNumbers';
import { contentFile } from '@/store/contentLoader';
import { verseHits } from '../bible/verseHits';

const references = contentFile<CrossReferenceIndex>('/data/tsk-cross-references.json');

/** Null when the references cannot be had; the next call tries again. */
export const loadTSK = references.find;

interface ExpansionOptions extends BibleSearchOptions {
  /** How many of the first hits lead to other verses, to how many each, and to how many in all. */
  tskAnchors?: number;
  tskPerAnchor?: number;
  tskMaxAdded?: number;
}

/** The hits, and after them the verses that the best of them refer to. */
export async function expandWithTSK(
  hits: BibleSearchResult[],
  options: ExpansionOptions = {},
): Promise<BibleSearchResult[]> {
  const anchors = hits.slice(0, options.tskAnchors || 8);
  // Only hits by meaning name their book's number, and lead on.
  if (!anchors.some(({ bookId }) => bookId)) return hits;
  const references = await loadTSK();
  if (!references) return hits;

  const present = new Set(hits.flatMap(keyOf));
  const weights = new Map<VerseKey, number>();
  for (const [at, anchor] of anchors.entries()) {
    const others = keyOf(anchor).flatMap((key) => references[key] ?? []);
    const taken = others.filter((key) => !present.has(key)).slice(0, options.tskPerAnchor || 6);
    for (const key of taken) weights.set(key, (weights.get(key) ?? 0) + anchors.length - at);
  }
  const added = [...weights]
    .sort(([, a], [, b]) => b - a)
    .flatMap(([key, weight]) => {
      const place = parseVerseKey(key);
      const kind = { bookId: place.bookId, score: 400 + weight, tskRelated: true } as const;
      return verseHits(place, options, kind);
    });
  return [...hits, ...added.slice(0, options.tskMaxAdded || 20)];
}

function keyOf({ bookId, chapter, verse }: BibleSearchResult): VerseKey[] {
  return bookId ? [verseKey({ bookId, chapter, verse })] : [];
}
