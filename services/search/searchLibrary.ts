/**
 * Finds the passages that answer a question. The full-text index proposes those that have any of its
 * words, or those of its verses, and the verse index those that cite its verses, or what the Bible says
 * on its subject; then each is judged by how much of the question it speaks of.
 */
import { foldLigatures } from '@core/books/searchText';
import { readAskedWriter } from '@core/search/askedWriter';
import { readMissingChapters } from '@core/search/passages';
import { parseQueryReferences, type QueryReference } from '@core/search/queryReferences';
import { waysToWrite, withApostrophes } from '@core/search/typedPhrase';
import { wordFamily } from '@core/search/wordFamily';
import { Refused } from '../account/fields';
import { followBestVerses } from '../content/followBestVerses';
import { followBible } from '../content/followBible';
import { followLibraryWords } from '../content/followLibraryWords';
import { excerptOf } from './excerpt';
import { followPassages, type PassageRow, type Passages } from './passages';
import { type QueryWords, queryWordsOf, splitWords } from './queryWords';
import { readStory } from './readStory';
import { ALL_WORDS_CLOSE, scorePassage, weighWords } from './scorePassage';
import { ON_CHAPTER, subjectScore, titleScore, verseScore } from './scoreSource';
import { createProperNames, createSpeakingNames } from './speakingNames';
import { followVerseIndex, type VersePlace } from './versePassages';

export interface LibrarySearchRequest {
  query: string;
  limit: number;
  /** Part of an author's name. */
  author?: string;
  /** Only these, by the names of their files. */
  books?: string[];
  isWanted?(passage: PassageRow): boolean;
}

export interface FoundPassage extends PassageRow {
  score: number;
  /** How much of the question it speaks of, up to 1. */
  coverage: number;
}

/** The rest of a longer question is not read. */
const LONGEST_QUERY = 2000;
const PROPOSED = 300;
/** Where only some books are asked, which may have few of them. */
const PROPOSED_OF_SOME = 1500;
/** For each passage that is asked for: many fall away, since one book gives only a few. */
const PROPOSED_FOR_EACH = 5;
const MOST_OF_WRITER = 50;
const MOST_OF_ONE_BOOK = 4;
const MOST_QUOTED = 50;
/** Of the index's own rank, which knows how rare the words are. */
const RANK_SHARE = 0.5;
/** A line says less than a paragraph. */
const FULL_LENGTH = 600;
const LENGTH_SHARE = 0.2;
/** So many running words are taken from a verse, and not met by chance. */
const WORDS_OF_VERSE = 5;
const QUOTES_VERSE = 0.7;
const QUOTES_MORE = 0.2;
const MOST_VERSES_QUOTED = 3;
/** The share of a verse's words in what speaks of it. */
const SPEAKS_OF_VERSE = 0.2;
const MOST_ON_SUBJECT = 150;

/** For what was typed, word for word: "faith only", "holy holy holy". */
const AS_TYPED = 1;

type Asked = Pick<QueryWords, 'words' | 'ofBible'>;

export type LibrarySearch = ReturnType<typeof openLibrarySearch>;

