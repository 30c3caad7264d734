/*
 * A menu entry that opens a second menu with the approaches to a sermon. Choosing one cleans the
 * verse's text and hands it to the caller with the reference and the approach's id. This component
 * opens and closes only its own submenu; what happens to the menu around it after a choice is up
 * to onStart.
 */
import type { SermonStart } from '@contract/screens/writing';
import { suppliedInBraces } from '@core/bible/verseMarkup';
import { stripTags } from '@core/bible/words';
import { oneLine } from '@core/text/oneLine';
import Menu from '@mui/material/Menu';
import MenuItem, { type MenuItemProps } from '@mui/material/MenuItem';
import { type KeyboardEvent, useState } from 'react';
import { SERMON_APPROACHES } from '@/shared/documents/sermon/approaches';
import styles from './VerseMenu.module.css';

interface Props extends MenuItemProps {
  reference: string;
  /** As the Bible has it: the sermon marks the supplied words too. */
  text: string;
  onStart(sermon: SermonStart): void;
}

/** Offers the approaches to a sermon beside the menu of the verse. */
export function SermonEntry({ reference, text, onStart, ...props }: Props) {
  // The entry itself, while the submenu is open: it both opens the submenu and gives it its place.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);

  function start(workflow: string): void {
    // The braces must be set before the tags are stripped, as the markup that tells supplied words
    // apart is gone afterwards.
    const passage = oneLine(stripTags(suppliedInBraces(text)));
    onStart({ ref: reference, text: passage, workflow });
  }

  return (
    <>
      <MenuItem
        {...props}
        data-testid="verse-start-sermon"
        aria-haspopup="menu"
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
        onKeyDown={(event: KeyboardEvent<HTMLElement>) => {
          if (event.key === 'ArrowRight') setAnchor(event.currentTarget);
        }}
      >
        Start a sermon ›
      </MenuItem>
      <Menu
        open={!!anchor}
        anchorEl={anchor}
        onClose={() => setAnchor(null)}
        anchorOrigin={{ vertical: 'top', horizontal: 'right' }}
        slotProps={{ paper: { className: `${styles.paper} ${styles.narrow}` } }}
        onKeyDown={(event) => {
          // The menu of the verse would take the keys too.
          event.stopPropagation();
          // Closes the submenu alone. React passes key events up to the parent component even from
          // a menu rendered elsewhere in the page, hence the stop above.
          if (event.key === 'ArrowLeft') setAnchor(null);
        }}
      >
        {SERMON_APPROACHES.map(({ id, name }) => (
          <MenuItem key={id} onClick={() => start(id)}>
            {name}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}
