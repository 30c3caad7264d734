/**
 * Finds where words stand in print that an answer quotes, and says so unless it names the place itself.
 * A reader takes that for a proof of all that the sentence says, so the note also says what isn't so:
 * that the verse or the man whom the answer names for them doesn't have them.
 */
import { type AssistantSource, lookedUp, NOTES, withoutPlaces } from '@contract/assistantService';
import { asSpoken, formatScriptureRef } from '@core/bible/references/scriptureRef';
import { pageLabel } from '@core/books/text/printedPages';
import { namesOtherVersion } from '@core/search/namedVersion';
import { capitalize } from '@core/text/capitalize';
import { plainWords } from '@core/text/plainWords';
import { withoutSpeakersWithin } from '@core/text/quotations';
import { HAS_SAID } from '@core/text/sayingVerbs';
import { splitSentences } from '@core/text/sentences';
import { endOf, textOf } from '@core/text/spans';
import type { Bible } from '../content/followBible';
import type { OtherText } from '../content/followOtherTexts';
import { ownWords, quotationsIn } from '../search/quotedParts';
import type { LibrarySearch } from '../search/searchLibrary';
import { REFERENCE } from './hiddenReferences';
import { isSupposed, isTerm, namesOrigin } from './inventedSpeech';
import { createKnownNames } from './knownNames';
import { type Name, namesOf } from './names';
import { isQuotedFrom, SAYS_NO, withoutOmissions } from './printedWords';
import { readVerseText, recitesOtherwise } from './retoldVerse';
import { createSayers, SEE_WHO, sayersIn } from './sayers';
import { toSource } from './sources';
import { SENTENCE_START, SPEAKS_OF_QUOTING, type Surroundings } from './surroundings';
import {
  countWords,
  createVerseLookUp,
  endsOf,
  FEWEST_OF_VERSE,
  type Place,
  versesOf,
} from './verseLookUp';

/** Where words are looked up that are in none of the sources. */
export interface PrintedTexts {
  bible: Bible;
  library: Pick<
    LibrarySearch,
    'passagesWith' | 'isPrinted' | 'isSpeaker' | 'isProperName' | 'books' | 'authors'
  >;
  readPeople(): string[];
  /** The paragraphs of the debates and lexicons that have the words. */
  findElsewhere(words: string): OtherText[];
}

interface QuotedWords extends Surroundings {
  words: string;
  /** Of the sources that it is marked with. */
  numbers: readonly number[];
}

type Source = Omit<AssistantSource, 'n' | 'kind'> & Partial<Pick<AssistantSource, 'n' | 'kind'>>;

/** Puts a passage under the answer's sources, and gives its number there. */
export type AddSource = (source: Omit<AssistantSource, 'n'>) => number;

