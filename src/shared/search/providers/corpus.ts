/** The topics and debates of verses, and the library's books by their words and verses. */
import type { ScreenTarget } from '@contract/navigation';
import { plural } from '@core/text/plural';
import { bookIdForSlug } from '@/shared/library/catalog';
import { libraryTags } from '@/shared/library/libraryTags';
import { booksForVerse } from '@/shared/library/libraryVerseIndex';
import { tryTo } from '@/utils/errorReports';
import { asVerseReference } from '../asVerseReference';
import { corpusIndex } from '../corpusIndex/corpusIndex';
import { booksForQuery } from '../corpusIndex/corpusTermIndex';
import { openTarget } from './openTarget';
import type { SearchProvider, SearchResult } from './registry';

/**
 * Counts trimmed characters, while the untrimmed query is what gets passed on to the index.
 */
const SHORTEST_TOPIC = 2;
const MOST_TOPICS = 10;

/**
 * Both kinds share one result type; kind tells a topic from a theme of the debates, and refs holds
 * the verses behind it.
 */
type TopicResult = SearchResult & { kind: 'topic' | 'theme'; refs: string[] };

export const topicProvider: SearchProvider<TopicResult> = {
  id: 'topics',
  name: 'Topics & Themes',
  icon: 'topic',
  color: '#4B0082',
  priority: 75,
  search: searchTopics,
};

async function searchTopics(query: string): Promise<TopicResult[]> {
  if (query.trim().length < SHORTEST_TOPIC) return [];
  try {
    // The two searches run side by side but succeed or fail together: if either rejects, the catch
    // below drops the results of both.
    const [topics, themes] = await Promise.all([
      corpusIndex.searchTopics(query, MOST_TOPICS),
      corpusIndex.searchDebateTopics(query, MOST_TOPICS),
    ]);
    // Topics get 85 and themes 80, so topics come first once the registry sorts. A theme shows its
    // summary and falls back to the verse count; a topic shows the count at once.
    return [
      ...topics.map(({ topic, refs }) => {
        const snippet = plural(refs.length, 'verse');
        return { _relevance: 85, title: topic, snippet, kind: 'topic' as const, refs };
      }),
      ...themes.map(({ topic, summary, refs }) => {
        const snippet = summary || plural(refs.length, 'verse');
        return { _relevance: 80, title: topic, snippet, kind: 'theme' as const, refs };
      }),
    ];
  } catch (error) {
    console.error('[searchProviders] topics error:', error);
    return [];
  }
}

const SHORTEST_QUERY = 3;
const MOST_BOOKS = 12;
const MOST_CITING_BOOKS = 40;
const PASSAGES_OF_BOOK = 3;
const SHOWN_TERMS = 4;
const NAMED_TAG_BONUS = 25;
const MOST_TAG_BONUS = 12;

type PassageResult = SearchResult & { reference: string; bookId: string; _nav: ScreenTarget };

export const passageProvider: SearchProvider<PassageResult> = {
  id: 'corpus',
  name: 'Library Passages',
  icon: 'library',
  color: '#2E7D32',
  priority: 85,
  search: searchPassages,
  onOpen: openTarget,
};

/**
 * Decides between two quite different searches. A query that reads as a verse reference, such as
 * "jn 3:16", looks for passages citing that verse; anything else looks for books that use the
 * words. Both yield the same result type, so opening works alike.
 */
async function searchPassages(query: string): Promise<PassageResult[]> {
  if (query.trim().length < SHORTEST_QUERY) return [];
  const reference = asVerseReference(query);
  try {
    // The await matters: without it a rejection would leave the function past the catch below.
    return await (reference ? passagesCiting(reference) : booksTreating(query));
  } catch (error) {
    console.error(`[searchProviders] ${reference ? 'corpus' : 'term index'} error:`, error);
    return [];
  }
}

async function booksTreating(query: string): Promise<PassageResult[]> {
  // Tags only improve the ranking, so if they can't be read the search goes on as if there were
  // none.
  const tagsOf = tryTo("read the library's tags", libraryTags.getAll) ?? {};
  // Splits at everything but the letters a to z and the apostrophe, then normalizes the words as
  // the tags are normalized below, so that tagBonus can compare them by plain equality.
  const words = query
    .toLowerCase()
    .split(/[^a-z']+/)
    .filter(Boolean)
    .map(libraryTags.normalizeTag);
  const books = await booksForQuery(query, MOST_BOOKS);
  return books.map(({ bookId, bookTitle, coverage, occurrences, matchedTerms }) => {
    // The term index and the tags may name a book differently, so the id is translated first and
    // used as it stands where no translation exists.
    const tags = (tagsOf[bookIdForSlug(bookId) ?? bookId] ?? []).map(({ tag }) =>
      libraryTags.normalizeTag(tag),
    );
    const terms = matchedTerms.slice(0, SHOWN_TERMS).join(', ');
    // The count is joined to an unusual noun so that five tags read "5 of your tags".
    const tagNote = tags.length > 0 ? ` · ${plural(tags.length, 'of your tag')}` : '';
    // Coverage adds up to 30 points to a base of 70 if it runs from 0 to 1: half coverage gives
    // 85, full coverage 100. The tag bonus comes on top, so a tagged book can pass 100.
    return {
      _relevance: Math.round(70 + 30 * coverage) + tagBonus(tags, words),
      title: bookTitle,
      snippet: `${occurrences.toLocaleString()} occurrences · ${terms}${tagNote}`,
      reference: 'in this book',
      bookId,
      _nav: { module: 'LIBRARY', data: { openBookId: bookId, searchTerm: query } },
    };
  });
}

/**
 * A tag that equals a word of the query earns the full 25. Otherwise the number of tags counts:
 * one gives 5, five give 9, and from eight on it stays at 12.
 */
function tagBonus(tags: string[], words: string[]): number {
  if (tags.length === 0) return 0;
  if (words.some((word) => tags.includes(word))) return NAMED_TAG_BONUS;
  return Math.min(MOST_TAG_BONUS, 4 + tags.length);
}

/**
 * Yields up to three results for a book, one for each passage, so the same title can appear
 * several times with different places to open.
 */
async function passagesCiting(reference: string): Promise<PassageResult[]> {
  const books = await booksForVerse(reference, MOST_CITING_BOOKS);
  return books.flatMap(({ bookId, bookTitle, count, passages }) =>
    passages.slice(0, PASSAGES_OF_BOOK).map((passage) => {
      const { explicit, snippet, sectionTitle, sectionIdx, paraIdx } = passage;
      const place = { openBookId: bookId, sectionIdx, paraIdx, reference };
      // An explicit citation ranks at 120, others at 95. The count is the book's own figure and
      // may exceed the passages shown. A quote is sent along only where there is a snippet, since
      // a section title is not text of the passage.
      return {
        _relevance: explicit ? 120 : 95,
        title: bookTitle,
        snippet: snippet || sectionTitle || '',
        reference,
        bookId,
        citations: count,
        _nav: { module: 'LIBRARY', data: snippet ? { ...place, quote: snippet } : place },
      };
    }),
  );
}
