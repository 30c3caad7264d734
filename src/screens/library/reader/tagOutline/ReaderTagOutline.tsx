import { tagTarget } from '@/shared/library/libraryTags';
import { useReader } from '../context';
import type { OutlineRow } from './outlineRows';
import { TagOutlineDialog } from './TagOutlineDialog';

/** The outline of a hashtag, whose passages open in this reader or in the Library. */
export function ReaderTagOutline({ tag, onClose }: { tag: string; onClose(): void }) {
  const { book, showSection, showParagraph, openScreen } = useReader();

  function openTaggedPassage(row: OutlineRow) {
    const { bookId, sectionIdx, paraIdx } = row;
    const section = Number(sectionIdx) || 0;
    // Of a book that was loaded in part, the passage may not be here.
    if (bookId !== String(book.key) || book.meta.windowed) openScreen('LIBRARY', tagTarget(row));
    else if (paraIdx == null) showSection(section);
    else showParagraph([section, paraIdx]);
    onClose();
  }

  return <TagOutlineDialog tag={tag} onClose={onClose} onOpenPassage={openTaggedPassage} />;
}
