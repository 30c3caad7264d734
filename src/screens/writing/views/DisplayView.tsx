/*
 * Draws a writing document as outline, study guide or handout, and lets the reader of a handout
 * turn words into blanks. The blocks are grouped into sections, and each entry goes through
 * BlockContent, which hands its lines back to be split at the blanks. The drawn parts carry their
 * place in the block's text, so a selection by mouse or keyboard can be traced back to a blank,
 * which is stored in the document beside the unchanged text. Printing and saving read the drawn
 * page again, so they show what the screen shows.
 */
import { Button, Popper } from '@mui/material';
import { type FocusEvent, type KeyboardEvent, useState } from 'react';
import { printPage } from '@/kit/printing/printPage';
import { titledDoc } from '@/shared/documents/writing/blockText';
import type { WritingView } from '@/shared/documents/writing/choices';
import { newWritingBlock, type WritingDoc } from '@/shared/documents/writing/document';
import { writingDocTitle } from '@/shared/documents/writing/entries';
import { TABLE_STYLES } from '@/shared/documents/writing/printPage';
import { closestElement } from '@/utils/closestElement';
import { type Blank, blankAt, placesOfBlank } from '../editor/blanks';
import { findBlock } from '../editor/blocks';
import { useDoc, useEditor } from '../editor/EditorContext';
import { BlockContent } from './BlockContent';
import styles from './DisplayView.module.css';
import { firstSentence, type Section, splitAtBlanks, toSections, versesOf } from './sections';

/**
 * The keys also settle which views are drawn here, for the type as well as for isDisplayed.
 */
const NAMES = { outline: 'Outline', study: 'Study Guide', handout: 'Handout' };

type DisplayedView = keyof typeof NAMES;

/**
 * In characters, after trimming.
 */
const LONGEST_BLANK = 80;
/**
 * In underscores, so that the line for a short word leaves room to write.
 */
const SHORTEST_LINE = 6;
/**
 * An apostrophe or hyphen between letters joins them: "don't" is one word, but "6:4" is two.
 */
