import { pageLabel } from '@core/books/text/printedPages';

/** A source that the assistant sent with its answer, which cites it by `n`. */
export interface SermonSource {
  n: number;
  /** "verse", or a kind of library passage. */
  kind?: string;
  ref?: string;
  bookId?: string | number;
  author?: string;
  title?: string;
  year?: string | number;
  page?: string | number;
  sectionTitle?: string;
  sectionIdx?: number;
  /** The paragraph that the assistant was given. */
  text?: string;
}

/** One work in the sermon's list of sources, with every place of it that is cited. */
export interface MergedSermonSource {
  n: number;
  kind: string;
  ref: string;
  bookId: string;
  author: string;
  title: string;
  year: string;
  locs: { where: string; sectionIdx: number | undefined; text: string }[];
}

/** "[3]", "[3, 5]" or "[3–5]", with the numbers in the first group. */
const CITATION = /\[(\d+(?:\s*[,;–-]\s*\d+)*)\]/g;

const SOURCES_HEADING =
  /^\s*(?:#{1,4}|\*\*)\s*(?:sources(?: cited)?|references|works cited)\s*:?\s*\**\s*$/i;

function toNumbers(list: string): number[] {
  return (list.match(/\d+/g) ?? []).map(Number);
}

/** Numbers the citations in the order of their first use; sources of one work share a number. */
export function renumber(answer: string, sources: SermonSource[]) {
  const sent = new Map(sources.map((source) => [Number(source.n), source]));
  const numbers = new Map<number, number>();
  const merged = new Map<string, { n: number; parts: SermonSource[] }>();
  const missing: number[] = [];

  function numberOf(cited: number): number {
    const known = numbers.get(cited);
    if (known) return known;
    const source = sent.get(cited);
    if (!source) missing.push(cited);
    const key = source ? workOf(source) : `missing:${cited}`;
    const work = merged.get(key) ?? { n: merged.size + 1, parts: [] };
    merged.set(key, work);
    if (source) work.parts.push(source);
    numbers.set(cited, work.n);
    return work.n;
  }

  const text = withoutSourceList(answer)
    .replace(CITATION, (_, list) => `[${[...new Set(toNumbers(list).map(numberOf))].join(', ')}]`)
    .replace(/(\[\d+\])(?:\s*\1)+/g, '$1');
  const cited = [...merged.values()].filter(({ parts }) => parts.length > 0).map(toMergedSource);
  return { text, sources: cited, missing };
}

/** The answer's own list: the sources stand in a better one. */
function withoutSourceList(answer: string): string {
  const lines = answer.split('\n');
  const heading = lines.findIndex((line) => SOURCES_HEADING.test(line));
  const isEntry = (line: string) => !line.trim() || /^\s*[-*]?\s*\[\d+\]/.test(line);
  const isList = heading >= 0 && lines.slice(heading + 1).every(isEntry);
  return isList ? lines.slice(0, heading).join('\n') : answer;
}

function workOf({ kind, ref, bookId, author, title }: SermonSource): string {
  if (kind === 'verse' && ref) return `verse:${ref.toLowerCase()}`;
  // A collection has a source for each of its authors.
  if (bookId !== undefined && bookId !== '') return `book:${bookId}|${author}`;
  const plain = (name = '') =>
    name
      .toLowerCase()
      .replace(/[^a-z0-9]+/g, ' ')
      .trim();
  return `work:${plain(author)}|${plain(title)}`;
}

function toMergedSource({ n, parts }: { n: number; parts: SermonSource[] }): MergedSermonSource {
  const { kind = '', ref = '', bookId = '', author = '', title = '', year = '' } = parts[0] ?? {};
  const locs: MergedSermonSource['locs'] = [];
  for (const part of parts) {
    const { sectionIdx, text = '' } = part;
    const where = placeOf(part);
    if (!locs.some((loc) => loc.where === where && loc.sectionIdx === sectionIdx))
      locs.push({ where, sectionIdx, text });
  }
  const known = /^unknown$/i.test(author) ? '' : author;
  return { n, kind, ref, bookId: String(bookId), author: known, title, year: String(year), locs };
}

function placeOf({ page, sectionTitle, sectionIdx }: SermonSource): string {
  if (page) return pageLabel(page);
  return sectionTitle || (sectionIdx === undefined ? '' : `Section ${sectionIdx + 1}`);
}
