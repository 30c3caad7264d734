/**
 * Finds the passages that answer a question. The full-text index proposes those that have any of its
 * words, or those of its verses, and the verse index those that cite its verses, or what the Bible says
 * on its subject; then each is judged by how much of the question it speaks of.
 */
import type { QueryReference } from '@core/search/queryReferences';
import { wordFamily } from '@core/search/wordFamily';
import { Refused } from '../account/fields';
import { followBestVerses } from '../content/followBestVerses';
import { followBible } from '../content/followBible';
import { followLibraryWords } from '../content/followLibraryWords';
import { excerptOf } from './excerpt';
import {
  bestOfEach,
  type Candidate,
  createFilter,
  createJudge,
  type FoundPassage,
  type WantedPassages,
} from './judgePassages';
import {
  allOf,
  anyOf,
  byAuthor,
  inPassage,
  inText,
  quote,
  quotePhrase,
  quotePlain,
} from './matchExpressions';
import { orderAnswers } from './orderAnswers';
import { followPassages, type PassageRow, type Passages } from './passages';
import { queryWordsOf, splitWords } from './queryWords';
import { type LibraryQuery, readQuery } from './readQuery';
import { readStory } from './readStory';
import { weighWords } from './scorePassage';
import { ON_CHAPTER, subjectScore, verseScore } from './scoreSource';
import { createProperNames, createSpeakingNames } from './speakingNames';
import { followVerseIndex, readOnChapter, readPlace, type VersePlace } from './versePassages';
import {
  searchAsTyped,
  searchQuotations,
  searchWords,
  searchWriter,
  type WordSearch,
} from './wordSearches';

interface LibrarySearchRequest extends WantedPassages {
  query: string;
  limit: number;
}

/** The rest of a longer question is not read. */
const LONGEST_QUERY = 2000;
const PROPOSED = 300;
/** Where only some books are asked, which may have few of them. */
const PROPOSED_OF_SOME = 1500;
/** For each passage that is asked for: many fall away, since one book gives only a few. */
const PROPOSED_FOR_EACH = 5;
const MOST_QUOTED = 50;
/** So many running words are taken from a verse, and not met by chance. */
const WORDS_OF_VERSE = 5;
const MOST_VERSES_QUOTED = 3;
/** The share of a verse's words in what speaks of it. */
const SPEAKS_OF_VERSE = 0.2;
const MOST_ON_SUBJECT = 150;

export type LibrarySearch = ReturnType<typeof openLibrarySearch>;

