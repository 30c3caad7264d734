/** Looks up the words that an answer gives as those of another. */
import { type AssistantSource, NOTES, type Note } from '@contract/assistantService';
import { books, findBook } from '@core/bible/books';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { type Citation, formatScriptureRef } from '@core/bible/references/scriptureRef';
import { namesOtherVersion } from '@core/search/namedVersion';
import { LAST_VERSE } from '@core/search/passages';
import { plainWords } from '@core/text/plainWords';
import { INTERRUPTION, withoutSpeakersWithin } from '@core/text/quotations';
import { HAS_SAID, TO_SAY } from '@core/text/sayingVerbs';
import { endOf, textOf } from '@core/text/spans';
import type { Bible } from '../content/followBible';
import { spelledAlike } from '../content/spelledAlike';
import { ownWords, quotationsIn } from '../search/quotedParts';
import type { LibrarySearch } from '../search/searchLibrary';
import type { Attribution } from './attribution';
import { createBibleSpeakers, isOfBook, isOfScripture, type Place } from './bibleSpeakers';
import { REFERENCE } from './hiddenReferences';
import { createKnownNames } from './knownNames';
import { isQuotedFrom, VERSE_NUMBERS, withoutOmissions } from './printedWords';
import {
  isPutTogetherFrom,
  opensLike,
  readVerseText,
  recitesOtherwise,
  resembles,
  saysOtherwise,
  type VerseText,
} from './retoldVerse';
import { isLimit, isLittle, sensesOf } from './senses';
import { toSource } from './sources';
import {
  hearersIn,
  isNamed,
  NAME,
  type Name,
  namesOf,
  SAYING,
  speakerAfter,
  speakersBefore,
} from './speakers';

/** Where words are looked up that are in none of the sources. */
export interface PrintedTexts {
  bible: Bible;
  library: Pick<
    LibrarySearch,
    'quotedFrom' | 'isPrinted' | 'isSpeaker' | 'isProperName' | 'books' | 'authors'
  >;
  readPeople(): string[];
}

export interface Quotation extends Attribution {
  words: string;
  /** Of the sources that it is marked with. */
  numbers: readonly number[];
}

type Source = Omit<AssistantSource, 'n'>;

/** Fewer are a term: the word “grace”. */
const FEWEST_QUOTED = 3;
/** The word “baptizo”, which means “to dip”; Romans 8:28–30 is a “golden chain” */
const IS_TERM = new RegExp(
  String.raw`\b(?:words?|terms?|means?|meaning|meant|Greek|Hebrew|Latin|so-called)\W*$|${REFERENCE}(?:\s+(?:is|are|was|has|been|also|often|\p{Ll}+ly|called|known|as))*\s+(?:an?|the)\W*$`,
  'u',
);
/** The Greek *metanoeo*, “to change one’s mind”; the parable of the “prodigal son” */
const IS_GLOSS =
  /(?:\*\p{Ll}+\*|[\p{Script=Greek}\p{Script=Hebrew}\p{M}]+)[^\p{L}]*$|\b(?:(?:parable|story|doctrine|idea|image|theme) of(?: the)?|the song)\W*$/u;
