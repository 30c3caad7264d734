/*
 * Chooses between two pages by whether the navigation data hold a verse reference, and gives the
 * tab its title.
 */
import { asPrinted } from '@core/printed';
import type { ScreenProps } from '@/kit/screenProps';
import { useTabTitle } from '@/kit/useTabTitle';
import { ClaimsPage } from './ClaimsPage';
import { VerseWorkflow } from './workflow/VerseWorkflow';

/** With a verse, its five stages; without one, all claims. */
export default function ChapterAndVerseScreen({
  navigationData,
  panelTabId,
}: ScreenProps<'CHAPTER_AND_VERSE'>) {
  // Whatever is missing or no string becomes an empty text, so what follows needn't check the
  // types again.
  const [verseRef, verseText] = [navigationData?.verseRef, navigationData?.verseText].map((it) =>
    typeof it === 'string' ? it : '',
  );
  // Stands before the early return, because a hook has to run on every render.
  useTabTitle(panelTabId, verseRef || undefined);
  if (!verseRef) return <ClaimsPage />;
  return <VerseWorkflow verseRef={verseRef} verseText={asPrinted(verseText ?? '')} />;
}
