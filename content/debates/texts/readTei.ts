/** Reads the elements of a printed book that was keyed by hand, with its old spelling. */
import type { DebateContentItem } from '@contract/debates';
import { asAddedInPrint } from '@core/debates/speakers';
import { type AnyNode, type Element, isTag, isText } from 'domhandler';
import { ITALICS, JOIN, LINE, NOTE, paragraph } from './paragraph';

/** How a speaker is printed, and his name; null for a label that goes on with the last speaker. */
export type Speakers = [label: RegExp, name: string | null][];

/**
 * Nothing here is required, but the reader throws on an `sp` it can't name: a label without a
 * match in `speakers`, or no label when `unlabelled` is used up.
 */
interface ReadOptions {
  speakers?: Speakers;
  /** For the speeches without a label, in order. */
  unlabelled?: string[];
  /** The writer of a letter. */
  writer?: string;
  /** Who added to the speeches, in italics, when he had them printed. */
  remarksBy?: string;
  quotesInItalics?: boolean;
  signsStandBefore?: boolean;
  /** Divisions that are read by themselves. */
  except?: Set<AnyNode>;
}

/**
 * Each of these becomes one item when `readBlock` meets it, and what it holds is flattened into
 * it: an `l` inside an `lg` is a line of the verse, not an item.
 */
const PARAGRAPHS = new Set(
  'p l lg head item opener closer trailer argument salute signed dateline q stage bibl hi seg label row'.split(
    ' ',
  ),
);
const OWN_LINE = new Set('p l item head salute signed dateline row list'.split(' '));
/**
 * `speaker` is here because `readSpeech` has already read the label, which would otherwise be
 * printed again with the speech.
 */
const LEFT_OUT = new Set(['desc', 'figDesc', 'am', 'speaker']);
/** "Here Mr. Fowler interposes." */
const REPORTED =
  /^(?:Here(?:upon)?|Thereupon) (?:M[.•]|Mr\.|Dr\.|Master |Campion |the (?:Doctor|Moderator) |one |some |arose )/;
/** Names stay upright in italics. */
const MOSTLY = 0.65;
/** "Ergo." */
const SHORTEST_REMARK = 16;

/**
 * The items, the page and the last speaker carry over from one `read` to the next, so pieces must
 * be read in the order of the book. `read` takes the children of the element it is given, not the
 * element itself.
 */
