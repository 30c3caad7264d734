import type { DebateContentItem } from '@contract/debates';
import {
  citationLine,
  citedTabTitle,
  paragraphSheetItem,
  passageSnapshot,
} from '@/shared/debates/records';
import { AddToStudyMenu, type StudyPassage } from '../../guide/addTo/AddToStudyMenu';
import { DebateCiteControl } from '../citation/DebateCiteControl';
import { useTabInView } from './context';

/** What can be done with a paragraph of running text. */
export function ParagraphTools({ item, index }: { item: DebateContentItem; index: number }) {
  const { debate, tab, tabIndex, onOpenVerse } = useTabInView();
  const cited = { debate, item, sessionTitle: citedTabTitle(tab), paraIndex: index };

  const build = (): StudyPassage => ({
    title: citationLine(cited).slice(0, -1),
    text: passageSnapshot(cited),
    sheetItem: paragraphSheetItem({ ...cited, sessionIndex: tabIndex }),
  });
  return (
    <>
      <DebateCiteControl inline {...cited} onNavigateBible={onOpenVerse} />
      <AddToStudyMenu testId="para-study" build={build} />
    </>
  );
}
