/*
 * Runs the search field of the verse study, with its chips and the suggestions below it. Enter
 * either moves the tab to a typed passage or narrows the panels by the typed words, while typing
 * gathers suggestions from the query and the chips together. The query, the chips and the open
 * state live here; the narrowing text belongs to the parent. Focusing the field opens the
 * suggestions, so code that means to close them must move the focus first and close afterwards.
 */
import CloseIcon from '@mui/icons-material/Close';
import SearchIcon from '@mui/icons-material/Search';
import { type KeyboardEvent, useEffect, useEffectEvent, useRef, useState } from 'react';
import { bibleSearchEngine } from '@/shared/search/bibleSearchEngine';
import { failedTo } from '@/utils/errorReports';
import { runWhenIdle } from '@/utils/slices';
import { useStudy } from '../studyContext';
import { readPlace, type VerseTab } from '../verseTab';
import styles from './SearchBar.module.css';
import {
  gatherSuggestions,
  type SearchChip,
  type Suggestion,
  type SuggestionGroup,
} from './suggestions';

interface Props {
  tab: VerseTab;
  /** What narrows the panels. */
  filterText: string;
  /**
   * An empty text lifts the narrowing.
   */
  setFilterText(text: string): void;
}

const TYPING_PAUSE_MS = 150;
/**
 * One shared array, so that setting it again while there are no groups causes no new render.
 */
const NO_GROUPS: SuggestionGroup[] = [];

/** Only the main window has the index from its start. */
const prepareSearch = () =>
  void bibleSearchEngine.initialize().catch(failedTo('load the index of the Bible', undefined));

/** Moves to a passage, narrows the panels, and suggests whatever has the typed words. */
export function SearchBar({ tab, filterText, setFilterText }: Props) {
  const bar = useRef<HTMLDivElement>(null);
  const field = useRef<HTMLInputElement>(null);
  const [query, setQuery] = useState('');
  const [chips, setChips] = useState<readonly SearchChip[]>([]);
  const [isOpen, setOpen] = useState(false);
  // Trimmed, so that spaces alone do not count as a query and a trailing space starts no new
  // search.
  const groups = useSuggestions(query.trim(), chips, setChips, study);
  useEffect(() => runWhenIdle(prepareSearch), []);

  // Also lifts the narrowing of the panels, not just what stands in the field.
  function clear(): void {
    setQuery('');
    setFilterText('');
    setChips([]);
    setOpen(false);
  }

  // Handed to the suggestions. It closes the list only if the tab accepts the text, and leaves the
  // chips and the narrowing alone.
  function study(typed: string): void {
    if (tab.study(typed)) setOpen(false);
  }

  // `John 3:16` is a place, so the tab moves there and the search is cleared. `grace` is none, so
  // it stays in the field and narrows the panels. If the tab does not accept a place, nothing here
  // changes.
  function submit(): void {
    if (!readPlace(query)) {
      setFilterText(query);
      setOpen(false);
    } else if (tab.study(query, { forward: [] })) clear();
  }

  function pick({ pick }: Suggestion): void {
    // That opens the suggestions, which some of them close.
    field.current?.focus();
    // The suggestion's own function, whose name hides the outer one here.
    pick();
    // The chips stay, since a suggestion is given `setChips` and may have just changed them.
    setQuery('');
  }

  // Sits on the whole bar, so keys pressed on a suggestion arrive here too. Escape and the arrows
  // work from anywhere in it, but Enter and Backspace only from the field: on a suggestion, Enter
  // is left to press the button. Backspace takes the last chip only once the field is empty.
  function onKeyDown(event: KeyboardEvent): void {
    const { key, target } = event;
    if (key === 'Escape' && isOpen) {
      // An Escape that closes the suggestions must not also reach a handler further up; with them
      // closed it passes through.
      event.stopPropagation();
      field.current?.focus();
      setOpen(false);
    } else if (key === 'ArrowDown' || key === 'ArrowUp') {
      // Otherwise the arrows would also move the caret in the field or scroll the page.
      event.preventDefault();
      moveFocus(key === 'ArrowDown' ? 1 : -1);
    } else if (target !== field.current) return;
    else if (key === 'Enter') submit();
    else if (key === 'Backspace' && !query) setChips(chips.slice(0, -1));
  }

  /** From the field into the suggestions, and back. */
  function moveFocus(step: number): void {
    // They come in document order: the field at 0, then the suggestions from top to bottom across
    // all groups.
    const stops = [
      ...(bar.current?.querySelectorAll<HTMLElement>('input, [data-suggestion]') ?? []),
    ];
    const at = stops.indexOf(document.activeElement as HTMLElement);
    // There is no wrapping round. With three suggestions, Down on the last asks for stop 4, which
    // does not exist, and the focus stays. From a chip's button `at` is -1, so Down leads to the
    // field and Up does nothing.
    stops[at + step]?.focus();
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys of the field and its suggestions.
    <div
      ref={bar}
      className={styles.bar}
      onKeyDown={onKeyDown}
      onBlur={({ relatedTarget }) => {
        // Without a related target the focus has not gone to another element of the page, as when
        // the window loses it, and the suggestions stay open.
        if (relatedTarget && !bar.current?.contains(relatedTarget)) setOpen(false);
      }}
    >
      <div className={styles.row}>
        <SearchIcon />
        {chips.map(({ label }, position) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: chips are only taken from the end.
          <span key={position} className={styles.chip}>
            {label}
            <button
              type="button"
              aria-label={`Remove ${label}`}
              onClick={() => setChips(chips.slice(0, position))}
            >
              <CloseIcon />
            </button>
          </span>
        ))}
        <input
          ref={field}
          aria-label="Search"
          placeholder={
            chips.length > 0
              ? 'Narrow further…'
              : 'Search — topics, themes, words, references, tags…'
          }
          value={query}
          onFocus={() => setOpen(true)}
          onChange={(event) => {
            setQuery(event.target.value);
            // Typing brings the suggestions back after Escape has closed them while the field kept
            // the focus.
            setOpen(true);
          }}
        />
        {(query || filterText || chips.length > 0) && (
          <button
            type="button"
            aria-label="Clear the search"
            onClick={() => {
              // Focus comes first because it opens the suggestions, which `clear` then closes. It
              // also saves the focus from being lost with this button, which goes once there is
              // nothing left to clear.
              field.current?.focus();
              clear();
            }}
          >
            <CloseIcon />
          </button>
        )}
      </div>
      {isOpen && groups.length > 0 && (
        <div className={styles.suggestions}>
          {groups.map(({ heading, items }) => (
            <section key={heading} aria-label={heading}>
              <h3>{heading}</h3>
              {items.map((item, position) => (
                <button
                  // biome-ignore lint/suspicious/noArrayIndexKey: two notes may have the same name.
                  key={position}
                  type="button"
                  data-suggestion=""
                  onClick={() => pick(item)}
                >
                  <span>{item.label}</span>
                  {item.meta && <small>{item.meta}</small>}
                </button>
              ))}
            </section>
          ))}
        </div>
      )}
    </div>
  );
}

