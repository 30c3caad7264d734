/*
 * Finds what a page number or a speaker's name rests on when it was inferred, by reading the
 * free-text field names of the debate's inferred records. Both lookups take the first record that
 * fits and return its basis, or "Inferred" when the basis is empty. Null means that no record
 * covers it.
 */
import type { Debate, DebateContentItem } from '@contract/debates';
import { inferredRecords } from '@/shared/debates/records';

const PAGE_FIELD = /^page (?:label|marker)s?/i;
const LIST_IN_PARENTHESES = /\(\s*\d+ pages?:([^)]*)\)/i;
const LIST_AFTER_FIELD = /^page (?:label|marker)s?\s*([\d\s,–-]*)/i;

/** What a page number rests on that the book doesn't print; null for a printed one. */
export function inferredPageNote(
  debate: Debate,
  page: DebateContentItem['pageStart'],
): string | null {
  // Labels are compared without their "p." or "pp.", so "p. 13" and "13" are the same page.
  const label = bare(String(page ?? ''));
  if (!label) return null;
  const record = inferredRecords(debate).find(({ field = '', value = '' }) => {
    // Tested first, because such a field begins with "every" and would fail the PAGE_FIELD test
    // below.
    if (/^every page marker/i.test(field)) return true;
    if (!PAGE_FIELD.test(field)) return false;
    const isValue = /^page label/i.test(field) && bare(value) === label;
    // Lists hold only arabic numbers, so a label such as "xii" is never looked for in one.
    return isValue || (/^\d+$/.test(label) && isListed(field, Number(label)));
  });
  return record ? record.basis || 'Inferred' : null;
}

function bare(page: string): string {
  return page.trim().replace(/^pp?\.\s*/i, '');
}

function isListed(field: string, page: number): boolean {
  const list = (field.match(LIST_IN_PARENTHESES) ?? field.match(LIST_AFTER_FIELD))?.[1] ?? '';
  return list.split(',').some((part) => {
    // A single number is a range of one, as "to" falls back to "from". For "1-9, 40–42", page 41
    // fails the first part and passes the second, while 12 fails both. A part of any other form
    // matches nothing.
    const [, from, to = from] = part.trim().match(/^(\d+)(?:\s*[-–]\s*(\d+))?$/) ?? [];
    return from !== undefined && page >= Number(from) && page <= Number(to);
  });
}

/** What a speaker's name rests on, when the speech doesn't print it. */
export function inferredSpeakerNote(
  debate: Debate,
  speaker: string,
  paragraphs: readonly DebateContentItem[],
): string | null {
  const own = paragraphs.find(({ speechInferred }) => speechInferred)?.speechInferred;
  if (own || !speaker) return own ?? null;
  const record = inferredRecords(debate).find(({ field = '', value = '' }) => {
    const isForAll = /speech speaker/i.test(field) && /every/i.test(field);
    return isForAll && value.split(';').some((name) => name.trim() === speaker);
  });
  return record ? record.basis || 'Inferred' : null;
}