export function openLibrarySearch(contentFolder: string) {
  const placesOf = followVerseIndex(contentFolder);
  const { correct, spellingsOfName } = followLibraryWords(contentFolder);
  const follow = followPassages(contentFolder, spellingsOfName);
  const findBestVerses = followBestVerses(contentFolder);
  const { readVerse } = followBible(contentFolder);

  /** Where the Bible speaks of what was asked. */
  const versesOn = (asked: Asked) => findBestVerses(subjectOf(asked).join(' '));

  function connect(): Passages {
    try {
      return follow();
    } catch (error) {
      console.warn('[search-service]', (error as Error).message);
      throw new Refused(503, 'The library is not built yet.');
    }
  }

  function search({
    query,
    limit,
    author = '',
    books,
    isWanted,
  }: LibrarySearchRequest): FoundPassage[] {
    const passages = connect();
    const { references, inOrder, ...asked } = read(query);
    const { words } = asked;
    const weighed = weighWords(words, passages.weightOf, spellingsOfName);
    const withPhrases = idsWithAll(asked.phrases);
    const wantedAuthor = author.trim().toLowerCase();
    const subject = references.length > 0 ? undefined : readSubject(asked);

    const isTyped = asked.phrases.length === 0 && references.length === 0;
    const asTyped = (isTyped ? inOrder : [])
      .map((typed) => `text : ${quotePhrase(typed)}`)
      .find((expression) => passages.countOf(expression, books) > 0);
    const withTyped = new Set(asTyped ? passages.idsOf(asTyped) : []);

    const found = new Map<number, FoundPassage>();
    function add(passage: PassageRow, extra: number): void {
      const names = `${passage.author}\n${passage.bookAuthor}`.toLowerCase();
      if (!names.includes(wantedAuthor) || books?.includes(passage.slug) === false) return;
      if (isWanted?.(passage) === false || withPhrases?.has(passage.id) === false) return;
      const length = LENGTH_SHARE * Math.min(passage.text.length / FULL_LENGTH, 1);
      const share = weighed.length > 0 ? scorePassage(weighed, passage) : 0;
      if (share === 0 && extra < QUOTES_VERSE) return;
      const typed = withTyped.has(passage.id) ? AS_TYPED : 0;
      const score = extra + length + share + typed + (share && titleScore(words, passage));
      const known = found.get(passage.id);
      if (known && known.score >= score) return;
      const coverage = weighed.length > 0 ? Math.min(share / ALL_WORDS_CLOSE, 1) : 1;
      found.set(passage.id, { ...passage, score, coverage });
    }

    const explaining = new Set(references.flatMap(passages.sectionsOn));
    for (const place of placesOf(references)) {
      for (const passage of readPlace(place))
        add(passage, verseScore(place, passage, explaining.has(passage.sectionId)));
    }
    for (const place of subject?.places ?? []) {
      for (const passage of readPlace(place)) add(passage, subjectScore(place));
    }
    for (const reference of references) {
      for (const passage of readChaptersOn(reference)) add(passage, ON_CHAPTER);
    }
    const most = Math.max(isWanted ? PROPOSED_OF_SOME : PROPOSED, PROPOSED_FOR_EACH * limit);
    const addRanked = (ranked: ReturnType<Passages['rank']>, extra: number, rankShare: number) => {
      const best = ranked[0]?.rank ?? -1;
      for (const { id, rank } of ranked) add(passages.read(id), extra + (rankShare * rank) / best);
    };
    addRanked(propose(passages, asked, wantedAuthor, most, books), 0, RANK_SHARE);
    addRanked(proposeOfWriter(passages, query, words, books), 0, RANK_SHARE / 2);
    if (asTyped) addRanked(passages.rank(asTyped, most, books), 0, RANK_SHARE);
    const quoted = references.flatMap(phrasesOf).map(quote).join(' OR ');
    if (quoted)
      addRanked(passages.rank(`text : (${quoted})`, most, books), QUOTES_VERSE, QUOTES_MORE);

    const sorted = [...found.values()].sort((a, b) => b.score - a.score || a.id - b.id);
    const onSubject = subject ? sorted.filter(subject.has) : sorted;
    const answers = onSubject.length > 0 ? onSubject : sorted;
    const own = ownChapters(query, answers, explaining);
    const isWholeChapter = references.every(({ verses }) => verses.length === 0);
    if (isWholeChapter) own.sort((a, b) => a.id - b.id);
    const lists = [own, byAskedAuthor(query, answers), answers];
    return [...new Set(lists.flatMap(fewOfEachBook))].slice(0, limit);
  }

  /** What stands in quotation marks is meant as it is typed, unless no passage has it so. */
  function idsWithAll(phrases: readonly string[]): Set<number> | undefined {
    const ids = phrases.length > 0 ? connect().idsOf(phrases.map(quotePhrase).join(' AND ')) : [];
    return ids.length > 0 ? new Set(ids) : undefined;
  }

  const versesOf = ({ bookName, chapter, verses }: QueryReference): string =>
    verses
      .slice(0, MOST_VERSES_QUOTED)
      .map((verse) => readVerse(bookName, chapter, verse))
      .join(' ');

  /** Many a book quotes a verse without its number. */
  function phrasesOf(reference: QueryReference): string[] {
    const words = splitWords(versesOf(reference));
    return words
      .map((_, at) => words.slice(at, at + WORDS_OF_VERSE))
      .filter(({ length }) => length === WORDS_OF_VERSE)
      .map((phrase) => phrase.join(' '));
  }

  /** Where books cite what the Bible says on a subject, even if it isn't asked. */
  function readSubject(asked: Asked) {
    const { ofBible } = asked;
    const places = placesOf(versesOn(asked), Number.POSITIVE_INFINITY);
    const sections = new Set(places.map(({ slug, section }) => `${slug} ${section}`));
    const families = new Set(ofBible.map(wordFamily));
    return {
      places: places.slice(0, MOST_ON_SUBJECT),
      /** The divorce of Henry VIII is no answer to "Is divorce a sin?" */
      has: ({ slug, fileIndex, sectionTitle }: PassageRow) =>
        ofBible.length === 0 ||
        places.length === 0 ||
        sections.has(`${slug} ${fileIndex}`) ||
        splitWords(sectionTitle).some((word) => families.has(wordFamily(word))),
    };
  }

  /** A heading speaks for the paragraphs below it. */
  function readPlace({ slug, section, paragraph, isHeading, length }: VersePlace): PassageRow[] {
    const steps = isHeading ? [1, 2, 3] : Array.from({ length }, (_, step) => step);
    return steps.flatMap((step) => connect().readParagraph(slug, section, paragraph + step));
  }

  /** A commentary on a chapter need not cite its verses. */
  function readChaptersOn(reference: QueryReference): PassageRow[] {
    const passages = connect();
    const { verses } = reference;
    const isOnVerse = ({ text }: PassageRow) =>
      verses.length === 0 || verses.includes(Number(/^(\d+)\b/.exec(text)?.[1]));
    return passages.sectionsOn(reference).flatMap(passages.readSection).filter(isOnVerse);
  }

  function read(typed: string) {
    const text = typed.slice(0, LONGEST_QUERY);
    // Apart, the words of "Psalm 151" stand in many books that do not speak of it.
    const query = readMissingChapters(text) ? quote(text) : correct(text).text;
    const references = parseQueryReferences(query);
    const rest = references.reduce((text, { raw }) => text.replace(raw, ' '), query);
    const asked = queryWordsOf(rest, references.length > 0);
    const all = splitWords(rest);
    /** As typed, or from the first word that asks for something: "the day of the Lord" */
    const inOrder = [0, all.findIndex((word) => asked.words.includes(word))]
      .map((start) => all.slice(start))
      .filter(({ length }) => length > 1)
      .map((typed) => typed.join(' '));
    return { references, inOrder, ...asked };
  }

  /** A heading may stand between a text and what announces it: "He issued this order:" */
  function readPrevious({ id, sectionId }: PassageRow): PassageRow | undefined {
    const previous = connect().read(id - 1);
    if (previous?.sectionId !== sectionId) return undefined;
    return previous.kind === 'break' ? readPrevious(previous) : previous;
  }

  /** The words that a question asks for. */
  const wordsOf = (query: string): string[] => read(query).words;

  /** How many passages have all its words, and speak of its verses. */
  function countAll(query: string, author = '', books?: string[]): number {
    const passages = connect();
    const { references, words, phrases } = read(query);
    const asked = [
      ...phrases.map(quotePhrase),
      ...words.map(passages.inAnyForm),
      ...(references.length === 0 && words.length > 0
        ? [inPassage(words.map(passages.inAnyForm).join(' OR '))]
        : []),
      ...splitAuthor(author).map(inBook),
    ];
    const expression = asked.join(' AND ');
    if (references.length === 0) return expression ? passages.countOf(expression, books) : 0;
    const onVerses = idsOn(references, books);
    if (!expression) return onVerses.size;
    return passages.idsOf(expression).filter((id) => onVerses.has(id)).length;
  }

  /** All passages that cite or explain the verses. */
  function idsOn(references: QueryReference[], books?: string[]): Set<number> {
    const citing = placesOf(references, Number.POSITIVE_INFINITY).flatMap(readPlace);
    const explaining = references.flatMap(readChaptersOn);
    const found = [...citing, ...explaining];
    const wanted = books ? found.filter(({ slug }) => books.includes(slug)) : found;
    return new Set(wanted.map(({ id }) => id));
  }

  /** Of what was found, what may answer by itself: by the man who is asked for, and on the passage. */
  function fitting(query: string, found: FoundPassage[]): FoundPassage[] {
    const byAsked = byAskedAuthor(query, found);
    const wanted = byAsked.length > 0 ? byAsked : found;
    const { references } = read(query);
    const ids = idsOn(references);
    const onPassage = wanted.filter(({ id }) => ids.has(id));
    const notes = onPassage.filter((passage) => explains(passage, references));
    if (byAsked.length > 0 && notes.length > 0) return notes;
    return references.some(({ verses }) => verses.length === 0) ? onPassage : wanted;
  }

  /** The passages that have a phrase: first those that name this man, as their writer or in their text. */
  function quotedFrom(name: string, phrase: string): PassageRow[] {
    const passages = connect();
    const inText = `text : ${quotePlain(phrase)}`;
    return [`${inText} AND ${quote(name)}`, inText]
      .flatMap((expression) => passages.rank(expression, MOST_QUOTED))
      .map(({ id }) => passages.read(id));
  }

  /** Whether any text or heading has these words, such as a hymn's title. */
  const isPrinted = (words: string) => connect().countOf(quotePlain(words)) > 0;

  /** What was typed in quotation marks, and stands in no book. */
  const missingPhrasesOf = (query: string): string[] =>
    queryWordsOf(correct(query.slice(0, LONGEST_QUERY)).text).phrases.filter(
      (phrase) => connect().countOf(quotePhrase(phrase)) === 0,
    );

  const explains = ({ sectionId }: PassageRow, references: QueryReference[]): boolean =>
    references.flatMap(connect().sectionsOn).includes(sectionId);

  return {
    search,
    fitting,
    readStory: (found: PassageRow) => readStory(connect(), found),
    quotedFrom,
    isPrinted,
    isSpeaker: createSpeakingNames(connect),
    isProperName: createProperNames(connect),
    countAll,
    wordsOf,
    /** For whoever writes of what was asked may have other words than the question. */
    versesOn: (query: string): string[] =>
      versesOn(read(query)).map(
        ({ bookName, chapter, verses }) => `${bookName} ${chapter}:${verses}`,
      ),
    missingPhrasesOf,
    /** The words that no book has, with those that are searched for instead. */
    correctionsOf: (query: string) => correct(query.slice(0, LONGEST_QUERY)).corrections,
    /** The sentences of a passage that say most of the question. */
    excerpt(passage: PassageRow, query: string, longest: number): string {
      const { references, ...asked } = read(query);
      const subject = subjectOf(asked);
      const ofVerse =
        subject.length > 0 ? [] : queryWordsOf(references.map(versesOf).join(' ')).words;
      const weighed = weighWords([...subject, ...ofVerse], connect().weightOf, spellingsOfName);
      // A commentary need not repeat the words of its verse. Who only cites it may speak of something else.
      const ofCitation = explains(passage, references) ? 0 : SPEAKS_OF_VERSE;
      const leastShare = ofVerse.length > 0 ? ofCitation : undefined;
      return excerptOf(passage, weighed, longest, readPrevious(passage), leastShare);
    },
    count: () => connect().count,
    books: () => connect().books(),
    authors: () => connect().authors(),
  };
}

