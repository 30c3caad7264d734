/*
 * Turns a typed query into Bible verses, either by the places it names or by what its words may
 * mean. The synchronous searches read indexes already in memory, while the async one first loads
 * those indexes and tries Greek and Hebrew, then hands the query on. A query without usable places
 * is read as a question, spelled in several ways, ranked, narrowed by testament, subject and
 * quotation marks, and then turned into hits. Inside, verses are running numbers; they become
 * book, chapter and verse again when their text is fetched. Notes on how the query was read travel
 * as extra properties on the result array.
 */
import type {
  BibleSearchOptions,
  BibleSearchResult,
  BibleSearchResults,
} from '@contract/bibleSearch';
import { findBook, getBookById, type Testament } from '@core/bible/books';
import { findBestChapters } from '@core/search/bestChapters';
import { type BestVerse, findBestVerses } from '@core/search/bestVerses';
import { CONCEPTS, conceptOf } from '@core/search/concepts';
import { hasGreekOrHebrew, isStrongsNumber } from '@core/search/lemmas';
import { hasPhrase, quotedPhrases, wordFinder } from '@core/search/phrases';
import { parseQueryReferences, type QueryReference } from '@core/search/queryReferences';
import type { About } from '@core/search/readAbout';
import { searchWords } from '@core/search/searchWords';
import type { Speaker } from '@core/search/speakers';
import { spellNumbers } from '@core/search/spellNumbers';
import { wordFamily } from '@core/search/wordFamily';
import { versesWithFamily, type WordIndex } from '@core/search/wordIndex';
import {
  ensureTranslation,
  hasTranslation,
  initialize,
  isReady,
  otherWordIndexes,
  verseNumbers,
  versesOf,
  wordIndexOf,
} from './bibleIndex';
import { lemmaSearch } from './lemmaSearch';
import { readQuestion } from './readQuestion';
import { subjects } from './subjects';
import { verseHits } from './verseHits';

const SHORTEST_QUERY = 2;
const LIMIT = 100;
const MOST_COUNTED = 10;

export function resolveReferenceToVerses(
  { bookName, chapter, verses }: Pick<QueryReference, 'bookName' | 'chapter' | 'verses'>,
  translation?: string,
  testament?: Testament,
): BibleSearchResult[] {
  const bookId = findBook(bookName)?.id ?? 0;
  // `end` is the number after the chapter's last verse, so `end - first` is the verse count. An
  // empty range leaves no verse, not even those asked for by number.
  const { first, end } = verseNumbers().chapterRange(bookId, chapter);
  const all = Array.from({ length: end - first }, (_, at) => at + 1);
  const kind = { score: 1000, matchType: 'reference' } as const;
  return (verses.length > 0 ? verses : all)
    .filter((verse) => verse <= all.length)
    .flatMap((verse) => verseHits({ bookId, chapter, verse }, { translation, testament }, kind));
}

/** The verses that have the query's words, or other forms of them, and nothing else. */
export function search(
  query: string,
  options: BibleSearchOptions & { useStemming?: boolean } = {},
): BibleSearchResults {
  const { limit, useStemming, testament } = options;
  if (!isReady()) console.warn('[BibleSearch] search() called before initialize()');
  // Loading is started but not awaited: this call answers from the index that `wordIndexOf` can
  // give now, and a later one may have the translation.
  if (!hasTranslation(options.translation)) void ensureTranslation(options.translation);
  const searched = wordIndexOf(options.translation);
  if (!searched || query.length < SHORTEST_QUERY) return [];

  const { translation, index } = searched;
  const { found, expansion } = searchWords(index, query, {
    limit: limit || LIMIT,
    useStemming,
    isWanted: versesOf(testament),
  });
  const hits = found.flatMap(({ verse, score }) => {
    const kind = { score, matchType: 'concordance' } as const;
    return verseHits(verseNumbers().placeOf(verse), { translation }, kind);
  });
  // The expansion is a property of the array itself. A `slice`, `filter` or spread of the result
  // makes a new array without it.
  return expansion ? Object.assign(hits, { expansion }) : hits;
}

/** Verses for whatever was typed: the places that it names, or else what its words may mean. */
export function smartSearch(query: string, options: BibleSearchOptions = {}): BibleSearchResults {
  // A digit makes even a single character long enough, so "7" goes on and "a" does not.
  const isTooShort = query.trim().length < SHORTEST_QUERY && !/\d/.test(query);
  if (!isReady() || isTooShort) return [];
  const places = parseQueryReferences(query);
  const named = places.flatMap((ref) =>
    resolveReferenceToVerses(ref, options.translation, options.testament),
  );
  const limit = options.limit || LIMIT;
  // This also takes in places that gave no verse, such as a chapter that does not exist or a book
  // outside the testament.
  if (named.length === 0) return findMeant(query, options);
  // At most ten of these hits go before the named verses, so a wrong guess about the number cannot
  // push the chapter out of the default hundred. Where a verse is in both lists, the first one
  // stays.
  const counted = places.some((place) => mayCount(place, query, options.translation))
    ? findMeant(query, { ...options, limit: MOST_COUNTED })
    : [];
  return withoutRepeats([...counted, ...named]).slice(0, limit);
}

