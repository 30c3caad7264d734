/** One section out of a book file, of which a long one is parsed only around a paragraph. */
import { escapeHtml } from '../../text/escapeHtml';
import { lettersOnly } from '../paragraphText';
import type { BookParagraph, BookSection, FileSectionIndex, TocEntry } from '../types';
import { parseSectionsSync } from './parseBook';
import { type Attributes, decodeXmlEntities, elementsOf, PARAGRAPH_TAG } from './xmlText';

export interface FoundSection {
  /** The file's text before its first section. */
  head: string;
  idx: FileSectionIndex;
  attrs: Attributes;
  text: string;
  /** The paragraphs before this section, and in it. */
  pn0: number;
  count: number;
  /** Only when the whole file was read. */
  allAttrs?: Attributes[];
  paraTotal?: number;
}

const WINDOW = 300;

export function placeholderBlock(text: string): BookParagraph {
  return { text, type: 'p', page: null, speaker: null, speakerPosition: null, ui: true };
}

export function stubSection(entry: TocEntry, rawIdx: FileSectionIndex): BookSection {
  const paragraphs = [{ ...placeholderBlock('Loading this section…'), _raw: rawIdx }];
  return { ...entry, stub: true, rawIdx, paragraphs };
}

export function paragraphElementsOf(text: string) {
  return [...elementsOf(text, PARAGRAPH_TAG)];
}

/** Null when every paragraph of the window is hidden. */
export function parseWindow(
  found: FoundSection,
  paraIdx: number | null,
  hidden: ReadonlySet<number> | null,
): BookSection | null {
  const first = Math.max(0, Math.min((paraIdx ?? 0) - WINDOW / 2, found.count - WINDOW));
  const hasLater = first + WINDOW < found.count;
  const elements = paragraphElementsOf(found.text);
  const start = first > 0 ? elements[first]?.start : 0;
  const text = found.text.slice(start, hasLater ? elements[first + WINDOW - 1]?.end : undefined);

  const attributes = Object.entries({ id: '', ...found.attrs })
    .map(([name, value = '']) => `${name}="${escapeHtml(value)}"`)
    .join(' ');
  const base = found.pn0 + first;
  const options = { pnBase: base, hpBase: base, windowed: true };
  const xml = `<section ${attributes}>${text}</section>`;
  const [section] = parseSectionsSync(xml, null, hidden, options);
  if (!section) return null;

  const { paragraphs } = section;
  const notLoaded = 'paragraphs of this section are not loaded here.';
  if (first > 0) paragraphs.unshift(placeholderBlock(`Earlier ${notLoaded}`));
  if (hasLater) paragraphs.push(placeholderBlock(`Later ${notLoaded}`));
  const windowed = found.count > WINDOW;
  return { ...section, pn0: found.pn0, xmlIdx: found.idx, rawIdx: found.idx, windowed };
}

function paragraphTexts({ text }: Pick<FoundSection, 'text'>): string[] {
  const withoutTags = (xml: string) => decodeXmlEntities(xml.replace(/<[^>]*>/g, ' '));
  return paragraphElementsOf(text).map(({ inner }) => withoutTags(inner));
}

/** Of the paragraphs that hold the snippet's beginning, the nearest; of two, the earlier. */
export function findParagraphBySnippet(
  found: Pick<FoundSection, 'text'>,
  snippet: string,
  near: number | null = null,
): number | null {
  const key = lettersOnly(snippet).slice(0, 60);
  if (key.length < 12) return null;
  const distance = ([index]: [number, string]) => Math.abs(index - (near ?? 0));
  const nearestFirst = [...paragraphTexts(found).entries()].sort(
    (a, b) => distance(a) - distance(b),
  );
  return nearestFirst.find(([, text]) => lettersOnly(text).includes(key))?.[0] ?? null;
}

/** The first paragraph from `start` on, wrapping round, with the phrase; else with one word of it. */
export function findParagraphByTerm(
  found: Pick<FoundSection, 'text'>,
  term: string,
  start = 0,
): number | null {
  const phrase = foldWords(term);
  if (!phrase) return null;
  const all = [
    ...paragraphTexts(found)
      .map((text) => ` ${foldWords(text)} `)
      .entries(),
  ];
  const from = start in all ? start : 0;
  const inOrder = [...all.slice(from), ...all.slice(0, from)];
  const words = phrase.split(' ');
  const hit =
    inOrder.find(([, text]) => text.includes(` ${phrase} `)) ??
    inOrder.find(([, text]) => words.some((word) => text.includes(` ${word}`)));
  return hit?.[0] ?? null;
}

function foldWords(text: string): string {
  return text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/\P{L}+/gu, ' ')
    .trim();
}
