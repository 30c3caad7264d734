import { on } from '@contract/events';
import { Tooltip } from '@mui/material';
import {
  Fragment,
  type KeyboardEvent,
  type MouseEvent,
  type PointerEvent,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
  useState,
} from 'react';
import { useTabVisible } from '@/kit/tabVisible';
import type { FindByGloss } from './glossIndex';
import type { SpokenLanguage } from './pronunciation';
import styles from './WordText.module.css';
import { keepOneTabStop, keyOf, wordAround, wordBeside, wordsIn } from './wordElements';

interface WordOnPage<Word> {
  word: Word;
  key: string;
  element: HTMLElement;
}

interface OpenedWord<Word> extends WordOnPage<Word> {
  /** Another one for each card: a chapter's words have the keys and elements of the last one's. */
  card: number;
}

interface Props<Word> {
  lang: SpokenLanguage;
  /** By the key that `wordProps` gives to the element of each. */
  words: ReadonlyMap<string, Word>;
  indexGlosses(words: ReadonlyMap<string, Word>): FindByGloss;
  drawTooltip(word: Word): ReactNode;
  drawCard(opened: WordOnPage<Word>, close: () => void): ReactNode;
  /** The pointer is on another word, or on none. */
  onHover(word: Word | null): void;
  onWordClick?: (word: Word, key: string) => void;
  children: ReactNode;
}

const OPEN_DELAY_MS = 150;
const CLOSE_DELAY_MS = 50;

/**
 * A text whose words open cards. The words are plain elements with `wordProps`; one set of
 * listeners, one tooltip and one card serve them all, and none of the three draws the text again.
 */
export function WordText<Word>(props: Props<Word>) {
  const { lang, words, indexGlosses, drawTooltip, drawCard, onHover, onWordClick } = props;
  const text = useRef<HTMLDivElement>(null);
  const [opened, setOpened] = useState<OpenedWord<Word> | null>(null);
  const [pointed, setPointed] = useState<WordOnPage<Word> | null>(null);
  const hovered = useRef<HTMLElement | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useMarkedGlosses(
    text,
    useMemo(() => lazily(() => indexGlosses(words)), [indexGlosses, words]),
  );
  useEffect(() => {
    if (text.current) keepOneTabStop(text.current);
  });
  useEffect(() => () => clearTimeout(timer.current), []);
  useEffect(() => {
    // A docked card outlives its chapter, whose elements may now hold other words.
    if (!opened || words.get(opened.key) !== opened.word) return;
    opened.element.setAttribute('aria-expanded', 'true');
    return () => opened.element.removeAttribute('aria-expanded');
  }, [opened, words]);

  function find(target: EventTarget | null): WordOnPage<Word> | null {
    const element = wordAround(target);
    const key = element && keyOf(element);
    const word = key ? words.get(key) : undefined;
    return element && key && word ? { word, key, element } : null;
  }

  function hover(found: WordOnPage<Word> | null) {
    if (hovered.current === (found?.element ?? null)) return;
    hovered.current = found?.element ?? null;
    onHover(found?.word ?? null);
    showTooltip(found, found ? OPEN_DELAY_MS : CLOSE_DELAY_MS);
  }

  function showTooltip(found: WordOnPage<Word> | null, delay: number) {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setPointed(found), delay);
  }

  function open(event: MouseEvent | KeyboardEvent) {
    // A reader that gives the click a meaning of its own has prevented its default.
    const found = event.defaultPrevented ? null : find(event.target);
    if (!found || endsSelection(event)) return;
    event.preventDefault();
    event.stopPropagation();
    clearTimeout(timer.current);
    setPointed(null);
    setOpened((last) =>
      last?.word === found.word ? last : { ...found, card: (last?.card ?? 0) + 1 },
    );
    onWordClick?.(found.word, found.key);
  }

  function press(event: KeyboardEvent) {
    // A Greek text may hold a Hebrew one, which answers for its own words.
    const word = find(event.target)?.element;
    if (!word || !text.current || event.ctrlKey || event.metaKey || event.altKey) return;
    if (event.key === 'Enter' || event.key === ' ') return open(event);
    const next = wordBeside(text.current, word, event.key, lang === 'hebrew');
    if (!next) return;
    event.preventDefault();
    next.focus();
  }

  return (
    <>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the words inside are the buttons. */}
      <div
        ref={text}
        data-qm-opens-cards=""
        className={styles[lang]}
        onPointerOver={(event: PointerEvent) => {
          if (event.pointerType !== 'touch') hover(find(event.target));
        }}
        onPointerLeave={() => hover(null)}
        onClick={open}
        onKeyDown={press}
        onFocus={({ target }) => {
          const word = wordAround(target);
          if (!word || !text.current) return;
          keepOneTabStop(text.current, word);
          if (word.matches(':focus-visible')) showTooltip(find(word), OPEN_DELAY_MS);
        }}
        onBlur={() => showTooltip(null, CLOSE_DELAY_MS)}
      >
        {props.children}
      </div>
      {pointed?.element.isConnected && pointed.element !== opened?.element && (
        <Tooltip
          open
          arrow
          placement="top"
          title={drawTooltip(pointed.word)}
          slotProps={{ popper: { anchorEl: pointed.element } }}
        >
          <span hidden />
        </Tooltip>
      )}
      {opened && <Fragment key={opened.card}>{drawCard(opened, () => setOpened(null))}</Fragment>}
    </>
  );
}

/** Marks the words whose gloss has the English word that is pointed at in another pane. */
function useMarkedGlosses(text: { current: HTMLElement | null }, find: FindByGloss): void {
  const isVisible = useTabVisible();
  const marked = useRef<HTMLElement[]>([]);

  const mark = useEffectEvent((english: string) => {
    for (const element of marked.current) element.removeAttribute('data-glossed');
    const keys = new Set(find(english));
    const words = text.current && keys.size > 0 ? wordsIn(text.current) : [];
    marked.current = words.filter((element) => keys.has(keyOf(element)));
    for (const element of marked.current) element.setAttribute('data-glossed', '');
  });

  useEffect(() => {
    if (!isVisible) return;
    const stops = [
      on('bibleHoverHighlight', ({ word }) => mark(word)),
      on('bibleHoverClear', () => mark('')),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, [isVisible]);
}

/** Whoever drags over a word selects its text, and does not want its card. */
function endsSelection({ type }: MouseEvent | KeyboardEvent): boolean {
  return type === 'click' && getSelection()?.isCollapsed === false;
}

/** The index is made when the first word is pointed at. */
function lazily(make: () => FindByGloss): FindByGloss {
  let find: FindByGloss | undefined;
  return (english) => {
    find ??= make();
    return find(english);
  };
}
