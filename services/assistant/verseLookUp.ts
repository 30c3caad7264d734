/** Lays words beside the verses of every installed version. */
import { books } from '@core/bible/books';
import { type Citation, formatScriptureRef } from '@core/bible/references/scriptureRef';
import { LAST_VERSE } from '@core/search/passages';
import { plainWords } from '@core/text/plainWords';
import { withoutSpeakersWithin } from '@core/text/quotations';
import { TO_SAY } from '@core/text/sayingVerbs';
import type { Bible } from '../content/followBible';
import { spelledAlike } from '../content/spelledAlike';
import { isQuotedFrom, VERSE_NUMBERS, withoutOmissions } from './printedWords';
import {
  countCopied,
  isPutTogetherFrom,
  opensLike,
  readVerseText,
  recitesOtherwise,
  resembles,
  saysOtherwise,
  type VerseText,
} from './retoldVerse';
import { isLimit, isLittle, senseOf, sensesOf } from './senses';

/** Without a verse it is a whole chapter. */
export type Place = Pick<Citation, 'book' | 'chapter'> & Partial<Citation>;

const IS_ORIGINAL = /[\p{Script=Greek}\p{Script=Hebrew}]/u;
const RUN_OF_VERSE = 4;
/** Fewer words of a verse that isn't named are met by chance. */
const FEWEST_OF_KNOWN = 6;
/** A shorter phrase stands in many verses. */
export const FEWEST_OF_VERSE = 5;
const LEAST_RECITED = 0.4;
const VERSES_AROUND = 5;
const LONGEST_LEAD = 4;
const CAPITALIZED = /\p{Lu}\p{L}*/gu;
/** Whoever hears these takes the words for Scripture. */
export const SOUNDS_OLD = /\b(?:thee|thou|thy|ye|hath|hast|shalt|\p{Ll}{3,}eth)\b/iu;

/** "We believe that", "We say, with David, that": no part of the verse */
const WE_SAY_THAT = new RegExp(
  String.raw`^\P{L}*(?:I|[Ww]e)\s(?:${TO_SAY}|believe|know|learn|remember|trust)\b[^.;:]{0,30}?\bthat\s`,
  'u',
);

/** "…, but Paul doesn't stop there" */
const NEXT_SUBJECT = /,\s+(?:\p{Ll}+\s+)?(\p{Lu}\p{Ll}+)\s+\p{Ll}.*$/su;

