/*
 * Turns a book, and what is known of a place in it, into a citation, which goes to the clipboard
 * by itself or stands below a copied passage. Both ways lead through one model, in which the book
 * is joined with its section and page, and then through one formatter that applies the style. For
 * a passage, the chapter is found by looking for the passage's words in the chapters' texts.
 */
import { asciiPunctuation, type CitationKind, formatInStyle } from '@core/citations/copyStyles';
import type { BookCitation, CitedBook, CitedSection } from '@core/citations/types';
import { escapeHtml } from '@core/text/escapeHtml';
import type { CitationSource } from '@/kit/citationSource';
import { copyToClipboard } from '@/utils/clipboard';
import { citePlace } from '../bibliography/corrections';
import { resolveBook } from '../catalog';

/**
 * A passage may run on into the next chapter. Only its first 200 characters are looked for, so it
 * is still found where it begins if those lie within one chapter.
 */
const CHAPTER_KEY_LENGTH = 200;

interface CitationOptions {
  kind?: CitationKind;
  chapterTitle?: string | null;
  /** In place of a chapter's title, all that is known of the section. */
  section?: CitedSection;
  pageRange?: string | number | null;
}

/**
 * The catalog's record goes before the caller's fields, which serve only for an id that the
 * catalog does not resolve. A given `section` replaces `chapterTitle` altogether.
 */
export function citationModelFor(book: CitedBook, options: CitationOptions = {}): BookCitation {
  const { id, title, author, year, publisher, place } = book;
  return citePlace({
    book: resolveBook(id) ?? { id, title, author, year, publisher, place },
    section: options.section ?? { title: options.chapterTitle },
    page: options.pageRange,
  });
}

export function formatCitation(
  book: CitedBook | null | undefined,
  style = 'sbl',
  options: CitationOptions = {},
): string {
  if (!book) return '';
  return formatInStyle(citationModelFor(book, options), style, options.kind ?? 'footnote');
}

interface CopiedPlace extends Pick<CitationOptions, 'section' | 'pageRange'> {
  style?: string;
  /** Of the book; the one that has the passage is named. */
  chapters?: CitationSource['chapters'];
}

/** A copied passage with its citation, in the clipboard's two forms. */
export function attachCitation(
  text: string,
  book: CitedBook | null | undefined,
  { style, chapters, ...place }: CopiedPlace = {},
): { plain: string; html: string } {
  if (!text || !book) return { plain: text, html: escapeHtml(text) };
  const key = text.trim().slice(0, CHAPTER_KEY_LENGTH).toLowerCase();
  const chapter = chapters?.find(
    ({ content }) => typeof content === 'string' && content.toLowerCase().includes(key),
  );
  // An undefined `style` falls back to the default of `formatCitation`.
  const citation = formatCitation(book, style, {
    chapterTitle: chapter?.title,
    ...place,
  });
  const passage = asciiPunctuation(text);
  // Escaping comes first: the other way round, the tags for the line breaks would be escaped too
  // and show as text.
  const passageHtml = escapeHtml(passage).replaceAll('\n', '<br>');
  return {
    plain: `${passage}\n\n[${citation}]`,
    html: `${passageHtml}<br><br><em>[${escapeHtml(citation)}]</em>`,
  };
}

export async function copyCitationToClipboard(book: CitedBook, style?: string) {
  const citation = formatCitation(book, style, { kind: 'bibliography' });
  return { success: await copyToClipboard(citation), citation };
}
