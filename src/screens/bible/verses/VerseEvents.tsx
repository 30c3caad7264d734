import { emit } from '@contract/events';
import { verseWords, wordKey } from '@core/bible/words';
import {
  type KeyboardEvent,
  type MouseEvent,
  type ReactNode,
  type SyntheticEvent,
  useEffect,
  useRef,
  useState,
} from 'react';
import { onDemand } from '@/kit/onDemand';
import { useTabVisible } from '@/kit/tabVisible';
import { withUndo } from '@/kit/withUndo';
import { type HighlightRecord, highlightAt, removeHighlights } from '@/store/highlights';
import { markLabel, removeWordMark, versesOf, type WordMark } from '@/store/wordMarks';
import { closestElement } from '@/utils/closestElement';
import { showsTwoTexts, useReader } from '../reader';
import type { Deletable } from '../selection/FloatingCards';
import { isClickSuppressed } from '../selection/guards';
import { useSelection } from '../selection/useSelection';
import { useWordLongPress } from '../selection/useWordLongPress';
import type { VerseMenuTarget } from '../verseMenu/VerseMenu';
import { closestWord, verseOfRow } from './elements';

const FloatingCards = onDemand(() => import('../selection/FloatingCards'));
const VerseMenu = onDemand(() => import('../verseMenu/VerseMenu'));

const SHORTEST_LINKED_WORD = 3;

/** One set of listeners for the whole chapter, however many words it has. */
export function VerseEvents({ children }: { children: ReactNode }) {
  const reader = useReader();
  const { scope, text, layers, highlights, wordMarks, isLinked, actions } = reader;
  const chapter = useRef<HTMLDivElement>(null);
  const { selected, onMouseDown, onKeyDown, closeToolbar } = useSelection(chapter);
  const longPress = useWordLongPress();
  const [picked, setPicked] = useState<Deletable & { scope: string }>();
  const [menu, setMenu] = useState<VerseMenuTarget & { scope: string }>();
  const isVisible = useTabVisible();

  // The menu's code may come when another tab is in front already.
  useEffect(() => {
    if (!isVisible) setMenu(undefined);
  }, [isVisible]);

  function pickMark({ target, clientX, clientY }: MouseEvent): Deletable | undefined {
    const id = closestElement(target)?.closest<SVGElement>('[data-mark]')?.dataset.mark;
    const mark = id && wordMarks.find((it) => it.id === id);
    if (!mark) return undefined;
    const anchor = { getBoundingClientRect: () => new DOMRect(clientX, clientY, 0, 0) };
    return deletableMark(mark, anchor);
  }

  function deletableMark(mark: WordMark, anchor: Deletable['anchor']): Deletable {
    const remove = () => withUndo('Mark deleted', () => removeWordMark(scope, mark.id));
    return { anchor, label: markLabel(mark), remove };
  }

  function pickHighlight({ target }: MouseEvent) {
    // The space between two highlighted words belongs to their band.
    const band = closestElement(target)?.closest('[data-band]');
    const word = closestWord(band?.previousElementSibling ?? target);
    if (!word || !layers.highlights) return undefined;
    const found = highlightAt(highlights, verseOfRow(word), Number(word.dataset.wi));
    return found && deletable(found, word);
  }

  function deletable({ id }: HighlightRecord, anchor: Element) {
    const remove = () => withUndo('Highlight deleted', () => removeHighlights(scope, [id]));
    return { anchor, label: 'highlight', remove };
  }

  function isColoredWhole(num: number): boolean {
    const words = verseWords(text.verses.find((verse) => verse.num === num)?.text ?? '');
    return words.every((_, index) => highlightAt(highlights, num, index));
  }

  function onClick(event: MouseEvent): void {
    const target = closestElement(event.target);
    if (target?.closest('[data-study]')) actions.showCommentaries(verseOfRow(target));
    if (target?.closest('button, a')) return;
    // A narrow window would take the click for a tap on the page, and move the text.
    if (isClickSuppressed()) {
      event.stopPropagation();
      return;
    }
    const highlight = pickHighlight(event);
    // Where no word is left to open the verse's menu, the highlight is deleted there.
    const isInMenu = highlight && isColoredWhole(verseOfRow(highlight.anchor));
    const picked = pickMark(event) ?? (isInMenu ? undefined : highlight);
    const box = target?.closest<HTMLElement>('[data-verse-box]');
    if (picked) {
      event.stopPropagation();
      setPicked({ ...picked, scope });
    }
    // The second click of two is for selecting.
    else if (box && event.detail < 2) openMenu(box, event.clientX, highlight ? [highlight] : []);
  }

  /**
   * The keyboard can't click on a verse, but its Menu key works on the buttons before it, and on the
   * verse that has the focus after a search. There Enter does the same.
   */
  function openMenuByKey(event: SyntheticEvent): void {
    const target = closestElement(event.target);
    const box = target?.matches('[data-vrow]')
      ? target.querySelector<HTMLElement>('[data-verse-box]')
      : target?.closest('button')?.closest<HTMLElement>('[data-verse-box]');
    if (!target || !box) return;
    event.preventDefault();
    // With two texts there is no menu, and the button itself would go with the choice of the verse.
    if (showsTwoTexts(reader) && box.ariaCurrent) return;
    const num = verseOfRow(box);
    const highlight = highlights.findLast(({ anchor }) => anchor.verseNum === num);
    const mark = wordMarks.findLast((it) => versesOf(it).includes(num));
    openMenu(box, target.getBoundingClientRect().left, [
      ...(highlight && layers.highlights ? [deletable(highlight, box)] : []),
      ...(mark ? [deletableMark(mark, box)] : []),
    ]);
  }

  function press(event: KeyboardEvent): void {
    const isOnVerse = closestElement(event.target)?.matches('[data-vrow]');
    if (event.key === 'Enter' && isOnVerse) openMenuByKey(event);
    else onKeyDown(event);
  }

  /** Selects the verse too. */
  function openMenu(anchor: HTMLElement, x: number, deletables: Deletable[]): void {
    actions.toggleVerse(verseOfRow(anchor));
    const verse = text.verses.find(({ num }) => num === verseOfRow(anchor));
    if (verse && !showsTwoTexts(reader)) setMenu({ verse, anchor, x, deletables, scope });
  }

  return (
    <>
      {/* biome-ignore lint/a11y: it only gathers what is done to the text inside. */}
      <div
        ref={chapter}
        onClick={onClick}
        onMouseDown={(event) => {
          setMenu(undefined);
          onMouseDown(event);
        }}
        onKeyDown={press}
        onContextMenu={openMenuByKey}
        {...longPress}
        onPointerOver={isLinked ? emitWordHover : undefined}
        onPointerOut={emitHoverEnd}
      >
        {children}
      </div>
      <FloatingCards
        selected={selected}
        onCloseToolbar={closeToolbar}
        picked={picked?.scope === scope ? picked : undefined}
        onClosePicked={() => setPicked(undefined)}
      />
      {menu?.scope === scope && <VerseMenu {...menu} onClose={() => setMenu(undefined)} />}
    </>
  );
}

function emitWordHover({ target }: MouseEvent): void {
  const word = wordKey(closestWord(target)?.textContent ?? '');
  if (word.length >= SHORTEST_LINKED_WORD) emit('bibleHoverHighlight', { word });
}

function emitHoverEnd({ target }: MouseEvent): void {
  if (closestWord(target)) emit('bibleHoverClear');
}