/** "Exodus 10 commandments": the chapter has none, so that the number may be theirs. */
function mayCount(place: QueryReference, query: string, version?: string): boolean {
  // Takes the word right after the reference if it looks like a plural: for "Exodus 10
  // commandments" the rest is " commandments", which matches. "John 3 love" gives nothing, and the
  // number stays a chapter.
  const [, things] = /^\s([a-z]{3,}(?:s|men))\b/i.exec(query.slice(place.endIdx)) ?? [];
  const text = wordIndexOf(version)?.index;
  const bookId = findBook(place.bookName)?.id;
  if (!things || !text || !bookId || place.verses.length > 0) return false;
  const { first, end } = verseNumbers().chapterRange(bookId, place.chapter);
  const verses = versesWithFamily(text, wordFamily(things.toLowerCase()));
  // The word has to stand somewhere in the text but nowhere in the chapter. Were it in the
  // chapter, the reference would explain the query well enough.
  return verses.length > 0 && !verses.some((verse) => first <= verse && verse < end);
}

/** As `smartSearch`, with Greek and Hebrew words. Waits for the indexes. */
export async function smartSearchAsync(
  query: string,
  options: BibleSearchOptions = {},
): Promise<BibleSearchResults> {
  const asked = query.trim();
  if (!asked) return [];
  // `smartSearch` cannot wait and returns nothing before the index is ready, so all that it reads
  // is asked for here first.
  await Promise.all([initialize(), subjects.find()]);
  await ensureTranslation(options.translation);

  // A number is answered by the lemma search even when that finds nothing, whereas Greek or Hebrew
  // letters without a result go on to the ordinary search.
  if (isStrongsNumber(asked)) return lemmaSearch(asked, options);
  const ofLemma = hasGreekOrHebrew(asked) ? await lemmaSearch(asked, options) : [];
  return ofLemma.length > 0 ? ofLemma : smartSearch(asked, options);
}

/**
 * Gathers candidates for each spelling, orders them, filters them, cuts them to the limit and only
 * then fetches their text. The filters must come before the cut, or unwanted verses would use up
 * the limit.
 */
function findMeant(query: string, options: BibleSearchOptions): BibleSearchResults {
  const searched = wordIndexOf(options.translation);
  if (!searched) return [];
  const { translation, index: text } = searched;
  const { about, question, corrections, otherNames } = readQuestion(query, searched);
  const isWritten = (phrase: string) => hasPhrase(text, phrase);
  const bible = {
    text,
    others: otherWordIndexes(translation),
    subjects: subjects.loaded(),
    isSubject: about !== undefined,
  };
  const findAll = (phrases: readonly string[]) =>
    phrases.flatMap((phrase) => findBestVerses(phrase, bible));

  const spelled = spellNumbers(question, isWritten);
  const olderWords = olderWordsFor(question, text);
  const found = findAll(olderWords ?? spelled);
  // Hits for the other names lose their match mark, so they sort behind verses that have the
  // phrase as it was asked.
  if (otherNames) found.push(...withoutMatch(findAll(spellNumbers(otherNames.text, isWritten))));
  // Each search brings a ranked list of its own, and the joined lists need one order before the
  // cut.
  if (otherNames || spelled.length > 1) found.sort(byPhraseAndScore);

  const isWanted = versesOf(options.testament) ?? (() => true);
  const inTestament = found.filter(({ verse }) => isWanted(verse));
  const wanted = about ? inChapters(inTestament, about) : inTestament;
  const exact = withQuotedPhrases(wanted, spelled, text);
  // When no verse has the quoted words, the other hits are shown instead and `lacksPhrase` below
  // says so.
  const best = (exact.length > 0 ? exact : wanted).slice(0, options.limit || LIMIT);
  // Where several phrases say it, no verse has them all.
  const isOnePhrase = !olderWords || olderWords.length === 1;
  const hits = (isOnePhrase ? best : withoutMatch(best)).flatMap((it) => toHit(it, translation));

  // Narrowing to a subject alone is not reported as a changed search; a corrected spelling is.
  const asAsked = about && corrections.length === 0 ? query : question;
  const searchedFor = olderWords?.length === 1 ? olderWords.join() : asAsked;
  // The notes are added last because `withoutRepeats` returns a new array. A condition that is
  // false spreads to nothing, so its property is absent rather than false.
  return Object.assign(withoutRepeats(hits), {
    ...(searchedFor !== query && { searched: searchedFor }),
    ...(corrections.length > 0 && { corrections }),
    ...(otherNames && { namesakes: otherNames.namesakes }),
    ...(olderWords && {
      expansion: { kind: 'lexical', term: question, phrases: olderWords } as const,
    }),
    ...(about && { areOnSubject: true }),
    ...(quotedPhrases(question).length > 0 && exact.length === 0 && { lacksPhrase: true }),
  });
}

