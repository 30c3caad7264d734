/** A line of text by the words that it begins with: they stay the same when it is set anew. */
export interface TextLine {
  /** The number of characters before it in its element. */
  at: number;
  words: string;
}

const WORDS_LENGTH = 40;

/** Whether some of the element's text stands in it directly, and not in an element of its own. */
export function holdsText(element: Element): boolean {
  return [...element.childNodes].some((node) => node instanceof Text && node.data.trim() !== '');
}

/** The element's first line of text that ends below a height in the window. */
export function firstLineBelow(element: Element, y: number): TextLine | undefined {
  let before = 0;
  for (const node of textNodesIn(element)) {
    if (bottomOf(node, node.length) > y) {
      let [low, high] = [0, node.length - 1];
      while (low < high) {
        const middle = (low + high) >> 1;
        if (bottomOf(node, middle + 1) > y) high = middle;
        else low = middle + 1;
      }
      const at = before + low;
      return { at, words: (element.textContent ?? '').slice(at, at + WORDS_LENGTH) };
    }
    before += node.length;
  }
  return undefined;
}

/** Where the line's first word stands now; undefined when the element no longer shows it. */
export function topOfLine(element: Element, { at, words }: TextLine): number | undefined {
  const text = element.textContent ?? '';
  // Something may have been put in before it.
  const start = text.startsWith(words, at) ? at : text.indexOf(words);
  if (start < 0) return undefined;
  let left = start;
  for (const node of textNodesIn(element)) {
    if (left < node.length) {
      const { top, height } = rangeIn(node, left, left + 1).getBoundingClientRect();
      return height > 0 ? top : undefined;
    }
    left -= node.length;
  }
  return undefined;
}

function* textNodesIn(element: Element): Generator<Text> {
  const walker = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) yield walker.currentNode as Text;
}

const bottomOf = (node: Text, end: number) => rangeIn(node, 0, end).getBoundingClientRect().bottom;

function rangeIn(node: Text, start: number, end: number): Range {
  const range = new Range();
  range.setStart(node, start);
  range.setEnd(node, end);
  return range;
}
