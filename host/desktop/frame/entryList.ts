/*
 * Shows the entries of a folder as a list for mouse and keyboard. Entries, rows and selection
 * belong together by row number, so `show` replaces the first two before it resets the third. The
 * handlers only work out the next selection; `select` then marks the rows, scrolls and tells the
 * owner. The focus stays on the box, which names its current row to screen readers.
 */
import { element } from './element';
import type { FolderEntry } from './folders';
import { extendTo, none, only, type Selection, toggle } from './selection';
import { findByPrefix } from './typeAhead';

interface EntryListOptions {
  many: boolean;
  /**
   * Runs after every call of `select`, so also when the list is shown anew or cleared.
   */
  onSelect: () => void;
  /** Enter or a double click. */
  onOpen: () => void;
}

export interface EntryList {
  element: HTMLElement;
  /** Shows other entries; the keyboard starts at the one of this path. */
  show(entries: FolderEntry[], startPath?: string): void;
  clear(): void;
  selected(): FolderEntry[];
}

/** Keys typed within this time make one word. */
const TYPING_PAUSE = 800;

export function entryList({ many, onSelect, onOpen }: EntryListOptions): EntryList {
  const box = element('div', {
    class: 'entries',
    role: 'listbox',
    tabindex: '0',
    'aria-label': 'Files and folders',
    'aria-multiselectable': String(many),
  });
  let entries: FolderEntry[] = [];
  let rows: HTMLElement[] = [];
  let selection = none();
  let typed = { word: '', at: 0 };

  function select(next: Selection) {
    // Unmarking comes first, so a row in both selections ends up marked. After `show` the old
    // numbers may lie beyond the new rows, hence the optional access.
    for (const row of selection.rows) rows[row]?.setAttribute('aria-selected', 'false');
    for (const row of next.rows) rows[row]?.setAttribute('aria-selected', 'true');
    selection = next;
    const current = rows[next.at];
    box.setAttribute('aria-activedescendant', current?.id ?? '');
    current?.scrollIntoView({ block: 'nearest' });
    onSelect();
  }

  function rowAfter(key: string): number | undefined {
    const last = rows.length - 1;
    // One row less than fits, so that a row of the old page stays in view: a height of 300 with
    // rows of 24 gives 12 - 1 = 11. In an empty list the 1 avoids a division by undefined.
    const page = Math.floor(box.clientHeight / (rows[0]?.offsetHeight || 1)) - 1;
    const to = {
      ArrowDown: selection.at + 1,
      ArrowUp: selection.at - 1,
      PageDown: selection.at + page,
      PageUp: selection.at - page,
      Home: 0,
      End: last,
    }[key];
    // Kept within the list: from row 4 of 10, a page of 11 leads to 15 and so to the last row, 9.
    return to === undefined ? undefined : Math.min(Math.max(to, 0), last);
  }

  function typeAhead(key: string, now: number) {
    const goesOn = now - typed.at < TYPING_PAUSE;
    // The same letter again goes on to the next name.
    const word = goesOn && typed.word !== key ? typed.word + key : key;
    typed = { word, at: now };
    const names = entries.map(({ name }) => name);
    // A single letter starts past the current row, a longer word at that row, which may still fit.
    // At row 3, "b" starts from 4; if that selects row 5, a quick "e" looks for "be" from 5.
    const found = findByPrefix(names, word, Math.max(selection.at, 0) + (word === key ? 1 : 0));
    if (found >= 0) select(only(found));
  }

  box.addEventListener('keydown', (event) => {
    const { key, ctrlKey, metaKey, altKey, shiftKey, timeStamp } = event;
    const command = ctrlKey || metaKey;
    const row = rowAfter(key);
    // Combinations with Alt, and all keys in an empty list, are left to the browser and the
    // dialog.
    if (altKey || rows.length === 0) return;
    if (key === 'Enter') onOpen();
    else if (row !== undefined) select(many && shiftKey ? extendTo(selection, row) : only(row));
    else if (many && command && key === 'a') select(extendTo(only(0), rows.length - 1));
    else if (key.length === 1 && !command) typeAhead(key, timeStamp);
    else return;
    // Reached only by keys that were used here, so Tab and Escape keep their effect.
    event.preventDefault();
  });

  const rowOf = (event: Event) =>
    rows.findIndex((row) => event.target instanceof Node && row.contains(event.target));
  box.addEventListener('click', (event) => {
    const row = rowOf(event);
    // A click beside the rows clears the selection.
    if (row < 0) select(none());
    else if (many && event.shiftKey) select(extendTo(selection, row));
    else if (many && (event.ctrlKey || event.metaKey)) select(toggle(selection, row));
    else select(only(row));
  });
  box.addEventListener('dblclick', (event) => {
    // The clicks that make up a double click have already been handled, so `selected` is up to
    // date here.
    if (rowOf(event) >= 0) onOpen();
  });

  return {
    element: box,
    show(next, startPath) {
      entries = next;
      // One format serves all rows, since making one is costly.
      const { format } = new Intl.DateTimeFormat(undefined, { dateStyle: 'medium' });
      rows = entries.map((entry, row) => drawEntry(entry, row, format(entry.modified)));
      box.replaceChildren(...rows);
      box.scrollTop = 0;
      // Comes after the rows are in place and scrolled to the top, because it may scroll to the
      // starting row. Without a matching path the index is -1, which is no row.
      select(none(entries.findIndex(({ path }) => path === startPath)));
    },
    clear: () => select(none()),
    // In the order of the list, not the order in which the rows were chosen.
    selected: () => entries.filter((_, row) => selection.rows.has(row)),
  };
}

function drawEntry({ name, isFolder }: FolderEntry, row: number, date: string): HTMLElement {
  return element(
    'div',
    { role: 'option', id: `entry-${row}`, class: isFolder ? 'folder' : 'file', title: name },
    element('span', { class: 'name' }, name),
    element('span', { class: 'date' }, date),
  );
}
