/**
 * Shows a book before all of it is read: its first section, or the section around a place with
 * stubs for the others. Where that might not agree with the whole book, the answer is null.
 */
import { bookPath, slugOfBookPath } from '@core/books/catalog';
import { isSafeFileName } from '@core/books/fileNames';
import {
  assignTocLevels,
  parseBookMeta,
  parseTableOfContents,
  readTocEntryAttrs,
  tocEntryFrom,
  tocEntryOf,
} from '@core/books/parse/head';
import { isPeriodical, MANY_SECTIONS, tocQualityGate } from '@core/books/parse/tocQualityGate';
import {
  type FoundSection,
  findParagraphBySnippet,
  findParagraphByTerm,
  parseWindow,
  placeholderBlock,
  stubSection,
} from '@core/books/parse/windowSection';
import type {
  BookId,
  BookSection,
  FileSectionIndex,
  LoadedBook,
  WindowHit,
  WindowTarget,
} from '@core/books/types';
import { contentUrl, loadContentManifest, manifestHash } from '@/store/content';
import { runGeneratorSliced } from '@/utils/slices';
import { adCounts, loadAdHideSet, showAdsEnabled } from './ads';
import { getDebateConfig, loadDebateConfig } from './debateConfig';
import { type FetchFn, streamSection } from './streamSection';
import { sluggedId } from './xmlLoader';

interface WindowOptions {
  showAds?: boolean;
  fetchFn?: FetchFn;
}

/**
 * `Required` means that `findBookFile` has filled in the defaults, so later steps need not ask for
 * them again.
 */
interface BookFile extends Required<WindowOptions> {
  path: string;
  slug: string;
  address: string;
  version: string;
}

/**
 * Holds for each book that gets this far, since `findBookFile` turns debates away.
 */
const NO_DEBATE = { debateInfo: null, isDebate: false, isInternalDebate: false };

/**
 * Reads no further than the first section and gives it with a placeholder and an empty table of
 * contents. The `interim` mark tells this result from that of `loadBookWindow`, which is only
 * `windowed`.
 */
export async function loadFirstSection(
  id: BookId,
  path?: string | null,
  options: WindowOptions = {},
): Promise<LoadedBook | null> {
  try {
    const file = await findBookFile(id, path, options);
    const found = file && (await streamSection(file.address, { sectionIdx: 0 }, file.fetchFn));
    const section = found && (await renderWindowSection(found, file));
    if (!section) return null;
    section.paragraphs.push(placeholderBlock('Loading the rest of the book…'));
    const marks = { windowed: true, interim: true };
    const meta = { ...parseBookMeta(found.head), ...marks };
    const sections = [section];
    return {
      id,
      meta,
      tableOfContents: [],
      sections,
      sourceUrl: file.path,
      ...NO_DEBATE,
      ...marks,
    };
  } catch {
    // Ignored: the whole book is on its way, and says what is wrong.
    return null;
  }
}

/**
 * Null sends the caller to the whole load. That is the answer for a place that cannot be trusted
 * as well as for an error.
 */
export async function loadBookWindow(
  id: BookId,
  path: string | null | undefined,
  target: WindowTarget,
  options: WindowOptions = {},
): Promise<LoadedBook | null> {
  try {
    const file = await findBookFile(id, path, options);
    // Only the whole book can move a place that was made for another version.
    if (!file || (target.bv && target.bv !== file.version)) return null;
    // The `await` matters: without it a rejected load would pass by the catch below.
    return await loadWindow(id, file, target);
  } catch (error) {
    const message = error instanceof Error ? error.message : error;
    console.warn('[xmlWindowLoader] falling back to the whole load:', message);
    return null;
  }
}

async function findBookFile(
  id: BookId,
  givenPath: string | null | undefined,
  { showAds = showAdsEnabled(), fetchFn = (address) => fetch(address) }: WindowOptions,
): Promise<BookFile | null> {
  // An empty path falls back to the id too, not only a missing one.
  const path = givenPath || bookPath(sluggedId(id));
  const slug = slugOfBookPath(path);
  // The path must be exactly what its own slug makes, so another folder or spelling is refused.
  if (!isSafeFileName(slug) || path !== bookPath(slug)) return null;
  await Promise.all([loadContentManifest(), loadDebateConfig()]);
  const version = manifestHash(path);
  // A file without a hash in the manifest has no version to compare a place with. Debates are left
  // to the whole load.
  if (!version || getDebateConfig(id)) return null;
  return { path, slug, address: contentUrl(path), version, showAds, fetchFn };
}

/**
 * Finds the section, makes stubs for its neighbours, settles the paragraph and only then renders.
 * Each step can give up with null, and nothing is rendered until the place is certain.
 */
