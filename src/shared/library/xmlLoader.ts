/** Loads a whole book, in slices that leave the page free to draw. */
import { bookPath } from '@core/books/catalog';
import { isSafeContentPath, isSafeFileName } from '@core/books/fileNames';
import { parseBook } from '@core/books/parse/parseBook';
import type { BookId, LoadedBook } from '@core/books/types';
import { loadContentManifest } from '@/store/content';
import { loadOnce } from '@/utils/loadOnce';
import { runGeneratorSliced } from '@/utils/slices';
import { adCounts, loadAdHideSet, showAdsEnabled } from './ads';
import { readFirstFile } from './bookFile';
import { getDebateConfig, loadDebateConfig } from './debateConfig';

export { showAdsEnabled };

const log = (line: string) => console.info(`[xmlLoader] ${line}`);

interface Request {
  id: BookId;
  url: string | null;
  showAds: boolean;
}

/**
 * The key holds all that changes the result: the same book with and without its ads is parsed
 * differently and must not be shared. A null address and an empty one count as the same request.
 */
const loadShared = loadOnce(loadBook, {
  keep: 0,
  keyOf: ({ id, url, showAds }) => `${id}|${url ?? ''}|${showAds}`,
});

/** Null when no file could be read. Callers share a load while it runs; nothing is kept after. */
export function loadBookFromXML(
  id: BookId,
  url: string | null = null,
  { showAds = showAdsEnabled() } = {},
): Promise<LoadedBook | null> {
  return loadShared({ id, url, showAds });
}

async function loadBook({ id, url, showAds }: Request): Promise<LoadedBook | null> {
  log(`Loading book: ${id}`);
  // Both must be there before the next steps: `getDebateConfig` answers at once from what was
  // loaded here.
  await Promise.all([loadDebateConfig(), loadContentManifest()]);
  const debateInfo = getDebateConfig(id);
  if (debateInfo) log(`Debate detected: ${debateInfo.type}`);

  const file = await readFirstFile(candidatePaths(id, url));
  // A file that was found but gave no text counts as a failure too.
  if (!file?.pieces.length) {
    console.error(`[xmlLoader] Failed to load any variant for ${id}`);
    return null;
  }
  if (file.path.startsWith('/xml-v3')) log(`Loaded v3: ${id} from ${file.path}`);

  // The set is looked up by the bare file name: "/xml/on-grace.xml" gives "on-grace". It is loaded
  // even when ads are shown, because `adCounts` needs it below; only the parser gets null then.
  const ads = await loadAdHideSet(file.path.replace(/^.*\/|\.xml$/g, ''));
  const book = await runGeneratorSliced(
    parseBook(file.pieces, debateInfo, showAds ? null : ads, log),
  );
  // Awaited after parsing, so a hash that takes longer than the text does not hold the parser up.
  const contentHash = await file.contentHash;
  return {
    ...book,
    id,
    meta: { ...book.meta, contentHash },
    debateInfo,
    isDebate: debateInfo !== null,
    isInternalDebate: debateInfo?.type === 'coc-internal',
    sourceUrl: file.path,
    contentHash,
    ...adCounts(ads, showAds),
  };
}

/**
 * "On_Grace" becomes "on-grace".
 */
export function sluggedId(id: BookId): string {
  return String(id).replaceAll('_', '-').toLowerCase();
}

/**
 * The order is the preference: the given address, then the paths made from the id. An address or a
 * name that fails its check adds nothing, so the list can be empty.
 */
function candidatePaths(id: BookId, url: string | null): string[] {
  const [name, slug] = [String(id), sluggedId(id)];
  const byName = [bookPath(slug), bookPath(name), `/xml/${name}.xml`, `/xml/${slug}.xml`];
  return [...(url && isSafeContentPath(url) ? [url] : []), ...(isSafeFileName(name) ? byName : [])];
}
