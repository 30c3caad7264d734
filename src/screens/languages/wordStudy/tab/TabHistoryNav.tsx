/*
 * Draws the back and forward buttons of a tab and a menu of its whole history. It changes no
 * history itself: a button reports a step of -1 or 1, and a menu item reports the index of its
 * entry. The surrounding element watches the pointer, so a press on either button can become a
 * long press that opens the menu, and the click that follows is stopped before it reaches the
 * button.
 */
import BackIcon from '@mui/icons-material/ArrowBack';
import ForwardIcon from '@mui/icons-material/ArrowForward';
import IconButton from '@mui/material/IconButton';
import Menu from '@mui/material/Menu';
import MenuItem from '@mui/material/MenuItem';
import { type MouseEvent, useRef, useState } from 'react';
import { entryName, type WordStudyHistory } from './history';
import styles from './WordStudyHost.module.css';

const LONG_PRESS_MS = 500;

interface Props {
  history: WordStudyHistory;
  onStep(by: number): void;
  onGo(index: number): void;
}

/** Back and forward through the tab's words and searches; held down, the list of them. */
export function TabHistoryNav({ history: { entries, index }, onStep, onGo }: Props) {
  const nav = useRef<HTMLDivElement>(null);
  const [isOpen, setOpen] = useState(false);
  // A ref, since the timer and the flag must outlast a render but change nothing on the screen.
  const press = useRef<{ timer?: ReturnType<typeof setTimeout>; wasLong?: boolean }>({});

  // At either end the index falls outside the array and gives undefined, which disables that
  // button. `entryName` never gives an empty string, so a missing name means a missing entry.
  const [previous, next] = [entries[index - 1], entries[index + 1]];
  const [back, forward] = [previous && entryName(previous), next && entryName(next)];

  function openList() {
    // With a single entry there is nowhere to go, so the menu stays closed.
    if (entries.length > 1) setOpen(true);
  }

  function startPress(button: number) {
    if (button !== 0) return;
    endPress();
    // A fresh object also clears a `wasLong` left by a long press that no click followed;
    // otherwise the next short click would be swallowed.
    press.current = {
      timer: setTimeout(() => {
        press.current.wasLong = true;
        openList();
      }, LONG_PRESS_MS),
    };
  }

  // Stops the timer but keeps `wasLong`, because the click arrives after the pointer is released
  // and still has to read it.
  function endPress() {
    clearTimeout(press.current.timer);
  }

  /** The click that ends a long press goes nowhere. */
  function swallowLongPress(event: MouseEvent) {
    if (press.current.wasLong) event.stopPropagation();
    press.current = {};
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the list also opens from the keyboard, by the context-menu key.
    <div
      ref={nav}
      data-testid="ws-history-nav"
      className={styles.history}
      onPointerDown={(event) => startPress(event.button)}
      onPointerUp={endPress}
      onPointerLeave={endPress}
      onPointerCancel={endPress}
      onClickCapture={swallowLongPress}
      onContextMenu={(event) => {
        event.preventDefault();
        // Without this, a press that is still being timed could open the list again.
        endPress();
        openList();
      }}
    >
      <span
        title={
          back
            ? `Back: ${back} (⌘[ · hold or right-click for the list)`
            : 'Back (nothing before this)'
        }
      >
        <IconButton
          size="small"
          data-testid="ws-back"
          disabled={!back}
          aria-label={back ? `Back: ${back}` : 'Back'}
          onClick={() => onStep(-1)}
        >
          <BackIcon fontSize="small" />
        </IconButton>
      </span>
      <span title={forward ? `Forward: ${forward} (⌘])` : 'Forward'}>
        <IconButton
          size="small"
          data-testid="ws-forward"
          disabled={!forward}
          aria-label={forward ? `Forward: ${forward}` : 'Forward'}
          onClick={() => onStep(1)}
        >
          <ForwardIcon fontSize="small" />
        </IconButton>
      </span>
      <Menu
        open={isOpen}
        anchorEl={() => nav.current}
        onClose={() => setOpen(false)}
        slotProps={{ list: { dense: true, 'aria-label': 'History of this tab' } }}
        data-testid="ws-history-menu"
      >
        {entries
          .map((entry, at) => (
            <MenuItem
              // biome-ignore lint/suspicious/noArrayIndexKey: an entry is its place in the history.
              key={at}
              data-testid="ws-history-item"
              data-index={at}
              selected={at === index}
              aria-current={at === index ? 'page' : undefined}
              className={styles.historyItem}
              onClick={() => {
                setOpen(false);
                // `at` is the index in `entries`, as the items are numbered before the list is
                // reversed: of three entries, the top row is 2. Choosing the current one only
                // closes the menu.
                if (at !== index) onGo(at);
              }}
            >
              <span>{entryName(entry)}</span>
            </MenuItem>
          ))
          .reverse()}
      </Menu>
    </div>
  );
}
