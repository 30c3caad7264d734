/** Finds quoted words in the Bible, and tells who says them there. */
import { type AssistantSource, lookedUp } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import type { Citation } from '@core/bible/references/scriptureRef';
import { versionNamedIn } from '@core/search/namedVersion';
import { LAST_VERSE } from '@core/search/passages';
import { splitSentences } from '@core/text/sentences';
import type { Bible } from '../../content/followBible';
import { asCalledIn, isAmong } from './alsoCalled';
import { FEWEST_OF_NOBODY, FEWEST_OF_SENTENCE, type Finding, OWN_WORDS } from './finding';
import {
  countTelling,
  hasOtherWord,
  hasSentenceLike,
  isExchanged,
  isLikeVerse,
  isNearly,
  isShortened,
  isTurned,
  sharedFamilies,
  sharedInOrder,
  sharedTelling,
} from './likeness';
import { countWords, isClause, isQuotedFrom, isSentence, piecesOf } from './printedWords';
import { namesBible, saysIt } from './quotingSentence';
import type { QuotedWords } from './surroundings';
import {
  createVerseLookUp,
  eachVerseOf,
  inVersion,
  isInRange,
  nameOf,
  type Place,
  type PrintedVerse,
  spanOf,
} from './verseLookUp';
import { createSpeakers } from './whoSays';

/** In more verses than these a phrase is nobody's. */
const RARE = 3;
/** So many places are compared with the answer, each with so many verses before and after it. */
const [MOST_COMPARED, BESIDE] = [30, 6];
const OTHERWISE = 'worded otherwise in';
const QUOTED_BY = ', in the words of ';
const [OF_CLAUSE, OF_SPEAKER] = [3, 6];
/** So many words on end tell which verse somebody meant. */
const OF_RUN = 4;
/** One less of a sentence that has no more than these: "We walk by sight, not by faith" */
const OF_SHORT = 8;
/** In more books a run tells no verse. */
const FEW = 6;
/** "Chronicles", for 1 Chronicles, too, but not "2 Chronicles" */
const isNamedBook = (text: string, { book }: Place) =>
  text.includes(book) || new RegExp(`(?<!\\d )${book.replace(/^\d /, '')}`).test(text);

/** A verse may end with a colon: "The LORD bless thee, and keep thee: | The LORD make his face shine" */
const sentencesOf = (words: string) =>
  splitSentences(words).flatMap((it) => it.split(/(?<=[:;])\s+(?=\p{Lu})/u));