export function createTeiReader(options: ReadOptions) {
  const { speakers = [], unlabelled = [], writer, remarksBy, quotesInItalics, except } = options;
  const { signsStandBefore } = options;
  // Copied, because `readSpeech` shifts names off the list and would empty the caller's array.
  const namesLeft = [...unlabelled];
  const items: DebateContentItem[] = [];
  let page: string | undefined;
  let speaker: string | undefined;
  let lastSpeaker: string | undefined;
  /** The first paragraph of the speech. */
  let speechAt = 0;

  function readChildren(element: Element): void {
    for (const child of element.children) {
      if (isTag(child) && !except?.has(child)) readBlock(child);
    }
  }

  function readBlock(element: Element): void {
    if (element.name === 'pb') page = element.attribs.n;
    else if (element.name === 'sp') readSpeech(element);
    else if (element.name === 'gap') addGap(element);
    else if (element.name === 'note') addLooseNote(element);
    else if (PARAGRAPHS.has(element.name)) addParagraph(element);
    else if (!LEFT_OUT.has(element.name)) readChildren(element);
  }

  function readSpeech(element: Element): void {
    const label = element.children.filter(isTag).find(({ name }) => name === 'speaker');
    const first = items.length;
    const printed = label && wordsOf(label);
    speaker = printed ? speakerOf(printed) : namesLeft.shift();
    // Also reached when a label that goes on with the last speaker comes before anybody has
    // spoken.
    if (!speaker) throw new Error('a speech without a label is not named');
    lastSpeaker = speaker;
    speechAt = first;
    readChildren(element);
    speaker = undefined;
    const start = items[first];
    // "Mr. Ives denyeth," says more than who speaks.
    if (start && printed && /\b[a-z]{3}/.test(printed)) {
      Object.assign(start, { speechStart: true, speechHeading: printed });
    }
  }

  function speakerOf(label: string): string | undefined {
    // The first match wins, so a narrow pattern must stand before a broad one that also fits.
    const found = speakers.find(([pattern]) => pattern.test(label));
    if (!found) throw new Error(`nobody is known as ${label}`);
    return found[1] ?? lastSpeaker;
  }

  function addParagraph(element: Element): void {
    const notes: string[] = [];
    // Kept before the words are read, because `printedWords` moves `page` at each break: a
    // paragraph from 12 over to 13 gets `pageStart` 12 and `pageEnd` 13.
    const pageStart = page;
    const words = paragraph(printedWords(element, notes), notes, { signsStandBefore });
    if (!words.text) return;
    const isHeading = element.name === 'head';
    items.push({
      ...(isHeading ? { type: 'heading' as const } : spoken(element, words.text)),
      ...words,
      ...(pageStart && { pageStart }),
      ...(page && page !== pageStart && { pageEnd: page }),
    });
  }

  /** Who speaks a paragraph, unless a reporter tells there what happened. */
  function spoken(element: Element, text: string): DebateContentItem {
    if (speaker && REPORTED.test(text)) return {};
    // At the first paragraph of a speech `items.length` still equals `speechAt`, so that one is
    // never taken for a remark.
    const isRemark = speaker && remarksBy && items.length > speechAt && isInItalics(element);
    const by = isRemark ? asAddedInPrint(remarksBy) : (speaker ?? writer);
    return by ? { speaker: by } : {};
  }

  function addGap({ attribs: { reason = '', extent = '' } }: Element): void {
    if (!reason.startsWith('duplicate')) {
      items.push({ type: 'note', editorialNote: `Missing here: ${extent || 'some words'}.` });
    }
  }

  /** A note between two paragraphs belongs to the one before. */
  function addLooseNote(element: Element): void {
    const last = items.at(-1);
    if (!last?.text) {
      addParagraph(element);
      return;
    }
    const notes: string[] = [];
    // The note's sign is set behind the whole text so that its place is counted from the start of
    // that text. Only the annotations are kept from this second pass.
    const { annotations = [] } = paragraph(last.text + printedWords(element, notes), notes);
    last.annotations = [...(last.annotations ?? []), ...annotations];
  }

  // Pushes one note for each `NOTE` it returns, in the same order, so that signs and notes can be
  // paired by position.
  function printedWords(node: AnyNode, notes: string[]): string {
    if (isText(node)) return node.data;
    if (!isTag(node) || LEFT_OUT.has(node.name) || except?.has(node)) return '';
    const { name, attribs } = node;
    if (name === 'pb') {
      page = attribs.n;
      return ' ';
    }
    if (name === 'g') return glyph(node);
    if (name === 'gap') return gapMark(attribs);
    if (name === 'note') {
      // A note within a note gets no sign of its own: its text follows that of the outer one.
      const inside: string[] = [];
      const words = node.children.map((child) => printedWords(child, inside)).join('');
      notes.push([paragraph(words).text, ...inside].join(' '));
      return NOTE;
    }
    const words = node.children.map((child) => printedWords(child, notes)).join('');
    if (name === 'cell') return `${words} `;
    if (name === 'hi' && quotesInItalics) return ITALICS + words + ITALICS;
    return OWN_LINE.has(name) ? LINE + words + LINE : words;
  }

  /** Of an element by itself, without its notes. */
  function wordsOf(element: Element): string {
    // The notes go into arrays that are thrown away, but a page break inside still moves `page`.
    return paragraph(element.children.map((child) => printedWords(child, [])).join('')).text;
  }

  return { items, read: readChildren, wordsOf };
}

function isInItalics(element: Element): boolean {
  const all = lettersIn(element);
  // With 40 letters, 30 in italics make 0.75 and pass, 26 make 0.65 and do not. The minimum also
  // keeps an element without letters from dividing by zero.
  return all >= SHORTEST_REMARK && lettersIn(element, true) / all > MOSTLY;
}

function lettersIn(node: AnyNode, onlyItalics = false): number {
  if (isText(node)) return onlyItalics ? 0 : (node.data.match(/\p{L}/gu)?.length ?? 0);
  if (!isTag(node) || LEFT_OUT.has(node.name) || node.name === 'note') return 0;
  // Text counts for nothing until a `hi` is reached, and from there down all of it counts.
  const inside = onlyItalics && node.name !== 'hi';
  return node.children.reduce((sum, child) => sum + lettersIn(child, inside), 0);
}

function glyph({ attribs: { ref = '' }, children }: Element): string {
  if (ref.startsWith('char:EOL')) return JOIN;
  if (ref === 'char:leaf') return '';
  return children.map((child) => (isText(child) ? child.data : '')).join('');
}

/** A dot for each letter that could not be read. */
function gapMark({ reason = '', extent = '' }: Element['attribs']): string {
  if (reason.startsWith('duplicate')) return '';
  const letters = /^(\d+)\+? letter/.exec(extent);
  // "3 letters" gives "•••", and "2+ letters" gives two dots.
  if (letters) return '•'.repeat(Number(letters[1]));
  return /page/.test(extent) ? ` [missing: ${extent}] ` : '[…]';
}
