/*
 * Turns the documents into one flat list of month headings and cards, and draws it through
 * LongList. Filtering, sorting and grouping are left to the functions of documentList; what is
 * added here is the mark on documents that were found through an earlier version. An empty result
 * gives one of two notices, depending on whether words were searched for.
 */
import { Button } from '@mui/material';
import { useDeferredValue, useMemo } from 'react';
import { LongList } from '@/kit/LongList';
import { hasEarlierVersions } from '@/shared/documents/versions';
import { MY_STUDY_PREFIX, type MyStudyItem } from '@/store/study/myStudy';
import { SavedElsewhere } from '../everything/SavedElsewhere';
import styles from '../MyStudyScreen.module.css';
import { DocumentCard } from './DocumentCard';
import { type DocumentSort, findDocuments, groupByMonth, hasWords } from './documentList';

/**
 * LongList gets this one height for cards and month headings alike.
 */
const CARD_HEIGHT = 126;

interface Props {
  items: readonly MyStudyItem[];
  /** Null for all. */
  category: string | null;
  search: string;
  sort: DocumentSort;
  onOpen(item: MyStudyItem): void;
  onDelete(item: MyStudyItem): void;
  /** With the same words, which may stand in another screen's work. */
  onSearchEverything(): void;
}

/** The documents under their months. */
export function DocumentList(props: Props) {
  // What remains in actions is onOpen and onDelete, which go to each card as they are.
  const { items, category, search, sort, onSearchEverything, ...actions } = props;
  // Typing stays quick, as the rows may lag behind the search field for a moment. Everything below
  // uses this value and not search, so that rows and notices belong to the same words.
  const sought = useDeferredValue(search);
  const rows = useMemo(() => {
    // True when the present text lacks the words. Just such a card is given them, to point to the
    // earlier version.
    const isOnlyEarlier = (item: MyStudyItem) =>
      hasEarlierVersions(MY_STUDY_PREFIX + item.id) && !hasWords(item, sought);
    const groups = groupByMonth(findDocuments(items, category, sought), sort);
    // Two documents in March and one in January give five rows: heading, card, card, heading,
    // card.
    return groups.flatMap(({ month, items }) => [
      { heading: month, count: items.length },
      ...items.map((item) => ({ item, sought: isOnlyEarlier(item) ? sought : undefined })),
    ]);
  }, [items, category, sought, sort]);

  // Blank words leave nothing out, so here the category itself is empty.
  if (rows.length === 0 && !sought.trim())
    return (
      <section className="qm-notice">
        <p>No documents of this kind.</p>
        <SavedElsewhere />
      </section>
    );
  if (rows.length === 0) {
    return (
      <p className="qm-notice">
        No documents match your search.{' '}
        <Button onClick={onSearchEverything}>Search “Everything”</Button>
      </p>
    );
  }
  return (
    <LongList items={rows} rowHeight={CARD_HEIGHT} className={styles.cards}>
      {(row) =>
        'item' in row ? (
          <DocumentCard key={row.item.id} {...row} {...actions} />
        ) : (
          <h3 key={row.heading} className={styles.month}>
            {row.heading} <span>({row.count})</span>
          </h3>
        )
      }
    </LongList>
  );
}
