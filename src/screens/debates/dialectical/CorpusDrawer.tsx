import type { DebateTag } from '@contract/debates';
import { debateDeepLink } from '@core/debates/tagPlaces';
import Drawer from '@mui/material/Drawer';
import type { RefObject } from 'react';
import type { ScreenProps } from '@/kit/screenProps';
import { DialecticalSidebar } from './sidebar/DialecticalSidebar';
import type { CorpusFilter } from './sidebar/filteredTags';

interface Props extends Pick<ScreenProps, 'onNavigate'> {
  /** The element that it covers: other panes stay free. */
  screen: RefObject<HTMLElement | null>;
  open: boolean;
  onClose(): void;
  filter?: CorpusFilter;
  debateId?: string;
  onPickVerse(ref: string): void;
}

const OVER_SCREEN = { position: 'absolute' };
const PAPER = {
  position: 'absolute',
  width: 'clamp(300px, 100% - 80px, 380px)',
  bgcolor: 'background.paper',
  color: 'text.primary',
};

export default function CorpusDrawer(props: Props) {
  const { screen, open, onClose, filter, debateId, onPickVerse, onNavigate } = props;

  function openTag(tag: DebateTag): void {
    onClose();
    onNavigate('DEBATES', debateDeepLink(tag, { fromDialectical: true }));
  }

  function pickVerse(ref: string): void {
    onClose();
    onPickVerse(ref);
  }

  return (
    <Drawer
      anchor="right"
      open={open}
      onClose={onClose}
      container={() => screen.current}
      disableScrollLock
      sx={OVER_SCREEN}
      slotProps={{
        backdrop: { sx: OVER_SCREEN },
        paper: { sx: PAPER, 'aria-label': 'Dialectical corpus' },
      }}
    >
      <DialecticalSidebar
        key={`${filter?.type} ${filter?.value}`}
        initialFilter={filter}
        debateId={debateId}
        onOpenTag={openTag}
        onPickVerse={pickVerse}
      />
    </Drawer>
  );
}
