import { type Span, spanOf } from '@core/text/spans';
import { sanitizeNoteTitle } from '../notes/noteNames';
import { type LinkSegment, type NoteRef, parseBibleLinkRefs } from './noteRefs';

/** Anything in double square brackets. */
export interface WikiLink extends Span {
  match: string;
  inner: string;
}

export type NoteLink = Span &
  (
    | { kind: 'note'; title: string }
    | { kind: 'bible'; refs: NoteRef[]; segments: LinkSegment[] }
    | { kind: 'library'; raw: string }
    | { kind: 'tag'; tag: string }
  );

/** What a link can know a book of the library by. */
export interface LinkableBook {
  id: string | number;
  title: string;
  shortTitle?: string;
  author?: string;
}

const WIKI_LINK = /\[\[([^[\]]+)\]\]/g;
const LIBRARY_LINK = /^lib(?:rary)?\s*:\s*(.*)/is;
const HASHTAG = /(?<![\w/])#[A-Za-z][\w-]*/g;
const CODE = /```[\s\S]*?```|`[^`\n]*`/g;
const HTML_TAG = /<\/?[a-z][\w-]*(?:\s+[\w:-]+(?:\s*=\s*(?:"[^"]*"|'[^']*'|[^\s"'<>]+))?)*\s*\/?>/;
const ADDRESS = /(?<=\])\([^()\s]*|https?:\/\/[^\s<>]+/;
/** Where a "#" begins a colour, an anchor or a character's number. */
const MARKUP = new RegExp(`${HTML_TAG.source}|${ADDRESS.source}|&#x[\\da-f]+;`, 'gi');

export function findWikiLinks(text: string): WikiLink[] {
  return [...text.matchAll(WIKI_LINK)].map((link) => {
    return { match: link[0], inner: link[1]?.trim() ?? '', ...spanOf(link) };
  });
}

/** The wiki links, each as what it leads to. One that names nothing is plain text. */
export function readWikiLinks(text: string): NoteLink[] {
  return findWikiLinks(text).flatMap(({ inner, index, length }): NoteLink | [] => {
    const raw = LIBRARY_LINK.exec(inner)?.[1];
    if (raw === '' || inner === '') return [];
    if (raw) return { kind: 'library', raw, index, length };
    const passages = parseBibleLinkRefs(inner);
    if (passages.refs.length > 0) return { kind: 'bible', ...passages, index, length };
    return { kind: 'note', title: inner, index, length };
  });
}

export function findNoteLinks(text: string) {
  return readWikiLinks(text).filter((link) => link.kind === 'note');
}

export function findBibleLinks(text: string) {
  return readWikiLinks(text).filter((link) => link.kind === 'bible');
}

export function findLibraryLinks<Book extends LinkableBook>(text: string, books: readonly Book[]) {
  return readWikiLinks(text)
    .filter((link) => link.kind === 'library')
    .map((link) => ({ ...link, book: matchLibraryLink(link.raw, books) }));
}

export function findNoteTags(text: string): (NoteLink & { kind: 'tag' })[] {
  if (!text.includes('#')) return [];
  const blanks = (match: string) => ' '.repeat(match.length);
  const prose = text.replace(CODE, blanks).replace(MARKUP, blanks);
  return [...prose.matchAll(HASHTAG)].map((tag) => {
    return { kind: 'tag', tag: tag[0].slice(1), ...spanOf(tag) };
  });
}

/** By "some of the title, the author", else by id, else by title; a "#" or "/" ends the name. */
export function matchLibraryLink<Book extends LinkableBook>(
  text: string,
  books: readonly Book[],
): Book | null {
  const name = text
    .toLowerCase()
    .replace(/[#/].*/s, '')
    .trim();
  if (!name) return null;
  const [title = '', ...rest] = name.split(',').flatMap((part) => part.trim() || []);
  const author = rest.at(-1);
  const lower = (field = '') => field.toLowerCase();
  const byAuthor = author ? books.filter((it) => lower(it.author).includes(author)) : [];
  // The volumes of one work differ only after a comma of their title.
  const wholeTitle = name.slice(0, name.lastIndexOf(',')).trim();
  return (
    byAuthor.find((it) => lower(it.title) === wholeTitle) ??
    byAuthor.find((it) => lower(it.title).includes(title)) ??
    books.find((it) => lower(String(it.id)) === name) ??
    books.find((it) => lower(it.title) === name || lower(it.shortTitle) === name) ??
    books.find((it) => lower(it.title).startsWith(name)) ??
    books.find((it) => lower(it.title).includes(name)) ??
    null
  );
}

/** A link names a note when their titles have one key. A file name holds no ":" and no "?". */
export function noteTitleKey(title: string): string {
  return (sanitizeNoteTitle(title) || title).toLowerCase();
}

const titleIndexes = new WeakMap<object, Map<string, number>>();

/** The first note that a link with this title names. The list must not be changed in place. */
export function findNoteByTitle<Note extends { title: string }>(
  notes: readonly Note[],
  title: string,
): Note | null {
  let index = titleIndexes.get(notes);
  if (!index) {
    index = new Map(notes.map((note, at) => [noteTitleKey(note.title), at] as const).reverse());
    titleIndexes.set(notes, index);
  }
  return notes[index.get(noteTitleKey(title)) ?? -1] ?? null;
}

/** For the label of a Markdown link. */
export function escapeLinkLabel(text: string): string {
  return text.replace(/[[\]\\]/g, '\\$&');
}
