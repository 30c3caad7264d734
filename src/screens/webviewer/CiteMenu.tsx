/*
 * Offers what can be done with a page's citation, in a menu that hangs on the pressed button. A
 * choice closes the menu first, then waits for citePage and passes on the text it gives.
 */
import { noteCitationStyles } from '@core/citations/formats';
import Divider from '@mui/material/Divider';
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { citationStyle } from '@/shared/web/citeWebPage';
import { type CiteAction, citePage } from './citePage';
import type { ViewerTab } from './viewerTab';

interface Props {
  tab: ViewerTab;
  anchor: HTMLElement | null;
  onClose(): void;
  onNotice(text: string): void;
}

export function CiteMenu({ tab, anchor, onClose, onNotice }: Props) {
  const style = noteCitationStyles.find(({ id }) => id === citationStyle())?.label;
  // Takes the action now and gives back the click handler, so nothing is cited while the menu is
  // being drawn.
  const choose = (action: CiteAction) => async () => {
    onClose();
    const notice = await citePage(tab, action);
    // Adding to a Study Sheet gives an empty text, and that shows no notice.
    if (notice) onNotice(notice);
  };
  return (
    <Menu open={anchor !== null} anchorEl={anchor} onClose={onClose}>
      <MenuItem data-testid="wv-cite-notes" onClick={choose('notes')}>
        Insert into the open note
      </MenuItem>
      <MenuItem data-testid="wv-cite-writing" onClick={choose('writing')}>
        Insert into Start Writing
      </MenuItem>
      <MenuItem onClick={choose('sheet')}>Add to a Study Sheet</MenuItem>
      <Divider />
      <MenuItem onClick={choose('copy')}>Copy citation ({style})</MenuItem>
      <MenuItem onClick={choose('bibliography')}>Copy bibliography entry</MenuItem>
    </Menu>
  );
}
