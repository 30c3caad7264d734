import { type Span, spanOf } from '@core/text/spans';
import { FRONT_MATTER } from './noteFormat';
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
    /** A picture or another file, as other programs put it into a note. */
    | { kind: 'file'; name: string; label: string }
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
/** What is no note, in "[[map.png]]" and "![[map.png|300]]". */
const FILE_NAME =
  /^[^|#]+\.(?:png|jpe?g|gif|webp|avif|bmp|svg|pdf|mp[34]|m4a|wav|ogg|mov|webm|docx?|xlsx?|pptx?|canvas)$/i;
/** "#topic/grace" is one tag. */
const HASHTAG = /(?<![\w/])#[A-Za-z][\w-]*(?:\/[\w-]+)*/g;
const ALIAS = /\s*(?:-\s+)?(?:"([^"\n]*)"|'([^'\n]*)'|([^,\r\n[\]]+))/g;
const TAG_NAME = /\p{L}[\p{L}\p{M}\p{N}_/-]*/gu;
const FILE_LINK = /\]\((?:<([^<>\n]+)>|([^\s<>()]+(?:\([^\s()]*\)[^\s<>()]*)*))/g;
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
    const [target = '', ...labels] = inner.split(/\s*\\?\|\s*/);
    const label = labels.join(' ');
    const { refs, segments } = parseBibleLinkRefs(target);
    if (refs.length > 0) {
      const named = segments.map((it) =>
        label && segments.length === 1 ? { ...it, raw: label } : it,
      );
      return { kind: 'bible', refs, segments: named, index, length };
    }
    const name = target.replace(/#.*/s, '');
    if (FILE_NAME.test(name)) {
      const isShown = text[index - 1] === '!' ? 1 : 0;
      return { kind: 'file', name, label, index: index - isShown, length: length + isShown };
    }
    return { kind: 'note', title: inner, index, length };
  });
}

export function findNoteLinks(text: string) {
  return readWikiLinks(text).filter((link) => link.kind === 'note');
}

/** Links to notes as files: "[see there](../Romans/Outline.md#Law)". The span is the address. */
export function findFileLinks(text: string, folder: string): (NoteLink & { kind: 'note' })[] {
  return [...text.matchAll(FILE_LINK)].flatMap((link) => {
    const title = notePathOf(link[1] ?? link[2] ?? '', folder);
    const { index, length } = spanOf(link);
    return title ? { kind: 'note', title, index: index + 2, length: length - 2 } : [];
  });
}

/** The note that an address in a note of this folder leads to, from the notes folder on. */
export function notePathOf(address: string, folder: string): string | null {
  if (/^(?:[a-z][\w+.-]*:|[\\/])/i.test(address) || !/\.md(?:#.*)?$/i.test(address)) return null;
  const around = folder.split('/').map(encodeURIComponent).join('/');
  const { pathname } = new URL(address, `file:///${around && `${around}/`}`);
  return decodeAddress(pathname);
}

export function decodeAddress(address: string): string {
  try {
    // A stray "%" is part of the name.
    return decodeURIComponent(address.replace(/%(?![\da-f]{2})/gi, '%25'));
  } catch {
    // Ignored: an address in an old encoding names no file of today, and stays as it is.
    return address;
  }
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
  const listed = /^\uFEFF?---/.test(text) ? findListedTags(text) : [];
  if (!text.includes('#')) return listed;
  const blanks = (match: string) => ' '.repeat(match.length);
  const prose = text.replace(FRONT_MATTER, blanks).replace(CODE, blanks).replace(MARKUP, blanks);
  const tags = [...prose.matchAll(HASHTAG)].map((tag) => {
    return { kind: 'tag' as const, tag: tag[0].slice(1), ...spanOf(tag) };
  });
  return [...listed, ...tags];
}

function findListedTags(text: string): (NoteLink & { kind: 'tag' })[] {
  const { value, index } = readProperty(text, 'tags?');
  return [...value.matchAll(TAG_NAME)].map((tag) => {
    return { kind: 'tag', tag: tag[0], index: index + tag.index, length: tag[0].length };
  });
}

/** Other names of the note, as its front matter lists them for links. */
export function findNoteAliases(text: string): string[] {
  const { value } = readProperty(text, 'alias(?:es)?');
  const names = [...value.matchAll(ALIAS)].map((name) => name.slice(1).join('').trim());
  return names.filter(Boolean);
}

/** "tags: [grace, law]", or each on a line of its own, in the block at the top of a note. */
function readProperty(text: string, key: string): { value: string; index: number } {
  const block = FRONT_MATTER.exec(text);
  const indent = block?.groups?.indent ?? '';
  const lines = new RegExp(
    String.raw`^${indent}(["']?)${key}\1[ \t]*:(.*(?:(?:\r\n?|\n)${indent}(?:[ \t]|-(?!--)).*)*)`,
    'im',
  ).exec(block?.[0] ?? '');
  const value = lines?.[2] ?? '';
  return { value, index: lines ? lines.index + lines[0].length - value.length : 0 };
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

/** For the label of a Markdown link. */
export function escapeLinkLabel(text: string): string {
  return text.replace(/[[\]\\]/g, '\\$&');
}
