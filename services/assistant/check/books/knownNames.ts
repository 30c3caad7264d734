/** The men whom an answer may name as speakers. */
import { books } from '@core/bible/books';
import { FUZZY_STOP_WORDS } from '@core/text/fuzzy/tokens';
import { plainWords } from '@core/text/plainWords';
import { HAS_SAID } from '@core/text/sayingVerbs';
import type { PrintedTexts } from '../printedTexts';
import { isNamed, type Name, namesOf } from '../reading/names';

/** "As Bonhoeffer said" */
const CONJUNCTIONS = new Set(['and', 'as', 'but', 'so', 'then', 'when', 'yet']);
const IS_SCRIPTURE =
  /^(?:bible|version|scriptures?|gospel|testament|proverbs?|psalms?|chronicles|kings|acts)$/;
const IS_GOD = /^(?:god|lord|jehovah|yahweh)$/;
/** Their words are those of the whole Bible. */
const isOfScripture = (name: Name) =>
  [IS_SCRIPTURE, IS_GOD].some((it) => it.test(name.at(-1) ?? ''));
/** “Father” need be no name of God, Greek is a language, and “People” read in turns. */
const IS_NOBODY =
  /^(?:(?:mon|tues|wednes|thurs|fri|satur|sun)day|january|february|march|april|may|june|july|august|september|october|november|december|father|mother|brother|sister|son|child|children|people|congregation|greek|hebrew|latin)$/;
/** "The disciples", "the old centurion"; anybody has a father and a neighbour. */
const NAMELESS =
  /\b[Tt]he\s(?!(?:\p{Ll}+\s)?(?:father|brother|mother|son|man|woman|people|child|children|boy|girl|class|congregation|elder|judge|soldier|sailor|teacher|widow|guard|captain|devil(?! (?:answered|asked|said|told)\b)|world|king|servant|letter)s?\b)(\p{Ll}+)(?:\s(\p{Ll}+))?/gu;
/** "The Shunammite", "the Ethiopian" */
const IS_OF_PEOPLE = /(?:ite|ian)s?$/;
const IS_ADDRESS = /^(?:mr|mrs|dr|st|rev|sir)$/;
const IS_NUMERAL_OR_LETTER = /^(?:[ivxlc]+|\p{L})$/u;

/** "Mrs. Garfield", but not "Mr. and Mrs. Judson" */
const WIFE = /(?<!\b[Aa]nd )\bMrs\.? (?:\p{Lu}\S* ?)+/gu;
const withoutWives = (text: string) => text.replace(WIFE, '');

/** "The Father", "the Master" */
const CALLED = new Map<string, Name>([
  ...['the father', 'almighty', 'creator'].map((it) => [it, ['god']] as const),
  ...['master', 'saviour', 'savior', 'redeemer'].map((it) => [it, ['jesus']] as const),
]);

/** The last ones tell more of a man. */
export const HOW_NAMED = ['not', 'by surname', 'as another', 'fully'] as const;
type HowNamed = (typeof HOW_NAMED)[number];