/** What "Is divorce a sin?" is about, without what only asks for a judgement. */
const subjectOf = ({ words, ofBible }: Asked) => (ofBible.length > 0 ? ofBible : words);

const quote = (text: string) => `"${text}"`;
/** A phrase that was typed in quotation marks. */
const quotePhrase = (phrase: string) =>
  `(${waysToWrite(withApostrophes(phrase.split(' ')))
    .map((words) => quote(words.join(' ')))
    .join(' OR ')})`;
/** For words that may have quotation marks and ligatures. */
const quotePlain = (text: string) => quote(foldLigatures(text.replaceAll('"', ' ')));
/** The title of a book says nothing of each of its passages. */
const inPassage = (expression: string) => `{text headings} : (${expression})`;
const inBook = (text: string) => `book : ${quote(text)}`;

/** Every word is quoted, so that nothing in a question is read as an operator. */
function propose(
  passages: Passages,
  { words, phrases, kinds }: QueryWords,
  author: string,
  most: number,
  books?: string[],
) {
  const any = [...phrases.map(quotePhrase), ...words.map(passages.inAnyForm)].join(' OR ');
  if (!any) return [];
  const must = [...phrases.map(quotePhrase), ...splitAuthor(author).map(inBook), inPassage(any)];
  // A book of the wanted kind ranks higher, and none is left out for it.
  if (kinds.length > 0) must.push(`(${any} OR ${kinds.map(inBook).join(' OR ')})`);
  return passages.rank(must.join(' AND '), most, books);
}

