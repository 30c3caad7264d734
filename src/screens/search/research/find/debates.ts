/*
 * Finds what the debates hold on a query, as two lists that are loaded side by side. The verses
 * come from the curated list, by reference or by topic. The books come from the verse citations
 * when the query is a passage, and from a search of the paragraphs otherwise; both ways end in
 * LibraryBookHits, the shape the library's books have. Excerpts found by their words carry no
 * speaker until withSpeakers adds one.
 */
import type { Printed } from '@contract/printed';
import { groupBy } from '@core/groupBy';
import { asPrinted, sentencesAround } from '@core/printed';
import { tellingWords } from '@core/search/oldWordFamily';
import { capitalize } from '@core/text/capitalize';
import { speakersOf } from '@/shared/debates/citeWords';
import { loadEvolutionIndex } from '@/shared/debates/evolutionData';
import { loadDebatesOn } from '@/shared/debates/ofVerse/debateVerseIndex';
import { matchingStem, stemPattern, wordsLike } from '@/shared/debates/stems';
import { verseDebates } from '@/shared/search/corpusIndex/verseFiles';
import {
  correctDebateQuery,
  findDebateParagraphs,
} from '@/shared/search/paragraphs/debateParagraphs';
import type { ParagraphHit } from '@/shared/search/paragraphs/searchIndex';
import { failedTo } from '@/utils/errorReports';
import { debatePlace } from '../../debatePlace';
import type { LibraryBookHits } from './books';
import { classifyQuery, queryWords } from './query';
import type { ScriptureHits } from './scripture';
import type { LibraryFilters } from './searchLibrary';

export interface DebateHits {
  verses: DebatedVerse[];
  /** The debates themselves, as books whose ids are those of the search index. */
  books: LibraryBookHits[];
}

export interface DebatedVerse {
  verse: string;
  topic: string;
  /** Whether one of the historic debates cites the verse. */
  isCited: boolean;
}

/**
 * Limits the verses taken from the Scripture results; verses that the query itself names are not
 * limited.
 */
const LISTED_VERSES = 15;
/** In letters. */
const NEAR = 40;
/**
 * For each chapter of a debate. The totalShards of the book still counts all paragraphs that were
 * found.
 */
const EXCERPTS = 2;
const EXCERPT_LENGTH = 600;

/** `text` is what the library was searched for. */
export async function debatesForQuery(
  query: string,
  text: string,
  scripture: ScriptureHits | null,
  filters: LibraryFilters,
): Promise<DebateHits> {
  const asked = classifyQuery(query);
  // A passage query that yields no verse gets no books, where the word search would otherwise be
  // the only thing left to try. A category filter leaves the books out too, while the author
  // filter is passed on.
  const isMissing = asked.kind === 'passages' && asked.refs.length === 0;
  const [verses, books] = await Promise.all([
    debatedVerses(query, scripture),
    filters.category || isMissing
      ? []
      : asked.kind === 'passages'
        ? findDebatesOn(asked.refs, filters.author)
        : findDebates(text, filters.author),
  ]);
  return { verses, books };
}

/** The curated debates on a verse that was found, or on a topic that has all words of the query. */
async function debatedVerses(
  query: string,
  scripture: ScriptureHits | null,
): Promise<DebatedVerse[]> {
  const [debates, historic] = await Promise.all([
    verseDebates.load().catch(failedTo('load the verses of the debates', {})),
    loadEvolutionIndex(),
  ]);
  // Without the historic index the set is empty, and no verse is marked as cited.
  const cited = new Set(historic?.verses.map(([verse]) => verse));
  const asked = classifyQuery(query);
  // Cuts the ending so that related forms match: "baptism" becomes "bapti", which is also in
  // "baptized". Shorter words such as "grace" stay whole, as a cut would make them match too much.
  const stems = queryWords(query).map((word) => (word.length >= 6 ? word.slice(0, -2) : word));
  const listed =
    asked.kind === 'passages'
      ? asked.refs
      : (scripture?.items ?? []).slice(0, LISTED_VERSES).map(({ ref }) => ref);
  return Object.entries(debates).flatMap(([verse, { topic, summary }]) => {
    const text = `${topic} ${summary}`.toLowerCase();
    // The check for length matters because every() is true for an empty list: a query without
    // usable words would otherwise name every debate.
    const isNamed =
      asked.kind === 'words' && stems.length > 0 && stems.every((stem) => text.includes(stem));
    if (!isNamed && !listed.includes(verse)) return [];
    return { verse, topic, isCited: cited.has(verse) };
  });
}

async function findDebates(text: string, author: string): Promise<LibraryBookHits[]> {
  if (!text) return [];
  const asked = await correctDebateQuery(text);
  // No limit here, since the hits are narrowed and grouped by debate afterwards; a limit would
  // drop debates before that.
  const found = await findDebateParagraphs(asked, { maxResults: Infinity });
  // An empty author filter keeps everyone, because each string includes the empty one.
  const hits = found.filter((hit) => hit.termCoverage === 1 && hit.author.includes(author));
  const together = hits.filter(({ passage }) => standTogether(asked, passage));
  // Paragraphs with the words close together win. When there are none, all the hits are kept, so
  // this step does not empty the result.
  const best = together.length > 0 ? together : hits;
  return [...groupBy(best, ({ documentId }) => documentId).values()].map((ofDebate) =>
    toBook(ofDebate, asked),
  );
}

