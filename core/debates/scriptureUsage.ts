import type { ScriptureUsageShard } from '@contract/debates';
import {
  CANON_BOOKS,
  type DebateRef,
  expandVerses,
  formatVerseKey,
  versePosition,
} from './references';
import { isNamed } from './speakers';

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
  /** At least two debaters cite it; who helps one of them counts as he. */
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

/** Without the participants every speaker is a debater. */
export function scriptureUsage(shard: Shard, participants: readonly string[] = []): ScriptureUsage {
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
  for (const unit of units.values()) unit.contested = isContested(unit, participants);
  const sorted = [...units.values()].sort((a, b) => versePosition(a) - versePosition(b));
  return { total: cites.length, distinct: sorted.length, bySpeaker, units: sorted };
}

function isContested({ bySpeaker }: ScriptureUnit, participants: readonly string[]): boolean {
  const speakers = Object.keys(bySpeaker);
  const debaters = participants.length
    ? participants.filter((name) => speakers.some((speaker) => isNamed(name, speaker)))
    : speakers;
  return debaters.length > 1;
}

function addCite(unit: ScriptureUnit, { tab, para, speaker }: ScriptureCite): void {
  unit.total++;
  addOne(unit.bySpeaker, speaker);
  const isKnown = unit.places.some(
    (place) => place.tab === tab && place.para === para && place.speaker === speaker,
  );
  if (!isKnown) unit.places.push({ tab, para, speaker });
}

function addOne(counts: Record<string, number>, key: string): void {
  counts[key] = (counts[key] ?? 0) + 1;
}
