/*
 * Takes the typed query and hands it to the reader's search. Where the pane is not wide, only a
 * button is rendered until it is pressed, and the field then lies over the header. The typed text
 * and the open state are kept here, but follow the search: when it moves on or closes, they are
 * reset during render. An overlay that loses the focus closes only if it is blank.
 */
import CloseIcon from '@mui/icons-material/Close';
import SearchIcon from '@mui/icons-material/Search';
import { type KeyboardEvent, type SubmitEvent, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import type { PaneWidthClass } from '@/kit/paneWidth';
import { useReader } from '../reader';
import styles from './SearchField.module.css';

const HINT = 'Search: word, verse (John 3:16), or question';

/** In a wide pane it stands in the header; elsewhere a button lays it over the whole header. */
export function SearchField({ layout }: { layout: PaneWidthClass }) {
  const { search } = useReader();
  const [typed, setTyped] = useState('');
  const [isOverlayOpen, setOverlayOpen] = useState(false);
  const isOverlay = layout !== 'wide';
  const openButton = useRef<HTMLButtonElement>(null);

  // The text goes with the passages that it has named, or with the way back to what it has found.
  const shown = search.panel?.kind ?? (search.left && 'way back');
  // Set during render, so that the old text is never painted; the comparison below keeps this from
  // looping.
  const [lastShown, setLastShown] = useState(shown);
  if (shown !== lastShown) {
    setLastShown(shown);
    // Closing found verses directly keeps the text, so the query can be changed. Going to one of
    // them keeps it too, until the way back is closed.
    if (!search.panel && (lastShown === 'passages' || lastShown === 'way back')) setTyped('');
    if (!search.panel) setOverlayOpen(false);
  }

  // This return must stay below the hooks, which have to run in the same order in each render.
  if (isOverlay && !isOverlayOpen)
    return (
      <button
        ref={openButton}
        type="button"
        data-testid="bible-search-open"
        title={HINT}
        aria-label="Search the Bible"
        onClick={() => setOverlayOpen(true)}
      >
        <SearchIcon fontSize="small" />
      </button>
    );

  function closeOverlay(): void {
    // The button exists only once the overlay is gone, so the render is forced before the focus
    // can go to it. In a wide pane the ref is empty and nothing is focused.
    flushSync(() => setOverlayOpen(false));
    openButton.current?.focus();
  }

  function onSubmit(event: SubmitEvent): void {
    event.preventDefault();
    if (!typed.trim()) return;
    // The field is emptied only when `submit` returns a truthy value.
    if (search.submit(typed)) setTyped('');
    closeOverlay();
  }

  function onKeyDown({ key }: KeyboardEvent): void {
    if (key === 'Escape') closeOverlay();
  }

  return (
    <search className={styles.search} data-overlay={isOverlay ? '' : undefined}>
      <form onSubmit={onSubmit}>
        <SearchIcon fontSize="small" />
        <input
          data-testid="bible-search"
          aria-label="Search the Bible"
          placeholder={layout === 'narrow' ? 'Word, verse or question' : `${HINT}...`}
          // biome-ignore lint/a11y/noAutofocus: the user has just asked for the field.
          autoFocus={isOverlay}
          enterKeyHint="search"
          value={typed}
          onChange={({ target }) => setTyped(target.value)}
          onFocus={({ target }) => target.select()}
          onKeyDown={onKeyDown}
          onBlur={() => typed.trim() || setOverlayOpen(false)}
        />
      </form>
      {isOverlay && (
        <button
          type="button"
          title="Close search"
          aria-label="Close search"
          onMouseDown={(event) => event.preventDefault()}
          onClick={closeOverlay}
        >
          <CloseIcon fontSize="small" />
        </button>
      )}
    </search>
  );
}
