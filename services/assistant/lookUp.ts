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
  library: Pick<LibrarySearch, 'books' | 'quotedFrom'>;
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
const HAS_EDITOR = /\(editors?\)|^Various$/;

export function createLookUp(
  sources: readonly AssistantSource[],
  { bible, library }: PrintedTexts,
) {
  // A translation has no sources, and needs no library.
  const known = sources.length > 0 ? library.books() : [];
  const people = known.flatMap(({ author }) => writersIn(author ?? ''));
  const surnames = new Set(people.map((name) => name.at(-1)));
  const firstNames = new Set(people.flatMap((name) => (name.length > 1 ? name.slice(0, 1) : [])));
  const isPerson = (name: Name) =>
    surnames.has(name.at(-1)) || (name.length > 1 && firstNames.has(name[0] ?? ''));

  /** Those who speak, or else who are named, or else whom a "he" means. */
  function peopleIn({ before, after, earlier }: Quotation) {
    const speakers = speakersOf(before, after);
    const beside = `${before}\n${after}`;
    const named = namesOf(beside).filter(isPerson);
    const meant = PRONOUN.test(beside) ? namesOf(earlier).filter(isPerson) : [];
    const names = speakers.length > 0 ? speakers : [...named, ...meant];
    return { names: names.map((name) => name.at(-1) ?? ''), areSpeaking: speakers.length > 0 };
  }

  function isBy(name: string, { author = '', title, sectionTitle = '', text }: Source): boolean {
    const isNamed = plainWords(`${author} ${title} ${sectionTitle} ${text}`).includes(` ${name} `);
    const isUnsigned = HAS_EDITOR.test(author) && !sectionTitle.endsWith(')');
    return isNamed || (isUnsigned && !surnames.has(name));
  }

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
        .some((passage) => has(passage.text) && isBy(name, toSource(passage)));
    const books = () => booksWithAll(withoutOmissions(words), bible);
    function isVerseOfSpeaker(named: readonly string[]): boolean {
      if (!areSpeaking || CITES.test(beside)) return true;
      return names.some((name) => {
        const isOfBible = !surnames.has(name) && bible.booksWith(name).length > 0;
        if (!isOfBible) return refs.length > 0 || isInBookBy(name);
        return [...named, ...books()].some((book) => speaksIn(name, book, bible));
      });
    }
    function isIn(source: AssistantSource): boolean {
      if (source.kind !== 'verse') {
        const { text, title, sectionTitle = '', author = '' } = source;
        return (
          [text, title, sectionTitle, author].some(has) &&
          (names.length === 0 || names.some((name) => isBy(name, source)))
        );
      }
      const named = findScriptureRefs(source.ref ?? source.title, bible);
      const isElsewhere = refs.length > 0;
      return (
        !isElsewhere &&
        (has(source.text) || named.some(stands)) &&
        isVerseOfSpeaker(named.map(({ book }) => book))
      );
    }

    if (refs.some(stands)) return isVerseOfSpeaker(refs.map(({ book }) => book));
    if (refs.length > 0 && count >= FEWEST_OF_VERSE && books().length > 0) return false;
    if (numbers.length > 0) {
      return sources.some((it) => numbers.includes(it.n) && isIn(it)) || refsNear.some(stands);
    }
    if (names.length > 0 && (sources.some(isIn) || names.some(isInBookBy))) return true;
    return (
      refs.length === 0 && (sources.some(isIn) || (books().length > 0 && isVerseOfSpeaker([])))
    );
  }

  return {
    isPerson,
    isSaid,
    isMisquoted: (clause: string, refs: readonly Citation[]) =>
      isMisquoted(clause, refs.flatMap(versionsOf)),
  };
}

function booksWithAll(parts: readonly string[], bible: Bible): string[] {
  const [first = [], ...others] = parts.map((part) => bible.booksWith(part));
  return first.filter((book) => others.every((found) => found.includes(book)));
}

/** "Robert Jamieson, A. R. Fausset and David Brown" */
function writersIn(author: string): Name[] {
  return author
    .replace(/\s*\(.*|, Jr\.?/g, '')
    .split(/, | and /)
    .map((name) => plainWords(name).trim().split(' '));
}

const WRITERS: Record<string, readonly string[]> = {
  moses: ['Genesis', 'Exodus', 'Leviticus', 'Numbers', 'Deuteronomy'],
  david: ['Psalms'],
  solomon: ['Proverbs', 'Ecclesiastes', 'Song of Solomon'],
  jeremiah: ['Lamentations'],
  luke: ['Acts'],
  john: ['Revelation'],
};
/** The places of Romans, Hebrews and Jude among the books. */
const LETTERS = { first: 45, lastOfPaul: 58, last: 65 };

/** In a letter its writer speaks, in any other book whoever is named there. */
function speaksIn(name: string, book: string, bible: Bible): boolean {
  const id = findBook(book)?.id ?? 0;
  const isLetter = id >= LETTERS.first && id <= LETTERS.last;
  const isWriter =
    WRITERS[name]?.includes(book) ||
    plainWords(book).includes(` ${name} `) ||
    (name === 'paul' && isLetter && id <= LETTERS.lastOfPaul);
  return isWriter || (!isLetter && bible.booksWith(name).includes(book));
}