/** For the newest query only; a slower answer to an older one is dropped. */
function useSuggestions(
  query: string,
  chips: readonly SearchChip[],
  setChips: (chips: readonly SearchChip[]) => void,
  study: (typed: string) => void,
): SuggestionGroup[] {
  const { people, actions } = useStudy();
  const [groups, setGroups] = useState(NO_GROUPS);
  // Chips alone are enough to suggest from, even with nothing typed.
  const isEmpty = !query && chips.length === 0;

  // Sees the latest values whenever it is called, so `actions`, `setChips` and `study` need not be
  // dependencies; otherwise each new function from a render would start the search again.
  const gather = useEffectEvent(() =>
    gatherSuggestions({ query, chips, people, actions, setChips, study }),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: `gather` reads them.
  useEffect(() => {
    if (isEmpty) {
      setGroups(NO_GROUPS);
      return;
    }
    // Belongs to this run of the effect alone; the cleanup turns it off for this run without
    // touching the next.
    let isNewest = true;
    async function show(): Promise<void> {
      // Each step brings a full set of groups that replaces the one before, so early finds are
      // shown while others are still sought. Returning from the loop also ends the generator.
      for await (const found of gather()) {
        if (!isNewest) return;
        setGroups(found);
      }
    }
    // Typing waits for a pause: three letters 50 ms apart start one search, 150 ms after the last.
    // With an empty field only the chips count, and nobody is typing, so there is no need to wait.
    const timer = setTimeout(show, query ? TYPING_PAUSE_MS : 0);
    // Both steps are needed: the timer stops a search that has not begun, the flag silences one
    // that is under way. The old groups stay in view until the next search brings its first.
    return () => {
      isNewest = false;
      clearTimeout(timer);
    };
  }, [isEmpty, query, chips, people]);

  return groups;
}