/** Fewer are a term: the word “grace”. */
const FEWEST_QUOTED = 3;
/** "Money answereth all things" */
const FEWEST_OF_SAYING = 4;
const [LONGEST_GLOSS, LONGEST_LABEL] = [5, 1];
/** Fewer are met in some book by chance. */
const [FEWEST_TO_SHOW, FEWEST_OF_LIBRARY] = [6, 8];
/** What part of a passage is at least its writer's own, unless it stands in quotation marks as a whole */
const LEAST_OWN = 0.2;
/** "alms—giving" */
const JOINING_DASH = /(?<=\p{L})—(?=\p{L})/gu;
/** “The Good Samaritan”, "C. H. Spurgeon" */
const IS_TITLE =
  /^(?:(?:\p{Lu}[\p{Ll}.][\p{L}’'-]*|A|I|a|an|and|at|by|for|from|in|of|on|or|the|to|with)[\s,:!?.]*)+$/u;
/** A question, a sentence for the reader to end, or a prayer */
const IS_FOR_READER = /[?…]$|\bAmen\b/;
/** "Discussion questions on Jonah", which name nobody who asks them */
const ASKS_CLASS = /\bquestions? (?:for|on|about)\b/;
const EMPHASIZED = /(?<!\*)\*([^*]+)\*(?!\*)/g;
/** Nothing else is quoted before them. */
const IS_SENTENCE = /^[^“]*[.!?]\s+“”\P{L}*$/u;
/** A sentence that has it may leave out another's. */
const DENIAL = 'not';
/** "John 3:16 says that God loved “”", "The verse calls him “”" */
const VERSE_SAYS = new RegExp(
  String.raw`(?:${REFERENCE}|\b[Tt](?:he|his) (?:verse|text|passage))[^“.]*(?<!\b(?:is|are|was|be|been)(?: \p{Ll}+)? )${HAS_SAID}[^“]*“”`,
  'u',
);
/** "Clarke reports how Luther saw it": either may be named for the words. */
const REPORTS = /\b(?:quot|cit|report|record|stor(?:y|ies)|tells? of|pass\w* on)/;
/** "The hymn about Jesus", "the creed says of Christ" */
const IS_OF_OTHERS =
  /\babout \p{Lu}|\b(?:hymn|song|chorus|carol|poem|creed|confession|catechism|commentary|commentator|scholar|writer)s?\b/u;

export function createLookUp(
  given: readonly AssistantSource[],
  texts: PrintedTexts,
  addSource?: AddSource,
) {
  const { bible, library } = texts;
  const names = createKnownNames(texts);
  const { surnameOf, isWriter, isSpeaker, isOfBible } = names;
  const verses = createVerseLookUp(bible);
  const { isVerse, standsIn } = verses;
  const placeSaid = createSayers(bible);

  const titles = library.books().map(({ title }) => plainWords(title));
  const isTitle = (words: string) =>
    IS_TITLE.test(words.trim()) || titles.some((title) => title.includes(plainWords(words)));
  /** The books of the library that a text names. */
  const titlesIn = (text: string) =>
    [...text.matchAll(EMPHASIZED)]
      .map(([, words = '']) => plainWords(words))
      .filter((words) => titles.some((title) => title.startsWith(words)));

  const sourceWords = given.map(({ text }) => plainWords(text));
  const isInPrint = (quoted: string) =>
    withoutOmissions(quoted).every(
      (part) =>
        sourceWords.some((words) => words.includes(plainWords(part))) ||
        library.isPrinted(part) ||
        isVerse(part) ||
        texts.findElsewhere(part).length > 0,
    );

  const hasWords =
    ({ words, beside }: QuotedWords) =>
    ({ text, title, sectionTitle = '', author = '' }: Source) =>
      [
        text,
        withoutSpeakersWithin(text),
        text.replace(JOINING_DASH, ''),
        title,
        sectionTitle,
        author,
      ].some((it) => isQuotedFrom(it, words, beside));

  /** Whether the words are the writer's own, who may quote within them; a term is his who uses it. */
  function isOwn(source: Source, { words, beside }: QuotedWords): boolean {
    const text = withoutSpeakersWithin(source.text);
    return (
      countWords(words) < FEWEST_QUOTED ||
      ownWords(text).length < text.length * LEAST_OWN ||
      !quotationsIn(text).some((it) => isQuotedFrom(textOf(text, it), words, beside))
    );
  }

  /** Whether an answer names whose words these are, and nobody else. */
  function isNamedFor(source: Source, quotation: QuotedWords): boolean {
    const { author = '', title, sectionTitle = '', text } = source;
    const { beside, near, numbers } = quotation;
    const origin = `${author} ${title} ${sectionTitle}`;
    const books = titlesIn(beside);
    if (books.length > 0 && !books.some((book) => plainWords(origin).includes(book))) return false;

    const isIn = (place: string) => (name: Name) => names.isNamedIn(place, name);
    const isAnywhere = isIn(`${text} ${origin}`);
    const sayers = sayersOf(quotation).filter(isWriter);
    const writers = sayers.length > 0 ? sayers : quotation.speakers.filter(isWriter);
    if (writers.length === 0)
      return (
        namesOf(author).some(isIn(near)) ||
        (numbers.length > 0 && quotation.names.every(isAnywhere))
      );
    if (REPORTS.test(beside)) return writers.some(isAnywhere);
    if (isOwn(source, quotation)) return writers.every(author ? isIn(author) : isAnywhere);
    // "Frank G. Allen" is no name for what he quotes, though "John Kline" is one for his diary in his "Life".
    const isQuotedThere = (name: Name) =>
      isIn(text)(name) || (isIn(title)(name) && !isIn(author)(name));
    return writers.some(isQuotedThere) && writers.every(isAnywhere);
  }

  function showSource(source: Source, quotation: QuotedWords): string {
    const { kind, author, title, page, sectionTitle } = source;
    if (kind === 'verse') return lookedUp(`in ${asSpoken(title)}`);
    const n = source.n ?? (kind && addSource?.({ ...source, kind }));
    const book = [author, `*${title}*`].filter(Boolean).join(', ');
    const piece = [sectionTitle, page && pageLabel(page)].filter(Boolean).join(', ');
    const place = n ? `${author || book} [${n}]` : [book, piece].filter(Boolean).join(': ');
    return lookedUp(`in ${place}${remarkOn(source, quotation)}`);
  }

  /** What a reader must know who takes the place for a proof that the named man wrote the words. */
  function remarkOn(source: Source, quotation: QuotedWords): string {
    if (!isOwn(source, quotation)) return `; quoted there from ${quotedFrom(source, quotation)}`;
    const { author } = source;
    const writers = sayersOf(quotation).filter(
      (name) => isWriter(name) && isSurname(surnameOf(name)),
    );
    const isRight = writers.length === 0 || isNamedFor(source, quotation);
    if (isRight || writers.some((it) => names.isNamedIn(author ?? '', it))) return '';
    // Clarke may tell what Luther said.
    const isTold = splitSentences(source.text).some(
      (it) =>
        isQuotedFrom(it, quotation.words) && writers.some((name) => names.isNamedIn(it, name)),
    );
    if (!author || isTold) return `, ${SEE_WHO}`;
    return `; not by ${writers.map((it) => capitalize(surnameOf(it))).join(' or ')}`;
  }

  /** Not the "Commentary" of "Matthew Henry’s Commentary" */
  const isSurname = (name: string) => library.isProperName(name) || isWriter([name]);

  /** Whom a writer names in the sentence that quotes them. */
  function quotedFrom({ text }: Source, { words }: QuotedWords): string {
    const quoted = quotationsIn(text).find((it) => isQuotedFrom(textOf(text, it), words));
    if (!quoted) return 'another';
    const [lead = ''] = text
      .slice(0, quoted.index)
      .split(/[.!?]\s/)
      .slice(-1);
    const [rest = ''] = text.slice(endOf(quoted)).split(SENTENCE_START);
    const [sayer] = sayersIn(`${lead}“”${rest}`, names.personsIn).filter(isSpeaker);
    return sayer ? sayer.map(capitalize).join(' ') : 'another';
  }

  /** Whoever says the words, as the sentence has it: "Moses said to Pharaoh". */
  function sayersOf(quotation: QuotedWords): Name[] {
    const sayers = sayersIn(quotation.clause, names.personsIn);
    // "Where Henry finds “…”, Barnes has another word"
    const [before = ''] = quotation.ownClause.split('“”');
    return [sayers, names.personsIn(before)].find((it) => it.length > 0) ?? quotation.names;
  }

  /** A few words are met in the Bible by chance, where nobody there is named. */
  function showVerse(quotation: QuotedWords, places: readonly Place[]): string | undefined {
    const { words, refs, numbers } = quotation;
    const sayers = sayersOf(quotation);
    const isMeant =
      countWords(words) >= FEWEST_OF_VERSE ||
      sayers.some((name) => names.isPersonOfBible(name.at(-1) ?? '')) ||
      (!isTitle(words) && (refs.length + numbers.length > 0 || bible.isWholeVerse(words)));
    if (!isMeant) return undefined;
    // Whoever is only named beside them need not say them, nor does a heading's man.
    const isSaid = sayersIn(quotation.clause, names.personsIn).length > 0;
    const isClaimed = refs.length === 0 && (isSaid || /\p{L}/u.test(quotation.ownClause));
    const said = placeSaid(places, isClaimed ? sayers.filter(names.speaksInBible) : []);
    const [place, ref] = [said?.place, refs[0]].map((it) => it && asSpoken(formatScriptureRef(it)));
    if (ref) return lookedUp(`not in ${ref}; these words are in ${place}`);
    if (sayers.some(isWriter)) return lookedUp(`in the Bible, ${place}`);
    const border = isSaid && said?.isKnown ? '; ' : ', ';
    return lookedUp([`in ${place}`, said?.remark].filter(Boolean).join(border));
  }

  /** Who says words in the verse that the answer names, if it isn't whom it names for them. */
  function showSpeaker(quotation: QuotedWords, places: readonly Place[]): string | undefined {
    const sayers = sayersIn(quotation.ownClause, names.personsIn).filter(names.speaksInBible);
    const said = placeSaid(places, sayers);
    return said?.isKnown && said.remark ? lookedUp(said.remark) : undefined;
  }

  /** Whether a verse that is said to have a word or two has nothing of the kind. */
  function isMissing({ words, clause, refs, refsNear, names: named }: QuotedWords): boolean {
    if (!VERSE_SAYS.test(clause) || SAYS_NO.test(clause) || named.some(isWriter)) return false;
    // “Logos” is in no Bible here, and yet no lie.
    if (countWords(words) === 1 && !isVerse(words)) return false;
    return countWords(words) > 1 || !verses.sharesWord(words, refs.length > 0 ? refs : refsNear);
  }

  /** What is to be said of quoted words: where they stand, unless the answer tells it, or that they don't. */
  function noteOn(quotation: QuotedWords): string | undefined {
    const { words, beside, clause, refs, refsNear, numbers, version } = quotation;
    const stands = (ref: Place) => standsIn(ref, words, beside);
    const isOther = version !== undefined && isVerse(words) && !isVerse(words, version);
    if (refs.some(stands))
      return isOther
        ? NOTES.otherVersion
        : showSpeaker(quotation, refs.flatMap(versesOf).filter(stands));
    if (refsNear.some(stands)) return undefined;
    if (refs.some((ref) => standsIn(ref, words, DENIAL))) return NOTES.cut;

    const sources = given.filter(hasWords(quotation));
    const cited = sources.filter(({ n }) => numbers.includes(n));
    if (cited.some(({ kind }) => kind === 'verse')) return undefined;
    if (cited[0])
      return cited.some((it) => isNamedFor(it, quotation))
        ? undefined
        : showSource(cited[0], quotation);

    const count = countWords(words);
    // Single words are met in any book.
    if (count < FEWEST_QUOTED && numbers.length > 0 && refs.length === 0) return NOTES.source;
    const writers = quotation.speakers.filter(isWriter);
    const hasWriter = quotation.names.some(isWriter);
    const isOfVerse = refs.some(({ verse }) => verse) && !hasWriter;
    if (count <= LONGEST_GLOSS && isTerm(clause)) return undefined;
    if (count < FEWEST_QUOTED && numbers.length === 0) {
      const isChanged = isOfVerse && count > 1 && !isTitle(words) && verses.sharesWord(words, refs);
      return isChanged || isMissing(quotation) ? NOTES.verse : undefined;
    }
    if (isOther) return NOTES.otherVersion;
    if (verses.lacksNot(words)) return isOfVerse ? NOTES.verse : NOTES.bible;
    const places = isVerse(words) ? verses.placesOf(words) : [];
    if (places.length > 0) return showVerse(quotation, places);
    const isForClass =
      words.endsWith('?') &&
      ASKS_CLASS.test(clause) &&
      sayersIn(clause, names.personsIn).length === 0;
    if (numbers.length === 0 && (isTitle(words) || isForClass || isSupposed(clause)))
      return undefined;
    if (isOfVerse) return namesOtherVersion(beside) ? NOTES.version : NOTES.verse;

    const [phrase = ''] = withoutOmissions(words);
    const passages = [
      ...given,
      ...(writers.length > 0 ? writers.map(surnameOf) : [''])
        .flatMap((name) => library.passagesWith(phrase, name))
        .map(toSource),
    ];
    const inLibrary = passages.filter(hasWords(quotation));
    const printed: Source[] =
      inLibrary.length > 0 ? inLibrary : texts.findElsewhere(phrase).filter(hasWords(quotation));
    if (!printed[0] && passages.some(hasWords({ ...quotation, beside: DENIAL }))) return NOTES.cut;
    const isNamedForAny = printed.some((it) => isNamedFor(it, quotation));
    if (!isNamedForAny && isGivenToBible(quotation))
      return isOwnSpeech(quotation) ? undefined : NOTES.bible;
    if (printed[0]) {
      const isMet = !hasWriter && count < FEWEST_TO_SHOW;
      // The number of another source is wrong, whoever is named.
      const isTold = numbers.length === 0 && (isMet || isNamedForAny);
      return isTold ? undefined : showSource(printed[0], quotation);
    }
    if (verses.isNearlyScripture(words, refsNear)) return NOTES.bible;
    return isOwnSpeech(quotation) ? undefined : NOTES.library;
  }

  /** “There is no hell” stands in some book, but Jesus doesn't say it. */
  function isGivenToBible(quotation: QuotedWords): boolean {
    const { words, beside, refs, speakers, numbers } = quotation;
    return (
      (refs.length > 0 || speakers.some(isOfBible)) &&
      !speakers.some(isWriter) &&
      // “justified by faith” is a term.
      (/^\p{Lu}/u.test(words) || countWords(words) >= FEWEST_TO_SHOW) &&
      !(isVerse(words) && verses.placesOf(words).length > 0) &&
      // Their place is in a source.
      numbers.length === 0 &&
      !IS_OF_OTHERS.test(beside) &&
      titlesIn(beside).length === 0
    );
  }

  /** What a sentence gives to no man, book or verse is the answer's own, and need be in no print. */
  function isOwnSpeech(quotation: QuotedWords): boolean {
    const { words, beside, clause, numbers } = quotation;
    if (numbers.length > 0) return false;
    const isPrayer = IS_FOR_READER.test(words) || /\bpray/i.test(clause);
    // What stands by itself, or beside a label, may be anybody's who is named near it.
    const isAlone = !isPrayer && (countWords(beside) <= LONGEST_LABEL || IS_SENTENCE.test(beside));
    const isNamed =
      quotation.names.length + quotation.refs.length > 0 ||
      (isAlone && (quotation.speakers.length > 0 || namesOf(quotation.near).some(isWriter)));
    return !isNamed && !namesOrigin(clause);
  }

  /** "Ryle said that …", in another's very words */
  function noteOnReported(quotation: QuotedWords): string | undefined {
    const { words } = quotation;
    const fewest = isVerse(words) ? FEWEST_OF_SAYING : FEWEST_OF_LIBRARY;
    if (countWords(words) < fewest || !isInPrint(words)) return undefined;
    return doubtOn(quotation);
  }

  /** Without quotation marks nobody asks where the words are, unless the answer has it wrong. */
  function doubtOn(quotation: QuotedWords): string | undefined {
    const note = noteOn(quotation);
    return note && withoutPlaces(` ${note}`) ? note : undefined;
  }

  /** Without quotation marks words are compared with the verse beside them, and need be in no other print. */
  function readSetOut(quotation: QuotedWords) {
    const { words, beside, refs, numbers, version } = quotation;
    // "**Takeaway:** …", but "Bonhoeffer ends his letter: …"
    const named = quotation.names.filter(
      (name) => isSpeaker(name) || name.length > 1 || SPEAKS_OF_QUOTING.test(beside),
    );
    const isNamed =
      named.length + refs.length + numbers.length > 0 && !isTitle(words.replace(/[*_]/g, ''));
    if (refs.some((ref) => standsIn(ref, words, beside))) {
      const isOther = version !== undefined && !isVerse(words, version);
      const note = isOther ? NOTES.otherVersion : undefined;
      return { isNamed, isPrinted: true, isKnown: true, note };
    }
    if (isNamed && verses.recites(words, refs))
      return { isNamed, isPrinted: false, isKnown: false, note: NOTES.verse };
    const isPrinted = isNamed && isInPrint(words);
    // A shorter one is met by chance.
    const isKnown =
      isPrinted &&
      (countWords(words) >= FEWEST_OF_LIBRARY ||
        (countWords(words) >= FEWEST_OF_VERSE && isVerse(words)));
    return { isNamed, isPrinted, isKnown, note: isKnown ? doubtOn(quotation) : undefined };
  }

  const sourceSentences = given
    .flatMap(({ text }) => text.split(/(?<=[.!?])\s/))
    .map(readVerseText);
  /** Whether the answer's own words are those of a source or a verse, but for some that change the sense. */
  function noteOnChanged(words: string): string | undefined {
    const ends = endsOf(words);
    if (ends.length === 0 || isInPrint(words)) return undefined;
    if (ends.some((end) => recitesOtherwise(end, sourceSentences))) return NOTES.source;
    return verses.isChanged(words) ? NOTES.bible : undefined;
  }

  return {
    ...names,
    ...verses,
    isTitle,
    isInPrint,
    noteOn,
    noteOnReported,
    readSetOut,
    noteOnChanged,
  };
}
