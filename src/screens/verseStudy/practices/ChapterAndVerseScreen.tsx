import type { ScreenProps } from '@/kit/screenProps';
import { ClaimsPage } from './ClaimsPage';
import { VerseWorkflow } from './workflow/VerseWorkflow';

/** With a verse, its five stages; without one, all claims. */
export default function ChapterAndVerseScreen(screen: ScreenProps<'CHAPTER_AND_VERSE'>) {
  const { verseRef, verseText } = screen.navigationData ?? {};
  if (typeof verseRef !== 'string' || !verseRef) return <ClaimsPage />;
  return (
    <VerseWorkflow verseRef={verseRef} verseText={typeof verseText === 'string' ? verseText : ''} />
  );
}
