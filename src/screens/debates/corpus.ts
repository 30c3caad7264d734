import type { DebateTag, DebateTagIndex, DebateVerseIndex } from '@contract/debates';
import type { ReturnContext } from '@contract/navigation';
import { parseDebateRef, shareVerse } from '@core/debates/references';
import { debateDeepLink } from '@core/debates/tagPlaces';
import { oncePer } from '@core/oncePer';
import { openScreen } from '@/kit/openScreen';
import { debateVerseIndexAll } from '@/shared/debates/debateData';
import { outcomeLabel } from './tones';

type TagList = 'byDebate' | 'byVerseRef' | 'byProposition' | 'bySpeaker' | 'byCategory';

/** In the order of the list; an id that names no tag is passed over. */
export function tagsUnder(index: DebateTagIndex, list: TagList, key = ''): DebateTag[] {
  const ids = Object.hasOwn(index[list], key) ? index[list][key] : [];
  return (ids ?? []).map((id) => index.tags[id]).filter((tag) => tag !== undefined);
}

const passages = oncePer((index: DebateTagIndex) =>
  Object.keys(index.byVerseRef).map((key) => ({ key, ref: parseDebateRef(key) })),
);

/** What is marked on a verse or range: first on just that, then on all that overlaps it. */
export function tagsOnVerse(index: DebateTagIndex, verseRef = ''): DebateTag[] {
  const asked = parseDebateRef(verseRef);
  const around = passages(index).filter(({ ref }) => asked && ref && shareVerse(asked, ref));
  const keys = [verseRef, ...around.map(({ key }) => key)];
  return [...new Set(keys.flatMap((key) => tagsUnder(index, 'byVerseRef', key)))];
}

const visible = oncePer((all: DebateVerseIndex): DebateVerseIndex => {
  const verses = Object.entries(all).map(
    ([ref, citations]) => [ref, citations.filter(({ hidden }) => !hidden)] as const,
  );
  return Object.fromEntries(verses.filter(([, citations]) => citations.length > 0));
});

/** The curated verses. Passage Detail finds a debate by its place in its verse's list. */
export const debateVerseIndex = () => visible(debateVerseIndexAll());

/** Opens the debate at the tag's words; its Back leads to `back`. */
export function openSource(tag: DebateTag, back: ReturnContext): void {
  const link = debateDeepLink(tag, { fromDialectical: true });
  openScreen('DEBATES', { ...link, _returnContext: back });
}

/** Of a counter-move; "withheld" when its paragraph does not support any. */
export function outcomeClass({ outcome, _outcomeWithheld }: DebateTag): string {
  return _outcomeWithheld ? 'withheld' : outcome || 'open';
}

/** "forced retraction · 1× of 16": how often it was the outcome, and how often the move was made. */
export function outcomeCount(outcome: string, moves: readonly DebateTag[]): string {
  if (outcome === 'withheld') return `${moves.length}×`;
  const count = moves.filter((move) => outcomeClass(move) === outcome).length;
  const ofAll = count < moves.length ? ` of ${moves.length}` : '';
  return `${outcomeLabel(outcome)} · ${count}×${ofAll}`;
}

const [BEFORE_ALL_YEARS, UNDATED] = [-9999, 9999];

/** "Antiquity" is -9999, "1st century B.C." -50, "3rd to 5th centuries" 250, "5 October 1843" 1843. */
function centuryYear(date = ''): number {
  if (!date.trim()) return UNDATED;
  const era = /\bB\.?\s?C\b/i.test(date) ? -1 : 1;
  const [, century] = date.match(/(\d{1,2})(?:st|nd|rd|th)\b.*\bcentur/i) ?? [];
  if (century) return era * (100 * (Number(century) - 1) + 50);
  const [year] = date.match(/\d{3,4}/) ?? date.match(/\d+/) ?? [];
  return year ? era * Number(year) : BEFORE_ALL_YEARS;
}

/** The earliest first; what has no date comes last. */
export function byFormulation(tags: readonly DebateTag[]): DebateTag[] {
  return tags.toSorted((a, b) => centuryYear(a.formulationDate) - centuryYear(b.formulationDate));
}
