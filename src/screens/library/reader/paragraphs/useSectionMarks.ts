import type { LibraryAnchor } from '@contract/library';
import { paragraphNumberOf, splitParagraphKey } from '@core/books/anchors';
import { indexParagraphs, paragraphAtAnchor } from '@core/books/findParagraph';
import type { ParagraphPlace } from '@core/books/types';
import { useMemo, useSyncExternalStore } from 'react';
import { libraryTags } from '@/shared/library/libraryTags';
import { getAllParagraphNotes, subscribeParagraphNotes } from '@/store/notes/paragraphNotes';
import type { OpenedBook } from '../context';
import type { OpenSection } from './annotations';
import { indexesOf } from './blockHtml';
import type { Block } from './layOutSection';
import type { ParagraphMarks, PlacedNote } from './sectionContext';

/**
 * The user's hashtags and notes on each block, also those on the paragraph joined to it. A block
 * without any gets none, and so is not drawn again when others change.
 */
export function useSectionMarks({ book, sectionIdx }: OpenSection) {
  const allTags = useSyncExternalStore(libraryTags.subscribe, libraryTags.getAll);
  const allNotes = useSyncExternalStore(subscribeParagraphNotes, getAllParagraphNotes);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the tags are read again when they change.
  return useMemo(() => {
    const inSection = libraryTags.getForBook(book.key).flatMap((tag) => {
      if (tag.sectionIdx == null || tag.paraIdx == null) return [];
      const place = shownAt(book, tag, [Number(tag.sectionIdx), Number(tag.paraIdx)]);
      return place?.[0] === sectionIdx ? { paraIdx: place[1], tag } : [];
    });
    const placedNotes = Object.entries(allNotes)
      .filter(([key]) => key.startsWith(`${book.key}::`))
      .flatMap(([key, notes]) => {
        const stored = splitParagraphKey(key);
        const storedAt: ParagraphPlace = [stored.sectionIdx, stored.paraIdx];
        return notes.flatMap((note): PlacedNote | [] => {
          const place = shownAt(book, note, storedAt);
          return place?.[0] === sectionIdx ? { paraIdx: place[1], storedAt, note } : [];
        });
      });
    const known = new WeakMap<Block, ParagraphMarks>();

    function find(block: Block): ParagraphMarks {
      const indexes = indexesOf(block);
      const tags = inSection.filter(({ paraIdx }) => indexes.includes(paraIdx));
      const notes = indexes.flatMap((index) => placedNotes.filter((it) => it.paraIdx === index));
      return {
        ...(tags.length > 0 && { tags: tags.map(({ tag }) => tag) }),
        ...(notes.length > 0 && { notes }),
      };
    }

    return (block: Block): ParagraphMarks => {
      const marks = known.get(block) ?? find(block);
      known.set(block, marks);
      return marks;
    };
  }, [book, sectionIdx, allTags, allNotes]);
}

/** In a book that was loaded in part, only a paragraph's number tells which one was marked. */
function shownAt(
  { meta, bv, sections }: OpenedBook,
  mark: LibraryAnchor,
  storedAt: ParagraphPlace,
): ParagraphPlace | null {
  const isNumbered = mark.bv === bv && paragraphNumberOf(mark) !== null;
  if (!meta.windowed || !isNumbered) return storedAt;
  return paragraphAtAnchor(mark, indexParagraphs(sections));
}
