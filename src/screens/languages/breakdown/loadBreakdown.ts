/*
 * Finds the file of a chapter's breakdown and loads it. A failure does not reject: the promise
 * then settles to a text, so callers tell the two apart by type.
 */
import type { SentenceBreakdown } from '@contract/breakdown';
import type { ChapterRef } from '@core/bible/chapters';
import type { Language } from '@core/text/wordLanguage';
import { findHebrewBook } from '@/scripture/originalChapters';
import { fetchContentJSON, isContentAvailable } from '@/store/content';
import type { Content } from '@/store/contentStatus';
import { messageOf } from '@/utils/errorReports';

export const BREAKDOWNS: Record<Language, Content> = {
  greek: { path: '/data/breakdown/', name: 'The breakdown of the Greek sentences' },
  hebrew: { path: '/data/breakdown-hebrew/', name: 'The breakdown of the Hebrew sentences' },
};

/** The breakdown of a chapter, or why it cannot be had. */
export async function loadBreakdown(
  lang: Language,
  { book, chapter }: ChapterRef,
): Promise<SentenceBreakdown | string> {
  // A Greek book named "1 Corinthians" with chapter 13 leads to
  // "/data/breakdown/1corinthians-13.json": lower case, without spaces. Hebrew files go by the
  // book's abbreviation, in its own case.
  const name = lang === 'hebrew' ? findHebrewBook(book)?.abbrev : book.toLowerCase();
  const path = `${BREAKDOWNS[lang].path}${name?.replace(/\s/g, '')}-${chapter}.json`;
  // Asked before the fetch, so a chapter without a file gets a plain reason and causes no request.
  if (!isContentAvailable(path)) return `no breakdown for ${book} ${chapter}`;
  return fetchContentJSON<SentenceBreakdown>(path, { tries: 1 }).catch(messageOf);
}
