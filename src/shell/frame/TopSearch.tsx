import SearchIcon from '@mui/icons-material/Search';
import { type KeyboardEvent, useEffect, useEffectEvent, useId, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { isDesktopApp } from '@/store/platform';
import { setImmersive } from './immersive';
import {
  parseSearchCommand,
  runSearchCommand,
  type SearchOption,
  searchOptions,
} from './searchCommand';
import styles from './TopSearch.module.css';

interface Props {
  /** A narrow header has no room for it: it comes with its key, and goes with the focus. */
  isOnCall: boolean;
  onCall: () => void;
  onLibrarySearch: (text: string) => void;
}

/**
 * Hands its text to the Search screen, and keeps it for the next search; a reference opens the Bible.
 * Where there is a Web Viewer it takes commands for that too, and lists what can be done with the text.
 */
export function TopSearch({ isOnCall, onCall, onLibrarySearch }: Props) {
  const [text, setText] = useState('');
  const [isOpen, setIsOpen] = useState(false);
  const [isCalled, setCalled] = useState(false);
  /** The option that the arrow keys have reached; before the first there is what was typed. */
  const [marked, setMarked] = useState(-1);
  const cameFrom = useRef<Element>(null);
  const box = useRef<HTMLInputElement>(null);
  const list = useId();
  const enter = useEffectEvent((event: globalThis.KeyboardEvent) => {
    const isShortcut = event.shiftKey && (event.ctrlKey || event.metaKey) && event.code === 'KeyF';
    if (!isShortcut) return;
    event.preventDefault();
    setImmersive(false);
    flushSync(() => {
      onCall();
      setCalled(true);
    });
    box.current?.select();
    // A dialog over the window keeps the focus.
    setCalled(document.activeElement === box.current);
  });
  useEffect(() => {
    const stop = new AbortController();
    window.addEventListener('keydown', enter, stop);
    return () => stop.abort();
  }, []);
  const takesCommands = isDesktopApp();
  const options = isOpen && takesCommands ? searchOptions(text) : [];

  function press(event: KeyboardEvent<HTMLElement>): void {
    const { key, nativeEvent, currentTarget } = event;
    if (nativeEvent.isComposing) return;
    const step = { ArrowDown: 1, ArrowUp: -1 }[key];
    if (step && options.length > 0) {
      event.preventDefault();
      setMarked(Math.min(Math.max(marked + step, -1), options.length - 1));
    } else if (key === 'Escape') leave(currentTarget);
    else if (key === 'Enter') submit(currentTarget);
  }

  /** First the list closes, and then the box is left. */
  function leave(input: HTMLElement): void {
    setIsOpen(false);
    if (options.length > 0) return;
    input.blur();
    if (cameFrom.current instanceof HTMLElement) cameFrom.current.focus();
  }

  function submit(input: HTMLElement): void {
    // The next keys are for what has been found.
    input.blur();
    const typed = parseSearchCommand(text);
    const isKnown = takesCommands || typed?.kind === 'open-passage';
    run(options[marked] ?? { command: isKnown ? typed : null });
  }

  function run({ command }: Pick<SearchOption, 'command'>): void {
    setIsOpen(false);
    if (runSearchCommand(command)) setText('');
    else onLibrarySearch(text.trim());
  }

  if (isOnCall && !isCalled) return null;
  return (
    <search className={styles.search}>
      <label>
        <SearchIcon fontSize="small" />
        <input
          aria-label="Search, or a command"
          data-testid="top-search"
          ref={box}
          aria-keyshortcuts="Control+Shift+F Meta+Shift+F"
          title="From the keyboard: Ctrl+Shift+F"
          placeholder="Search library, scripture, topics..."
          autoComplete="off"
          enterKeyHint="search"
          role="combobox"
          aria-expanded={options.length > 0}
          aria-controls={list}
          aria-activedescendant={options[marked] && `${list}${marked}`}
          value={text}
          onChange={({ target }) => {
            setText(target.value);
            setIsOpen(true);
            setMarked(-1);
          }}
          onFocus={({ relatedTarget }) => {
            cameFrom.current = relatedTarget;
            setIsOpen(true);
            setMarked(-1);
          }}
          onBlur={() => {
            setIsOpen(false);
            setCalled(false);
          }}
          onKeyDown={press}
        />
      </label>
      {options.length > 0 && (
        <div
          role="listbox"
          id={list}
          aria-label="What to do with the text"
          className={styles.options}
          data-testid="top-search-options"
        >
          {options.map((option, at) => (
            <div
              key={option.label}
              role="option"
              id={`${list}${at}`}
              tabIndex={-1}
              aria-selected={at === marked}
              // On the press itself, before the box could lose the focus and the list close.
              onMouseDown={(event) => {
                event.preventDefault();
                run(option);
              }}
            >
              {option.label}
            </div>
          ))}
        </div>
      )}
    </search>
  );
}
