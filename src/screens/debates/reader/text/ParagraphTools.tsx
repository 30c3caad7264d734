import type { DebateContentItem } from '@contract/debates';
import { DebateCiteControl } from '../citation/DebateCiteControl';
import { citedTabTitle, useTabInView } from './context';

/** What can be done with a paragraph of running text. */
export function ParagraphTools({ item, index }: { item: DebateContentItem; index: number }) {
  const { debate, tab, onOpenVerse } = useTabInView();
  return (
    <DebateCiteControl
      inline
      debate={debate}
      item={item}
      sessionTitle={citedTabTitle(tab)}
      paraIndex={index}
      onNavigateBible={onOpenVerse}
    />
  );
}
