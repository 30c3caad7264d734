/*
 * Gathers the chapters of the shown columns in the order of their ids. The first comes from the
 * reader's own text, the others from readColumn, and a promise is drawn as loading until its value
 * arrives. The value is then stored in a ref and a counter raised, which makes the last memo look
 * again.
 */
import { useEffect, useMemo, useReducer, useRef } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { useReader } from '../reader';
import { columnContent } from './columnTable';
import { type ColumnChapter, readColumn, toColumn } from './readColumn';

export interface Column {
  id: string;
  chapter: ColumnChapter;
}

type Loading = ColumnChapter | Promise<ColumnChapter>;

const LOADING: ColumnChapter = { status: 'loading', verses: new Map() };

/** What the shown columns have to show. A column that stays is not read again with the others. */
export function useColumnChapters(): readonly Column[] {
  const { reference, columns: ids, text } = useReader();
  const { book, chapter } = reference;
  const whyMissing = useContentStatus();
  // Joined into a string below, the reasons make a dependency that changes only when their wording
  // or number does. A change starts a fresh `read` with an empty cache.
  const notInstalled = ids.map((id) => whyMissing(columnContent(id))).filter(Boolean);
  const settled = useRef(new WeakMap<Promise<ColumnChapter>, ColumnChapter>()).current;
  const [arrivals, redraw] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: what was missing may have been installed.
  const read = useMemo(() => {
    // Kept for as long as the passage stays. When `ids` changes, a column already read gives back
    // the same promise, under which `settled` may already hold its value, so it does not fall back
    // to loading.
    const chapters = new Map<string, Loading>();
    return (id: string): Loading => {
      const missing = whyMissing(columnContent(id));
      const column = chapters.get(id) ?? readColumn(id, { book, chapter }, missing);
      chapters.set(id, column);
      return column;
    };
  }, [book, chapter, notInstalled.join()]);

  const first = useMemo(() => toColumn(text), [text]);
  const others = useMemo(() => ids.slice(1).map(read), [ids, read]);

  // Nothing is cancelled when the passage changes. A late chapter is stored under its own promise,
  // so it cannot take the place of the new one and costs just a redraw.
  useEffect(() => {
    for (const column of others)
      if (column instanceof Promise && !settled.has(column))
        column.then((value) => {
          settled.set(column, value);
          redraw();
        });
  }, [others, settled]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: an arrival changes what has settled.
  return useMemo(() => {
    const current = (column: Loading) =>
      column instanceof Promise ? (settled.get(column) ?? LOADING) : column;
    const chapters = [first, ...others.map(current)];
    return chapters.map((chapter, index) => ({ id: ids[index] ?? '', chapter }));
  }, [ids, first, others, settled, arrivals]);
}
