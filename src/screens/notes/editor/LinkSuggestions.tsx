/*
 * Offers notes or library books to link to while a link is being typed in a text area. The hook
 * looks at the text around the caret, and as long as that yields a context, the list is open and
 * the hook takes the keys that steer it. SuggestionList draws what the hook returns, so both work
 * on the same context, items and selection. The owner of the text area must pass on its key, caret
 * and typing events, or the list does not follow the text.
 */
import { type KeyboardEvent, type RefObject, useMemo, useState } from 'react';
import { useLibraryCatalog } from '@/shared/library/CatalogGate';
import { useSelected } from '@/utils/observable';
import { replaceText } from '@/utils/replaceText';
import { useNotebook } from '../model/notebook';
import styles from './LinkSuggestions.module.css';
import { type LinkContext, linkContextAt, suggestBooks, suggestNotes } from './suggestions';

export function useLinkSuggestions(area: RefObject<HTMLTextAreaElement | null>) {
  const files = useSelected(useNotebook().list.state, (it) => it.files);
  const books = useLibraryCatalog();
  // The link being typed at the caret; null means that the list is closed.
  const [context, setContext] = useState<LinkContext | null>(null);
  const [position, setPosition] = useState(0);

  const items = useMemo(() => {
    if (!context) return [];
    const { query, libraryQuery } = context;
    return libraryQuery === null
      ? suggestNotes(query, files ?? [])
      : suggestBooks(libraryQuery, books);
  }, [context, files, books]);
  // The list can shrink while position stays, so the index is held to the last item. With no items
  // it is -1, which selects nothing.
  const selected = Math.min(position, items.length - 1);

  // A selected range closes the list, and so does a missing text area, as its end is then
  // undefined and never equals 0.
  function onCaretMove(): void {
    const { value = '', selectionStart = 0, selectionEnd } = area.current ?? {};
    setContext(selectionStart === selectionEnd ? linkContextAt(value, selectionStart) : null);
  }

  // The context also tells replaceText which part of the text to replace. Closing comes last, so
  // the list ends up closed even if the replacement is reported as typing.
  function accept(link: string): void {
    if (area.current && context) replaceText(area.current, link, context);
    setContext(null);
  }

  function onKeyDown(event: KeyboardEvent): void {
    // While an input method is composing, Enter and the arrows belong to it.
    if (!context || event.nativeEvent.isComposing) return;
    const { key } = event;
    const typed = context.query.trim();
    // With no match, the typed title itself becomes the link, so "Grace" gives [[Grace]]. With
    // nothing typed either, the link is empty and Enter goes on to the text area as usual.
    const link = items[selected]?.link ?? (typed && `[[${typed}]]`);
    if (key === 'Escape') setContext(null);
    else if (key === 'ArrowDown') setPosition((selected + 1) % items.length || 0);
    else if (key === 'ArrowUp') setPosition((selected + items.length - 1) % items.length || 0);
    else if ((key === 'Enter' || key === 'Tab') && link) accept(link);
    else return;
    event.preventDefault();
    // Otherwise the Escape that closes the list would also reach the handlers around the text
    // area, such as the one in NoteView that closes the drawer.
    event.stopPropagation();
  }

  return {
    context,
    items,
    selected,
    accept,
    onKeyDown,
    onCaretMove,
    /** After a letter nothing is selected, and to ask where a selection ends takes long. */
    onType(text: string) {
      setContext(linkContextAt(text, area.current?.selectionStart ?? 0));
      setPosition(0);
    },
    close: () => setContext(null),
  };
}

export function SuggestionList({
  context,
  items,
  selected,
  accept,
}: ReturnType<typeof useLinkSuggestions>) {
  if (!context) return null;
  const { query, libraryQuery } = context;
  return (
    // The editor keeps the focus, and with it the keys.
    <div
      className={styles.panel}
      data-no-autolink
      onPointerDown={(event) => event.preventDefault()}
    >
      <p className={styles.edge}>
        {libraryQuery === null ? 'Link to note' : 'Link to library book'}
        {query && `: ${query}`}
      </p>
      {items.length === 0 && <NoMatch {...context} />}
      <div role="listbox" aria-label="Link suggestions" className={styles.items}>
        {items.map(({ key, title, detail, link }, at) => (
          <div
            key={key}
            ref={
              at === selected
                ? (row) => void row?.scrollIntoView?.({ block: 'nearest' })
                : undefined
            }
            role="option"
            tabIndex={-1}
            aria-selected={at === selected}
            onPointerUp={() => accept(link)}
          >
            {title}
            {detail && <small>{detail}</small>}
          </div>
        ))}
      </div>
      <p className={styles.edge}>↑↓ navigate · Enter accept · Esc close</p>
    </div>
  );
}

/**
 * The order matters: an empty library query gets its own hint before the check for an empty title.
 * The last text promises what Enter does in onKeyDown, so the two must change together.
 */
function NoMatch({ query, libraryQuery }: LinkContext) {
  if (libraryQuery === '') return <p>Start typing a book title or author.</p>;
  if (!query.trim()) return <p>Start typing a note title. Type "library:" to link a book.</p>;
  return (
    <p>
      No matches. Press Enter to insert <span className={styles.unknown}>[[{query.trim()}]]</span>{' '}
      (will create on click).
    </p>
  );
}
