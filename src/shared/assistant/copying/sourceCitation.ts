/*
 * Turns a source of an answer, or a passage of the Research screen, into one line of citation.
 * Passages are first put into the shape of a source, so both follow the same rules.
 */
import { writerInBook } from '@core/citations/model';
import { resolveBook } from '@/shared/library/catalog';
import type { QmBotSource } from '../messages';

export function sourceCitation(source: Partial<QmBotSource>): string {
  const { kind, ref, title = '', author, year, sectionTitle, bookId } = source;
  if (kind === 'verse') return ref || title;
  if (kind === 'lexicon') {
    return `${title}${year ? ` (${year})` : ''}${sectionTitle ? `, s.v. ${sectionTitle}` : ''}`;
  }
  if (kind === 'usage') return title;

  // "Sermons" of 1850 becomes "Sermons (1850)", but "Notes, 1850" stays as it is, so that no year
  // is given twice.
  const dated = year && !title.includes(String(year)) ? `${title} (${year})` : title;
  const writer = author && author !== 'Unknown' ? author : '';
  const parts = [writerInBook(writer, resolveBook(bookId)?.author), dated].filter(Boolean);
  // Double quotes within the section title become single ones, since double quotes enclose it
  // here.
  if (sectionTitle) parts.push(`"${sectionTitle.replaceAll('"', "'")}"`);
  return `${parts.join(', ')}.`;
}

/** The citation of a passage as the Research screen lists it. */
export function passageCitation(
  book?: {
    bookAuthor?: string | null;
    bookTitle?: string | null;
    bookYear?: string | number | null;
  },
  section?: { chapterTitle?: string | null; chapterAuthor?: string },
): string {
  return sourceCitation({
    author: writerInBook(section?.chapterAuthor ?? book?.bookAuthor ?? '', book?.bookAuthor),
    title: book?.bookTitle ?? undefined,
    year: book?.bookYear ?? undefined,
    sectionTitle: section?.chapterTitle ?? undefined,
  });
}
