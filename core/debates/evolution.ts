import type {
  BookTagsIndex,
  EvolutionEntry,
  EvolutionIndex,
  EvolutionRow,
} from '@contract/debates';
import type { Printed } from '@contract/printed';
import { groupBy } from '../groupBy';

type IndexedDebate = EvolutionIndex['debates'][number];

/** What one debate says on a verse or topic. */
export interface EvolutionDebateGroup {
  debateId: string;
  title: string;
  year: number | null;
  /** "1850s" */
  decade: string | null;
  speakers: { name: string; entries: EvolutionEntry[] }[];
  n: number;
}

/** Groups come in the order of their first entries, which is that of the debates' years. */
export function groupEvolutionEntries(
  entries: readonly EvolutionEntry[],
  debatesById: ReadonlyMap<string, IndexedDebate>,
): EvolutionDebateGroup[] {
  return [...groupBy(entries, (entry) => entry.d)].map(([debateId, own]) => {
    const debate = debatesById.get(debateId);
    const year = debate?.year ?? null;
    return {
      debateId,
      title: debate?.title ?? debateId,
      year,
      decade: year === null ? null : `${Math.floor(year / 10) * 10}s`,
      speakers: [...groupBy(own, (entry) => entry.sp)].map(([name, said]) => ({
        name,
        entries: said,
      })),
      n: own.length,
    };
  });
}

/** Finds "1 Corinthians" by "1 cor" and by "1cor"; the verses of most debates go first. */
export function findEvolutionVerses(
  index: EvolutionIndex | null | undefined,
  query: string,
  limit = 40,
): EvolutionRow[] {
  const words = query.trim().toLowerCase();
  if (!index || !words) return [];
  return index.verses
    .filter(([key]) => {
      const name = key.toLowerCase();
      return name.includes(words) || joinNumber(name).includes(joinNumber(words));
    })
    .sort((a, b) => b[1] - a[1] || b[2] - a[2] || a[0].localeCompare(b[0]))
    .slice(0, limit);
}

function joinNumber(name: string): string {
  return name.replace(/^(\d)\s+/, '$1');
}

/** A claim about a verse that a library book makes. */
export interface BookTag {
  book: BookTagsIndex['books'][number];
  pn: number;
  ref: string;
  claim: string;
  quote: Printed;
}

/** The oldest books go first. */
export function bookTagsForVerse(
  bookTags: BookTagsIndex | null | undefined,
  verseKey: string,
): BookTag[] {
  if (!Array.isArray(bookTags?.tags)) return [];
  const books = new Map(bookTags.books.map((book) => [book.id, book]));
  const found: BookTag[] = [];
  for (const { b, pn, ref, vk, claim, quote } of bookTags.tags) {
    const book = books.get(b);
    if (book && vk.includes(verseKey)) found.push({ book, pn, ref, claim, quote });
  }
  return found.sort((a, b) => (a.book.year ?? 0) - (b.book.year ?? 0) || a.pn - b.pn);
}