export function createKnownNames({ bible, library, readPeople }: PrintedTexts) {
  /** "Bounds" wrote books that are here, though it is a word, too; "the Shepherd" didn't. */
  const bookAuthors = new Set(library.books().map(({ author }) => wordsOf(author).at(-1)));
  const titles = library.books().map(({ title }) => plainWords(title).replaceAll(' the ', ' '));
  /** "The City of God" and "The Life of Christ" are nobody. */
  const isTitle = (name: Name) =>
    name.includes('of') &&
    surnameOf(name) === name.at(-1) &&
    titles.some((it) => it.startsWith(` ${withoutLittleWords(name).join(' ')} `));
  const isInBible = (name: string) => bible.booksWith(name, 'KJV').length > 0;
  /** Who speaks in the Bible, or whose name a book has; neither its "people" nor its Pentecost. */
  const isPersonOfBible = (name: string) =>
    (bible.isSpeaker(name) && library.isProperName(name)) ||
    books.some((book) => isNamed(name, book.name));
  const people = [...readPeople(), ...library.authors()]
    .map(wordsOf)
    // The apostle Paul has written no book of the library.
    .filter((name) => name.length > 1 || !isInBible(name[0] ?? ''));
  // "Book X" is no man, though there is a Leo X; nor is "B:", who speaks in a dialogue.
  const surnames = new Set(
    people.map((name) => name.at(-1)).filter((it) => !IS_NUMERAL_OR_LETTER.test(it ?? '')),
  );
  /** Also "Rome", where Clement was bishop. */
  const places = new Set(people.filter((name) => name.at(-2) === 'of').map((name) => name.at(-1)));
  const fullNames = new Set(people.map((name) => name.join(' ')));
  const firstNames = new Set(people.map((name) => name[0] ?? ''));

  /** "Ignatius" of "Ignatius of Antioch", but "Matthew" of "the Gospel of Matthew" */
  function surnameOf(name: Name): string {
    // "Justin Martyr"
    if (name.at(-1) === 'martyr' && name.length > 1) return name.at(-2) ?? '';
    const beforeTown = name[name.indexOf('of') - 1] ?? '';
    return beforeTown && library.isProperName(beforeTown) ? beforeTown : (name.at(-1) ?? '');
  }

  /** "Jesus", "the Bible": their words are in the Bible, or are none of theirs. */
  const isOfBible = (name: Name) =>
    // The notes in "the Scofield Bible" are Scofield's.
    (isOfScripture(name) && !name.slice(0, -1).some((it) => surnames.has(it))) ||
    isPersonOfBible(name.at(-1) ?? '');

  /** "Jonathan" of "President Jonathan Edwards" */
  const firstNamesOf = (name: Name, surname: string) =>
    name
      .slice(0, name.indexOf(surname))
      .filter((it) => it.length === 1 || (library.isProperName(it) && !IS_ADDRESS.test(it)));

  /** "J." or "Jas." and "James", whichever comes first */
  const isShortFor = (one: string) => (other: string) => {
    const [short = '', long = ''] = [one, other].sort((a, b) => a.length - b.length);
    // "John" isn't short for "Jonathan".
    const isContracted = () =>
      new RegExp(`^${[...short].join('.*')}$`).test(long) && !isInBible(short);
    return long.startsWith(short) || isContracted();
  };

  /** Whether a text names him, and not only another man who has his surname. */
  function isNamedIn(text: string, name: Name): boolean {
    const surname = surnameOf(name);
    const own = firstNamesOf(name, surname);
    // Matthew is no Matthew Henry.
    const isOthers =
      own.length === 0 &&
      isPersonOfBible(surname) &&
      namesOf(text).some((it) => it.length > 1 && it[0] === surname);
    if (own.length === 0 || !isNamed(surname, text)) return isNamed(surname, text) && !isOthers;
    const all = namesOf(text).filter((it) => it.includes(surname));
    return (
      all.length === 0 ||
      all
        // "Henry Drummond" is no Henry.
        .filter((it) => surnameOf(it) === surname)
        .map((it) => firstNamesOf(it, surname))
        .some((others) => others.length === 0 || others.some((it) => own.some(isShortFor(it))))
    );
  }

  /** Whether any of these texts names him, and so that he can't be his brother or another Newton. */
  function howNamedIn(texts: readonly string[], name: Name): HowNamed {
    const surname = surnameOf(name);
    const own = firstNamesOf(name, surname);
    const having = texts.filter((it) => isNamed(surname, it));
    if (having.length === 0) return 'not';
    const isOwn = (it: string) => own.some(isShortFor(it));
    const others = having.flatMap(namesOf).filter((it) => surnameOf(it) === surname);
    // Also "Mrs. Annie Sherwood Hawks"
    if (others.some((it) => it.slice(0, it.indexOf(surname)).some(isOwn))) return 'fully';
    const isOnlyWife = !having.some((it) => isNamed(surname, withoutWives(it)));
    // "Ann Judson" is Mrs. Judson.
    if (isOnlyWife) return own.length > 0 ? 'by surname' : 'not';
    if (own.length === 0) return 'fully';
    if (others.length > 0 && others.every((it) => firstNamesOf(it, surname).length > 0))
      return 'as another';
    const isShared = people.some(
      (it) => it.length > 1 && it.at(-1) === surname && !firstNamesOf(it, surname).some(isOwn),
    );
    return isShared ? 'by surname' : 'fully';
  }

  /** "Ryle", "George Müller" or "A. W. Tozer" */
  function isWriter(found: Name): boolean {
    const name = withoutLittleWords(found);
    const [first = '', last = ''] = [name[0], name.at(-1)];
    // "The King James Version"
    if ((name.length === 1 && IS_NOBODY.test(last)) || last === 'version') return false;
    const surname = surnameOf(name);
    // "John of Damascus" is no apostle, and "Saul of Tarsus" no writer.
    if (surname !== last) return isWriter([surname]) || fullNames.has(name.join(' '));
    if (name.length > 1) {
      const isFirstName = first.length === 1 || firstNames.has(first);
      // There was a Billy Sunday, but no Easter Sunday.
      return (
        (surnames.has(last) && (isFirstName || !IS_NOBODY.test(last))) ||
        (isFirstName && !isInBible(last))
      );
    }
    return (
      surnames.has(last) &&
      !places.has(last) &&
      // "James" is the apostle, though there is a William James.
      !(isInBible(last) && (firstNames.has(last) || isPersonOfBible(last))) &&
      // J. W. Shepherd is no "Shepherd" with an article.
      found[0] !== 'the' &&
      (bookAuthors.has(last) || library.isProperName(last))
    );
  }

  /** Not "Many people", "Calvinists" or "Discussion". */
  function isKnownSpeaker(name: Name): boolean {
    const last = name.at(-1) ?? '';
    if (IS_NOBODY.test(last)) return false;
    return (
      isWriter(name) ||
      (surnames.has(last) && !isInBible(last)) ||
      isOfBible(name) ||
      (IS_OF_PEOPLE.test(last) && bible.isSpeaker(last)) ||
      (isInBible(last) && library.isProperName(last)) ||
      library.isSpeaker(last)
    );
  }

  /** "Bonhoeffer", of whom the library need not know; neither "the NIV" nor the Emma of a story. */
  function isStranger(found: Name): boolean {
    const name = found.filter((word) => !CONJUNCTIONS.has(word));
    const last = name.at(-1) ?? '';
    return (
      // But not "7 PM"
      /^[a-z]{3,}$/.test(last) &&
      !IS_NOBODY.test(last) &&
      !name.some((word) => FUZZY_STOP_WORDS.has(word)) &&
      !isInBible(last) &&
      library.isProperName(last)
    );
  }

  /** "Centurion": who speaks in the Bible without a name. */
  const isNameless = (word: string) =>
    !FUZZY_STOP_WORDS.has(word) &&
    [word, `${word}s`].some(bible.isSpeaker) &&
    !library.isProperName(word);

  /** "Rice said": a word of its own, but here a man's name */
  const isSaying = (name: Name, text: string) =>
    surnames.has(name.at(-1)) && new RegExp(`\\b${name.at(-1)} ${HAS_SAID}`, 'i').test(text);

  /** All in a text who could be known for their words. */
  const personsIn = (text: string): Name[] => [
    ...namesOf(text)
      .map((name) => (CONJUNCTIONS.has(name[0] ?? '') ? name.slice(1) : name))
      .map((name) => CALLED.get(name.join(' ').replace(/^the (?!father)/, '')) ?? name)
      .filter(
        (name) =>
          name.length > 0 &&
          !isTitle(name) &&
          (isKnownSpeaker(name) || isStranger(name) || isSaying(name, text)),
      ),
    ...[...text.matchAll(NAMELESS)].flatMap(([, ...words]) =>
      words.filter((word = '') => isNameless(word)).map((word) => [word]),
    ),
  ];

  return { surnameOf, isNamedIn, howNamedIn, isWriter, isOfBible, isInBible, personsIn };
}

/** Of "Henry Ware, Jr." without the last one */
const wordsOf = (name: string): string[] =>
  plainWords(name)
    .replace(/ (?:jr|sr|dd) $/, '')
    .trim()
    .split(' ');

/** "But Luther", "On Law"; nothing is left of "But I". */
function withoutLittleWords(name: Name): Name {
  const first = name.findIndex((word) => !CONJUNCTIONS.has(word) && !FUZZY_STOP_WORDS.has(word));
  return first < 0 ? [] : name.slice(first);
}
