import type { SavedItem } from '@contract/savedItem';
import { oncePer } from '@core/oncePer';
import { createTextMatcher, searchedText } from '@core/search/textMatcher';
import { WRITING_DOC_PREFIX } from '@/shared/documents/writing/entries';
import { MY_STUDY_PREFIX } from '@/store/study/myStudy';
import { hadWords } from '../documents/documentList';
import { KIND_KEYS, type SavedItemKind } from './kinds';
import { DOCUMENT } from './myStudyItems';

export const SORTS = { newest: 'Newest first', oldest: 'Oldest first', title: 'Title A-Z' };
export type Sort = keyof typeof SORTS;

const { compare } = new Intl.Collator();

/** With the key of the record where only an earlier version has what was searched for. */
export type FoundItem = SavedItem & { earlierOf?: string };

/** The records that keep earlier versions, by the beginnings of their items' ids. */
const RECORDS = { [DOCUMENT]: MY_STUDY_PREFIX, 'wd:': WRITING_DOC_PREFIX };

/** What a search looks through. */
export const searchText = oncePer(({ title, snippet, text = '', ref = '', kind }: SavedItem) =>
  searchedText(`${title} ${snippet} ${ref} ${kind} ${text}`),
);

export function countKinds(items: readonly SavedItem[]): Record<SavedItemKind, number> {
  const counts = Object.fromEntries(KIND_KEYS.map((key) => [key, 0])) as Record<string, number>;
  for (const { module } of items) counts[module] = (counts[module] ?? 0) + 1;
  return counts as Record<SavedItemKind, number>;
}

/** Sorting takes longer than finding, and is done once for each list and order. */
export function sortItems(items: readonly SavedItem[], sort: Sort): SavedItem[] {
  const byTitle = (a: SavedItem, b: SavedItem) => compare(a.title, b.title);
  if (sort === 'title') return items.toSorted(byTitle);
  const direction = sort === 'newest' ? -1 : 1;
  return items.toSorted((a, b) => direction * (a.updatedAt - b.updatedAt) || byTitle(a, b));
}

/**
 * The items of the kinds, or of any kind without one, that have every word of the search, or cite its
 * place. Of a document it may stand in an earlier version, which is said.
 */
export function findItems(
  items: readonly SavedItem[],
  kinds: readonly string[],
  search: string,
): readonly FoundItem[] {
  const ofKinds = kinds.length > 0 ? items.filter(({ module }) => kinds.includes(module)) : items;
  if (!search.trim()) return ofKinds;
  const isWanted = createTextMatcher(search);
  return ofKinds.flatMap((item) => {
    if (isWanted(searchText(item))) return item;
    const [start, prefix] = Object.entries(RECORDS).find(([it]) => item.id.startsWith(it)) ?? [];
    const earlierOf = prefix && prefix + item.id.slice(start?.length);
    if (!earlierOf || !hadWords(earlierOf, isWanted)) return [];
    return { ...item, earlierOf, snippet: `Found in an earlier version. ${item.snippet}` };
  });
}