export function openLibrarySearch(contentFolder: string) {
  const placesOf = followVerseIndex(contentFolder);
  const { correct, spellingsOfName } = followLibraryWords(contentFolder);
  const follow = followPassages(contentFolder, spellingsOfName);
  const findBestVerses = followBestVerses(contentFolder);
  const { readVerse } = followBible(contentFolder);

  function connect(): Passages {
    try {
      return follow();
    } catch (error) {
      console.warn('[search-service]', (error as Error).message);
      throw new Refused(503, 'The library is not built yet.');
    }
  }

  const correctQuery = (query: string) => correct(query.slice(0, LONGEST_QUERY));
  const read = (query: string) => readQuery(query.slice(0, LONGEST_QUERY), correct);

  function search(request: LibrarySearchRequest): FoundPassage[] {
    const passages = connect();
    const asked = read(request.query);
    const asTyped = searchAsTyped(passages, asked, request.books);
    const subject = asked.references.length > 0 ? undefined : readSubject(asked);
    const explaining = new Set(asked.references.flatMap(passages.sectionsOn));

    const proposed = [
      ...onVerses(passages, asked.references, explaining),
      ...onSubject(passages, subject?.places ?? []),
      ...withWords(passages, asked, request, asTyped),
    ];
    const found = bestOfEach(proposed)
      .filter(createFilter(passages, asked, request))
      .flatMap(createJudge(passages, asked, asTyped, spellingsOfName))
      .sort((a, b) => b.score - a.score || a.id - b.id);
    const speaking = subject ? found.filter(subject.isMeant) : found;
    const answers = speaking.length > 0 ? speaking : found;
    return orderAnswers(answers, asked, explaining).slice(0, request.limit);
  }

  function onVerses(
    passages: Passages,
    references: QueryReference[],
    explaining: ReadonlySet<number>,
  ): Candidate[] {
    const citing = placesOf(references).flatMap((place) =>
      readPlace(passages, place).map((passage) => ({
        passage,
        sourceScore: verseScore(place, passage, explaining.has(passage.sectionId)),
      })),
    );
    const onChapters = references.flatMap((reference) => readOnChapter(passages, reference));
    return [...citing, ...onChapters.map((passage) => ({ passage, sourceScore: ON_CHAPTER }))];
  }

  function withWords(
    passages: Passages,
    asked: LibraryQuery,
    { limit, author = '', books, isWanted }: LibrarySearchRequest,
    asTyped: WordSearch | undefined,
  ): Candidate[] {
    const usual = Math.max(isWanted ? PROPOSED_OF_SOME : PROPOSED, PROPOSED_FOR_EACH * limit);
    return [
      searchWords(passages, asked, author),
      searchWriter(passages, asked),
      asTyped,
      searchQuotations(asked.references.flatMap(phrasesOf)),
    ]
      .filter((search) => search !== undefined)
      .flatMap(({ expression, score, rankScore, most = usual }) => {
        const ranked = passages.rank(expression, most, books);
        const best = ranked[0]?.rank ?? -1;
        return ranked.map(({ id, rank }) => ({
          passage: passages.read(id),
          sourceScore: score + (rankScore * rank) / best,
        }));
      });
  }

  /** Whoever speaks of a verse may quote it without its number. */
  function phrasesOf(reference: QueryReference): string[] {
    const words = splitWords(versesOf(reference));
    return words
      .map((_, at) => words.slice(at, at + WORDS_OF_VERSE))
      .filter(({ length }) => length === WORDS_OF_VERSE)
      .map((phrase) => phrase.join(' '));
  }

  const versesOf = ({ bookName, chapter, verses }: QueryReference): string =>
    verses
      .slice(0, MOST_VERSES_QUOTED)
      .map((verse) => readVerse(bookName, chapter, verse))
      .join(' ');

  /** Where the Bible speaks of what was asked. */
  const versesOn = (asked: LibraryQuery) => findBestVerses(subjectOf(asked).join(' '));

  /** Where books cite what the Bible says on a subject, even if it isn't asked. */
  function readSubject(asked: LibraryQuery) {
    const { ofBible } = asked;
    const places = placesOf(versesOn(asked), Number.POSITIVE_INFINITY);
    const sections = new Set(places.map(({ slug, section }) => `${slug} ${section}`));
    const families = new Set(ofBible.map(wordFamily));
    return {
      places: places.slice(0, MOST_ON_SUBJECT),
      /** The divorce of Henry VIII is no answer to "Is divorce a sin?" */
      isMeant: ({ slug, fileIndex, sectionTitle }: PassageRow) =>
        ofBible.length === 0 ||
        places.length === 0 ||
        sections.has(`${slug} ${fileIndex}`) ||
        splitWords(sectionTitle).some((word) => families.has(wordFamily(word))),
    };
  }

  /** How many passages have all its words, and speak of its verses. */
  function countAll(query: string, author = '', books?: string[]): number {
    const passages = connect();
    const { references, words, phrases } = read(query);
    const inForms = words.map(passages.inAnyForm);
    const asked = [...phrases.map(quotePhrase), ...inForms, ...byAuthor(author)];
    if (references.length === 0 && words.length > 0) asked.push(inPassage(anyOf(inForms)));
    const expression = allOf(asked);
    if (references.length === 0) return expression ? passages.countOf(expression, books) : 0;
    const ids = idsOn(references, books);
    if (!expression) return ids.size;
    return passages.idsOf(expression).filter((id) => ids.has(id)).length;
  }

  /** All passages that cite or explain the verses. */
  function idsOn(references: QueryReference[], books?: string[]): Set<number> {
    const passages = connect();
    const places = placesOf(references, Number.POSITIVE_INFINITY);
    const found = [
      ...places.flatMap((place) => readPlace(passages, place)),
      ...references.flatMap((reference) => readOnChapter(passages, reference)),
    ];
    const wanted = books ? found.filter(({ slug }) => books.includes(slug)) : found;
    return new Set(wanted.map(({ id }) => id));
  }

  const explains = ({ sectionId }: PassageRow, references: QueryReference[]): boolean =>
    references.flatMap(connect().sectionsOn).includes(sectionId);

  /** Of what was found, what may answer by itself: by the man who is asked for, and on the passage. */
  function fitting(query: string, found: FoundPassage[]): FoundPassage[] {
    const { references, writer } = read(query);
    const byWriter = found.filter(({ author }) => writer?.isAsked(author));
    const wanted = byWriter.length > 0 ? byWriter : found;
    const ids = idsOn(references);
    const onPassage = wanted.filter(({ id }) => ids.has(id));
    const notes = onPassage.filter((passage) => explains(passage, references));
    if (byWriter.length > 0 && notes.length > 0) return notes;
    return references.some(({ verses }) => verses.length === 0) ? onPassage : wanted;
  }

  /** The sentences of a passage that say most of the question. */
  function excerpt(passage: PassageRow, query: string, longest: number): string {
    const asked = read(query);
    const { references } = asked;
    const subject = subjectOf(asked);
    const ofVerse =
      subject.length > 0 ? [] : queryWordsOf(references.map(versesOf).join(' ')).words;
    const weighed = weighWords([...subject, ...ofVerse], connect().weightOf, spellingsOfName);
    // A commentary need not repeat the words of its verse. Who only cites it may speak of something else.
    const ofCitation = explains(passage, references) ? 0 : SPEAKS_OF_VERSE;
    const leastShare = ofVerse.length > 0 ? ofCitation : undefined;
    return excerptOf(passage, weighed, { longest, previous: readPrevious(passage), leastShare });
  }

  /** A heading may stand between a text and what announces it: "He issued this order:" */
  function readPrevious({ id, sectionId }: PassageRow): PassageRow | undefined {
    const previous = connect().read(id - 1);
    if (previous?.sectionId !== sectionId) return undefined;
    return previous.kind === 'break' ? readPrevious(previous) : previous;
  }

  /** The passages that have a phrase: first those that name this man, as their writer or in their text. */
  function passagesWith(phrase: string, name = ''): PassageRow[] {
    const passages = connect();
    const withPhrase = inText(quotePlain(phrase));
    return [...(name ? [allOf([withPhrase, quote(name)])] : []), withPhrase]
      .flatMap((expression) => passages.rank(expression, MOST_QUOTED))
      .map(({ id }) => passages.read(id));
  }

  /** What its section has before a passage, and behind it. */
  function passagesAround({
    bookId = '',
    pn = -1,
    text,
  }: {
    bookId?: string;
    pn?: number;
    text: string;
  }): { above: PassageRow[]; below: PassageRow[] } {
    const passages = connect();
    const passage = passages.readNumbered(bookId, pn).find((it) => it.text === text);
    const around = passage ? passages.readAround(passage) : [];
    const at = around.findIndex(({ id }) => id === passage?.id);
    return { above: around.slice(0, Math.max(at, 0)), below: around.slice(at + 1) };
  }

  return {
    search,
    fitting,
    excerpt,
    passagesWith,
    linesWith: (phrase: string): PassageRow[] => connect().linesWith(phrase).map(connect().read),
    passagesAround,
    countAll,
    readStory: (found: PassageRow) => readStory(connect(), found),
    /** Whether any text or heading has these words, such as a hymn's title. */
    isPrinted: (words: string) =>
      connect().countOf(quotePlain(words)) > 0 || connect().linesWith(words).length > 0,
    isSpeaker: createSpeakingNames(connect),
    isProperName: createProperNames(connect),
    /** The words that a question asks for. */
    wordsOf: (query: string): string[] => read(query).words,
    /** For whoever writes of what was asked may have other words than the question. */
    versesOn: (query: string): string[] =>
      versesOn(read(query)).map(
        ({ bookName, chapter, verses }) => `${bookName} ${chapter}:${verses}`,
      ),
    /** What was typed in quotation marks, and stands in no book. */
    missingPhrasesOf: (query: string): string[] =>
      queryWordsOf(correctQuery(query).text).phrases.filter(
        (phrase) => connect().countOf(quotePhrase(phrase)) === 0,
      ),
    /** The words that no book has, with those that are searched for instead. */
    correctionsOf: (query: string) => correctQuery(query).corrections,
    count: () => connect().count,
    books: () => connect().books(),
    authors: () => connect().authors(),
  };
}

/** What "Is divorce a sin?" is about, without what only asks for a judgement. */
const subjectOf = ({ words, ofBible }: LibraryQuery) => (ofBible.length > 0 ? ofBible : words);

const onSubject = (passages: Passages, places: VersePlace[]): Candidate[] =>
  places.flatMap((place) =>
    readPlace(passages, place).map((passage) => ({ passage, sourceScore: subjectScore(place) })),
  );
