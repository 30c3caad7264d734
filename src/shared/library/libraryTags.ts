/** The user's hashtags on the sentences, paragraphs and chapters of books, and on whole books. */
import type { LibraryTag, TagScope } from '@contract/library';
import { withMoveAcknowledged } from '@core/books/anchors';
import type { BookId } from '@core/books/types';
import { oneLine } from '@core/text/oneLine';
import { createAnchoredNotes } from '@/store/notes/anchoredNotes';
import { randomLetters } from '@/utils/ids';
import { resolveBook } from './catalog';

/**
 * The migration of user data watches this key as well, so tags that a sync brings are moved to the
 * current book versions.
 */
const KEY = 'qm_library_tags';
const EVENT = 'qm-library-tags-changed';
const SCOPES: readonly TagScope[] = ['sentence', 'paragraph', 'chapter', 'book'];

type TagsByBook = Record<string, LibraryTag[]>;
export type TagEntry = LibraryTag & { bookId: string };
type NewTag = Partial<Omit<LibraryTag, 'id' | 'createdAt' | 'mig'>>;

/** The tags that are one hashtag, written as the first of them is. */
export interface LibraryTagGroup<Entry = LibraryTag> {
  tag: string;
  count: number;
  entries: Entry[];
}

export interface LibraryBookTags {
  bookId: string;
  bookTitle: string;
  author: string;
  total: number;
  groups: LibraryTagGroup[];
}

const stored = createAnchoredNotes<LibraryTag>(KEY, {
  event: EVENT,
  defaults: { tag: '', quote: '', snippet: '', bookTitle: '', author: '' },
});

