/** Which of a section's paragraphs are shown, each in what form and on what page. */
import { findSignature } from '@core/books/people/signature';
import {
  CAPS_HEADING,
  firstPageMarker,
  isDedication,
  isVerseBlock,
  VERSE_LEAD,
} from '@core/books/text/patterns';
import {
  leadingPageNumber,
  type PageMap,
  type PrintedPage,
  pagesAcross,
  printedPageFor,
  printedPageOf,
  stripLeadingPageNumber,
} from '@core/books/text/printedPages';
import type { ReaderParagraph } from '@core/books/types';
import { oneLine } from '@core/text/oneLine';
import { withoutMarkup } from './bookMarkup';
import type { ClassedParagraph } from './classifyParagraph';
import { tableIn } from './tables';

export type BlockForm =
  | 'table'
  | 'pipeTable'
  | 'h2'
  | 'h3'
  | 'titleLine'
  | 'caps'
  | 'verse'
  | 'poetry'
  | 'dedication'
  | 'prose';

export interface Block {
  index: number;
  paragraph: ReaderParagraph;
  form: BlockForm;
  text: string;
  /** The page that begins here. */
  page?: { number: PrintedPage; isPrinted: boolean };
  /** Those that its text runs over, where they are two or more. */
  pages?: string;
  /** Of a verse-numbered paragraph: the numbers that stood before its text. */
  verses?: string;
  /** The paragraph in which its last sentence goes on. */
  joined?: ClassedParagraph;
}

export interface LayoutOptions {
  pageMap?: PageMap | null;
  /** The section's head shows this page. */
  firstPage?: PrintedPage | null;
  /** In all earlier sections. */
  paragraphsBefore?: number;
  isHidden?(paragraph: ReaderParagraph): boolean;
}

/** In a proofread book a dedication is a short line near the front; "Too many…" is prose. */
const FRONT_MATTER_PARAGRAPHS = 30;
const SHORT_ADDRESS = /^(?!To\w).{0,80}$/is;

export function layOutSection(
  paragraphs: readonly ClassedParagraph[],
  options: LayoutOptions = {},
): Block[] {
  const blocks: Block[] = [];
  let lastPage = String(options.firstPage);
  /** The prose before, when its sentence has not ended. */
  let unfinished: Block | undefined;

  for (const classed of paragraphs) {
    const { index, paragraph, kind, type, words } = classed;
    if (options.isHidden?.(paragraph)) continue;
    const table = tableIn(paragraph.text);
    if (table) {
      blocks.push({ index, paragraph, ...table });
      unfinished = undefined;
      continue;
    }
    if (kind !== 'prose') continue;
    if (unfinished && /^[a-z]/.test(words) && type !== 'h2' && type !== 'h3') {
      unfinished.joined = classed;
      unfinished = undefined;
      continue;
    }

    const { number, printed, text } = readPage(classed, options);
    const pages = pagesAcross(options.pageMap, paragraph.pn);
    const block: Block = { index, paragraph, pages, ...formOf(classed, text) };
    if (number !== null && String(number) !== lastPage) {
      block.page = { number, isPrinted: String(number) === String(printed) };
      lastPage = String(number);
    }
    blocks.push(block);
    const isCutOff = !paragraph.proofread && !/[.!?:";”’]$/.test(words);
    unfinished = block.form === 'prose' && isCutOff ? block : undefined;
  }
  return blocks;
}

/** The page of the paragraph, and its text without a page number that was scanned as part of it. */
function readPage(
  { index, paragraph, text }: ClassedParagraph,
  { pageMap, paragraphsBefore = 0 }: LayoutOptions,
) {
  const isNumbered = (paragraph.pn ?? paragraph.hp) !== undefined;
  const printed = isNumbered
    ? printedPageOf(pageMap, paragraph)
    : printedPageFor(pageMap, paragraphsBefore + index);
  const known = paragraph.page ?? printed;
  const leading = known === null && !paragraph.proofread ? leadingPageNumber(text) : null;
  return {
    number: known ?? leading ?? firstPageMarker(paragraph.text),
    printed,
    text: leading === null ? text : stripLeadingPageNumber(text),
  };
}

function formOf(
  { type, paragraph: { titleMark, proofread, pn = 0, notes } }: ClassedParagraph,
  text: string,
): Pick<Block, 'form' | 'text' | 'verses'> {
  const words = withoutMarkup(text);
  if (type === 'h2' || type === 'h3') return { form: type, text: words };
  if (titleMark && titleMark !== 'fragment') return { form: 'titleLine', text: words };
  const [lead, word = '', verses] = VERSE_LEAD.exec(text) ?? [];
  // Outside scanned commentaries "V. 1." is the first point of a fifth head.
  const isVerse = lead && (!proofread || /^verse/i.test(word));
  if (isVerse) return { form: 'verse', verses, text: text.slice(lead.length).trim() };
  if (!notes && isCapitalsHeading(words)) return { form: 'caps', text: words };
  if (isVerseBlock(words)) return { form: 'poetry', text: text.replace(/\s*\n\s*/g, '\n') };
  const mayBeDedication = !proofread || (pn < FRONT_MATTER_PARAGRAPHS && SHORT_ADDRESS.test(words));
  return { form: mayBeDedication && isDedication(words) ? 'dedication' : 'prose', text };
}

function isCapitalsHeading(text: string): boolean {
  if (!CAPS_HEADING.test(text) || findSignature(text)?.kind === 'alone') return false;
  const { length } = text.replace(/[^A-Z\s]/g, '').trim();
  return length >= 5 && length < 120;
}

interface TitleFold {
  fold?: readonly unknown[];
  fold_h?: readonly { hp: number; text: string }[];
}

/** Whether the paragraph is scanned text that the typeset title page stands for. */
export function isInTitleFold({ pn, hp, text }: ReaderParagraph, data?: TitleFold | null): boolean {
  if (typeof pn === 'number') return data?.fold?.includes(pn) ?? false;
  const isSame = (line: { hp: number; text: string }) =>
    line.hp === hp && oneLine(line.text) === oneLine(text);
  return data?.fold_h?.some(isSame) ?? false;
}
