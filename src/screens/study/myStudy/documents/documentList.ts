import { groupBy } from '@core/groupBy';
import { oncePer } from '@core/oncePer';
import { createTextMatcher, type SearchedText, searchedText } from '@core/search/textMatcher';
import { bodyText, sermonHead, wordCountOf } from '@/shared/documents/bodyText';
import {
  earlierVersions,
  earlierWords,
  hasEarlierVersions,
  textOfVersion,
} from '@/shared/documents/versions';
import { isOfCategory, MY_STUDY_PREFIX, type MyStudyItem } from '@/store/study/myStudy';
import { monthLabel, timeOf } from '@/utils/dates';

export const DOCUMENT_SORTS = {
  changed: 'Last Modified',
  created: 'Date Created',
  title: 'Title A-Z',
};
export type DocumentSort = keyof typeof DOCUMENT_SORTS;

interface MonthGroup {
  month: string;
  items: MyStudyItem[];
}

const { compare } = new Intl.Collator();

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
    .filter((item) => isWanted(searchText(item)) || hadWords(MY_STUDY_PREFIX + item.id, isWanted));
}

/** By the keys of the records, with what it was made of. */
const earlierTexts = new Map<string, { of: string; text: SearchedText }>();

function earlierText(key: string): SearchedText {
  const of = earlierWords(key);
  let known = earlierTexts.get(key);
  if (known?.of !== of) {
    known = { of, text: searchedText(of) };
    earlierTexts.set(key, known);
  }
  return known.text;
}

/** What the totals and the search need of a document. */
export function prepare(item: MyStudyItem): void {
  wordCountOf(item);
  earlierText(MY_STUDY_PREFIX + item.id);
}

/** Looking at all versions at once spares most records the reading of each. */
export function hadWords(key: string, isWanted: ReturnType<typeof createTextMatcher>): boolean {
  if (!hasEarlierVersions(key) || !isWanted(earlierText(key))) return false;
  return earlierVersions(key).some((version) =>
    isWanted(searchedText(`${version.title}\n${textOfVersion(version)}`)),
  );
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
