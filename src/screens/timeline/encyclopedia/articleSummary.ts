/** What the encyclopedia says of an event. What it has said once is kept on this device. */

import { ENCYCLOPEDIA_URL, KNOWLEDGE_BASE_URL } from '@contract/encyclopedia';
import { ENCYCLOPEDIA_TITLES_FILE, type EncyclopediaArticle } from '@contract/timeline';
import { ownValue } from '@core/ownValue';
import { contentLoader } from '@/store/contentLoader';
import { type StoredValue, storedValue } from '@/store/storedValue';
import { logFailure } from '@/utils/errorReports';
import { loadOnce } from '@/utils/loadOnce';

export interface ArticleSummary {
  title: string;
  description: string;
  extract: string;
  /** A picture's address. */
  thumbnail: string;
  url: string;
}

export type SummaryResult =
  | { state: 'ok'; data: ArticleSummary; cached: boolean }
  /** There is no article, or nothing in it to show. */
  | { state: 'nomatch' }
  /** The service asks to be asked less often. */
  | { state: 'limited' }
  | { state: 'offline' };

export interface ArticleOwner {
  wikipedia?: EncyclopediaArticle;
  wikiTitle?: string;
  qid?: string;
}

interface CachedSummary {
  /** When the service answered. */
  t: number;
  /**
   * `remember` gets either this or `none`, never both: a summary to show or the mark that there is
   * nothing.
   */
  d?: ArticleSummary;
  /** There is no such article. */
  none?: 1;
}

/**
 * `remember` keeps the newest 300 by `t`, so the 301st title pushes out the one answered longest
 * ago.
 */
const CACHED_AT_MOST = 300;
/** An article may yet be written, and not every 404 comes from the encyclopedia. */
const MISSING_FOR_MS = 24 * 60 * 60 * 1000;
/**
 * After 15 seconds the signal aborts the request, which then throws into the caller's `catch` and
 * counts as not reached.
 */
const TIMEOUT_MS = 15_000;

/** By the title that was asked for. */
const summaryCache: StoredValue<Record<string, CachedSummary>> = storedValue(
  'qm_wikipedia_summary_cache',
  { fallback: {} },
);

/**
 * A title on the item is used directly; the knowledge base is asked only when there is just a
 * `qid`. With neither, the result is "nomatch" without any request.
 */
export async function findArticleSummary(item: ArticleOwner): Promise<SummaryResult> {
  const title = item.wikipedia?.title || item.wikiTitle;
  const qid = item.wikipedia?.qid || item.qid;
  const found = title || (qid ? await lookupArticleTitle(qid) : null);
  // Undefined has to be caught before the truth test below, or a failed lookup would look like an
  // event without an article.
  if (found === undefined) return { state: 'offline' };
  return found ? fetchSummary(found) : { state: 'nomatch' };
}

const { find: loadTitles } = contentLoader({
  read: ({ titles }: { titles?: Record<string, string> }) => titles,
});
/**
 * Held in memory only, so it is empty again after a restart.
 */
const foundTitles = new Map<string, string>();

interface KnownItem {
  sitelinks?: { enwiki?: { title?: string } };
}

/** Null for an item without an article, undefined when the knowledge base could not be asked. */
export async function lookupArticleTitle(qid: string): Promise<string | null | undefined> {
  // The cheap sources come first: titles found since the start, then the titles file, then the
  // network.
  const known = foundTitles.get(qid) ?? ownValue(await loadTitles(ENCYCLOPEDIA_TITLES_FILE), qid);
  if (known) return known;
  const base = globalThis.quillmeridianHost?.settings.knowledgeBaseUrl || KNOWLEDGE_BASE_URL;
  const query = 'action=wbgetentities&format=json&origin=*&props=sitelinks&sitefilter=enwiki';
  try {
    const reply = await ask(`${base}/w/api.php?${query}&ids=${encodeURIComponent(qid)}`);
    // A refused request says nothing about the item, so it must not become null.
    if (!reply.ok) return undefined;
    const { entities }: { entities?: Record<string, KnownItem> } = await reply.json();
    const title = entities?.[qid]?.sitelinks?.enwiki?.title;
    // Only a found title is kept; an item without an article is asked about again on the next
    // call.
    if (title) foundTitles.set(qid, title);
    return title ?? null;
  } catch (error) {
    logFailure('ask the encyclopedia', error);
    return undefined;
  }
}