export function createVerseLookUp(bible: Bible) {
  function versionsOf(ref: Place, words: string, version?: string): string[] {
    const place = placeOf(ref);
    if (IS_ORIGINAL.test(words)) return bible.readOriginals(...place);
    const texts = bible.readVersions(...place, version);
    return [...new Set([...texts, ...texts.map(withoutSpeakersWithin)])];
  }
  const known = new Map<string, VerseText[]>();
  function readRef(ref: Place): VerseText[] {
    const place = formatScriptureRef(ref);
    const texts = known.get(place) ?? versionsOf(ref, '').map(readVerseText);
    known.set(place, texts);
    return texts;
  }
  const readAround = (refs: readonly Citation[]) =>
    refs.flatMap((ref) => readRef(withVersesAround(ref)));

  const isVerse = (words: string, version?: string) =>
    withoutOmissions(words.replace(VERSE_NUMBERS, ' ')).every(
      (part) => bible.booksWith(part, version).length > 0,
    );

  const standsIn = (ref: Place, words: string, beside = '', version?: string) =>
    versionsOf(ref, words, version).some((text) =>
      isQuotedFrom(text, words.replace(VERSE_NUMBERS, ' '), beside),
    );

  /** Every verse that has the words, or the chapter where they reach over several. */
  function placesOf(words: string): Place[] {
    const parts = withoutOmissions(words.replace(VERSE_NUMBERS, ' '));
    return books
      .filter(({ name }) => parts.every((part) => bible.booksWith(part).includes(name)))
      .flatMap(({ name, chapters }) =>
        Array.from({ length: chapters }, (_, at) => ({ book: name, chapter: `${at + 1}` })),
      )
      .filter((chapter) => standsIn(chapter, words))
      .flatMap((chapter) => {
        const verses = Array.from({ length: LAST_VERSE }, (_, at) => ({
          ...chapter,
          verse: `${at + 1}`,
        })).filter((verse) => standsIn(verse, words));
        return verses.length > 0 ? verses : [chapter];
      });
  }

  /** "Thou shalt kill": a whole verse, but for its "not" */
  function lacksNot(said: string): boolean {
    const words = said.split(/\s+/);
    return (
      words.length < FEWEST_OF_VERSE &&
      words.some((_, at) => bible.isWholeVerse(words.toSpliced(at, 0, 'not').join(' ')))
    );
  }

  /** Whoever hears the words takes them for a verse. */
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

  /**
   * Whether the answer's own words say something else than the verses that they repeat. Another
   * verse's words are wrong only where these are given for them.
   */
  function isMisquoted(written: string, refs: readonly Citation[], areGiven: boolean): boolean {
    const named = [...new Map(refs.map((ref) => [formatScriptureRef(ref), ref])).values()];
    const isNear = (word: string) => readAround(named).some(({ words }) => words.includes(word));
    const clause = written
      .replace(WE_SAY_THAT, '')
      // Whoever isn't in the verse or around it begins a clause of the answer's own.
      .replace(NEXT_SUBJECT, (rest, name) => (isNear(senseOf(name.toLowerCase())) ? rest : ''));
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
        renderSame: bible.renderSame,
        isNear,
      })
    );
  }

  /** Whether words are like those of the verses: then nothing but these need be compared with them. */
  const retells = (words: string, refs: readonly Citation[]) =>
    refs.flatMap(readRef).some((text) => resembles(words, text));

  /** "Blessed are the meek: for they shall see God"; a translation of today has its words from one verse. */
  const isPutTogether = (clause: string, refs: readonly Citation[]) =>
    !isVerse(clause) &&
    isPutTogetherFrom(clause, readAround(refs)) &&
    (SOUNDS_OLD.test(clause) || !isPutTogetherFrom(clause, refs.flatMap(readRef))) &&
    // "That God is, and that he is a rewarder of them that seek him"
    !isVerse(clause.split(/\s+/).slice(LONGEST_LEAD).join(' '));

  /** Whether words are those of the verses, a few at a time, with some of their own: none is a summary. */
  function recites(said: string, refs: readonly Citation[]): boolean {
    const texts = refs.flatMap(readRef);
    const isAdded = (word: string) => !texts.some(({ words }) => words.includes(word));
    const own = sensesOf(said);
    const copied = countCopied(own, texts);
    return copied >= FEWEST_OF_VERSE && copied >= LEAST_RECITED * own.length && own.some(isAdded);
  }

  /** “A god”, where the verse has "God", but not a “golden chain” */
  const sharesWord = (words: string, refs: readonly Citation[]) =>
    sensesOf(words).some(
      (word) => !isLittle(word) && refs.flatMap(readRef).some((text) => text.words.includes(word)),
    );

  /** Whether words recite a verse, wherever it stands, and change it. */
  function isChanged(words: string): boolean {
    const verses = runsOf(words, RUN_OF_VERSE)
      .flatMap((run) => bible.wordsAround(run, words.length))
      .map(readVerseText);
    return endsOf(words).some((end) => recitesOtherwise(spelledAlike(plainWords(end)), verses));
  }

  return {
    isVerse,
    standsIn,
    placesOf,
    lacksNot,
    isNearlyScripture,
    isMisquoted,
    isPutTogether,
    retells,
    isChanged,
    recites,
    sharesWord,
    opensVerse: (clause: string, refs: readonly Citation[]) => opensLike(clause, readAround(refs)),
  };
}

/** "Peter says it in a line, casting all your care upon him": what leads up to a verse is no part of it. */
export function endsOf(words: string): string[] {
  const clauses = words.split(/(?<=[,;])\s/);
  return clauses
    .map((_, at) => clauses.slice(at).join(' '))
    .filter((end) => sensesOf(end).length >= FEWEST_OF_KNOWN);
}

export const countWords = (text: string) => plainWords(text).trim().split(' ').length;

/** Each begins two words after the last one. */
function runsOf(text: string, length: number): string[] {
  const words = plainWords(text).trim().split(' ');
  return words
    .map((_, at) => words.slice(at, at + length))
    .filter((run, at) => at % 2 === 0 && run.length === length)
    .map((run) => run.join(' '));
}

function withVersesAround(ref: Place): Place {
  const [book, chapter, first, last] = placeOf(ref);
  return {
    book,
    chapter: `${chapter}`,
    verse: `${Math.max(first - VERSES_AROUND, 1)}`,
    rangeEnd: `${last + VERSES_AROUND}`,
  };
}

/** Each verse of a passage or a chapter */
export function versesOf(ref: Place): Place[] {
  const [book, chapter, first, last] = placeOf(ref);
  return Array.from({ length: last - first + 1 }, (_, at) => ({
    book,
    chapter: `${chapter}`,
    verse: `${first + at}`,
  }));
}

function placeOf({ book, chapter, verse, commaVerse, rangeEnd }: Place) {
  const last = rangeEnd ?? commaVerse ?? verse ?? LAST_VERSE;
  return [book, Number(chapter), Number(verse ?? 1), Number(last)] as const;
}