export function createBibleLookUp(bible: Bible, given: readonly AssistantSource[]) {
  const verses = createVerseLookUp(bible);
  const { whoSays, namesFor, isReported } = createSpeakers(bible);
  /** The chapter of the words that were found last */
  let last: Place | undefined;

  return {
    inNamedVerse,
    nearby,
    inBible,
    wordedOtherwise,
    nearlyInBible,
    isSaidByNamed: (quotation: QuotedWords) =>
      saidByNamed(quotation, verses.findAnywhere(quotation.words)).length > 0,
    isVerse: (words: string) => verses.findAnywhere(words).length > 0,
  };

  function versesIn({ words, fullClause }: QuotedWords, refs: readonly Place[]) {
    const named = versionNamedIn(fullClause);
    return refs.flatMap((ref) =>
      ref.laterEnd
        ? verses.findAnywhere(words, named).filter(({ place }) => isInRange(place, ref))
        : verses.findIn(ref, words, named),
    );
  }

  function inNamedVerse(quotation: QuotedWords): Finding | undefined {
    const { refs, numbers } = quotation;
    const cited = given.filter(({ n, kind }) => kind === 'verse' && numbers.includes(n));
    const citedRefs = cited.flatMap(({ title }) => findScriptureRefs(title, bible));
    const [verse] = likeliest(quotation, versesIn(quotation, [...refs, ...citedRefs]));
    return verse && ofVerse(quotation, verse);
  }

  /** In what the answer speaks of, or else where the words before were found: somebody answers there. */
  function nearby(quotation: QuotedWords): Finding | undefined {
    const chapters = quotation.refsNear
      .filter(({ laterEnd }) => !laterEnd)
      .map(({ book, chapter }) => ({ book, chapter }));
    const [named] = [quotation.refsNear, chapters]
      .map((refs) => versesIn(quotation, refs))
      .filter((it) => it.length > 0);
    const places = named ?? (last ? versesIn(quotation, [last]) : []);
    const [verse] = likeliest(quotation, isMeant(quotation, places) ? places : []);
    return verse && ofVerse(quotation, verse, { wrong: wrongPlace(quotation, verse) });
  }

  /**
   * But not if a book is named that has them, too, or somebody who says them elsewhere: "In 2 Thessalonians he
   * writes", "David had cried it before him"
   */
  function isMeant(quotation: QuotedWords, places: readonly PrintedVerse[]): boolean {
    const anywhere = places.length > 0 ? verses.findAnywhere(quotation.words) : [];
    const isNamed = ({ place }: PrintedVerse) => isNamedBook(quotation.fullClause, place);
    if (anywhere.some(isNamed)) return places.some(isNamed);
    // "God gives drink to “every beast of the field”" tells nothing that he says.
    const isSpeech = isSentence(quotation.words) || saysIt(quotation.ownClause);
    const ofNamed = isSpeech ? saidByNamed(quotation, [...places, ...anywhere]) : [];
    // "Repent:" is Jesus's in the version that has most, and in another one John's, too.
    const asQuoted = ofNamed.filter(({ version }) => version === anywhere[0]?.version);
    const meant = asQuoted.length > 0 ? asQuoted : ofNamed;
    return meant.length === 0 || places.some((it) => meant.includes(it));
  }

  function inBible(quotation: QuotedWords): Finding | undefined {
    const { words, fullClause } = quotation;
    // “Thou shalt kill”, though the Law has that of an ox, too
    const forbidden = words.replace(/^(\W*(?:Thou|Ye|You) shal[lt]\b)(?! not)/, '$1 not');
    const [whole] =
      forbidden !== words && bible.isWholeVerse(forbidden) ? verses.findAnywhere(forbidden) : [];
    if (whole) return ofOtherWords(whole.place, words);
    const anywhere = verses.findAnywhere(words, versionNamedIn(fullClause));
    const ofNamed = saidByNamed(quotation, anywhere);
    const [verse, ...others] = likeliest(quotation, anywhere);
    if (!verse) return undefined;
    const isAnybodys = isEveryday(quotation, verse, ofNamed.length > 0 ? 0 : anywhere.length);
    if (isAnybodys && !namesBible(fullClause) && !bible.isWholeVerse(words)) return OWN_WORDS;
    const rivals = others.filter(({ nearness }) => nearness === verse.nearness);
    return ofVerse(quotation, verse, {
      wrong: wrongPlace(quotation, verse),
      rivals: ofNamed.length > 0 ? [] : rivals,
    });
  }

  /** The verse that is said to have the words, or the chapter; but "In Matthew 5, 6 and 7" is right. */
  function wrongPlace(
    { words, ownClause, refsBeside }: QuotedWords,
    { place }: PrintedVerse,
  ): Citation | undefined {
    // "2 Timothy 4:10", where the words go on into the next verse
    const there = place.verse ? eachVerseOf(place).map(nameOf) : [];
    const isThere = refsBeside.flatMap(eachVerseOf).some((it) => there.includes(nameOf(it)));
    // "Samuel has it so; Chronicles says, “”"
    const isNamed = isNamedBook(ownClause, place);
    return isThere || isNamed
      ? undefined
      : refsBeside
          .filter(({ book, verse }) => verse || book !== place.book || book === 'Psalms')
          .find(
            (it) =>
              !isQuotedIn(it, place) &&
              (!it.verse || it.book === place.book || !isIn(it, words, isLikeVerse)),
          );
  }

  /** "Jesus quotes Deuteronomy 8:3", as Matthew 4:4 has it. */
  function isQuotedIn(ref: Citation, place: Place): boolean {
    const verses = eachVerseOf(ref).map((it) => it.verse);
    return eachVerseOf(place)
      .flatMap((it) => bible.quotedIn(it.book, it.chapter, it.verse ?? ''))
      .some(
        ([book, chapter, quoted]) =>
          book === ref.book &&
          `${chapter}` === ref.chapter &&
          quoted.some((verse) => verses.includes(`${verse}`)),
      );
  }

  /** Of several places first the one where somebody speaks who is named, and that tells of the same. */
  function likeliest(quotation: QuotedWords, places: readonly PrintedVerse[]) {
    const ofNamed = saidByNamed(quotation, places);
    return (ofNamed.length > 0 ? ofNamed : places)
      .slice(0, MOST_COMPARED)
      .map((it) => ({ ...it, nearness: nearnessOf(it, quotation) }))
      .sort((one, other) => other.nearness - one.nearness);
  }

  /** “I will go with you”, “I am he”, “the love of God”, but not “What is truth?”; `count` places have the words */
  function isEveryday(
    { words, refs, refsNear, names }: QuotedWords,
    { place, version }: PrintedVerse,
    count: number,
  ): boolean {
    const isAlone = !last && names.length + refsNear.length === 0;
    const isPhrase = count > RARE || (count > 0 && isAlone);
    if (countWords(words) < FEWEST_OF_SENTENCE && isPhrase) return true;
    const print = bible.readVersions(...spanOf(place), version).join(' ');
    return (
      countWords(words) < FEWEST_OF_NOBODY &&
      refs.length === 0 &&
      countTelling(words) <= (isClause(print, words) ? 0 : 1)
    );
  }

  /** What a place has in common with the answer, and whether the words are a clause of their own there. */
  function nearnessOf(
    { place, version }: PrintedVerse,
    { words, context, ownClause, fullClause }: QuotedWords,
  ): number {
    const [book, chapter, first, last] = spanOf(place);
    const read = (from: number, to: number) =>
      bible.readVersions(book, chapter, from, to, version).join(' ');
    const around = read(first - BESIDE, last + BESIDE);
    // "At the baptism:" tells more than what stands around it.
    const shared = sharedFamilies(context, around) + OF_CLAUSE * sharedTelling(ownClause, around);
    const there = read(first, last);
    // "Thy son liveth" is the servants', and "thy son liveth" what Jesus said.
    const isAsWritten = there.includes(words.replace(/\P{L}+$/u, ''));
    const [who = ''] = whoSays(words, place, there).split(QUOTED_BY);
    const named =
      // "The servants said"
      OF_SPEAKER * (sharedFamilies(fullClause, who) + (fullClause.includes(book) ? 2 : 0)) +
      sharedFamilies(fullClause, namesFor(words, place, there)[0]) -
      (isReported(words, place, there) ? OF_CLAUSE : 0);
    return shared + named + (isClause(there, words) ? OF_CLAUSE : 0) + (isAsWritten ? 1 : 0);
  }

  /** The places where somebody says the words whom the answer names for them */
  function saidByNamed({ words, speakers }: QuotedWords, places: readonly PrintedVerse[]) {
    const named = speakers.map((name) => name.join(' '));
    const known = places.map(({ place, version }) =>
      named.length > 0
        ? namesFor(words, place, bible.readVersions(...spanOf(place), version).join(' '))
        : [],
    );
    const [found = []] = [0, 1]
      .map((of) => places.filter((_, at) => named.some((it) => isAmong(it, known[at]?.[of] ?? ''))))
      .filter((it) => it.length > 0);
    return found;
  }

  /** As a version has a verse that is not here, or as nobody has it: the verse stands below. */
  function wordedOtherwise({ words, refs }: QuotedWords): Finding | undefined {
    const parts = sentencesOf(words).flatMap(piecesOf);
    const changed = parts.filter((part) => !refs.some((it) => isIn(it, part, isQuotedFrom)));
    // Of several sentences those that aren't there
    for (const part of [...(changed.length < parts.length ? changed : []), words]) {
      const place = placeIn(refs, part);
      if (place) return withOtherSentences(ofOtherWords(place, part), place, words);
    }
    return undefined;
  }

  function placeIn(refs: readonly Place[], words: string): Place | undefined {
    const passage = refs.find((it) => it.verse && isIn(it, words, isLikeVerse));
    if (passage) return likestVerse(passage, words) ?? passage;
    const named = refs.filter(({ laterEnd }) => !laterEnd).flatMap(eachVerseOf);
    const likenesses =
      countWords(words) < OF_RUN ? [isTurned] : [isTurned, isNearly, isShortened, hasSentenceLike];
    return likenesses.map((isLike) => named.find((it) => isIn(it, words, isLike))).find(Boolean);
  }

  function likestVerse(passage: Place, words: string): Place | undefined {
    const alike = eachVerseOf(passage).filter((it) => isIn(it, words, isLikeVerse));
    return likestFirst(alike, words)[0];
  }

  function likestFirst(places: readonly Place[], words: string): Place[] {
    return places
      .map((place) => {
        const texts = bible.readVersions(...spanOf(place));
        return { place, shared: Math.max(...texts.map((it) => sharedInOrder(it, words))) };
      })
      .sort((one, other) => other.shared - one.shared)
      .map(({ place }) => place);
  }

  /** The same, wherever the verse is that somebody has with a word or two changed, or without its "not". */
  function nearlyInBible({ words, refsNear }: QuotedWords): Finding | undefined {
    const sentences = sentencesOf(words);
    // “Make a joyful noise unto the LORD, all ye kings. Serve the LORD with gladness.”
    const parts = sentences.filter((it) => sentences.length > 1 && countWords(it) > OF_RUN);
    for (const part of [...parts, words]) {
      const place = verses.findAnywhere(part).length > 0 ? undefined : placeLike(part, refsNear);
      if (place) return withOtherSentences(ofOtherWords(place, part), place, words);
    }
    return undefined;
  }

  /** Rather where the answer is */
  function placeLike(words: string, refsNear: readonly Place[]): Place | undefined {
    const isNear = ({ book, chapter }: Place) =>
      refsNear.some((it) => it.book === book && it.chapter === chapter);
    const own = piecesOf(words).join(' ').trim().split(/\s+/);
    const length = own.length > OF_SHORT ? OF_RUN : OF_RUN - 1;
    const runs =
      own.length > OF_RUN
        ? own.map((_, at) => own.slice(at, at + length).join(' '))
        : [own, ...own.map((_, at) => own.toSpliced(at + 1, 0, 'not'))].map((it) => it.join(' '));
    const places = runs
      .filter((run) => countWords(run) >= length && bible.booksWith(run).length <= FEW)
      // In small letters it may be torn from its "not".
      .flatMap((run) => verses.findAnywhere(run.toLowerCase()))
      .map(({ place }) => place)
      .filter(({ verse }) => verse);
    const likest = likestFirst(places, words).sort(
      (one, other) => Number(isNear(other)) - Number(isNear(one)),
    );
    // First where only the "not" is missing
    return [isQuotedFrom, isTurned, isNearly, hasSentenceLike]
      .map((isLike) => likest.find((it) => isIn(it, words, isLike)))
      .find(Boolean);
  }

  function isIn(
    place: Place,
    words: string,
    isLike: (verse: string, words: string) => boolean,
  ): boolean {
    return bible.readVersions(...spanOf(place)).some((text) => isLike(text, words));
  }

  /** A long quotation may have several verses of a chapter changed. */
  function withOtherSentences(found: Finding, { book, chapter }: Place, words: string): Finding {
    const sentences = sentencesOf(words);
    if (sentences.length < 2) return found;
    const verses = eachVerseOf({ book, chapter });
    const notes = sentences
      .filter((it) => countWords(it) > OF_RUN && !isIn({ book, chapter }, it, isQuotedFrom))
      .flatMap((sentence) => {
        const place = [isTurned, isNearly, hasSentenceLike]
          .map((isLike) => verses.find((it) => isIn(it, sentence, isLike)))
          .find(Boolean);
        const isNew = place && !found.note?.includes(`${nameOf(place)}›`);
        return isNew ? (ofOtherWords(place, sentence).note ?? []) : [];
      });
    const note = [...new Set([found.note, ...notes])].join(', ').replaceAll('›, ‹', ', ');
    return { ...found, note: note.replaceAll(`, ${OTHERWISE}`, ' and in') };
  }

  function ofOtherWords(place: Place, words: string): Finding {
    const isReverse = isIn(place, words, isTurned);
    const all = bible.readVersions(...spanOf(place)).join(' ');
    return {
      isPrinted: false,
      note: lookedUp(`${isReverse ? 'not so in' : OTHERWISE} ${nameOf(place)}`),
      isNearly: isIn(place, words, isNearly),
      isAlike: isIn(place, words, hasSentenceLike),
      isChanged: isReverse || hasOtherWord(all, words) || isIn(place, words, isExchanged),
      isShortened: isIn(place, words, isShortened),
      isTurned: isReverse,
    };
  }

  /** `wrong` is the verse that is said to have the words; `rivals`: these places may be meant, too. */
  function ofVerse(
    { words, fullClause }: QuotedWords,
    { place, version }: PrintedVerse,
    { wrong, rivals = [] }: { wrong?: Citation | undefined; rivals?: PrintedVerse[] } = {},
  ): Finding {
    const print = bible.readVersions(...spanOf(place), version).join(' ');
    last = { book: place.book, chapter: place.chapter };
    const chapter = bible.readVersions(place.book, Number(place.chapter), 1, LAST_VERSE, version);
    const own = whoSays(words, place, print);
    const isOne = rivals.every((it) => whoSays(words, it.place) === own);
    const who = isOne ? asCalledIn(`${fullClause} ${chapter.join(' ')}`, own) : '';
    const where = inVersion(place, version) + (rivals.length > 0 ? ' and elsewhere' : '');
    const found = wrong ? [`not in ${nameOf(wrong)}, but in ${where}`, who] : [who, where];
    const prints = bible.readVersions(...spanOf(place)).filter((it) => isQuotedFrom(it, words));
    return {
      isPrinted: true,
      print,
      prints,
      where: nameOf(place),
      note: lookedUp(found.filter(Boolean).join(', ')),
    };
  }
}
