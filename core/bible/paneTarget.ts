import { type BookInfo, books, getBookById } from './books';

/** The readers of Greek and Hebrew each hold one of them. */
export type PaneTestament = 'ot' | 'nt';

interface Place {
  book: string;
  chapter: number;
  verse: number | null;
}

/** What a reader makes of the place that it is asked for. */
export type PaneTarget =
  | { status: 'none' }
  /** No book of the Bible. */
  | { status: 'invalid'; text: string }
  /** In the testament that the reader does not have. */
  | ({ status: 'other'; testament: PaneTestament } & Place)
  /** In English alone. */
  | ({ status: 'absent' } & Place)
  | ({ status: 'ok' } & Place);

const LONGEST_TEXT = 60;

const ALIASES = new Map([
  ['song of songs', 'Song of Solomon'],
  ['canticles', 'Song of Solomon'],
  ['song', 'Song of Solomon'],
  ['psalm', 'Psalms'],
  ['ps', 'Psalms'],
  ['pss', 'Psalms'],
  ['apocalypse', 'Revelation'],
  ['revelation of john', 'Revelation'],
  ['jn', 'John'],
  ['jas', 'James'],
  ['phil', 'Philippians'],
  ['phlm', 'Philemon'],
  ['jude', 'Jude'],
  ['judg', 'Judges'],
  ['prov', 'Proverbs'],
  ['eccl', 'Ecclesiastes'],
]);

/** Reads navigation data, or another pane's place: any record with a book, chapter and verse. */
export function resolvePaneTarget(request: unknown, pane: PaneTestament): PaneTarget {
  if (typeof request !== 'object' || request === null) return { status: 'none' };
  const { book: named, chapter, verse } = request as Record<string, unknown>;
  const text = String(named ?? '');
  if (!text.trim()) return { status: 'none' };

  const book = resolveBook(named);
  if (!book) return { status: 'invalid', text: text.slice(0, LONGEST_TEXT) };
  const place = {
    book: book.name,
    chapter: Math.min(toCount(chapter) ?? 1, book.chapters),
    verse: toCount(verse),
  };
  const testament = testamentCode(book);
  return testament === pane ? { status: 'ok', ...place } : { status: 'other', testament, ...place };
}

/** Null for what is no book. */
export function testamentOf(book: unknown): PaneTestament | null {
  const found = resolveBook(book);
  return found ? testamentCode(found) : null;
}

function testamentCode({ testament }: BookInfo): PaneTestament {
  return testament === 'OT' ? 'ot' : 'nt';
}

/** By its number, its name, or as much of the name as no other book shares: "Gen", "Two Kings". */
function resolveBook(named: unknown): BookInfo | undefined {
  const text = String(named ?? '')
    .trim()
    .replace(/\.$/, '')
    .toLowerCase();
  if (/^\d+$/.test(text)) return getBookById(Number(text));

  const name = text.replace(/\s+/g, ' ');
  const full = ALIASES.get(name.replaceAll('.', ''))?.toLowerCase() ?? name;
  const exact = books.find((book) => book.name.toLowerCase() === full);
  if (exact) return exact;

  const start = squash(name)
    .replace(/^one/, '1')
    .replace(/^two/, '2')
    .replace(/^three/, '3');
  if (start.length < 2) return undefined;
  const [found, ...others] = books.filter((book) => squash(book.name).startsWith(start));
  return others.length === 0 ? found : undefined;
}

function squash(name: string): string {
  return name.toLowerCase().replace(/[\s.]/g, '');
}

/** A whole number from 1, or null. */
function toCount(value: unknown): number | null {
  const count = Math.trunc(Number(value));
  return count >= 1 ? count : null;
}