/** Of the man who is asked for, though others may say more on the subject: "Calvin on prayer" */
function proposeOfWriter(passages: Passages, query: string, words: string[], books?: string[]) {
  const { names = [] } = readAskedWriter(query) ?? {};
  const subject = words.filter((word) => !names.includes(word)).map(passages.inAnyForm);
  if (names.length === 0 || subject.length === 0) return [];
  const byHim = `(${names.map(inBook).join(' OR ')})`;
  return passages.rank(`${byHim} AND ${inPassage(subject.join(' OR '))}`, MOST_OF_WRITER, books);
}

function splitAuthor(author: string): string[] {
  return author.match(/[\p{L}\p{N}]+/gu)?.filter((word) => word.length > 1) ?? [];
}

/** The passages by the man who is asked for. */
function byAskedAuthor(query: string, passages: FoundPassage[]): FoundPassage[] {
  const asked = readAskedWriter(query);
  return asked ? passages.filter(({ author }) => asked.isAsked(author)) : [];
}

/** What stands in the asked man's own book where it explains the chapter, by him or his fellow authors. */
function ownChapters(
  query: string,
  passages: FoundPassage[],
  explaining: ReadonlySet<number>,
): FoundPassage[] {
  const asked = readAskedWriter(query);
  const isOwn = ({ sectionId, author, bookAuthor }: PassageRow) =>
    explaining.has(sectionId) &&
    author !== '' &&
    bookAuthor.includes(author) &&
    asked?.isAsked(bookAuthor);
  return passages.filter(isOwn);
}

/** The best few of each book come first, so that no book fills the list while others have something. */
function fewOfEachBook(sorted: FoundPassage[]): FoundPassage[] {
  const counts = new Map<number, number>();
  const first: FoundPassage[] = [];
  const more: FoundPassage[] = [];
  for (const passage of sorted) {
    const count = counts.get(passage.bookId) ?? 0;
    counts.set(passage.bookId, count + 1);
    (count < MOST_OF_ONE_BOOK ? first : more).push(passage);
  }
  return [...first, ...more];
}
