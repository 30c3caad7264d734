/*
 * Puts the cite control and the add-to-study menu beside a paragraph, taking the debate and the
 * tab from the tab context. Both tools work from the same cited record and the same reading of the
 * user's selection. Words marked inside the paragraph take precedence; without them the study
 * passage is the paragraph as a whole.
 */
import type { DebateContentItem } from '@contract/debates';
import type { Printed } from '@contract/printed';
import { asPrinted } from '@core/printed';
import { oneLine } from '@core/text/oneLine';
import { debateTabs } from '@/shared/debates/loadDebate';
import {
  citationLine,
  citedTabTitle,
  paragraphSheetItem,
  passageSnapshot,
} from '@/shared/debates/records';
import { textHash } from '@/utils/textHash';
import { AddToStudyMenu, type StudyPassage } from '../../guide/addTo/AddToStudyMenu';
import { citedWords } from '../../guide/addTo/citedWords';
import { DebateCiteControl } from '../citation/DebateCiteControl';
import { useTabInView } from './context';

/** What can be done with a paragraph of running text. */
export function ParagraphTools({ item, index }: { item: DebateContentItem; index: number }) {
  const { debate, tab, tabIndex, onOpenVerse } = useTabInView();
  const cited = { debate, item, sessionTitle: citedTabTitle(tab), paraIndex: index };

  // The tool has to stand inside the element that carries data-debate-para. Otherwise closest
  // gives null and nothing counts as marked.
  const markedAround = (tool: Element) =>
    selectedWithin(tool.closest('[data-debate-para]'), item.text);

  function build(button: Element): StudyPassage {
    const words = markedAround(button);
    if (words) {
      const speech = { tabTitle: cited.sessionTitle, speaker: '' };
      const place = { debate, content: debateTabs(debate), tab: tabIndex, para: index, speech };
      // The hash of the words keeps two excerpts from one paragraph apart.
      const sourceId = `debate-words:${debate.id}:${tabIndex}:${index}:${textHash(words)}`;
      return citedWords(place, { printed: words }, sourceId);
    }
    return {
      title: citationLine(cited).slice(0, -1),
      text: passageSnapshot(cited),
      sheetItem: paragraphSheetItem({ ...cited, sessionIndex: tabIndex }),
    };
  }
  return (
    <>
      <DebateCiteControl
        inline
        {...cited}
        markedAround={markedAround}
        onNavigateBible={onOpenVerse}
      />
      <AddToStudyMenu testId="para-study" build={build} />
    </>
  );
}

/** The words that the user has marked in the paragraph, whole. One that was clicked twice was looked up. */
function selectedWithin(paragraph: Element | null, text = ''): Printed | undefined {
  const selection = getSelection();
  const ends = [selection?.anchorNode, selection?.focusNode];
  // Both ends must lie in this paragraph, so a selection that runs into a neighbour counts as
  // none, as does a missing one.
  const isWithin = ends.every((node) => node && paragraph?.contains(node));
  const marked = isWithin ? oneLine(`${selection}`) : '';
  if (!marked.includes(' ')) return undefined;
  const at = text.indexOf(marked);
  // Widens a selection that cuts through words. In "the baptism of John", marking "aptism of Jo"
  // finds "b" before it and "hn" after it, which gives "baptism of John". When the text doesn't
  // contain the marked words, nothing is added at either end.
  const [before = ''] = /[\p{L}\p{N}]*$/u.exec(text.slice(0, Math.max(at, 0))) ?? [];
  const [after = ''] = (at >= 0 && /^[\p{L}\p{N}]*/u.exec(text.slice(at + marked.length))) || [];
  return asPrinted(before + marked + after);
}