/** `summaryCache` keeps them. */
const requestShared = loadOnce(requestSummary, { keep: 0 });

export async function fetchSummary(title: string): Promise<SummaryResult> {
  if (!title) return { state: 'nomatch' };
  const known = ownValue(summaryCache.get(), title);
  // A stored summary has no age limit; `t` matters here only for missing articles.
  if (known?.d) return { state: 'ok', data: known.d, cached: true };
  // A miss from 23 hours ago is answered from the cache, one from 25 hours ago is requested again.
  if (known?.none && Date.now() - known.t < MISSING_FOR_MS) return { state: 'nomatch' };
  return requestShared(title);
}

async function requestSummary(title: string): Promise<SummaryResult> {
  // "Acts of Peter" becomes "Acts_of_Peter". A slash is encoded too, so the title stays a single
  // part of the path.
  const path = encodeURIComponent(title.replaceAll(' ', '_'));
  try {
    const address = `${encyclopedia()}/api/rest_v1/page/summary/${path}`;
    const reply = await ask(address, { Accept: 'application/json' });
    // This and the next line return before `remember`; otherwise a busy or failing service would
    // mark the article as missing for a day.
    if (reply.status === 429) return { state: 'limited' };
    if (!reply.ok && reply.status !== 404) return { state: 'offline' };
    // For a 404 this is false and the body is not read; the title is then remembered as missing.
    const data = reply.ok && toSummary(await reply.json(), title);
    // The key is the title asked for, not the one in the reply, which may differ; `fetchSummary`
    // looks it up by the former.
    remember(title, data ? { t: Date.now(), d: data } : { t: Date.now(), none: 1 });
    return data ? { state: 'ok', data, cached: false } : { state: 'nomatch' };
  } catch (error) {
    logFailure('ask the encyclopedia', error);
    return { state: 'offline' };
  }
}

interface PageSummary {
  type?: string;
  title?: string;
  description?: string;
  extract?: string;
  thumbnail?: { source?: string };
  content_urls?: { desktop?: { page?: string } };
}

function toSummary(page: PageSummary | null, asked: string): ArticleSummary | undefined {
  // A disambiguation page or one without an extract counts as no article and is remembered as
  // such.
  if (!page?.extract || page.type === 'disambiguation') return undefined;
  const { title = asked, description = '', extract, thumbnail, content_urls } = page;
  const url = content_urls?.desktop?.page || articleUrl(title);
  return { title, description, extract, thumbnail: thumbnail?.source ?? '', url };
}

function remember(title: string, summary: CachedSummary): void {
  summaryCache.update((all) => {
    // The new entry replaces an older one of the same title before the sort, so a title takes one
    // place. Entries without a time go last.
    const newestFirst = Object.entries({ ...all, [title]: summary }).sort(
      ([, a], [, b]) => (b.t || 0) - (a.t || 0),
    );
    return Object.fromEntries(newestFirst.slice(0, CACHED_AT_MOST));
  });
}

export function articleUrl(title: string): string {
  // Slashes and colons are put back for a readable address: "A: B/C" is encoded as "A%3A_B%2FC"
  // and ends as "A:_B/C".
  const path = encodeURIComponent(title.replaceAll(' ', '_'));
  return `${encyclopedia()}/wiki/${path.replaceAll('%2F', '/').replaceAll('%3A', ':')}`;
}

function encyclopedia(): string {
  return globalThis.quillmeridianHost?.settings.encyclopediaBaseUrl || ENCYCLOPEDIA_URL;
}

function ask(address: string, headers?: Record<string, string>): Promise<Response> {
  return fetch(address, { headers, signal: AbortSignal.timeout(TIMEOUT_MS) });
}
