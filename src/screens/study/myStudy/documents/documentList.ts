import { oncePer } from '@core/oncePer';
import { createPlaceFinder } from '@core/search/typedPlace';
import { countWords } from '@core/text/countWords';
import type { MyStudyItem } from '@/store/study/myStudy';
import { bodyText, sermonHead } from '../bodyText';
import { monthLabel, timeOf } from '../dates';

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
  [item.title, sermonHead(item), bodyText(item), ...item.tags].join('\n').toLowerCase(),
);

export function findDocuments(
  items: readonly MyStudyItem[],
  category: string | null,
  search: string,
): MyStudyItem[] {
  const words = search.toLowerCase().split(/\s+/).filter(Boolean);
  const findPlace = createPlaceFinder(search);
  return items
    .filter((item) => category === null || item.category === category)
    .filter((item) => {
      const text = searchText(item);
      return words.every((word) => text.includes(word)) || findPlace(text) !== undefined;
    });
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
  const groups = new Map<string, MyStudyItem[]>();
  for (const item of sorted) {
    const month = monthLabel(dateOf(item));
    const group = groups.get(month);
    if (group) group.push(item);
    else groups.set(month, [item]);
  }
  return [...groups].map(([month, items]) => ({ month, items }));
}