/** What the Bible says for a word of our time that it does not have. */
function olderWordsFor(question: string, text: WordIndex): string[] | undefined {
  const words = conceptOf(CONCEPTS.lexical, question) ?? [];
  // This depends on the translation: if it has the word in any form, the question is searched as
  // it stands.
  const isNeeded = words.length > 0 && versesWithFamily(text, wordFamily(question)).length === 0;
  return isNeeded ? words : undefined;
}

/** That they have a word of the question is not all that was asked. */
const withoutMatch = (found: BestVerse[]) => found.map((it) => ({ ...it, has: undefined }));

/** The verses that have all phrases in quotation marks of the question, in one of its spellings. */
function withQuotedPhrases(
  found: BestVerse[],
  spellings: readonly string[],
  text: WordIndex,
): BestVerse[] {
  if (!spellings.some((question) => quotedPhrases(question).length > 0)) return found;
  // The finders are built once per phrase, before the filter goes over the verses. The phrases
  // must all come from the same spelling.
  const quoted = spellings.map((question) =>
    quotedPhrases(question).map((phrase) => wordFinder(text, phrase)),
  );
  return found
    .filter(({ verse }) =>
      quoted.some((phrases) => phrases.every((find) => find(verse) === 'phrase')),
    )
    .map((each) => ({ ...each, has: 'phrase' }));
}

/** The best of each chapter first. A speaker's other words on the subject follow. */
function inChapters(found: BestVerse[], { speaker }: About): BestVerse[] {
  // If the speaker has none of the verses, the chapters are chosen from everything that was found.
  const said = speaker ? found.filter((each) => isSaidBy(speaker, each)) : [];
  const chapters = findBestChapters(said.length > 0 ? said : found, verseNumbers());
  return withoutMatch([...new Set([...chapters, ...said])]);
}

/**
 * One verse of the passage is enough. For Jesus the verse must also be marked as his words, so
 * nothing counts as his until the subjects are loaded.
 */
function isSaidBy(speaker: Speaker, { verse, last = verse }: BestVerse): boolean {
  for (let at = verse; at <= last; at++) {
    const { bookId, ...place } = verseNumbers().placeOf(at);
    const isHis = speaker.hasWritten({ book: getBookById(bookId)?.name ?? '', ...place });
    if (isHis && (!speaker.isJesus || subjects.loaded()?.isOfJesus(at))) return true;
  }
  return false;
}

/**
 * A phrase match with score 0.2 comes before another hit with 0.9, since scores are compared only
 * between equals.
 */
const byPhraseAndScore = (a: BestVerse, b: BestVerse) =>
  Number(b.has === 'phrase') - Number(a.has === 'phrase') || b.score - a.score;

function toHit(found: BestVerse, translation: string): BibleSearchResult[] {
  const { verse, score, has, line, last = verse, answer = verse } = found;
  const place = verseNumbers().placeOf(verse);
  // A score of 0.5 becomes 300, on a scale where a named verse has 1000.
  const [hit] = verseHits(place, { translation }, { score: Math.round(600 * score), has });
  if (!hit) return [];
  // What a verse says itself needs no name.
  if (line === undefined || has) return [{ ...hit, matchType: 'concordance' }];

  const end = verseNumbers().placeOf(last);
  // A passage within one chapter reads "Genesis 1:3-5"; one that runs into the next reads "Genesis
  // 1:31-2:3".
  const lastVerse = end.chapter === place.chapter ? end.verse : `${end.chapter}:${end.verse}`;
  const passage = last > verse ? `${hit.reference}-${lastVerse}` : undefined;
  const matchedTopic = subjects.loaded()?.titles.textAt(line);
  const [answering] =
    answer > verse ? verseHits(verseNumbers().placeOf(answer), { translation }, { score }) : [];
  return [{ ...hit, matchType: 'topical', matchedTopic, passage, answer: answering }];
}

/** Of the passages that one verse answers, the best stays. */
function withoutRepeats(hits: BibleSearchResult[]): BibleSearchResult[] {
  // The two sets are kept apart: a verse that answers an earlier passage may still be a hit of its
  // own. The first of equals stays, so the hits must come in ranked order.
  const places = new Set<string>();
  const answers = new Set<string>();
  return hits.filter(({ reference, answer }) => {
    if (places.has(reference) || (answer && answers.has(answer.reference))) return false;
    places.add(reference);
    if (answer) answers.add(answer.reference);
    return true;
  });
}
