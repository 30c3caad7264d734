const WORD = 'data-qm-word';

/**
 * Makes a plain element a word of the card provider around it, which holds the word under this key.
 * A chapter has over a thousand of them: they have no listeners, styles or parts of their own.
 */
export function wordProps(key: string) {
  return { [WORD]: key, role: 'button', tabIndex: -1 };
}

/** The key of a word in `chapterWords`: its verse, and its place there from 0. */
export function wordKey(verse: number, index: number): string {
  return `${verse}.${index}`;
}

/** The words of a chapter as the card providers take them. */
export function chapterWords<Word>(
  verses: readonly { v: number; words: Word[] }[] | null | undefined,
): ReadonlyMap<string, Word> {
  const words = (verses ?? []).flatMap((verse) =>
    verse.words.map((word, index) => [wordKey(verse.v, index), word] as const),
  );
  return new Map(words);
}

export function wordsIn(text: ParentNode): HTMLElement[] {
  return [...text.querySelectorAll<HTMLElement>(`[${WORD}]`)];
}

export function wordAround(target: EventTarget | null): HTMLElement | null {
  return target instanceof Element ? target.closest<HTMLElement>(`[${WORD}]`) : null;
}

export function keyOf(element: HTMLElement): string {
  return element.getAttribute(WORD) ?? '';
}

/** One word of the text is a tab stop; the arrow keys lead from it to the others. */
export function keepOneTabStop(text: ParentNode, stop?: HTMLElement): void {
  const last = text.querySelector<HTMLElement>(`[${WORD}][tabindex="0"]`);
  const next = stop ?? last ?? text.querySelector<HTMLElement>(`[${WORD}]`);
  if (last === next) return;
  last?.setAttribute('tabindex', '-1');
  next?.setAttribute('tabindex', '0');
}

/** The word to which an arrow key leads: a neighbour, or the nearest one in the next line. */
export function wordBeside(
  text: ParentNode,
  word: HTMLElement,
  key: string,
  isRightToLeft: boolean,
): HTMLElement | undefined {
  const words = wordsIn(text);
  const at = words.indexOf(word);
  if (key === 'ArrowRight') return words[at + (isRightToLeft ? -1 : 1)];
  if (key === 'ArrowLeft') return words[at + (isRightToLeft ? 1 : -1)];
  if (key === 'ArrowDown') return nearestInLine(word, words.slice(at + 1));
  if (key === 'ArrowUp') return nearestInLine(word, words.slice(0, at).reverse());
}

/**
 * Of the words that follow `from`, the one in the next line that stands closest below or above it.
 * Of texts side by side it stays in the same one.
 */
function nearestInLine(from: HTMLElement, following: HTMLElement[]): HTMLElement | undefined {
  const start = from.getBoundingClientRect();
  const column = columnOf(from);
  let nearest: { word: HTMLElement; box: DOMRect } | undefined;
  for (const word of following) {
    if (columnOf(word) !== column) continue;
    const box = word.getBoundingClientRect();
    if (isSameLine(box, start)) continue;
    if (nearest && !isSameLine(box, nearest.box)) break;
    if (!nearest || distance(box, start) < distance(nearest.box, start)) nearest = { word, box };
  }
  return nearest?.word;
}

function columnOf(word: HTMLElement): string | undefined {
  return word.closest<HTMLElement>('[data-translation]')?.dataset.translation;
}

function isSameLine(a: DOMRect, b: DOMRect): boolean {
  return a.top < b.bottom && b.top < a.bottom;
}

function distance(a: DOMRect, b: DOMRect): number {
  return Math.abs(a.left + a.right - b.left - b.right);
}