async function loadWindow(
  id: BookId,
  file: BookFile,
  target: WindowTarget,
): Promise<LoadedBook | null> {
  const { sectionIdx, pn } = target;
  // The section index wins when both are given. Testing for an integer, not for truth, keeps
  // section 0 and paragraph 0 valid.
  const place = isInteger(sectionIdx) ? { sectionIdx } : isInteger(pn) && { pn };
  if (!place) return null;
  const { address, fetchFn, version: contentHash } = file;
  let found = await streamSection(address, place, fetchFn, { allIfNoToc: true });
  // A paragraph number was found by counting, and the contents in the head do not bear out the
  // section it led to. The file is read a second time, to its end, so that the stubs can come from
  // the sections themselves.
  if (found && 'pn' in place && !found.allAttrs && !agreesWithContents(found)) {
    found = await streamSection(address, place, fetchFn, { allAttrs: true });
  }
  const stubs = found && stubsFor(found);
  if (!found || !stubs || !isPlausible(stubs, found)) return null;

  // `pn` counts through the whole book and `paraIdx` within the section: paragraph 120 in a
  // section that starts at 100 is index 20.
  const expected = place.pn === undefined ? target.paraIdx : place.pn - found.pn0;
  const paraIdx = findHit(found, { paraIdx: expected, quote: target.snippet, term: target.term });
  const targetPn = pnAt(found, paraIdx);
  // A hit that lies outside the section means that the place does not fit this text. No hit at all
  // is fine and opens the section without a target.
  if (paraIdx !== null && targetPn === null) return null;
  const section = await renderWindowSection(found, { ...file, paraIdx });
  if (!section) return null;

  // The contents of the head are preferred; the stubs stand in when it lists none.
  const declared = assignTocLevels(await runGeneratorSliced(parseTableOfContents(found.head)));
  return {
    id,
    meta: { ...parseBookMeta(found.head), contentHash },
    tableOfContents: declared.length > 0 ? declared : stubs.map(tocEntryOf),
    sections: stubs.with(found.idx, section),
    sourceUrl: file.path,
    contentHash,
    ...NO_DEBATE,
    ...adCounts(await loadAdHideSet(file.slug), file.showAds),
    windowed: true,
    windowTarget: targetPn === null ? null : { pn: targetPn },
    ...sectionLoaders(file),
  };
}

/**
 * Both loaders read the file again from its start up to the section asked for. Only `loadSection`
 * keeps its results, and a null is not kept, so a failed section can be asked for again.
 */
function sectionLoaders(file: BookFile): Pick<LoadedBook, 'loadSection' | 'loadHitSection'> {
  const loaded = new Map<FileSectionIndex, BookSection>();
  const stream = (sectionIdx: FileSectionIndex) =>
    streamSection(file.address, { sectionIdx }, file.fetchFn);
  return {
    async loadSection(index) {
      const known = loaded.get(index);
      if (known) return known;
      const found = await stream(index);
      const section = found && (await renderWindowSection(found, file));
      if (section) loaded.set(index, section);
      return section;
    },
    // Not taken from the map, nor put there, because the hit is part of what is rendered.
    async loadHitSection(index, hit) {
      const found = await stream(index);
      if (!found) return null;
      const paraIdx = findHit(found, hit);
      const section = await renderWindowSection(found, { ...file, paraIdx });
      return section && { ...section, hitPn: pnAt(found, paraIdx) };
    },
  };
}

async function renderWindowSection(
  found: FoundSection,
  { paraIdx = null, showAds, slug }: BookFile & { paraIdx?: number | null },
): Promise<BookSection | null> {
  // Null in place of the set means that no ads are hidden.
  return parseWindow(found, paraIdx, showAds ? null : await loadAdHideSet(slug));
}

/**
 * The id must exist: two missing ids would be equal and prove nothing.
 */
function agreesWithContents({ head, idx, attrs }: FoundSection): boolean {
  return Boolean(attrs.id) && readTocEntryAttrs(head)[idx]?.id === attrs.id;
}

/** From the sections themselves when all were read, else from the contents in the head. */
function stubsFor(found: FoundSection): BookSection[] | null {
  const { allAttrs, attrs, idx } = found;
  const stubOf = (entry: FoundSection['attrs'], i: number) =>
    stubSection(tocEntryFrom(entry, i), i);
  if (allAttrs) return allAttrs.map(stubOf);
  // The contents can only stand for the sections if both count alike: the section at index 2 must
  // carry number 3.
  if (!agreesWithContents(found) || tocEntryFrom(attrs, idx).number !== idx + 1) return null;
  // Level and type are taken from the contents only when the section that was read has one of them
  // itself.
  const hasLevels = attrs.level || attrs.type;
  return readTocEntryAttrs(found.head).map(({ title, type, level }, i) =>
    stubOf(hasLevels ? { title, type, level } : { title }, i),
  );
}

/** False when the whole load would, or might, collapse these sections into one. */
function isPlausible(stubs: BookSection[], { attrs, paraTotal }: FoundSection): boolean {
  // The total is known only when the file was read to its end.
  const densityUnknown = paraTotal === undefined;
  if (stubs.length < 2) return false;
  // A proofread book passes without the gate, but still needs two sections or more.
  if (attrs.proofread === 'true') return true;
  if (densityUnknown && stubs.length > MANY_SECTIONS && !isPeriodical(stubs)) return false;
  return !tocQualityGate(stubs, { dryRun: true, densityUnknown, paraTotal });
}

/**
 * The quotation comes first, with the expected index to help the search; then that index itself;
 * the term is the last resort. `??` lets index 0 count as a hit.
 */
function findHit(found: FoundSection, { paraIdx, quote, term }: WindowHit): number | null {
  const expected = isInteger(paraIdx) ? paraIdx : null;
  const quoted = quote ? findParagraphBySnippet(found, quote, expected) : null;
  return quoted ?? expected ?? (term ? findParagraphByTerm(found, term) : null);
}

/**
 * With 12 paragraphs from number 100 on, index 11 gives 111 and index 12 gives null.
 */
function pnAt({ pn0, count }: FoundSection, paraIdx: number | null): number | null {
  return paraIdx !== null && paraIdx >= 0 && paraIdx < count ? pn0 + paraIdx : null;
}

function isInteger(value: unknown): value is number {
  return Number.isInteger(value);
}
