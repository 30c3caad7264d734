/** Looks up the words that an answer gives as those of another. */
import type { AssistantSource } from '@contract/assistantService';
import { findBook } from '@core/bible/books';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import type { Citation } from '@core/bible/references/scriptureRef';
import { LAST_VERSE } from '@core/search/passages';
import { plainWords } from '@core/text/plainWords';
import type { Bible } from '../content/followBible';
import type { LibrarySearch } from '../search/searchLibrary';
import { isMisquoted, isQuotedFrom, withoutOmissions } from './printedWords';
import { toSource } from './sources';
import { type Name, namesOf, speakersOf } from './speakers';

/** Where words are looked up that are in none of the sources. */
export interface PrintedTexts {
  bible: Bible;
  library: Pick<LibrarySearch, 'quotedFrom'>;
  readPeople(): string[];
}

export interface Quotation {
  words: string;
  /** The rest of its sentence, on either side. */
  before: string;
  after: string;
  /** What was said before that. */
  earlier: string;
  /** Of the sources that it is marked with. */
  numbers: readonly number[];
  /** Where it is said to stand, and all verses that are named near it. */
  refs: readonly Citation[];
  refsNear: readonly Citation[];
}

type Source = Omit<AssistantSource, 'n'>;

/** Fewer, without a source, are a term: the word “grace”. */
const FEWEST_QUOTED = 3;
/** The word “baptizo”, which means “to dip” */
const IS_TERM = /\b(?:words?|terms?|means?|meaning|meant|Greek|Hebrew|Latin)\W*$/;
/** A shorter phrase stands in many refs. */
const FEWEST_OF_VERSE = 5;
/** Before the words of each verse. */
const VERSE_NUMBERS = /(?<![\p{L}\p{N}])[([]?\d{1,3}[)\]]?(?=\s*\p{L})/gu;
/** Whoever quotes the Bible need not have written it. */
const CITES = /\b(?:cit|quot|remind|appeal|point|recall|refer|turn|appl|read)\w*/;
const PRONOUN = /\b(?:he|she|his|her)\b/i;
/** They also begin what is no name: "General Epistles". */
const TITLES = new Set(
  'archbishop bishop canon cardinal christian count countess dean dr general king lady president saint st'.split(
    ' ',
  ),
);
/** Also from before the text's beginning, and past its end. */
const CITED = /(?:^|[“"‘])([^“”"]*)(?:[”"’]|$)/g;
const HAS_EDITOR = /\(editors?\)|^Various$/;

export function createLookUp(
  sources: readonly AssistantSource[],
  { bible, library, readPeople }: PrintedTexts,
) {
  const people = readPeople().map((name) => plainWords(name).trim().split(' '));
  const surnames = new Set(people.map((name) => name.at(-1)));
  const firstNames = new Set(people.map((name) => name[0] ?? ''));
  /** "Ryle", "George Müller" or "A. W. Tozer" */
  const isPerson = (name: Name) => {
    const [first = ''] = name;
    const isFirstName = first.length === 1 || (firstNames.has(first) && !TITLES.has(first));
    return surnames.has(name.at(-1)) || (name.length > 1 && isFirstName);
  };

  /** Those who speak, or else who are named, or else whom a "he" means. */
  function peopleIn({ before, after, earlier }: Quotation) {
    const speakers = speakersOf(before, after);
    const beside = `${before}\n${after}`;
    const named = namesOf(beside).filter(isPerson);
    const meant = PRONOUN.test(beside) ? namesOf(earlier).filter(isPerson) : [];
    const names = speakers.length > 0 ? speakers : [...named, ...meant];
    return { names: names.map((name) => name.at(-1) ?? ''), areSpeaking: speakers.length > 0 };
  }

  /** "Life and Labors of Elder John Kline" is made of his diaries, a life of Jesus of no words of his. */
  const isSubjectOf = (name: string, { title }: Source) =>
    plainWords(title).includes(` ${name} `) && !BIBLE_SPEAKERS.has(name);

  /** Many a piece of a collection doesn't say whose it is. */
  const mayBeBy = (name: string, { author = '', sectionTitle = '' }: Source) =>
    HAS_EDITOR.test(author) && !signatureOf(sectionTitle) && !surnames.has(name);

  /** Whether a writer quotes the words himself, and names this man. */
  function isCitedIn(name: string, words: string, { sectionTitle = '', text }: Source): boolean {
    const cited = [...text.matchAll(CITED)].some(([, part = '']) => isQuotedFrom(part, words));
    return cited && plainWords(`${sectionTitle} ${text}`).includes(` ${name} `);
  }

  const mayBeOf = (name: string, words: string, source: Source) =>
    isWriterOf(name, source) ||
    isSubjectOf(name, source) ||
    mayBeBy(name, source) ||
    isCitedIn(name, words, source);

  const versionsOf = ({ book, chapter, verse, commaVerse, rangeEnd }: Citation) => {
    const last = rangeEnd ?? commaVerse ?? verse ?? LAST_VERSE;
    return bible.readVersions(book, Number(chapter), Number(verse ?? 1), Number(last));
  };

  function isSaid(quotation: Quotation): boolean {
    const { words, before, after, numbers, refs, refsNear } = quotation;
    const count = plainWords(words).trim().split(' ').length;
    // Such as a translation, which quotes nobody else.
    if (sources.length === 0 && refs.length === 0) return true;
    const isFree = numbers.length === 0 && (refs.length === 0 || IS_TERM.test(before));
    if (count < FEWEST_QUOTED && isFree) return true;

    const beside = `${before} ${after}`;
    const has = (text: string) => isQuotedFrom(text, words, beside);
    const verseWords = words.replace(VERSE_NUMBERS, ' ');
    const stands = (ref: Citation) =>
      versionsOf(ref).some((text) => isQuotedFrom(text, verseWords, beside));
    const { names, areSpeaking } = peopleIn(quotation);

    const isInBookBy = (name: string) =>
      library
        .quotedFrom(name, withoutOmissions(words)[0] ?? '')
        .some((passage) => has(passage.text) && isWriterOf(name, toSource(passage)));
    const isVerse = () => withoutOmissions(words).every((part) => bible.booksWith(part).length > 0);
    function isVerseOfSpeaker(named: readonly Place[]): boolean {
      if (!areSpeaking || CITES.test(beside)) return true;
      return names.some((name) => {
        if (!BIBLE_SPEAKERS.has(name)) return refs.length > 0 || isInBookBy(name);
        const speaks = (place: Place) => speaksIn(name, place, bible);
        return named.some(speaks) || chaptersWith(words, bible).some(speaks);
      });
    }
    function isIn(source: AssistantSource): boolean {
      if (source.kind !== 'verse') {
        const { text, title, sectionTitle = '', author = '' } = source;
        return (
          [text, title, sectionTitle, author].some(has) &&
          (names.length === 0 || names.some((name) => mayBeOf(name, words, source)))
        );
      }
      const named = findScriptureRefs(source.ref ?? source.title, bible);
      const isElsewhere = refs.length > 0;
      return !isElsewhere && (has(source.text) || named.some(stands)) && isVerseOfSpeaker(named);
    }

    if (refs.some(stands)) return isVerseOfSpeaker(refs);
    if (refs.length > 0 && count >= FEWEST_OF_VERSE && isVerse()) return false;
    if (numbers.length > 0) {
      return sources.some((it) => numbers.includes(it.n) && isIn(it)) || refsNear.some(stands);
    }
    if (names.length > 0 && (sources.some(isIn) || names.some(isInBookBy))) return true;
    return refs.length === 0 && (sources.some(isIn) || (isVerse() && isVerseOfSpeaker([])));
  }

  return {
    isPerson,
    isSaid,
    isMisquoted: (clause: string, refs: readonly Citation[]) =>
      isMisquoted(clause, refs.flatMap(versionsOf)),
  };
}

/** Of the book or of the piece. "James" is not James Stalker, though "Justin" is Justin Martyr. */
function isWriterOf(name: string, { author = '', sectionTitle = '' }: Source): boolean {
  const writers = `${author}, ${signatureOf(sectionTitle)}`
    .split(/,| and | of |[()]/)
    .map((writer) => plainWords(writer).trim().split(' '));
  return writers.some(
    (it) => it.at(-1) === name || (it.includes(name) && !BIBLE_SPEAKERS.has(name)),
  );
}

/** "Apology (Tertullian)" */
const signatureOf = (title: string) => /\([^()]*\)$/.exec(title)?.[0] ?? '';

type Place = Pick<Citation, 'book' | 'chapter'>;

/** The chapters that have all of the words. */
function chaptersWith(quoted: string, bible: Bible): Place[] {
  const [first = [], ...others] = withoutOmissions(quoted).map((part) => bible.booksWith(part));
  return first
    .filter((book) => others.every((found) => found.includes(book)))
    .flatMap((book) =>
      Array.from({ length: findBook(book)?.chapters ?? 0 }, (_, at) => ({
        book,
        chapter: `${at + 1}`,
      })),
    )
    .filter((place) =>
      chapterTexts(place, bible).some((text) => isQuotedFrom(text, quoted, 'not')),
    );
}

const chapterTexts = ({ book, chapter }: Place, bible: Bible) =>
  bible.readVersions(book, Number(chapter), 1, LAST_VERSE);

const BIBLE_SPEAKERS = new Set(
  `abraham adam amos caiaphas christ daniel david elijah elisha esther eve ezekiel ezra gabriel habakkuk
  herod hosea isaac isaiah jacob james jeremiah jesus job joel john jonah joseph joshua jude luke malachi
  mark martha mary matthew micah moses nathan nehemiah nicodemus noah paul peter philip pilate samuel
  sarah satan saul silas solomon stephen thomas timothy zacchaeus zechariah`.split(/\s+/),
);
const WRITERS: Record<string, readonly string[]> = {
  moses: ['Genesis', 'Exodus', 'Leviticus', 'Numbers', 'Deuteronomy'],
  david: ['Psalms'],
  solomon: ['Proverbs', 'Ecclesiastes', 'Song of Solomon'],
  jeremiah: ['Lamentations'],
  luke: ['Acts'],
  john: ['Revelation'],
};
/** By the places of the books. */
const isLetter = (id: number) => id >= 45 && id <= 65;
const isOfPaul = (id: number) => id >= 45 && id <= 58;
/** Where Jesus speaks: in the Gospels and Acts, to the Corinthians, and in Revelation. */
const JESUS_SPEAKS = new Set([40, 41, 42, 43, 44, 46, 47, 66]);

/** In a letter its writer speaks, and elsewhere whoever is named in the chapter. */
function speaksIn(name: string, place: Place, bible: Bible): boolean {
  const { id = 0 } = findBook(place.book) ?? {};
  const isIn = (text: string) => plainWords(text).includes(` ${name} `);
  if (/^(?:jesus|christ)$/.test(name)) return JESUS_SPEAKS.has(id);
  if (WRITERS[name]?.includes(place.book) || isIn(place.book)) return true;
  return isLetter(id) ? name === 'paul' && isOfPaul(id) : chapterTexts(place, bible).some(isIn);
}
