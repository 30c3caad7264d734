/*
 * Loads the index of people, their portraits and their mentions, and turns citations into labels
 * and library targets. Reading the index also fills the `versions` of this module, which
 * `citeTarget` uses, so a target made before that carries no version. Whether there is an index at
 * all is answered from the manifest where possible, and the answer is kept for callers that cannot
 * wait.
 */
import {
  MENTIONS_FOLDER,
  PEOPLE_INDEX_FILE,
  type PeopleIndexFile,
  type PersonCite,
  type PersonMentions,
  type PersonPortrait,
  type PersonRecord,
  PORTRAITS_FILE,
} from '@contract/people';
import type { LibraryTarget } from '@contract/screens/library';
import { safeFilePath } from '@core/books/fileNames';
import { buildPersonLinker, type PersonLinker } from '@core/books/people/personLinker';
import { pageLabel } from '@core/books/text/printedPages';
import { useMemo } from 'react';
import { useContentStatus } from '@/kit/ContentGate';
import { useSettled } from '@/kit/useSettled';
import { loadContentManifest, manifestHash } from '@/store/content';
import { contentLoader } from '@/store/contentLoader';
import { failedTo } from '@/utils/errorReports';

export interface LoadedPeopleIndex {
  people: PersonRecord[];
  byId: Map<string, PersonRecord>;
  /** For no particular book. */
  linker: PersonLinker;
  linkerFor(slug?: string | null): PersonLinker;
}

/**
 * Maps a book's slug to its version; each reading of the index replaces the whole map.
 */
let versions: Record<string, string> = {};
let isAvailable: boolean | null = null;

const { find: loadIndexFile } = contentLoader({
  read: (file: PeopleIndexFile): LoadedPeopleIndex | null => {
    const { people } = file;
    // A file without a list of people counts as no index.
    if (!Array.isArray(people)) return null;
    versions = file.versions ?? {};
    const linkers = new Map<string, PersonLinker>();
    function linkerFor(slug?: string | null): PersonLinker {
      // A linker is built when its book is first asked for and then kept. Null, undefined and an
      // empty slug share one entry, the linker for no particular book.
      const linker = linkers.get(slug ?? '') ?? buildPersonLinker(people, slug);
      linkers.set(slug ?? '', linker);
      return linker;
    }
    // If an id stood twice, the later person would win here, while `people` would keep both.
    const byId = new Map(people.map((person) => [person.id, person]));
    return { people, byId, linker: linkerFor(), linkerFor };
  },
});
const { find: loadPortraitFile } = contentLoader<Record<string, PersonPortrait>>();
const { find: loadMentionsFile } = contentLoader<PersonMentions>();

export function loadPeopleIndex(): Promise<LoadedPeopleIndex | null> {
  return loadIndexFile(PEOPLE_INDEX_FILE).catch(failedTo('load the people', null));
}

/** Undefined while it loads. An index that is built later takes the place of null. */
export function usePeopleIndex(): LoadedPeopleIndex | null | undefined {
  useContentStatus();
  const version = manifestHash(PEOPLE_INDEX_FILE);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another version is another file.
  return useSettled(useMemo(() => loadPeopleIndex(), [version]));
}

export async function checkPeopleAvailable(): Promise<boolean> {
  // Every start asks, and the manifest spares it reading the index.
  await loadContentManifest();
  // A hash in the manifest settles it; only without one is the index itself loaded. The manifest
  // must be there before its hash is asked for.
  isAvailable = manifestHash(PEOPLE_INDEX_FILE) !== null || (await loadPeopleIndex()) !== null;
  return isAvailable;
}

/** The last answer of `checkPeopleAvailable`; null before the first. */
export function peopleAvailable(): boolean | null {
  return isAvailable;
}

export async function loadPortraits(): Promise<Record<string, PersonPortrait>> {
  // A missing file gives an empty record, so callers can look up an id without a check.
  return (await loadPortraitFile(PORTRAITS_FILE)) ?? {};
}

export function loadPersonMentions(personId: string): Promise<PersonMentions | null> {
  return loadMentionsFile(safeFilePath(MENTIONS_FOLDER, personId, '.json'));
}

export function citeLabel(cite?: PersonCite | null): string {
  const { title, book, year, page } = cite ?? {};
  // Title Lives, year 1890 and page 12 give "Lives (1890), p. 12". The slug stands in for a
  // missing title, and no citation gives an empty string.
  return `${title || book || ''}${year ? ` (${year})` : ''}${page ? `, ${pageLabel(page)}` : ''}`;
}

export function citeTarget(cite?: PersonCite | null, para?: number): LibraryTarget | null {
  // Compares with undefined and null, so a book id of 0 still gets a target.
  if (cite?.bookId === undefined || cite.bookId === null) return null;
  // A given paragraph goes before the citation's own, and 0 counts as given.
  const pn = para ?? cite.para;
  const bv = cite.book && versions[cite.book];
  return {
    openBookId: cite.bookId,
    snippet: cite.snippet ?? '',
    ...(typeof pn === 'number' && { pn }),
    ...(bv && { bv }),
  };
}
