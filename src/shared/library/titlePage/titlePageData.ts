import { safeFilePath } from '@core/books/fileNames';
import { useMemo } from 'react';
import { useSettled } from '@/kit/useSettled';
import { contentLoader } from '@/store/contentLoader';
import type { ImageFile } from '../ContentImage';
import type { TitleBlock } from './typesetting';

export interface TitlePageData {
  blocks: TitleBlock[];
  debate?: boolean;
  /** Set from the catalogue, for want of a scan. */
  typeset?: boolean;
  no_title_page?: string;
  edition_note?: string;
  scan?: ImageFile & { caption?: string; source?: string };
  mastheads?: (ImageFile & { label?: string })[];
  /** The book's paragraphs, and its headings, that repeat the title page. */
  fold?: number[];
  fold_h?: { hp: number; text: string }[];
}

const { find: loadFile } = contentLoader({
  read: (file: TitlePageData) =>
    Array.isArray(file.blocks) && file.blocks.length > 0 ? file : null,
});

/** Null until it is loaded, and for a book that has none. */
export function useTitlePage(slug?: string | null): TitlePageData | null {
  const load = useMemo(() => loadFile(safeFilePath('/data/titlepages/', slug, '.json')), [slug]);
  return useSettled(load) ?? null;
}