/** The form that is stored. */
function cleanTag(tag?: string | null): string {
  // Only leading marks and spaces go: "  ##Grace " becomes "Grace", while "a #b" stays whole. A
  // lone "#" becomes the empty string, which `addTag` refuses.
  return String(tag ?? '')
    .replace(/^[#\s]+/, '')
    .trim();
}

/** The form that is compared. */
function normalizeTag(tag?: string | null): string {
  return cleanTag(tag).toLowerCase();
}

/**
 * A count that is missing or 0 means five words. The ellipsis is added only when words were
 * dropped, so a text of exactly five stays as it is.
 */
function truncateWords(text?: string | null, count?: number): string {
  const words = oneLine(text ?? '').split(' ');
  const kept = words.slice(0, count || 5);
  return kept.join(' ') + (kept.length < words.length ? '…' : '');
}

/**
 * Returns every book's tags, whether or not one was added, so a caller can't tell a refusal from
 * the result alone.
 */
function addTag(bookId: BookId | null | undefined, fields: NewTag): TagsByBook {
  const added = toTag(fields);
  // The tag is tested after cleaning, so "# " counts as empty. A numeric book id of 0 is let
  // through, since only null, undefined and '' mean no book.
  if (bookId == null || bookId === '' || !added.tag) return stored.all();
  const isDuplicate = (other: LibraryTag) => identityOf(other) === identityOf(added);
  return changeBook(bookId, (tags) => (tags.some(isDuplicate) ? tags : [...tags, added]));
}

/**
 * Builds the complete record from partial fields. An unknown scope falls back to the paragraph,
 * and the snippet comes from the quote if there is one, else from the given snippet.
 */
function toTag({
  tag,
  scope,
  sectionIdx,
  paraIdx,
  quote,
  bv,
  pn,
  hp,
  ...rest
}: NewTag): LibraryTag {
  const now = new Date();
  return {
    id: `lt_${now.getTime().toString(36)}_${randomLetters(4)}`,
    tag: cleanTag(tag),
    scope: scope && SCOPES.includes(scope) ? scope : 'paragraph',
    sectionIdx: sectionIdx ?? null,
    paraIdx: paraIdx ?? null,
    quote: quote ?? '',
    snippet: truncateWords(quote || rest.snippet),
    bookTitle: rest.bookTitle ?? '',
    author: rest.author ?? '',
    createdAt: now.toISOString(),
    ...(bv && { bv }),
    ...(typeof pn === 'number' && { pn }),
    ...(typeof hp === 'number' && { hp }),
  };
}

/**
 * Two tags with the same identity are duplicates. Id and creation time are left out, as they
 * differ for each new record; so "Grace" and "#grace" on the same quote in the same place are one.
 * JSON keeps the parts apart even when a tag or quote contains spaces.
 */
function identityOf({ tag, scope, sectionIdx, paraIdx, quote }: LibraryTag): string {
  const place = `${sectionIdx ?? null} ${paraIdx ?? null}`;
  return JSON.stringify([normalizeTag(tag), scope, place, quote ?? '']);
}

function removeTag(bookId: BookId, id: string): TagsByBook {
  return changeBook(bookId, (tags) => tags.filter((tag) => tag.id !== id));
}

function renameTag(bookId: BookId, id: string, newTag: string): TagsByBook {
  return changeTag(bookId, id, (tag) => ({ ...tag, tag: cleanTag(newTag) }));
}

function acknowledgeTagMove(bookId: BookId, id: string): TagsByBook {
  return changeTag(bookId, id, withMoveAcknowledged);
}

function clearBook(bookId: BookId): TagsByBook {
  return changeBook(bookId, () => []);
}

/**
 * Replaces the one tag with this id and hands the others back as they are; an unknown id changes
 * nothing.
 */
function changeTag(bookId: BookId, id: string, change: (tag: LibraryTag) => LibraryTag) {
  return changeBook(bookId, (tags) => tags.map((tag) => (tag.id === id ? change(tag) : tag)));
}

/**
 * The adding, changing, removing and clearing of tags all end here. Book ids may be numbers, but
 * the store is keyed by strings, hence the conversion.
 */
function changeBook(bookId: BookId, change: (tags: LibraryTag[]) => LibraryTag[]): TagsByBook {
  stored.updateAt(String(bookId), change);
  return stored.all();
}

function getForBook(bookId: BookId): LibraryTag[] {
  return stored.at(String(bookId));
}

function getBookTagGroups(bookId: BookId): LibraryTagGroup[] {
  return groupTags(getForBook(bookId));
}

/** By the books' titles. */
function getLibraryGrouped(): LibraryBookTags[] {
  const books = Object.keys(stored.all()).map((bookId) => {
    const tags = getForBook(bookId);
    // The first tag's title stands for the book; with no tag or no title the id is shown instead.
    const bookTitle = tags[0]?.bookTitle || bookId;
    // A tag names the writer of its passage, who may be another.
    const author = resolveBook(bookId)?.author ?? '';
    return { bookId, bookTitle, author, total: tags.length, groups: groupTags(tags) };
  });
  return books.sort((a, b) => a.bookTitle.localeCompare(b.bookTitle));
}

function allTags(): (LibraryTagGroup<TagEntry> & { bookCount: number })[] {
  // Each entry gets its book's id, because grouping mixes the books and the id is otherwise only
  // the key of the store.
  const entries = Object.keys(stored.all()).flatMap((bookId) =>
    getForBook(bookId).map((tag) => ({ ...tag, bookId })),
  );
  return groupTags(entries).map((group) => ({
    ...group,
    bookCount: new Set(group.entries.map(({ bookId }) => bookId)).size,
  }));
}

function entriesForTag(tag: string): TagEntry[] {
  // Both sides are normalised, so "#Grace" finds the group written "grace". A tag that nobody used
  // gives an empty list.
  return allTags().find((group) => normalizeTag(group.tag) === normalizeTag(tag))?.entries ?? [];
}

/** The most used first. */
function groupTags<Entry extends LibraryTag>(tags: Entry[]): LibraryTagGroup<Entry>[] {
  // Keyed by the compared form, labelled by the stored form: "Grace", "#grace" and "hope" give
  // Grace with 2 entries, then hope with 1.
  const groups = new Map<string, LibraryTagGroup<Entry>>();
  for (const entry of tags) {
    const name = normalizeTag(entry.tag);
    const group = groups.get(name) ?? { tag: cleanTag(entry.tag), count: 0, entries: [] };
    // `push` returns the new length, so the count can't drift from the entries.
    group.count = group.entries.push(entry);
    groups.set(name, group);
  }
  return [...groups.values()].sort((a, b) => b.count - a.count || a.tag.localeCompare(b.tag));
}

/** Opens the book where the tag stands. */
export function tagTarget({ bookId, sectionIdx, paraIdx, pn, bv }: TagEntry) {
  // Indexes are tested against null because 0 is a real section or paragraph. A paragraph number
  // travels with its book version, since a number means little in another version.
  return {
    openBookId: bookId,
    ...(sectionIdx != null && { sectionIdx }),
    ...(paraIdx != null && { paraIdx }),
    ...(typeof pn === 'number' && { pn, bv }),
    _ts: Date.now(),
  };
}

/**
 * Overwrites the tags of all books at once, as the migration does; called without an argument, it
 * empties the store.
 */
export function replaceAllLibraryTags(byBook: TagsByBook = {}): TagsByBook {
  stored.update(() => byBook);
  return stored.all();
}

/** `useStored({ get: getAll, subscribe })` follows it. */
export const libraryTags = {
  SCOPES,
  KEY,
  EVENT,
  normalizeTag,
  cleanTag,
  truncateWords,
  addTag,
  removeTag,
  renameTag,
  clearBook,
  acknowledgeTagMove,
  getAll: stored.all,
  getForBook,
  getBookTagGroups,
  getLibraryGrouped,
  allTags,
  entriesForTag,
  subscribe: stored.subscribe,
};
