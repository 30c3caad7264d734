/*
 * Turns the library's passages on a word into a citation or a CSV table with its file name, and
 * picks search words out of a gloss. Citation and table share one rule: a section counts only
 * where there is no page.
 */
import type { WriterGroup, WriterPassage, WritersFile } from '@contract/wordStudy';
import { pageLabel } from '@core/books/text/printedPages';
import type { WordOption } from '@core/morphology/words/wordOptions';
import { rowsToCsv } from '@core/text/csv';
import { fileNameOf } from '@core/text/fileName';

export const GROUP_NAMES: Record<WriterGroup, string> = {
  restoration: 'Writers of the Restoration Movement',
  forerunners: 'Forerunners',
  reference: 'Reference works',
  other: 'Other writers in the library',
};

/** "A Title (1838), p. 12", or the section where there are no pages. */
export function citePassage({ title, year, page, section }: WriterPassage): string {
  const place = page ? `, ${pageLabel(page)}` : section ? `, “${section}”` : '';
  return `${title}${year ? ` (${year})` : ''}${place}`;
}

export function writersCsv({ lemma, num }: WordOption, { groups }: WritersFile): string {
  const rows = groups.flatMap(({ group, writers }) =>
    writers.flatMap(({ author, passages }) =>
      passages.map(({ title, year, page, section, quote }) => {
        // Fills one of two neighbouring columns and leaves the other empty, in the order Page,
        // Section of the header.
        const place = page ? [page, ''] : ['', section ?? ''];
        return [
          lemma,
          num,
          GROUP_NAMES[group] ?? group,
          author,
          title,
          year ?? '',
          ...place,
          quote,
        ];
      }),
    ),
  );
  // Must keep the order of the row above, with the quote last.
  const header = ['Lemma', "Strong's", 'Group', 'Writer', 'Title', 'Year', 'Page', 'Section'];
  return rowsToCsv([[...header, 'Quote'], ...rows]);
}

export function writersCsvFileName({ lemma, num }: WordOption): string {
  const name = ['word-study', lemma, num].filter(Boolean).join('-');
  return `${fileNameOf(name, '')}.csv`;
}

const MOST_TERMS = 4;

/** The English words of a gloss that are worth following: "I love, cherish" gives both. */
export function englishTerms(gloss: string): string[] {
  const words = gloss.split(/[,;/]/).map((part) => {
    const [first = ''] = part
      .trim()
      .replace(/^(?:I am|I|am|to|an?|the|be)\s+/i, '')
      .split(/\s/);
    return first.toLowerCase();
  });
  // The limit comes last, so that repeats and short words do not use up its places.
  return [...new Set(words)].filter((word) => /^[a-z-]{4,}$/.test(word)).slice(0, MOST_TERMS);
}
