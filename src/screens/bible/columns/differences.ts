import { verseWords, wordKey } from '@core/bible/words';
import { commonWordMask, normalizeGreekForDiff } from '@core/text/commonWords';
import { isEdition, NT_EDITION_IDS } from './columnTable';
import type { ColumnVerse } from './readColumn';
import type { Column } from './useColumnChapters';

const NONE: ReadonlySet<number> = new Set();

/** The indexes of the words in which a column's verse differs from those it is compared with. */
export function differingWords(
  columns: readonly Column[],
  column: Column,
  num: number,
): ReadonlySet<number> {
  const verse = column.chapter.verses.get(num);
  const others = comparedColumns(columns, column)
    .map(({ chapter }) => chapter.verses.get(num))
    .filter((other) => other !== undefined);
  if (!verse || others.length === 0) return NONE;
  const differing = others.flatMap((other) => [...wordsMissingIn(other, verse)]);
  return differing.length > 0 ? new Set(differing) : NONE;
}

/** Versions are compared with versions, Greek editions with editions: each with the first, and that with all. */
function comparedColumns(columns: readonly Column[], column: Column): readonly Column[] {
  const peers = columns.filter(({ id }) => kindOf(id) === kindOf(column.id));
  if (!kindOf(column.id)) return [];
  return peers[0] === column ? peers.slice(1) : peers.slice(0, 1);
}

function kindOf(id: string): 'version' | 'edition' | undefined {
  if (NT_EDITION_IDS.includes(id)) return 'edition';
  return isEdition(id) ? undefined : 'version';
}

/** By the verse and the one it is compared with: a comparison takes longer than drawing the verse. */
const compared = new WeakMap<ColumnVerse, WeakMap<ColumnVerse, ReadonlySet<number>>>();

function wordsMissingIn(other: ColumnVerse, verse: ColumnVerse): ReadonlySet<number> {
  const results = compared.get(verse) ?? new WeakMap<ColumnVerse, ReadonlySet<number>>();
  compared.set(verse, results);
  const known = results.get(other);
  if (known) return known;

  const keys = keysOf(verse);
  const isCommon = commonWordMask(keys, keysOf(other));
  const missing = new Set(keys.flatMap((key, index) => (key && !isCommon[index] ? index : [])));
  results.set(other, missing);
  return missing;
}

function keysOf({ text, words }: ColumnVerse): string[] {
  return words ? words.map(({ t }) => normalizeGreekForDiff(t)) : verseWords(text).map(wordKey);
}
