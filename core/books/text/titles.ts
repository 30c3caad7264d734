import { isNumberedTitle } from '../readerSections';
import type { ReaderParagraph, ReaderSection } from '../types';

const KIND_AND_NUMBER =
  /^(?:Chapter|Section|Part|Lesson|Sermon|Rule|Article|Discourse|Book)\s+(?:[IVXLCDM]+|\d+)\b(?!\.?(?:,|[–-][IVXLCDM\d]+\b))[.:\s—-]*/i;

/** "Chapter IV. — The Church" is "The Church". */
export function contentsLabel(title?: string | null): string {
  return title ? title.replace(KIND_AND_NUMBER, '').trim() || title : 'Untitled';
}

/** Without its leading number and its closing full stops. */
export function cleanSectionTitle(title?: string | null): string {
  return (title ?? '')
    .replace(/^\s*(?:\d+|[IVXLC]+)\s*[.:]\s+/, '')
    .replace(/\s*\.+\s*$/, '')
    .trim();
}

/** In a part, the numbered sub-heading in force at a paragraph: its chapter, for a citation. */
export function partSubheader(
  section: Partial<Pick<ReaderSection, 'level' | 'type' | 'title'>> | null | undefined,
  paragraphs: readonly ReaderParagraph[] | null | undefined,
  index: number,
): string | null {
  const { level, type, title = '' } = section ?? {};
  if (level !== 1 && type !== 'part' && !/^\s*(?:part|book|section)\b/i.test(title)) return null;
  const heading = paragraphs
    ?.slice(0, index + 1)
    .findLast(({ text, _isSubHeader }) => _isSubHeader && isNumberedTitle(text));
  return heading?.text.trim() ?? null;
}
