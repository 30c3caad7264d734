/** The text of a lexicon's articles, and the forms by which its index finds them. */
import { oneLine } from '../text/oneLine';

interface BookParagraphXml {
  /** How many sections have begun before it. */
  sec: number;
  /** Its inner markup. */
  xml: string;
}

const SECTION_OR_PARAGRAPH = /<section(?!\w)|<p(?!\w)[^>]*>([\s\S]*?)<\/p>/g;

/** The position of a paragraph in the list is its number in the book, `pn`. */
export function splitBookParagraphs(xmlText: string): BookParagraphXml[] {
  const paragraphs: BookParagraphXml[] = [];
  let sec = 0;
  for (const [, xml] of xmlText.matchAll(SECTION_OR_PARAGRAPH)) {
    if (xml === undefined) sec += 1;
    else paragraphs.push({ sec, xml });
  }
  return paragraphs;
}

/** Without `n`, to the end of the section. Empty paragraphs are left out. */
export function paragraphRangeText(
  paragraphs: readonly BookParagraphXml[] | null | undefined,
  target: { pn: number; n?: number } | null | undefined,
): string[] {
  if (!paragraphs || !target) return [];
  const { pn, n = 0 } = target;
  const first = Number.isInteger(pn) && pn >= 0 ? paragraphs[pn] : undefined;
  if (!first) return [];
  let end = pn + 1;
  if (Number.isInteger(n) && n > 0) end = pn + n;
  else while (paragraphs[end]?.sec === first.sec) end += 1;
  return paragraphs
    .slice(pn, end)
    .map(({ xml }) => plainTextOf(xml))
    .filter(Boolean);
}

const NAMED: Record<string, string> = {
  amp: '&',
  lt: '<',
  gt: '>',
  quot: '"',
  apos: "'",
  nbsp: '\u00a0',
};

function plainTextOf(xml: string): string {
  const text = xml
    .replace(/<[^>]*>/g, '')
    .replace(
      /&(?:#x([\da-f]+)|#(\d+)|(amp|lt|gt|quot|apos|nbsp));/gi,
      (given, hex, digits, name) => {
        if (name) return NAMED[name.toLowerCase()] ?? given;
        const code = hex ? Number.parseInt(hex, 16) : Number(digits);
        return code <= 0x10ffff ? String.fromCodePoint(code) : given;
      },
    );
  return oneLine(text);
}

/** In lower case and without accents: what is left of a lemma when only its letters count. */
export function plainLemma(lemma: string): string {
  return lemma
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase();
}

/** The name of the file that has a Greek lemma, in an index that is kept by first letters. */
export function shardLetter(lemma: string): string {
  const [letter = ''] = plainLemma(lemma);
  return /[\u0370-\u03ff]/.test(letter) ? letter : '_';
}
