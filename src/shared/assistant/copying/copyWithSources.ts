/**
 * Text copied from an answer of the assistant keeps its marks and brings their sources along; text
 * copied from items that are marked with `citedAs` brings a list of theirs. All else is copied as it
 * stands, and so is the text of a book, to which the reader adds its own citation.
 */

import { marks } from '@contract/marks';
import type { CitedElement } from '@/shared/library/citations/citedAs';
import { loadScripture } from '@/shared/library/citations/citedWriter';
import { partIn, selectedWriter } from '@/shared/library/citations/selectedWriter';
import { closestElement } from '@/utils/closestElement';
import { isTyping } from '@/utils/isTyping';
import { wordsIn } from '../../words/wordElements';
import type { QmBotSource } from '../messages';
import { besideWords, CELL, ROW, withWriter } from './noteOfWords';
import { renumberWithSources, withSourceList } from './renumber';

/** An answer on the screen, marked `data-qm-answer`. */
export interface AnswerElement extends HTMLElement {
  __qmSources?: readonly QmBotSource[];
}

export function installCopyWithSources(): void {
  const page = globalThis.window as (Window & { __qmCopyHandler?: boolean }) | undefined;
  if (!page?.document || page.__qmCopyHandler) return;
  page.__qmCopyHandler = true;
  page.document.addEventListener('copy', onCopy);
  page.document.addEventListener('dragstart', onDragStart);
  page.document.addEventListener('selectstart', onSelectStart);
}

/** Who copies words is told whose they are, which the Bible’s words help to decide. */
function onSelectStart({ target }: Event): void {
  if (closestElement(target)?.closest(`[data-citation-root], ${CITED}`)) void loadScripture();
}

function onCopy(event: ClipboardEvent): void {
  const selection = getSelection();
  if (event.defaultPrevented || !event.clipboardData) return;
  if (!selection || selection.isCollapsed || selection.rangeCount === 0) return;
  if (isTyping(event) || closestElement(selection.anchorNode)?.closest('[data-citation-root]'))
    return;

  const range = selection.getRangeAt(0);
  const anchor = closestElement(range.commonAncestorContainer);
  if (!anchor) return;
  const text =
    answersText(range, anchor) ?? citedText(selectedText(selection, anchor), range, anchor);
  if (text === null) return;
  event.clipboardData.setData('text/plain', text);
  event.preventDefault();
}

/** Selected words can be dragged into a text, too. */
function onDragStart({ target, dataTransfer }: DragEvent): void {
  const selection = getSelection();
  if (!(target instanceof Text) || !dataTransfer || !selection?.rangeCount) return;
  const range = selection.getRangeAt(0);
  const anchor = closestElement(range.commonAncestorContainer);
  const text = anchor && answersText(range, anchor);
  if (!text) return;
  dataTransfer.clearData('text/html');
  dataTransfer.setData('text/plain', text);
}

/** Each word over a gloss is a line of its own on the page, but not in the copy. */
function selectedText(selection: Selection, anchor: Element): string {
  const text = selection.toString().trim();
  return wordsIn(anchor).length > 0 ? text.replace(/\s+/g, ' ') : text;
}

const CITED = '[data-qm-cite]';

function citedText(text: string, range: Range, anchor: Element): string | null {
  const container = anchor.closest('[data-qm-results]') ?? anchor;
  const touched = [...container.querySelectorAll<HTMLElement>(CITED)].filter(
    // "Select all" also takes in the hidden tabs.
    (item) => item.checkVisibility() && takesTextOf(item, range),
  );
  const around = anchor.closest<HTMLElement>(CITED);
  if (around && !touched.includes(around)) touched.push(around);
  const innermost = touched.filter(
    (item) => !touched.some((other) => other !== item && item.contains(other)),
  );
  if (innermost.length === 0) return null;
  const cited = [...new Set(innermost.map((item) => citationOf(item, range)))];
  // Beside the author's own words, his book need not be named again for what it quotes.
  const isNamed = (it: string) => cited.some((other) => other.endsWith(`, ${it}`));
  return withSourceList(
    text,
    cited.filter((it) => !isNamed(it)),
  );
}

/** What an excerpt only quotes is not cited as its author's. */
function citationOf(item: CitedElement, range: Range): string {
  if (item.__qmCite) return item.__qmCite(partIn(item, range).toString());
  const { qmCite = '', qmCiteQuoted = qmCite } = item.dataset;
  const paragraphs = [...item.querySelectorAll('p')].filter((it) => takesTextOf(it, range));
  const isQuoted = selectedWriter(paragraphs.length > 0 ? paragraphs : [item], range) === '';
  return isQuoted ? qmCiteQuoted : qmCite;
}

