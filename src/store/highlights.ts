import { HIGHLIGHT_COLORS } from '@contract/colors';
import { END_OF_VERSE, verseWords, type WordAnchor } from '@core/bible/words';
import { randomLetters } from '@/utils/ids';
import { createChapterRecords, isAnchor } from './chapterRecords';

type HighlightColor = keyof typeof HIGHLIGHT_COLORS;

export interface HighlightRecord {
  id: string;
  anchor: WordAnchor;
  color: string;
  createdAt: string;
}

export const highlightStore = createChapterRecords<HighlightRecord>('qm_highlights', {
  isSound: ({ anchor }) => isAnchor(anchor),
  event: 'qm-highlights-changed',
});

/** The new colour takes the place of what it covers. `verses` are the words that the user sees. */
export function addHighlights(
  scope: string,
  anchors: WordAnchor[],
  color: string,
  verses: readonly { num: number; text: string }[] = [],
): void {
  const added = anchors.map((anchor) => ({
    id: newId(),
    anchor,
    color: highlightColor(color),
    createdAt: new Date().toISOString(),
  }));
  // Of a highlight that runs to the end of its verse, nothing is to be left behind the last word.
  const covered = anchors.map((anchor) => {
    const verse = verses.find(({ num }) => num === anchor.verseNum);
    const isToTheEnd = verse && anchor.endWord >= verseWords(verse.text).length - 1;
    return isToTheEnd ? { ...anchor, endWord: END_OF_VERSE } : anchor;
  });
  highlightStore.changeScope(scope, (records) => [...covered.reduce(uncover, records), ...added]);
}

/** Two devices may have coloured the same words: what lay beneath a removed highlight goes too. */
export function removeHighlights(scope: string, ids: string[]): void {
  highlightStore.changeScope(scope, (records) => {
    let kept: HighlightRecord[] = [];
    for (const record of records)
      kept = ids.includes(record.id) ? uncover(kept, record.anchor) : [...kept, record];
    return kept.length > 0 ? kept : undefined;
  });
}

/** What is left of the highlights outside the given words. */
function uncover(records: HighlightRecord[], words: WordAnchor): HighlightRecord[] {
  return records.flatMap((record) => {
    const { anchor } = record;
    const isApart =
      anchor?.verseNum !== words?.verseNum ||
      anchor.endWord < words.startWord ||
      anchor.startWord > words.endWord;
    if (isApart || !highlightStore.isSound(record)) return record;
    const before = { ...record, anchor: { ...anchor, endWord: words.startWord - 1 } };
    const after = { ...record, anchor: { ...anchor, startWord: words.endWord + 1 } };
    const left = [before, after].filter(({ anchor }) => anchor.startWord <= anchor.endWord);
    return left.map((part, index) => (index === 0 ? part : { ...part, id: newId() }));
  });
}

function newId(): string {
  return `hl_${Date.now().toString(36)}_${randomLetters(5)}`;
}

/** Of the highlights that cover a word the newest is the one seen, on screen and in print. */
export function highlightAt(
  records: readonly HighlightRecord[],
  verse: number,
  word: number,
): HighlightRecord | undefined {
  return records.findLast(
    ({ anchor }) => anchor.verseNum === verse && anchor.startWord <= word && word <= anchor.endWord,
  );
}

/** A name that the palette lacks is yellow. */
export function highlightColor(name: string): HighlightColor {
  return Object.hasOwn(HIGHLIGHT_COLORS, name) ? (name as HighlightColor) : 'yellow';
}
