/*
 * Sorts a paragraph into empty, prose, page header or footnote, and hands on its cleaned text.
 * Cleaning comes first, then heading hashes are taken off and the text is repaired; headings and
 * proofread paragraphs are settled as prose before any guess from the wording. The class matters
 * further on: collectFootnotes starts a new page at each page header, and layOutSection passes
 * over what is not prose, tables excepted.
 */
import type { ReaderParagraph } from '@core/books/types';
import { withoutMarkup } from './bookMarkup';
import { cleanParagraph, type RunningLineTest } from './cleanParagraph';
import { repairText } from './repairText';

export interface ClassedParagraph {
  /** In its section. */
  index: number;
  paragraph: ReaderParagraph;
  kind: 'empty' | 'prose' | 'page_header' | 'footnote';
  type?: string;
  /** Cleaned and repaired, with the book's markup; and without it. */
  text: string;
  words: string;
}

/** The editions of the Greek text that a critical apparatus cites. */
const SIGLA = /\b(?:Rec|Griesbach|Lachmann|Scholz|Tisch|Treg)\b/g;
const PAGE_TITLES =
  /^(?:PREFACE|INDEX|CONTENTS|APPENDIX|BIBLIOGRAPHY|NOTES|TABLE OF CONTENTS|FOREWORD)\.?$/i;

export function classifyParagraph(
  paragraph: ReaderParagraph,
  index: number,
  isRunningLine?: RunningLineTest,
): ClassedParagraph {
  const { text: given, proofread } = paragraph;
  const cleaned = (proofread ? given : cleanParagraph(given, isRunningLine)) ?? '';
  // "### Of Faith" gives the text "Of Faith" and the type h2; four or more hashes give h3. A
  // single hash is not a heading and stays in the text.
  const [, hashes, heading] = /^(#{2,6}) +(\S.*)$/s.exec(cleaned) ?? [];
  const text = repairText(heading ?? cleaned, proofread);
  const words = withoutMarkup(text).trim();
  const classed = { index, paragraph, type: paragraph.type, text, words };

  if (!words) return { ...classed, kind: 'empty' };
  if (hashes) return { ...classed, kind: 'prose', type: hashes.length >= 4 ? 'h3' : 'h2' };
  if (proofread) return { ...classed, kind: 'prose' };
  if (!paragraph.titleMark && words.length < 80 && isPageHeaderLine(words)) {
    return { ...classed, kind: 'page_header' };
  }
  return { ...classed, kind: isApparatusNote(words) ? 'footnote' : 'prose' };
}

export function isPageHeaderLine(text: string): boolean {
  const line = text.trim();
  if (line.length < 3 || line.length > 80) return false;
  if (/^\(\s*[ivxlcdm]+\s*\)$/i.test(line) || PAGE_TITLES.test(line)) return true;
  if (/^\d{4,}$/.test(line) || !/\d|\b[ivxlcdm]+\b/i.test(line)) return false;
  if (countOf(/\b[a-z]{3,}\b/g, line) >= 2) return false;
  // At least 70% of the letters must be capitals: "THE WAY 12" has six of six, "Of Grace 12" two
  // of seven. A bare "123" has no letters, so 0 is compared with 0 and it counts as a header.
  return countOf(/\p{Lu}/gu, line) >= 0.7 * countOf(/\p{L}/gu, line);
}

function isApparatusNote(text: string): boolean {
  if (text.length < 300 && /^[*†‡§¶‖|]+\s*[A-Z]/.test(text)) return true;
  const number = /^\d{1,3}[\s.,]+/.exec(text)?.[0];
  // A siglum must begin within 40 characters after the opening number: in "12. Griesbach" it is
  // found at 0. SIGLA is global, which search ignores; with test or exec its lastIndex would carry
  // over between calls.
  const siglumAt = number ? text.slice(number.length, number.length + 60).search(SIGLA) : -1;
  if (siglumAt >= 0 && siglumAt <= 40) return true;
  return (
    text.length < 500 &&
    countOf(SIGLA, text) >= 2 &&
    /\b(?:Omitted|Added by|transposed)\b|\bRec\.\w/.test(text) &&
    !/[.—]\s*—\s*[A-Z]/.test(text)
  );
}

function countOf(pattern: RegExp, text: string): number {
  return text.match(pattern)?.length ?? 0;
}
