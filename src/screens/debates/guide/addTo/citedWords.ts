import type { Debate, DebateTab } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { quotation, summary } from '@core/printed';
import { citationLine, paragraphSheetItem } from '@/shared/debates/records';
import type { StudyPassage } from './AddToStudyMenu';

interface Place {
  debate: Debate;
  content: readonly DebateTab[];
  tab: number;
  para: number;
  speech: { tabTitle: string; speaker: string };
}

/** Words of a paragraph, or a summary of it, with its citation. A study sheet knows them by `sourceId`. */
export function citedWords(
  place: Place,
  words: { printed: Printed; wordsBy?: string } | { summary: string },
  sourceId: string,
): StudyPassage {
  const { debate, content, tab, para, speech } = place;
  const isPrinted = 'printed' in words;
  const passage = {
    debate,
    item: content[tab]?.content[para] ?? {},
    sessionTitle: speech.tabTitle,
    sessionIndex: tab,
    paraIndex: para,
    speaker: speech.speaker,
    ...(isPrinted && { words: words.printed, wordsBy: words.wordsBy }),
  };
  const citation = citationLine(passage);
  const text = isPrinted ? quotation(words.printed, citation) : summary(words.summary, citation);
  const title = `${isPrinted ? '' : 'Summary of '}${citation.slice(0, -1)}`;
  const sheetItem = { ...paragraphSheetItem(passage), sourceId, title, snapshot: text };
  // A summary cites the Bible as we do.
  if (!isPrinted) delete sheetItem.refScheme;
  return { title, text, sheetItem };
}
