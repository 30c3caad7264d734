import type { ReceivedNavData } from '@contract/navigation';
import { resolveRefBookName } from '@core/bible/references/bookNames';
import BookIcon from '@mui/icons-material/MenuBook';
import type { ScreenEntry } from '@/kit/screenEntry';
import { verseExists } from '@/scripture/verseCounts';
import { chapterName, checkVerseRef } from '@/scripture/verseRef';

export const bible: ScreenEntry<'BIBLE TEXTS'> = {
  label: 'Bible',
  icon: <BookIcon />,
  load: () => import('./BibleReaderScreen'),
  sidebar: { section: 'SCRIPTURE & STUDY', order: 1, summary: 'Read the text and mark it.' },
  bottomBar: { order: 3 },
  refusal: missingVerse,
  placeName: chapterName,
  // The screen stores its own passage.
  transientFields: 'all',
};

/** A chapter that does not exist is let through: the screen says "Chapter not found" for it. */
function missingVerse({
  book,
  chapter,
  verse,
}: ReceivedNavData<'BIBLE TEXTS'>): string | undefined {
  if (typeof book !== 'string' || !verse) return undefined;
  const name = resolveRefBookName(book);
  if (!verseExists(name, Number(chapter))) return undefined;
  const check = checkVerseRef({ book: name, chapter, verse });
  return !check.ok && check.reason === 'out-of-range' ? check.message : undefined;
}
