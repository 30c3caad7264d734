import { useMemo, useSyncExternalStore } from 'react';
import { libraryTags } from '@/shared/library/libraryTags';
import {
  getAllParagraphNotes,
  listParagraphNotes,
  subscribeParagraphNotes,
} from '@/store/notes/paragraphNotes';
import type { OpenSection } from './annotations';
import { indexesOf } from './blockHtml';
import type { Block } from './layOutSection';
import type { ParagraphMarks } from './sectionContext';

/**
 * The user's hashtags and notes on each block, also those on the paragraph joined to it. A block
 * without any gets none, and so is not drawn again when others change.
 */
export function useSectionMarks({ book: { key: bookId }, sectionIdx }: OpenSection) {
  const allTags = useSyncExternalStore(libraryTags.subscribe, libraryTags.getAll);
  const allNotes = useSyncExternalStore(subscribeParagraphNotes, getAllParagraphNotes);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the stores are read again when they change.
  return useMemo(() => {
    const inSection = libraryTags
      .getForBook(bookId)
      .filter((tag) => String(tag.sectionIdx) === String(sectionIdx));
    const known = new WeakMap<Block, ParagraphMarks>();

    function find(block: Block): ParagraphMarks {
      const indexes = indexesOf(block);
      const tags = inSection.filter(({ paraIdx }) => indexes.includes(Number(paraIdx ?? -1)));
      const notes = indexes.flatMap((paraIdx) =>
        listParagraphNotes(bookId, sectionIdx, paraIdx).map((note) => ({ paraIdx, note })),
      );
      return { ...(tags.length > 0 && { tags }), ...(notes.length > 0 && { notes }) };
    }

    return (block: Block): ParagraphMarks => {
      const marks = known.get(block) ?? find(block);
      known.set(block, marks);
      return marks;
    };
  }, [bookId, sectionIdx, allTags, allNotes]);
}
