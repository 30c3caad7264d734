import type { ScriptureUsageShard } from '@contract/debates';
import {
  CANON_BOOKS,
  type DebateRef,
  expandVerses,
  formatVerseKey,
  versePosition,
} from './references';

/** A citation of the Bible, where it stands in a debate. */
export interface ScriptureCite extends DebateRef {
  tab: number;
  para: number;
  speaker: string;
  start: number;
  end: number;
}

/** A verse, or a whole chapter, and who cites it where. */
export interface ScriptureUnit {
  key: string;
  book: string;
  chapter: number;
  verse: number | null;
  total: number;
  bySpeaker: Record<string, number>;
  places: { tab: number; para: number; speaker: string }[];
  /** At least two speakers cite it. */
  contested: boolean;
}

export interface ScriptureUsage {
  /** Citations; a range counts once here and once for each of its verses in the units. */
  total: number;
  distinct: number;
  bySpeaker: Record<string, number>;
  units: ScriptureUnit[];
}

type Shard = ScriptureUsageShard | null | undefined;

export function decodeScriptureCites(shard: Shard): ScriptureCite[] {
  return (shard?.cites ?? []).map(
    ([book, chapter, verse, verseEnd, tab, para, speaker, start, end]) => ({
      book: CANON_BOOKS[book] ?? '',
      chapter,
      verse: verse || null,
      verseEnd: verseEnd || null,
      tab,
      para,
      speaker: shard?.speakers[speaker] ?? '',
      start,
      end,
    }),
  );
}

/** The longest psalm. */
const MOST_VERSES = 176;

export function scriptureUsage(shard: Shard): ScriptureUsage {
  const cites = decodeScriptureCites(shard);
  const bySpeaker: Record<string, number> = {};
  const units = new Map<string, ScriptureUnit>();
  for (const cite of cites) {
    addOne(bySpeaker, cite.speaker);
    for (const { book, chapter, verse } of expandVerses(cite, MOST_VERSES)) {
      const key = formatVerseKey({ book, chapter, verse });
      let unit = units.get(key);
      if (!unit) {
        unit = { key, book, chapter, verse, total: 0, bySpeaker: {}, places: [], contested: false };
        units.set(key, unit);
      }
      addCite(unit, cite);
    }
  }
  const sorted = [...units.values()].sort((a, b) => versePosition(a) - versePosition(b));
  return { total: cites.length, distinct: sorted.length, bySpeaker, units: sorted };
}

function addCite(unit: ScriptureUnit, { tab, para, speaker }: ScriptureCite): void {
  unit.total++;
  addOne(unit.bySpeaker, speaker);
  unit.contested = Object.keys(unit.bySpeaker).length > 1;
  const isKnown = unit.places.some(
    (place) => place.tab === tab && place.para === para && place.speaker === speaker,
  );
  if (!isKnown) unit.places.push({ tab, para, speaker });
}

function addOne(counts: Record<string, number>, key: string): void {
  counts[key] = (counts[key] ?? 0) + 1;
}