const WORD = /[\p{L}\p{N}]+(?:[’'-][\p{L}\p{N}]+)*/gu;
/**
 * The rules match plain tags and the class refs, which the verses carry beside their module class
 * for this purpose. An entry that opens with a list, table or picture loses its own bullet.
 */
const PRINT_STYLES = `
  body { max-width: 720px; margin: 40px auto; color: #222; font: 16px/1.6 Georgia, serif; }
  h1 { font-size: 24px; }
  h2 { margin-top: 22px; font-size: 18px; }
  li { margin: 4px 0; }
  li:has(> :is(ol, ul, table, img):first-child) { list-style: none; }
  img { max-width: 100%; }
  ${TABLE_STYLES}
  .refs { margin-left: 22px; color: #555; font-size: 13px; }`;

export function isDisplayed(view: WritingView): view is DisplayedView {
  return view in NAMES;
}

/** The document as it is handed out. Only the blanks of the handout are edited here. */
export function DisplayView({ view }: { view: DisplayedView }) {
  const { session, displayed } = useEditor();
  const doc = useDoc((it) => it);
  // The blank that the button would add, and the range under which the button floats; null while
  // nothing fit is selected.
  const [offered, setOffered] = useState<{ blank: Blank; words: Range } | null>(null);
  const { title, blocks } = titledDoc(doc);
  const sections = toSections(blocks);

  // Reads the current selection, so it must run after the selection has changed. Anything that
  // cannot become a blank takes back an earlier offer: another view, no words, too many, or words
  // that the entry where the selection begins does not contain.
  function offerBlank(): void {
    const selection = getSelection();
    const range = selection?.rangeCount ? selection.getRangeAt(0) : null;
    const bid = range && listEntryOf(range.startContainer)?.dataset.bid;
    const text = selection?.toString().trim();
    // A selection that goes on in another entry is in neither.
    const entry = sections.flatMap(({ items }) => items).find(({ blockId }) => blockId === bid);
    const isShort = text && text.length <= LONGEST_BLANK;
    if (view !== 'handout' || !range || !isShort || !entry?.text.includes(text)) setOffered(null);
    else {
      const blank = { bid: entry.blockId, ...blankAt(entry.text, text, placeInText(range)) };
      // A copy, because the selection's own range can change while the button is open.
      setOffered({ blank, words: range.cloneRange() });
    }
  }

  /** By keyboard: the arrows choose a word, with Shift several, and Enter makes them blank. */
  function chooseWord(event: KeyboardEvent<HTMLElement>): void {
    const { key, shiftKey, target, currentTarget: entry } = event;
    // Keys pressed on a blank inside the entry bubble up to here. Enter there is meant for that
    // blank's button and must not make another one.
    if (target !== entry) return;
    if (key === 'Enter' && offered) makeBlank(offered);
    if (key === 'ArrowRight' || key === 'ArrowLeft') {
      // Otherwise the arrows would scroll the page as well.
      event.preventDefault();
      selectWord(entry, key === 'ArrowRight' ? 1 : -1, shiftKey);
      offerBlank();
    }
  }

  // Reaching an entry by keyboard selects its first word. A click focuses the entry too, but
  // without :focus-visible, so what the mouse selects is left alone.
  function chooseFirstWord({ target, currentTarget: entry }: FocusEvent<HTMLElement>): void {
    if (target !== entry || !entry.matches(':focus-visible')) return;
    // With no selection left, selectWord finds no current word and counts from -1, so that one
    // step forward gives word 0.
    getSelection()?.removeAllRanges();
    selectWord(entry, 1);
    offerBlank();
  }

  function makeBlank({ blank }: { blank: Blank }): void {
    session.edit((it) => ({ ...it, blanks: [...(it.blanks ?? []), blank] }));
    setOffered(null);
    getSelection()?.removeAllRanges();
  }

  // Drops the blanks of this block that have these words and cover this place, duplicates
  // included. The same words made blank at another place stay.
  function restore(blockId: string, whole: string, words: string, start: number): void {
    const isOther = (blank: Blank) =>
      blank.bid !== blockId || blank.text !== words || !placesOfBlank(whole, blank).includes(start);
    session.edit((it) => ({ ...it, blanks: it.blanks?.filter(isOther) }));
  }

  function itemText({ blockId, text: whole, html }: Section['items'][number]) {
    // Of a list of questions, the first alone would be no guide.
    if (view === 'study' && !/<(?:[ou]l|table|img)\b/.test(html)) return firstSentence(whole);
    // Blanks of the whole block; splitAtBlanks picks those that stand in the line being drawn.
    const blanks = doc.blanks?.filter(({ bid }) => bid === blockId) ?? [];
    function drawWords(line: string, lineStart: number) {
      if (view !== 'handout') return line;
      // Runs along the block's text: for "By grace you are saved" with "grace" blank, the parts
      // begin at 0, 3 and 8.
      let end = lineStart;
      return splitAtBlanks(whole, blanks, line, lineStart).map((part, i) => {
        const start = end;
        end += part.length;
        // Parts alternate, text at even places and blanks at odd ones. The text keeps its start in
        // the markup for placeInText and wordsIn.
        if (i % 2 === 0)
          return (
            <span key={start} data-start={start}>
              {part}
            </span>
          );
        // A line that opens with a blank has an empty text part before it with the same start, so
        // the key needs a prefix to differ.
        return (
          <BlankWords
            key={`blank ${start}`}
            text={part}
            onRestore={() => restore(blockId, whole, part, start)}
          />
        );
      });
    }
    return (
      <BlockContent html={html} text={whole}>
        {drawWords}
      </BlockContent>
    );
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it hears what the mouse selects in it.
    <div ref={displayed} className={styles.page} onMouseUp={offerBlank}>
      <p data-hint="">
        <Button
          size="small"
          variant="outlined"
          sx={{ float: 'right' }}
          onClick={() => displayed.current && printView(displayed.current, writingDocTitle(doc))}
        >
          Print
        </Button>
        <i>
          {`${NAMES[view]} of this document. Edit the text in Document view.`}
          {view === 'handout' && ' Select a word or phrase to make it a blank.'}
        </i>
      </p>
      {title.trim() && <h1>{title}</h1>}
      {sections.length === 0 && <p data-hint="">Nothing written yet. Add text in Document view.</p>}
      {sections.map((section, i) => {
        const verses = view === 'study' ? versesOf(section) : [];
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: two sections may have the same title.
          <section key={i}>
            {section.title && (
              <h2>{view === 'study' ? `${i + 1}. ${section.title}` : section.title}</h2>
            )}
            <ul>
              {section.items.map((item) => (
                <li
                  key={item.blockId}
                  data-bid={item.blockId}
                  {...(view === 'handout' && {
                    tabIndex: 0,
                    onFocus: chooseFirstWord,
                    // The button below prevents the default of its mouse press, so the entry keeps
                    // the focus and the offer survives until the click.
                    onBlur: () => setOffered(null),
                    onKeyDown: chooseWord,
                  })}
                >
                  {itemText(item)}
                </li>
              ))}
            </ul>
            {verses.length > 0 && (
              <p className={`refs ${styles.verses}`}>
                <b>Verses:</b> {verses.join('; ')}
              </p>
            )}
          </section>
        );
      })}
      {offered && (
        <Popper
          open
          placement="bottom-start"
          anchorEl={{
            // Measured from the range at each call, so the button can follow the words.
            getBoundingClientRect: () => offered.words.getBoundingClientRect(),
            // It goes along when this scrolls.
            contextElement: displayed.current ?? undefined,
          }}
          modifiers={[{ name: 'offset', options: { offset: [0, 6] } }]}
          sx={{ zIndex: 'tooltip' }}
        >
          <Button
            size="small"
            variant="contained"
            // The selection stays until the words are blank.
            onMouseDown={(event) => event.preventDefault()}
            onClick={() => makeBlank(offered)}
          >
            Make blank
          </Button>
        </Popper>
      )}
    </div>
  );
}

/**
 * The button holds a space instead of the words. Their number of letters goes along as data, from
 * which handedOut makes the line.
 */
function BlankWords({ text, onRestore }: { text: string; onRestore(): void }) {
  // About 0.62em a letter: five letters give 3.1em, and four or fewer get the minimum of 3em.
  const minWidth = `${Math.max(3, 0.62 * text.length)}em`;
  const hint = `Blank for: ${text} (click to restore)`;
  return (
    <button
      type="button"
      data-letters={text.length}
      title={hint}
      aria-label={hint}
      className={styles.blank}
      style={{ minWidth }}
      onClick={onRestore}
    >
      {'\u00a0'}
    </button>
  );
}

/** The next word of the entry, in place of what is selected or added to it. Blanks are passed over. */
function selectWord(entry: Element, step: 1 | -1, isAdded = false): void {
  const selection = getSelection();
  if (!selection) return;
  const words = wordsIn(entry);
  // Both ends of a word count as inside it; -1 means that the point is in no word.
  const wordAt = (node: Node | null, offset: number) =>
    words.findIndex((word) => node !== null && word.isPointInRange(node, offset));
  const anchor = wordAt(selection.anchorNode, selection.anchorOffset);
  const focus = wordAt(selection.focusNode, selection.focusOffset);
  // Stays at the first or last word instead of running past it. Without words this gives -1, and
  // the check for missing ranges below ends the call.
  const next = Math.min(Math.max(focus + step, 0), words.length - 1);
  const first = isAdded && anchor >= 0 ? anchor : next;
  const [from, to] = [words[first], words[next]];
  if (!from || !to) return;
  // Going backwards, the selection runs from the end of the anchor's word to the start of the
  // other, so both are covered whole and the anchor is found again at the next step.
  const [start, end] =
    first <= next ? [from.startOffset, to.endOffset] : [from.endOffset, to.startOffset];
  selection.setBaseAndExtent(from.startContainer, start, to.startContainer, end);
}

function wordsIn(entry: Element): Range[] {
  // Only text parts have data-start, which is why blanks are skipped. An empty part has no text
  // node and yields no words.
  return [...entry.querySelectorAll('[data-start]')].flatMap(({ firstChild: text }) =>
    Array.from(text?.nodeValue?.matchAll(WORD) ?? [], ({ 0: word, index }) => {
      const range = new Range();
      range.setStart(text as Node, index);
      range.setEnd(text as Node, index + word.length);
      return range;
    }),
  );
}

function listEntryOf(node: Node): HTMLElement | null {
  return closestElement(node)?.closest<HTMLElement>('[data-bid]') ?? null;
}

/** Where in its block's text the selection begins. */
function placeInText({ startContainer, startOffset }: Range): number {
  // In the part that starts at 8, offset 5 is place 13 of the block's text. Outside such a part
  // the place is 0.
  const part = closestElement(startContainer)?.closest<HTMLElement>('[data-start]');
  return part ? Number(part.dataset.start) + startOffset : 0;
}

function printView(page: HTMLElement, title: string): void {
  void printPage(title, PRINT_STYLES, handedOut(page).innerHTML);
}

/** The page as a document, for every other way to print or save it. */
export function displayedDoc(page: HTMLElement, doc: WritingDoc): WritingDoc {
  // In page order: section titles, entries and lines of verses. The main title is an h1 and is
  // passed on separately.
  const parts = handedOut(page).querySelectorAll<HTMLElement>('h2, [data-bid], .refs');
  const blocks = [...parts].map((part) => {
    const kind = part.localName === 'h2' ? 'heading' : 'paragraph';
    // An entry keeps the id and kind of its block, so a claim is still written as a claim. Titles
    // and verses carry no block id and become new blocks.
    const block = findBlock(doc, part.dataset.bid ?? null) ?? newWritingBlock(kind);
    // The HTML comes from the page, with underscores already in place of the blanks.
    return { ...block, html: part.innerHTML };
  });
  return { ...doc, title: titledDoc(doc).title, blocks };
}

/** What is on the page for others to read, with a line to write on for each blank. */
function handedOut(page: HTMLElement): HTMLElement {
  // Changes go to a copy, as React owns the page itself.
  const copy = page.cloneNode(true) as HTMLElement;
  // The Print button leaves with its hint, so the buttons that remain are blanks.
  for (const hint of copy.querySelectorAll('[data-hint]')) hint.remove();
  // Five letters give six underscores, twelve give twelve.
  for (const blank of copy.querySelectorAll('button'))
    blank.replaceWith('_'.repeat(Math.max(SHORTEST_LINE, Number(blank.dataset.letters))));
  return copy;
}
