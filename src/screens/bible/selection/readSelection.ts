import { END_OF_VERSE, type WordAnchor } from '@core/bible/words';
import { closestElement } from '@/utils/closestElement';
import { closestRow, VERSE_TEXT, verseOfRow, wordsIn } from '../verses/elements';
import { selectedText } from './guards';

const COLUMN = '[data-translation]';

export interface ReaderSelection {
  text: string;
  /** Ascending, and never empty. */
  verses: number[];
  /** The selected words of each of them. */
  words: WordAnchor[];
  /** The column that it lies in, where texts stand side by side. */
  column?: string;
  range: Range;
}

/** How much of a word's width must be selected for the word to count. */
const MIN_SELECTED_SHARE = 0.4;

/** What is selected of this chapter's verses, if anything is. */
export function readSelection(chapter: Element): ReaderSelection | undefined {
  const selection = getSelection();
  const text = selectedText();
  if (!selection || !text || !chapter.contains(closestElement(selection.anchorNode)))
    return undefined;

  const range = selection.getRangeAt(0).cloneRange();
  const column = columnOf(selection.anchorNode);
  const texts = [...chapter.querySelectorAll(VERSE_TEXT)].filter(
    (it) => columnOf(it) === column && selectsTextOf(range, it),
  );
  if (texts.length === 0) return undefined;
  // The cells between those of the column leave empty lines.
  const lines = column ? text.replace(/\n\s*\n/g, '\n') : text;
  const words = texts.map((it, index) => {
    const isBetween = index > 0 && index < texts.length - 1;
    const selected = isBetween ? undefined : selectedWords(range, wordsIn(it));
    return { verseNum: verseOfRow(it), startWord: 0, endWord: END_OF_VERSE, ...selected };
  });
  return { text: lines, verses: texts.map(verseOfRow), words, column, range };
}

/**
 * Texts that stand side by side follow each other verse by verse in the page: only the one in which
 * the mouse goes down can be selected.
 */
export function selectInOneColumn(chapter: Element, target: EventTarget | null): void {
  const column = columnOf(target);
  if (!column) return;
  for (const cell of chapter.querySelectorAll<HTMLElement>(COLUMN))
    cell.style.userSelect = cell.dataset.translation === column ? '' : 'none';
}

/** By a word; the first word of the verse that holds the focus begins a selection. */
export function extendSelection(focused: Element, direction: 'forward' | 'backward'): void {
  const row = closestRow(focused);
  const selection = getSelection();
  const [firstWord] = wordsIn(row);
  if (selectedText() && row?.contains(selection?.anchorNode ?? null))
    selection?.modify('extend', direction, 'word');
  else if (firstWord) selection?.selectAllChildren(firstWord);
}

/** Alone, the word behind what is selected in the verse, or before it. False where nothing is. */
export function selectNextWord(focused: Element, direction: 'forward' | 'backward'): boolean {
  const row = closestRow(focused);
  const selection = getSelection();
  if (!row || !selection || !selectedText() || !row.contains(selection.anchorNode)) return false;
  const range = selection.getRangeAt(0);
  const words = wordsIn(row);
  const isSelected = (word: HTMLElement) => selectsTextOf(range, word);
  const place =
    direction === 'forward' ? words.findLastIndex(isSelected) + 1 : words.findIndex(isSelected) - 1;
  const next = words[place];
  if (next) selection.selectAllChildren(next);
  return true;
}

function columnOf(target: EventTarget | null): string | undefined {
  return closestElement(target)?.closest<HTMLElement>(COLUMN)?.dataset.translation;
}

/** A triple click ends at the start of the next verse, and takes nothing from it. */
function selectsTextOf(range: Range, element: Element): boolean {
  return range.intersectsNode(element) && partIn(range, element).toString().trim() !== '';
}

function selectedWords(range: Range, words: HTMLElement[]) {
  const touched = words.filter((word) => selectsTextOf(range, word));
  const covered = touched.filter((word) => {
    const width = partIn(range, word).getBoundingClientRect().width;
    return width > Math.max(2, MIN_SELECTED_SHARE * word.getBoundingClientRect().width);
  });
  const indexes = (covered.length > 0 ? covered : touched).map((word) => Number(word.dataset.wi));
  if (indexes.length === 0) return undefined;
  return { startWord: Math.min(...indexes), endWord: Math.max(...indexes) };
}

function partIn(range: Range, element: Element): Range {
  const part = new Range();
  part.selectNodeContents(element);
  if (range.compareBoundaryPoints(Range.START_TO_START, part) > 0)
    part.setStart(range.startContainer, range.startOffset);
  if (range.compareBoundaryPoints(Range.END_TO_END, part) < 0)
    part.setEnd(range.endContainer, range.endOffset);
  return part;
}
