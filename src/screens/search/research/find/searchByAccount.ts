/*
 * Sends a library search to the account's service and reshapes the reply into the same book hits
 * that a local search gives. The request goes out with the session token where there is one, and
 * without it otherwise. The flat list of sections that comes back is filtered, grouped by book and
 * cut to a few sections each, with the HTML of each blurb turned into plain text. A refused
 * request throws, which lets `searchBooks` turn to its next source.
 */
import type { AccountSearchReply } from '@contract/searchService';
import { groupBy } from '@core/groupBy';
import { oneLine } from '@core/text/oneLine';
import { askBackEnd } from '@/store/account/askBackEnd';
import { backendBaseUrl } from '@/store/account/backendBaseUrl';
import { sessionToken } from '@/store/account/session';
import { failedTo } from '@/utils/errorReports';
import type { LibraryBookHits } from './books';
import type { LibrarySearch } from './searchLibrary';

const LIMIT = 60;
const SECTIONS_OF_BOOK = 3;

/** Searches the library on the account's service, for a page that has no index of its own. */
export async function searchByAccount(
  query: string,
  { author, category, isPhrase, signal }: LibrarySearch,
): Promise<LibraryBookHits[]> {
  // Quotation marks around the query ask for a phrase even when `isPhrase` is false. They are then
  // taken off, since the mode already says it.
  const mode = isPhrase || /^".+"$/s.test(query) ? 'phrase' : 'word';
  const { results } = await accountLibrarySearch(query.replace(/^"|"$/g, ''), mode, signal);
  // The request carries neither filter, so both are applied to the results that came back, at most
  // as many as the limit asks for. The author has to match in full.
  const wanted = results.filter(
    (result) =>
      (!author || result.author === author) && (!category || result.category === category),
  );
  return [...groupBy(wanted, ({ bookId }) => bookId)].map(([bookId, ofBook]) => {
    // The first result of a group speaks for the whole book; the defaults satisfy the type checker
    // where a group could be empty.
    const [{ title = '', author, year, category } = {}] = ofBook;
    const articles = ofBook.slice(0, SECTIONS_OF_BOOK).map((result) => {
      const { sectionIdx, sectionTitle, sectionAuthor, blurb } = result;
      return {
        chapterIndex: sectionIdx,
        chapterAuthor: sectionAuthor,
        chapterTitle: sectionTitle || `Section ${sectionIdx + 1}`,
        shards: [{ text: textOfHtml(blurb) }],
      };
    });
    // `totalShards` counts the sections kept here, so it is 3 for a book with ten results.
    return {
      bookId: String(bookId),
      bookTitle: title,
      bookAuthor: author,
      bookYear: year,
      bookCategory: category,
      totalShards: articles.length,
      articles,
    };
  });
}

export async function accountLibrarySearch(
  text: string,
  mode: 'word' | 'phrase',
  signal?: AbortSignal,
): Promise<AccountSearchReply> {
  // A sign-in that cannot be read counts as none, and the search still goes out, without the
  // header.
  const token = await sessionToken().catch(failedTo('read the sign-in', null));
  const path = `/search?limit=${LIMIT}&mode=${mode}&q=${encodeURIComponent(text)}`;
  const headers = token ? { Authorization: `Bearer ${token}` } : undefined;
  const reply = await askBackEnd(await backendBaseUrl(), path, { headers, signal });
  if (!reply.ok) throw new Error(`search ${reply.status}`);
  return reply.json();
}

/** Read in a document of its own, where nothing runs or loads. */
function textOfHtml(html: string): string {
  const { body } = new DOMParser().parseFromString(html ?? '', 'text/html');
  // Entities are decoded once: a blurb with `&amp;lt;` gives the text `&lt;`, not an opening
  // bracket.
  return oneLine(body.textContent ?? '');
}