/** "The law of God" speaks of God's law, and a long paragraph with both words may not. */
function standTogether(query: string, text: string): boolean {
  // Collects where each word occurs, then looks for a place of the first word that has all the
  // others near it. Words at 10 and 45 are 35 apart and count as near; at 10 and 60 they do not.
  // The others are measured from the first word, not from each other. A word without any place
  // makes the answer false.
  const [firsts = [], ...others] = tellingWords(query).map((word) =>
    [...text.matchAll(wordsLike(stemPattern(matchingStem(word))))].map(({ index }) => index),
  );
  if (others.length === 0) return true;
  const isNear = (at: number) => (other: number) => Math.abs(at - other) <= NEAR;
  return firsts.some((at) => others.every((places) => places.some(isNear(at))));
}

/** Old books cite a verse in many ways: what each side makes of it is known by the verse. */
async function findDebatesOn(refs: string[], author: string): Promise<LibraryBookHits[]> {
  const citations = (await Promise.all(refs.map(loadDebatesOn))).flat();
  // Several of the verses may be cited in the same debate; grouping by its id makes one book of
  // them.
  return [...groupBy(citations, ({ debateId }) => debateId)].flatMap(([id, [first, ...others]]) => {
    const sides = [first, ...others]
      .flatMap((it) => it?.sides ?? [])
      .filter(({ name, printed }) => printed && name.includes(author));
    if (!first || sides.length === 0) return [];
    // A side without a session index is counted to session 0. The sessions are sorted by index
    // further down, as the citations may come in another order.
    const bySession = [...groupBy(sides, ({ sessionIndex = 0 }) => sessionIndex)];
    return {
      bookId: `debate-${id}`,
      bookTitle: first.debateTitle,
      bookYear: first.debateDate,
      bookCategory: 'Debates',
      totalShards: sides.length,
      articles: bySession
        .sort(([a], [b]) => a - b)
        .map(([chapterIndex, said]) => ({
          chapterIndex,
          chapterTitle: said[0]?.session ?? '',
          shards: said.map(({ printed = '', name, wordsBy }) => ({
            text: printed,
            author: wordsBy ? capitalize(wordsBy) : name,
          })),
        })),
    };
  });
}

function toBook(hits: ParagraphHit[], query: string): LibraryBookHits {
  const [{ documentId = '', documentTitle = '', author, year } = {}] = hits;
  const articles = [...groupBy(hits, ({ chapter }) => chapter ?? '')].map(
    ([chapter, ofChapter], at) => {
      // Takes the first two hits as found, then puts them in reading order: paragraphs 9, 2 and 5
      // give 2 and 9. The slice is a copy, so sorting leaves the grouped hits as they were.
      const shards = ofChapter
        .slice(0, EXCERPTS)
        .sort((a, b) => a.paragraph - b.paragraph)
        .map(({ passage }) => ({ text: excerptOf(passage, query) }));
      // The empty chapterAuthor says that the speaker is not known yet. Were it undefined,
      // byWriter would credit the excerpt to the author of the whole debate.
      return { chapterIndex: at, chapterTitle: chapter, chapterAuthor: '', shards };
    },
  );
  return {
    bookId: documentId,
    bookTitle: documentTitle,
    bookAuthor: author,
    bookYear: year,
    bookCategory: 'Debates',
    totalShards: hits.length,
    articles,
  };
}

/** A debate that was found by its words, with who speaks in each excerpt. */
export async function withSpeakers(book: LibraryBookHits): Promise<LibraryBookHits> {
  const { debateId } = debatePlace(book.bookId, '') ?? {};
  const shards = book.articles.flatMap((article) => article.shards);
  // Excerpts found by verse come with their authors, so such a book is returned as it is.
  if (!debateId || shards.every(({ author }) => author !== undefined)) return book;
  const texts = shards.map(({ text }) => asPrinted(text));
  const speakers = await speakersOf(debateId, texts).catch(failedTo('find who speaks', []));
  const sign = (shard: (typeof shards)[number]) => {
    // The speakers are in the order of the flattened shards. The lookup goes by object identity,
    // so sign has to get the very objects of that list and not copies.
    return { ...shard, author: speakers[shards.indexOf(shard)] };
  };
  const articles = book.articles.map((it) => ({ ...it, shards: it.shards.map(sign) }));
  return { ...book, articles };
}

/** The sentences around the first of the query's words. */
function excerptOf(passage: string, query: string): Printed {
  // A word that does not occur gives -1 and is dropped: places 120, -1 and 45 make 45 the start.
  // The passage's length stands in when no word is found, as the minimum of nothing would be
  // Infinity.
  const places = tellingWords(query).map((word) =>
    passage.search(wordsLike(stemPattern(matchingStem(word)))),
  );
  const first = Math.min(...places.filter((place) => place >= 0), passage.length);
  return sentencesAround(asPrinted(passage), first, first, EXCERPT_LENGTH);
}