/** A triple click selects a paragraph, and ends at the start of the next. */
function takesTextOf(element: Element, range: Range): boolean {
  if (!range.intersectsNode(element)) return false;
  return partIn(element, range).toString().trim() !== '';
}

const ANSWER = '[data-qm-answer]';
const CHIP = '[data-qm-n]';
/** The printed text below a paragraph */
const PRINT = '[data-qm-print]';
/** Each answer numbers its sources from 1. */
const NUMBERS_OF_EACH = 1000;
const markOf = (chip: Element, answer: number) =>
  `[${Number(chip.getAttribute('data-qm-n')) + answer * NUMBERS_OF_EACH}]`;

/** The answer around the selection, or those that it takes words of; the hidden ones among them count, too. */
function answersIn(range: Range, anchor: Element): AnswerElement[] {
  const around = anchor.closest<AnswerElement>(ANSWER);
  if (around) return [around];
  const touched = [...anchor.querySelectorAll<AnswerElement>(ANSWER)].filter((answer) =>
    takesTextOf(answer, range),
  );
  return touched.some((answer) => answer.checkVisibility()) ? touched : [];
}

/** What is selected of answers, with the marks or the note that follow on its last sentence. */
function answersText(range: Range, anchor: Element): string | null {
  const answers = answersIn(range, anchor);
  if (answers.length === 0) return null;
  const sources = answers.flatMap(({ __qmSources = [] }, i) =>
    __qmSources.map((source) => ({ ...source, n: source.n + i * NUMBERS_OF_EACH })),
  );
  const copy = document.createElement('div');
  copy.append(range.cloneContents());
  const copies = [...copy.querySelectorAll(ANSWER)].filter((it) => it.textContent?.trim());
  // From the last to the first: each looks at the chip before it.
  for (const chip of [...copy.querySelectorAll(CHIP)].reverse()) {
    const answer = copies.findIndex((it) => it.contains(chip));
    const mark = markOf(chip, Math.max(answer, 0));
    const before = chip.previousSibling;
    const isNextToChip = before instanceof Element && before.matches(CHIP);
    const isSpaced = isNextToChip || /\s$/.test(before?.textContent ?? '');
    chip.replaceWith(isSpaced ? mark : ` ${mark}`);
  }
  // The buttons below an answer; a source has a text of its own.
  for (const button of copy.querySelectorAll('button:not(:has(*))')) button.remove();
  const beside = answers.map((answer, i) => besideSelected(answer, range, i));
  const [before = ''] = beside[0] ?? [];
  const [, behind = ''] = beside.at(-1) ?? [];
  const text = before + layOut(copy).replace(CUT_NOTES, '') + behind;
  return renumberWithSources(withWriter(text), sources);
}

/** A note whose words aren't taken, or that is only taken in part */
const CUT_NOTES = /^[^‹›]*›\s*|^[\s.,;:]*‹[^‹›“]*›[\s.,;:]*(?=[^‹]*\p{L})|\s*‹[^‹›]*$/gu;

/** The text as the page breaks it into lines. */
function layOut(copy: HTMLElement): string {
  copy.setAttribute(marks.noAutolink, '');
  copy.style.cssText = 'position: fixed; left: -9999px; white-space: pre-wrap';
  document.body.append(copy);
  // biome-ignore lint/performance/useDomNodeTextContent: the copy has the page's line breaks.
  const text = copy.innerText.trim();
  copy.remove();
  return text;
}

function besideSelected(answer: AnswerElement, range: Range, number: number): [string, string] {
  const part = partIn(answer, range);
  const upTo = document.createRange();
  upTo.selectNodeContents(answer);
  const text = linesOf(upTo, number);
  function lengthUpTo(node: Node, offset: number): number {
    upTo.setEnd(node, offset);
    // The end of a print that is cut there has been added.
    const isInPrint = closestElement(node)?.closest(PRINT);
    return linesOf(upTo, number).length - (isInPrint ? 1 : 0);
  }
  const to = lengthUpTo(part.endContainer, part.endOffset);
  return besideWords(text, lengthUpTo(part.startContainer, part.startOffset), to);
}

/** With each paragraph, item and cell on a line of its own */
function linesOf(range: Range, answer: number): string {
  const copy = range.cloneContents();
  for (const chip of copy.querySelectorAll(CHIP)) chip.replaceWith(markOf(chip, answer));
  for (const print of copy.querySelectorAll(PRINT)) print.replaceChildren(`‹${print.textContent}›`);
  for (const end of copy.querySelectorAll('br')) end.replaceWith(' ');
  for (const block of copy.querySelectorAll('p, li, h3')) block.prepend('\n');
  for (const cell of copy.querySelectorAll('td'))
    cell.prepend(cell.previousElementSibling ? CELL : ROW);
  return copy.textContent ?? '';
}
