import { groupBy } from '@core/groupBy';
import { oncePer } from '@core/oncePer';
import { countWords } from '@core/text/countWords';
import {
  earlierVersions,
  earlierWords,
  hasEarlierVersions,
  type MyStudyItem,
} from '@/store/study/myStudy';
import { bodyText, sermonHead } from '../bodyText';
import { isOfCategory } from '../categories';
import { monthLabel, timeOf } from '../dates';
import { createTextMatcher, searchedText } from '../textMatcher';

export const DOCUMENT_SORTS = {
  changed: 'Last Modified',
  created: 'Date Created',
  title: 'Title A-Z',
};
export type DocumentSort = keyof typeof DOCUMENT_SORTS;

export interface MonthGroup {
  month: string;
  items: MyStudyItem[];
}

const { compare } = new Intl.Collator();

export const wordCountOf = oncePer((item: MyStudyItem) => countWords(bodyText(item)));

const searchText = oncePer((item: MyStudyItem) =>
  searchedText([item.title, sermonHead(item), bodyText(item), ...item.tags].join('\n')),
);

export function hasWords(item: MyStudyItem, search: string): boolean {
  return createTextMatcher(search)(searchText(item));
}

/** What was searched for stands in the document, or in an earlier version of it. */
export function findDocuments(
  items: readonly MyStudyItem[],
  category: string | null,
  search: string,
): MyStudyItem[] {
  const isWanted = createTextMatcher(search);
  return items
    .filter((item) => category === null || isOfCategory(item, category))
    .filter((item) => isWanted(searchText(item)) || hadWords(item, isWanted));
}

const earlierText = oncePer(({ id }: MyStudyItem) =>
  hasEarlierVersions(id) ? searchedText(earlierWords(id)) : null,
);

/** What the totals and the search need of a document. */
export function prepare(item: MyStudyItem): void {
  wordCountOf(item);
  earlierText(item);
}

/** Looking at all versions at once spares most documents the reading of each. */
export function hadWords(
  item: MyStudyItem,
  isWanted: ReturnType<typeof createTextMatcher>,
): boolean {
  const all = earlierText(item);
  if (!all || !isWanted(all)) return false;
  return earlierVersions(item.id).some((version) => isWanted(searchText(version)));
}

/** In the order of the sort, under the months in which they were made or changed. */
export function groupByMonth(items: readonly MyStudyItem[], sort: DocumentSort): MonthGroup[] {
  const dateOf = (item: MyStudyItem) => (sort === 'created' ? item.createdAt : item.updatedAt);
  const sorted =
    sort === 'title'
      ? items.toSorted((a, b) => compare(a.title, b.title))
      : items
          .map((item) => ({ item, time: timeOf(dateOf(item)) }))
          .sort((a, b) => b.time - a.time)
          .map(({ item }) => item);
  const groups = groupBy(sorted, (item) => monthLabel(dateOf(item)));
  return [...groups].map(([month, items]) => ({ month, items }));
}