const LONGEST_GLOSS = 5;
const IS_ORIGINAL = /[\p{Script=Greek}\p{Script=Hebrew}]/u;
const RUN_OF_VERSE = 4;
/** Fewer words of a verse that isn't named are met by chance. */
const FEWEST_OF_KNOWN = 6;
/** A shorter phrase stands in many verses. */
const FEWEST_OF_VERSE = 5;
const FEWEST_OF_LIBRARY = 8;
const LEAST_RETOLD = 0.7;
const VERSES_AROUND = 5;
const LONGEST_LEAD = 4;
const CAPITALIZED = /\p{Lu}\p{L}*/gu;
/** “The Good Samaritan”, "C. H. Spurgeon" */
const IS_TITLE =
  /^(?:(?:\p{Lu}[\p{Ll}.][\p{L}’'-]*|A|I|a|an|and|at|by|for|from|in|of|on|or|the|to|with)[\s,:!?.]*)+$/u;
/** Whoever hears these takes the words for Scripture. */
const SOUNDS_OLD = /\b(?:thee|thou|thy|ye|hath|hast|shalt|\p{Ll}{3,}eth)\b/iu;
const IS_SAYING = new RegExp(String.raw`${SAYING}\W*$`);
/** "We believe that", "We say, with David, that": no part of the verse */
const WE_SAY_THAT = new RegExp(
  String.raw`^\P{L}*(?:I|[Ww]e)\s(?:${TO_SAY}|believe|know|learn|remember|trust)\b[^.;:]{0,30}?\bthat\s`,
  'u',
);
/** "Some one has said:", "a solemn saying of old Traill’s," but not "I said," */
const IS_ANOTHERS = new RegExp(
  String.raw`^(?!.*\b(?:I|[Mm]y|[Ww]e)\b).*(?:${HAS_SAID}|${SAYING} of\b)[^.;]{0,40}[,:—]*\s*$`,
  'su',
);
/** Whoever quotes another need not have written it. */
const CITES =
  /\b(?:cit|quot|remind|report|record|appeal|point|recall|refer|(?:re)?turn|appl|read|repeat|pass\w* on|shar)\w*/;

/** "In one of Moody’s stories a mother says" */
const TELLS_STORY = /\b(?:stor(?:y|ies)|anecdotes?)\b/;
/** "Clarke quotes Wesley", "Wesley, quoted by Clarke" */
const QUOTES = String.raw`\b(?:quot|cit|borrow|pass\w* on)\w*`;
const IS_QUOTED = new RegExp(`^(?<before>.*)${QUOTES} by\\b|${QUOTES}(?<after>[^.;“]*)“`, 'su');
/** "Clarke reports that Wesley said", "according to Clarke, Wesley said" */
const IS_REPORTED = new RegExp(
  String.raw`(?:\b(?:report|record)\w*|\b[Aa]ccording to ${NAME},)(?<after>[^.;“]*)“`,
  'u',
);

/** "Moses writes", "Luke reports", "Matthew ends with a promise": not that he said it there. */
const WRITES = new RegExp(
  String.raw`\b(?:wr[io]t|(?:beg[iau]n|end|open|clos|conclud)\w*\b|puts? it\b|“”\W*\(|tells? (?:us|how|that|of)\b|told us)|${CITES.source}`,
);

/** Without a stop before it, a quotation is a part of the answer's own sentence. */
const IS_WOVEN = /\p{L}\s+[*_]*$/u;

/** “You seek peace,” said Luther, “but not this one”: his words are one quotation, and he comes first. */
const INTERRUPTED = new RegExp(`“([^“”]*)${INTERRUPTION}`, 'gu');
const withWholeQuotations = <S extends Source>(source: S): S => ({
  ...source,
  text: source.text.replace(INTERRUPTED, '$2 “$1 '),
});
/** Two short quotations in one sentence look alike: as printed it is a source, too. */
const asPrintedToo = <S extends Source>(source: S): S[] => {
  const whole = withWholeQuotations(source);
  return whole.text === source.text ? [source] : [whole, source];
};

export function createLookUp(given: readonly AssistantSource[], texts: PrintedTexts) {
  const { bible, library } = texts;
  const knownNames = createKnownNames(texts);
  const { surnameOf, isInBible, isPersonOfBible, isWriter, isSpeaker } = knownNames;
  const { speaksIn, mayHear, tellsOf, isToldOf } = createBibleSpeakers(bible);
  const sources = given.flatMap(asPrintedToo);

  function versionsOf(ref: Place, words: string, version?: string): string[] {
    const place = placeOf(ref);
    if (IS_ORIGINAL.test(words)) return bible.readOriginals(...place);
    const texts = bible.readVersions(...place, version);
    const whole = texts.map(withoutSpeakersWithin);
    return [...new Set([...texts, ...whole])];
  }
  const known = new Map<string, VerseText[]>();
  function readRef(ref: Place): VerseText[] {
    const place = formatScriptureRef(ref);
    const texts = known.get(place) ?? versionsOf(ref, '').map(readVerseText);
    known.set(place, texts);
    return texts;
  }
  const isVerse = (words: string, version?: string) =>
    withoutOmissions(words.replace(VERSE_NUMBERS, ' ')).every(
      (part) => bible.booksWith(part, version).length > 0,
    );
  const isOfOtherVersion = ({ words, version }: Quotation) =>
    version !== undefined && isVerse(words) && !isVerse(words, version);

  /** The chapters of the books that have all of the words. */
  function chaptersWith(words: string): Place[] {
    const parts = withoutOmissions(words);
    return books
      .filter(({ name }) => parts.every((part) => bible.booksWith(part).includes(name)))
      .flatMap(({ name, chapters }) =>
        Array.from({ length: chapters }, (_, at) => ({ book: name, chapter: `${at + 1}` })),
      );
  }

  /** "Forsaking the assembling of ourselves together", where each verse has a "not" before it */
  function isDenied(quoted: string): boolean {
    const words = quoted.replace(VERSE_NUMBERS, ' ');
    return (
      countWords(words) >= FEWEST_OF_VERSE &&
      !chaptersWith(words).some((chapter) =>
        versionsOf(chapter, words).some((text) => isQuotedFrom(text, words)),
      )
    );
  }

  const isOfBible = (name: Name) => !isWriter(name) && isInBible(surnameOf(name));

  /** A man of the New Testament quotes the Old. */
  const mayQuote = (name: Name, place: Place) =>
    !isOfBible(name) ||
    (isOfOldTestament(place.book) &&
      !bible.booksWith(name.at(-1) ?? '', 'KJV').some(isOfOldTestament));

  const sourceWords = given.map(({ text }) => plainWords(text));
  const isInPrint = (quoted: string) =>
    withoutOmissions(quoted).every(
      (part) =>
        sourceWords.some((words) => words.includes(plainWords(part))) ||
        library.isPrinted(part) ||
        isVerse(part),
    );

  /** Nobody is said to speak the words, but whoever hears them takes them for a verse. */
  function isNearlyScripture(quoted: string, refs: readonly Citation[]): boolean {
    const words = spelledAlike(plainWords(quoted));
    return (
      refs.flatMap(readRef).some((text) => resembles(quoted, text)) ||
      (countWords(quoted) > FEWEST_OF_VERSE &&
        runsOf(quoted, RUN_OF_VERSE).some((run) =>
          bible
            .wordsAround(run, quoted.length)
            .some((text) => resembles(words, readVerseText(text), FEWEST_OF_KNOWN)),
        ))
    );
  }

  const authors = [...library.authors(), ...library.books().map(({ author }) => author)];
  const authorOf = new Map(library.books().map(({ title, author }) => [title, author]));
  const titles = library.books().map(({ title }) => plainWords(title));
  /** By its writer's name, or by its own. There is a Lewis, but no C. S. Lewis. */
  const hasBook = (name: Name) =>
    authors.some(
      (author) =>
        isNamed(surnameOf(name), author) &&
        (name[0]?.length !== 1 || plainWords(author).startsWith(` ${name[0]}`)),
    ) || titles.some((title) => title.includes(plainWords(name.join(' '))));
  const isTitle = (words: string) =>
    IS_TITLE.test(words.trim()) || titles.some((title) => title.includes(plainWords(words)));

  /** "In *The City of God* Augustine writes", but the words are in another book. */
  function isOtherBook({ title, sectionTitle = '' }: Source, beside: string): boolean {
    const named = [...beside.matchAll(/(?<!\*)\*([^*]+)\*(?!\*)/g)]
      .map(([, words = '']) => plainWords(words))
      // One word alone may only be emphasized.
      .filter((words) =>
        titles.some((title) => (/ \S+ \S/.test(words) ? title.includes(words) : title === words)),
      );
    const own = plainWords(`${title} ${sectionTitle}`);
    return named.length > 0 && !named.some((words) => own.includes(words));
  }

  /** Whether a passage gives the words as those of a man: its author, or one whom he quotes. */
  function isSaidIn(
    source: Source,
    name: Name,
    { words, beside, isMeant }: Pick<Quotation, 'words' | 'beside' | 'isMeant'>,
  ): boolean {
    const { title, sectionTitle = '', author = '', text } = source;
    const last = surnameOf(name);
    const isWriterOfIt = isWriterOf(last, source, name.includes('of'));
    if (isOtherBook(source, beside)) return false;
    // "Life and Labors of Elder John Kline" is made of his diaries, but not all lives are. A name such as
    // "Matthew Henry’s Commentary" is the book's own.
    const isSubject = isNamed(last, title) && !(author && library.isProperName(last));
    // Also of what another has added to his commentary.
    const isOfBook =
      isNamed(last, authorOf.get(title) ?? '') && (author === '' || isNamed(last, title));
    // Commentaries name in brackets whom they quote: "[BENGEL]"
    const isSigner = text.toLowerCase().includes(`[${last}`);
    const has = (printed: string) => isQuotedFrom(printed, words, beside);
    const quotations = quotationsIn(text).filter((span) => has(textOf(text, span)));
    if (quotations.length === 0 || has(ownWords(text))) {
      // Many a piece doesn't say whose it is, but its heading may.
      const isHeaded = (!author || isMeant) && isNamed(last, sectionTitle);
      return isWriterOfIt || isOfBook || isSubject || isSigner || isHeaded;
    }
    const mayBeAnothers = isMeant || CITES.test(beside) || TELLS_STORY.test(beside);
    if (isWriterOfIt && (mayBeAnothers || isVerse(words))) return true;
    return quotations.some((span) => {
      const [before = ''] = text
        .slice(0, span.index)
        .split(/[.!?]\s/)
        .slice(-1);
      const after = speakerAfter(text.slice(endOf(span))).names;
      const speakers = [...speakersBefore(before), ...after].filter(isSpeaker);
      // Where the print names nobody, a page before may, and no answer is wrong for it.
      const isAnothers = isWriterOfIt && IS_ANOTHERS.test(before);
      return (
        (speakers.length === 0 && !isAnothers) ||
        isSigner ||
        speakers.some((speaker) => surnameOf(speaker) === last)
      );
    });
  }

  /** A term, what a foreign word means, or a title. */
  function isTerm({ words, lead, numbers, refs, speakers }: Quotation): boolean {
    const count = plainWords(words).trim().split(' ').length;
    const isFree = numbers.length === 0 && (!refs.some((ref) => ref.verse) || IS_TERM.test(lead));
    const isSaying = speakers.length > 0 || IS_SAYING.test(lead);
    return (
      (count < FEWEST_QUOTED && isFree && !(speakers.length > 0 && /,\s*$/.test(lead))) ||
      (count <= LONGEST_GLOSS && IS_GLOSS.test(lead)) ||
      (isTitle(words) && (!isSaying || library.isPrinted(words)))
    );
  }

  /** Where nothing is named, an answer may not make up a verse or a saying. */
  function mayBeAnybodys({ words, isAnybodys, refsNear }: Quotation): boolean {
    const isClaim = !isAnybodys || SOUNDS_OLD.test(words) || isNearlyScripture(words, refsNear);
    return !isClaim || (isInPrint(words) && !(isVerse(words) && isDenied(words)));
  }

  /** Whether the words stand where an answer says that they do: in its verse, its source or his books. */
  function isSaid(quotation: Quotation): boolean {
    const { words, beside, lead, numbers, refs, refsNear, speakers, writers, isOwn, version } =
      quotation;
    // In "Wesley, quoted by Clarke," the words may be either's.
    const names = speakers.length > 0 && !CITES.test(beside) ? speakers : [...speakers, ...writers];
    // Such as a translation, which quotes nobody else.
    if (sources.length === 0 && refs.length === 0) return true;
    if (isTerm(quotation)) return true;
    // "The lawyer is asked who it was. “He that shewed mercy on him.”"
    if (quotation.isMeant && refs.length === 0 && isVerse(words)) return !isDenied(words);
    if (isOfOtherVersion(quotation)) return false;
    const hasPlace = refs.length + numbers.length > 0;
    if (isOwn && !hasPlace && !isNearlyScripture(words, refsNear)) return true;
    if (names.length === 0 && !hasPlace) return mayBeAnybodys(quotation);

    const has = (text: string) => isQuotedFrom(text, words, beside);
    const verseWords = words.replace(VERSE_NUMBERS, ' ');
    const stands = (ref: Place) =>
      versionsOf(ref, words, version).some((text) => isQuotedFrom(text, verseWords, beside));
    /** Of whoever is named without being said to speak, the passage may tell. */
    const tellsOf = (name: Name, { text }: Source) =>
      speakers.length === 0 && isNamed(surnameOf(name), text);
    const { before, after = '' } = IS_QUOTED.exec(beside)?.groups ?? {};
    const quoted = [
      ...namesOf(before ?? after),
      ...speakersBefore(IS_REPORTED.exec(beside)?.groups?.after ?? ''),
    ].filter(isWriter);
    /** Whoever is quoted by another is named there, or has written it. */
    const isOfQuoted = (source: Source) =>
      quoted.length === 0 ||
      quoted.some(
        (name) => isNamed(surnameOf(name), source.text) || isSaidIn(source, name, quotation),
      );
    const isHis = (source: Source) =>
      names.length === 0 ||
      (isOfQuoted(source) &&
        names.some((name) => tellsOf(name, source) || isSaidIn(source, name, quotation)));
    const isInLibrary = () =>
      names.some((name) =>
        library
          .quotedFrom(surnameOf(name), withoutOmissions(words)[0] ?? '')
          .some(
            (passage) =>
              has(passage.text) &&
              isOfQuoted(toSource(passage)) &&
              isSaidIn(withWholeQuotations(toSource(passage)), name, quotation),
          ),
      );
    const hearers = hearersIn(beside).filter((name) => isPersonOfBible(name.at(-1) ?? ''));
    const isToThem = (place: Place) =>
      hearers.length === 0 || hearers.some((name) => mayHear(name, place));
    /** Whoever is no man of the Bible may quote a verse. */
    const maySpeakIn = (place: Place) => isToThem(place) && isBy(place);
    const isBy = (place: Place) =>
      speakers.length === 0 ||
      (CITES.test(beside) && speakers.every((name) => mayQuote(name, place))) ||
      speakers.some(
        (name) =>
          speaksIn(name, place, WRITES.test(beside)) ||
          (IS_WOVEN.test(lead) && isToldOf(name, place)) ||
          isWriter(name) ||
          !name.some(isInBible) ||
          // "Pentecost ends with a call"
          (WRITES.test(beside) && !name.some(isPersonOfBible)),
      );

    if (refs.some(stands)) return refs.filter(stands).some(maySpeakIn);
    const isIn = (source: AssistantSource) =>
      source.kind === 'verse'
        ? refs.length === 0 && findScriptureRefs(source.ref ?? source.title, bible).some(stands)
        : [source.title, source.sectionTitle ?? '', source.author ?? ''].some(has) ||
          (has(source.text) && isHis(source));
    if (numbers.length > 0) {
      return sources.some((it) => numbers.includes(it.n) && isIn(it));
    }
    const isBiblical =
      names.some(isOfBook) || (names.some(isOfBible) && (refs.length > 0 || isVerse(words)));
    if (names.length > 0 && !isBiblical && (sources.some(isIn) || isInLibrary())) return true;
    return (
      refs.length === 0 &&
      chaptersWith(words)
        .filter(stands)
        .some((chapter) => versesOf(chapter, stands).some(maySpeakIn))
    );
  }

  /** "“My Lord and my God!” (Peter)": a verse's words beside a man of the Bible who isn't there. */
  function isUnderWrongName({ words, labels, speakers, refs, ...quotation }: Quotation): boolean {
    const somebody = speakers.length > 0 ? [] : quotation.somebody;
    const named = labels.filter((name) => isPersonOfBible(name.at(-1) ?? ''));
    if (named.length + somebody.length === 0 || !isVerse(words)) return false;
    const stands = (place: Place) =>
      versionsOf(place, words).some((text) => isQuotedFrom(text, words));
    // A list may name each verse's man.
    const places =
      refs.length > 0
        ? refs.map(({ book, chapter }) => ({ book, chapter }))
        : chaptersWith(words)
            .filter(stands)
            .flatMap((chapter) => versesOf(chapter, stands));
    return !places.some(
      (place) =>
        [...named, ...somebody].some((name) => speaksIn(name, place, true)) ||
        named.some((name) => tellsOf(name, place)),
    );
  }

  /** What is wrong with a quotation, if anything is. */
  function noteOn(quotation: Quotation): Note | undefined {
    if (isSaid(quotation)) return isUnderWrongName(quotation) ? NOTES.name : undefined;
    const { words, beside, numbers, refs, speakers, writers } = quotation;
    const names = [...speakers, ...writers];
    if (isOfOtherVersion(quotation)) return NOTES.otherVersion;
    // A whole chapter beside a writer is what he writes of.
    const isOnChapter = names.some(isWriter) && !refs.some(({ verse }) => verse);
    if (refs.length > 0 && !isOnChapter) {
      const isThere = refs.some((ref) =>
        versionsOf(ref, words).some((text) => isQuotedFrom(text, words, beside)),
      );
      if (isThere) return NOTES.name;
      return namesOtherVersion(beside) ? NOTES.version : NOTES.verse;
    }
    // His own words, but the number of another source
    const isMisnumbered = numbers.length > 0 && isSaid({ ...quotation, numbers: [] });
    if (isMisnumbered || (names.length === 0 && numbers.length > 0)) return NOTES.source;
    if (names.length === 0) return NOTES.library;
    if (names.some(isOfScripture) || names.every(isOfBible)) {
      return isVerse(words) ? NOTES.name : NOTES.bible;
    }
    return names.some(hasBook) ? NOTES.name : NOTES.writer;
  }

  /**
   * Whether the answer's own words say something else than the verses that they repeat. Another
   * verse's words are wrong only where these are given for them.
   */
  function isMisquoted(written: string, refs: readonly Citation[], areGiven: boolean): boolean {
    const clause = written.replace(WE_SAY_THAT, '');
    const named = [...new Map(refs.map((ref) => [formatScriptureRef(ref), ref])).values()];
    const texts = named.flatMap(readRef);
    const renderings = named.flatMap((ref) => bible.readRenderings(...placeOf(ref)));
    // "The fruit of the Spirit" is no more than a name, unless it is a whole verse.
    const isLong =
      sensesOf(clause).length >= FEWEST_OF_VERSE &&
      // "And went on his way"
      sensesOf(clause).filter((word) => !isLittle(word)).length > 1;
    const isElsewhere = (isLong || !areGiven) && isVerse(clause);
    const isOther = () => !texts.some((text) => resembles(clause, text));
    const isInVerse = (word: string) =>
      texts.some(({ words }) => words.includes(word)) || renderings.some((it) => it.has(word));
    /** "John 11:53 — Jesus wept", but not "Luke 19:41 — Jesus wept" */
    const isOtherShort = () =>
      sensesOf(clause.replace(CAPITALIZED, '')).some(
        (word) => !isLittle(word) && !isLimit(word) && !isInVerse(word),
      ) && bible.isWholeVerse(clause);
    return (
      (areGiven && (isLong ? isElsewhere && isOther() : isOtherShort())) ||
      saysOtherwise(clause, {
        texts,
        isElsewhere,
        renderings,
        isNear: (word) =>
          named.some((ref) =>
            readRef(withVersesAround(ref)).some(({ words }) => words.includes(word)),
          ),
      })
    );
  }

  const readAround = (refs: readonly Citation[]) =>
    refs.flatMap((ref) => readRef(withVersesAround(ref)));
  /** "Blessed are the meek: for they shall see God"; a translation of today has its words from one verse. */
  const isPutTogether = (clause: string, refs: readonly Citation[]) =>
    !isVerse(clause) &&
    isPutTogetherFrom(clause, readAround(refs)) &&
    (SOUNDS_OLD.test(clause) || !isPutTogetherFrom(clause, refs.flatMap(readRef))) &&
    // "That God is, and that he is a rewarder of them that seek him"
    !isVerse(clause.split(/\s+/).slice(LONGEST_LEAD).join(' '));

  /** "Paul says it plainly: God is rich in mercy": most of what it says is in the verse. */
  function isRetold(clause: string, refs: readonly Citation[]): boolean {
    if (refs.length === 0) return false;
    const telling = (words: string) => sensesOf(words).filter((word) => !isLittle(word));
    const own = telling(clause);
    const names = telling(clause.match(CAPITALIZED)?.join(' ') ?? '');
    const [texts, around] = [refs.flatMap(readRef), readAround(refs)];
    const renderings = refs.flatMap((ref) => bible.readRenderings(...placeOf(ref)));
    const told = own.filter(
      (word) =>
        (names.includes(word) ? around : texts).some(({ words }) => words.includes(word)) ||
        renderings.some((it) => it.has(word)),
    );
    return told.length >= own.length * LEAST_RETOLD && !isMisquoted(clause, refs, true);
  }

  const sourceSentences = given
    .flatMap(({ text }) => text.split(/(?<=[.!?])\s/))
    .map(readVerseText);
  /** Whether the answer's own words are those of a source or a verse, but for some that change the sense. */
  function noteOnChanged(words: string, beside: string): Note | undefined {
    // "A leap in the dark", where the source says that faith is none
    const denied = given.filter(({ text }) => plainWords(text).includes(plainWords(words)));
    if (
      countWords(words) >= RUN_OF_VERSE &&
      denied.length > 0 &&
      !denied.some(({ text }) => isQuotedFrom(text, words, beside))
    )
      return NOTES.source;
    // "Peter says it in a line, casting all your care upon him": what leads up to a quotation is no part of it.
    const clauses = words.split(/(?<=[,;])\s/);
    const ends = clauses
      .map((_, at) => clauses.slice(at).join(' '))
      .filter((end) => sensesOf(end).length >= FEWEST_OF_KNOWN);
    if (ends.length === 0 || isInPrint(words)) return undefined;
    if (ends.some((end) => recitesOtherwise(end, sourceSentences))) return NOTES.source;
    const verses = runsOf(words, RUN_OF_VERSE)
      .flatMap((run) => bible.wordsAround(run, words.length))
      .map(readVerseText);
    const isChanged = ends.some((end) => recitesOtherwise(spelledAlike(plainWords(end)), verses));
    return isChanged ? NOTES.bible : undefined;
  }

  /** Whether most of what stands beside the number of a source isn't in it. */
  function isInvented(words: string, numbers: readonly number[]): boolean {
    const telling = sensesOf(words).filter((word) => !isLittle(word));
    const cited = given.filter(({ n }) => numbers.includes(n)).map(({ text }) => sensesOf(text));
    return (
      cited.length > 0 &&
      cited.every((text) => telling.filter((it) => text.includes(it)).length * 2 < telling.length)
    );
  }

  /** Not met by chance. */
  const isKnown = (words: string) =>
    countWords(words) >= FEWEST_OF_LIBRARY ||
    (countWords(words) >= FEWEST_OF_VERSE && isVerse(words));

  return {
    ...knownNames,
    isTitle,
    isInPrint,
    isKnown,
    isRetold,
    isInvented,
    isMisquoted,
    noteOnChanged,
    isPutTogether,
    isNearlyScripture,
    opensVerse: (clause: string, refs: readonly Citation[]) => opensLike(clause, readAround(refs)),
    noteOn,
  };
}

const countWords = (text: string) => plainWords(text).trim().split(' ').length;

/** Each begins two words after the last one. */
function runsOf(text: string, length: number): string[] {
  const words = plainWords(text).trim().split(' ');
  return words
    .map((_, at) => words.slice(at, at + length))
    .filter((run, at) => at % 2 === 0 && run.length === length)
    .map((run) => run.join(' '));
}

const isOfOldTestament = (book: string) => findBook(book)?.testament === 'OT';

function withVersesAround(ref: Place): Place {
  const [book, chapter, first, last] = placeOf(ref);
  return {
    book,
    chapter: `${chapter}`,
    verse: `${Math.max(first - VERSES_AROUND, 1)}`,
    rangeEnd: `${last + VERSES_AROUND}`,
  };
}

/** The verses of a chapter that have the words, or all of it where they reach over several. */
function versesOf(chapter: Place, stands: (place: Place) => boolean): Place[] {
  const verses = Array.from({ length: LAST_VERSE }, (_, at) => ({
    ...chapter,
    verse: `${at + 1}`,
  }));
  const found = verses.filter(stands);
  return found.length > 0 ? found : [chapter];
}

function placeOf({ book, chapter, verse, commaVerse, rangeEnd }: Place) {
  const last = rangeEnd ?? commaVerse ?? verse ?? LAST_VERSE;
  return [book, Number(chapter), Number(verse ?? 1), Number(last)] as const;
}

/** "James" is not James Stalker, nor "Francis of Assisi" Francis Cox, though "Justin" is Justin Martyr. */
function isWriterOf(name: string, { author = '' }: Source, hasTown: boolean): boolean {
  const writers = author
    .split(/,| and | of /)
    .map((writer) => plainWords(writer).trim().split(' '));
  return writers.some(
    (it) =>
      it.at(-1) === name ||
      (!hasTown && it.includes(name) && !books.some((book) => isNamed(name, book.name))),
  );
}
