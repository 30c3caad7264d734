/*
 * Wraps the corpus sidebar in a drawer over the screen. Opening a tag or picking a verse closes
 * the drawer first, then a tag goes to the debates screen and a verse back to the parent, which
 * owns the open state.
 */
import type { DebateTag } from '@contract/debates';
import { debateDeepLink } from '@core/debates/tagPlaces';
import type { RefObject } from 'react';
import { openScreen } from '@/kit/openScreen';
import { ScreenDrawer } from '@/kit/ScreenDrawer';
import { DialecticalSidebar } from './sidebar/DialecticalSidebar';
import type { CorpusFilter } from './sidebar/filteredTags';

interface Props {
  screen: RefObject<HTMLElement | null>;
  open: boolean;
  onClose(): void;
  filter?: CorpusFilter;
  debateId?: string;
  onPickVerse(ref: string): void;
}

export default function CorpusDrawer(props: Props) {
  const { screen, open, onClose, filter, debateId, onPickVerse } = props;

  function openTag(tag: DebateTag): void {
    onClose();
    openScreen('DEBATES', debateDeepLink(tag, { fromDialectical: true }));
  }

  function pickVerse(ref: string): void {
    onClose();
    onPickVerse(ref);
  }

  // The key changes with the filter's type or value, so the sidebar is mounted anew and starts
  // from the new initialFilter. Whatever state it held under the old filter is lost.
  return (
    <ScreenDrawer
      screen={screen}
      isOpen={open}
      onClose={onClose}
      width="clamp(300px, 100% - 80px, 380px)"
      aria-label="Dialectical corpus"
    >
      <DialecticalSidebar
        key={`${filter?.type} ${filter?.value}`}
        initialFilter={filter}
        debateId={debateId}
        onOpenTag={openTag}
        onPickVerse={pickVerse}
      />
    </ScreenDrawer>
  );
}
