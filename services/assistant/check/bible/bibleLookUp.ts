/** Finds quoted words in the Bible, and tells who says them there. */
import { type AssistantSource, lookedUp } from '@contract/assistantService';
import { books } from '@core/bible/books';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import type { Citation } from '@core/bible/references/scriptureRef';
import { VERSION_IDS } from '@core/bible/versions';
import { versionNamedIn } from '@core/search/namedVersion';
import { LAST_VERSE } from '@core/search/passages';
import { plainWords } from '@core/text/plainWords';
import { splitSentences } from '@core/text/sentences';
import type { Bible } from '../../../content/followBible';
import {
  FEWEST_OF_NOBODY,
  FEWEST_OF_SENTENCE,
  FEWEST_QUOTED,
  type Finding,
  NOWHERE,
  OWN_WORDS,
} from '../finding';
import { REFERENCE } from '../reading/hiddenReferences';
import { isNamed } from '../reading/names';
import { saysIt } from '../reading/quotingSentence';
import type { QuotedWords } from '../reading/surroundings';
import { isCutBeforeNot, isTornFromNot } from '../words/cutOff';
import {
  countTelling,
  hasOtherWord,
  hasSentenceLike,
  isExchanged,
  isInOtherOrder,
  isLikeVerse,
  isNearly,
  isShortened,
  isTurned,
  lacksOne,
  likenessNear,
  limitsAlike,
  sharedFamilies,
  sharedInOrder,
  sharedTelling,
  weightInOrder,
  withoutPersons,
} from '../words/likeness';
import { quotePrint } from '../words/printedAround';
import {
  countWords,
  isClause,
  isQuotedFrom,
  isSentence,
  piecesOf,
  textsAround,
  withoutVerseNumbers,
} from '../words/printedWords';
import { asCalledIn, isAmong } from './alsoCalled';
import { createRetoldVerses } from './retoldVerses';
import {
  createVerseLookUp,
  eachVerseOf,
  inVersion,
  nameOf,
  type Place,
  type PrintedVerse,
  spanOf,
} from './verseLookUp';
import { partsByVerse } from './verseParts';
import { createSpeakers } from './whoSays';

const HAS_REFERENCE = new RegExp(REFERENCE);
/** In more verses than these a phrase is nobody's. */
const RARE = 3;
/** So many places are compared with the answer, each with so many verses before and after it. */
const [MOST_COMPARED, BESIDE] = [30, 6];
/** In so many places it may be asked who speaks. */
const MOST_SPEAKERS = 300;
/** So much more the sentence tells of another place: one word that a third of the books have */
const OF_SCENE = 1;
/** A single verse has so much of what it shares with those beside it. */
const OF_ALL = 0.9;
const OTHERWISE = 'worded otherwise in';
/** One more translation may have it so. */
const COMPARE = 'compare ';
const QUOTED_BY = ', in the words of ';
const [OF_CLAUSE, OF_NEXT, OF_SPEAKER] = [3, 5, 6];
/** So many words on end tell which verse somebody meant. */
const OF_RUN = 4;
/** One less of a sentence that has no more than these: "We walk by sight, not by faith" */
const OF_SHORT = 8;
/** In more books a run tells no verse. */
const FEW = 6;
/** A verse is like the words that has so much of them: in a chapter that is named for them, or only near them. */
const [OF_NAMED, OF_NEAR] = [0.4, 0.6];
/** Or where somebody else says them than the answer names */
const OF_OTHER = 0.8;
/** And so much of them a verse of a chapter that names him */
const OF_HIS = 0.45;
/** "Paul said, ‘" */
const LEAD_WITHIN = /^[^'‘’“”.?!]{3,40}[,:] ['‘“]/;
const hasItSo = (verse: string, words: string) =>
  isQuotedFrom(asList(verse), asList(words)) && !isTornFromNot(verse, words);
/** “He has … despised”, where that stands only behind a "not" */
const isBehindNot = (verse: string, piece: string) =>
  isQuotedFrom(verse, piece) &&
  [...textsAround(verse, piece)].every(({ before }) =>
    /\b(?:not|no|never|nor|neither)\W*$/i.test(before),
  );
/** "Jeshua, Bani and Sherebiah", where the verse has one "and" more; "A Maschil of David" */
const asList = (text: string) => text.replace(/^A (?=\p{Lu})|,? and (?=\p{Lu})/gu, ' ');
/** “Come unto me, … and I will give you rest”, without its gap */
const isShortenedThere = (verse: string, words: string) =>
  countWords(words) >= FEWEST_OF_NOBODY && isShortened(verse, words);
/** "In the King James Version it reads “”", "| KJV | “” |", “” (John 3:16, KJV) */
function versionGiven({ ownClause, column }: QuotedWords): string | undefined {
  const [lead = '', rest = ''] = ownClause.split('“”');
  const [behind = ''] = /^\W*\([^()]*\)/.exec(rest) ?? [];
  return versionNamedIn(`${column} ${lead} ${behind}`);
}
const versionFor = (quotation: QuotedWords) =>
  versionGiven(quotation) ?? versionNamedIn(`${quotation.fullClause} ${quotation.sentence}`);
/** "Chronicles", for 1 Chronicles, too, but not "2 Chronicles" */
const isNamedBook = (text: string, { book }: Place) =>
  text.includes(book) || new RegExp(`(?<!\\d )${book.replace(/^\d /, '')}`).test(text);

const isQuotedMost = ({ version }: PrintedVerse) => ['', 'KJV', 'BSB'].includes(version);
const isSamePlace = (one: PrintedVerse, other?: PrintedVerse) =>
  other && nameOf(one.place) === nameOf(other.place);

function mostFirst<Item>(items: readonly Item[], measure: (item: Item) => number): Item[] {
  const measured = items.map((item) => ({ item, size: measure(item) }));
  return measured.sort((one, other) => other.size - one.size).map(({ item }) => item);
}

/** A verse may end with a colon: "The LORD bless thee, and keep thee: | The LORD make his face shine" */
const sentencesOf = (words: string) =>
  splitSentences(words).flatMap((it) => it.split(/(?<=[:;])\s+(?=\p{Lu})/u));

/** ‹not so in Matthew 6:12 and in Matthew 6:13, worded otherwise in Matthew 6:10›, or ‹compare Acts 5:38 and Acts 5:39› */
function joinNotes(notes: readonly string[]): string {
  const told = [...new Set(notes)].map((it) => it.slice(1, -1));
  const joined = ['not so in', OTHERWISE].flatMap((start) => {
    const alike = told.filter((it) => it.startsWith(start));
    return alike.length > 0
      ? start + alike.map((it) => it.slice(start.length)).join(' and in')
      : [];
  });
  const same = told.map((it) => it.replace(COMPARE, '')).join(' and ');
  return lookedUp(joined.join(', ') || COMPARE + same);
}

export function createBibleLookUp(bible: Bible, given: readonly AssistantSource[]) {
  const verses = createVerseLookUp(bible);
  const { findAnywhere } = verses;
  const { whoSays, whoSaysNearly, namesFor, isReported } = createSpeakers(bible);
  const { retoldVerse, chaptersNaming } = createRetoldVerses(bible);
  /** Where the words stand that were found last */
  let last: Place | undefined;
  const isInLastChapter = ({ book, chapter }: Place) =>
    book === last?.book && chapter === last.chapter;

  return {
    inNamedVerse,
    nearby,
    inBible,
    wordedOtherwise,
    nearlyInBible,
    retoldInBible,
    otherwiseInOriginal,
    isSaidByNamed: (quotation: QuotedWords) =>
      saidByNamed(quotation, verses.findAnywhere(quotation.words)).length > 0,
    isVerse: (words: string) => verses.findAnywhere(words).length > 0,
  };

  function versesIn(quotation: QuotedWords, refs: readonly Place[]) {
    const named = versionFor(quotation);
    const { words } = quotation;
    return refs.flatMap((ref) => verses.findIn(ref, words, named));
  }

  function inNamedVerse(quotation: QuotedWords): Finding | undefined {
    const { refs, numbers } = quotation;
    const cited = given.filter(({ n, kind }) => kind === 'verse' && numbers.includes(n));
    const citedRefs = cited.flatMap(({ title }) => findScriptureRefs(title, bible));
    const all = versesIn(quotation, [...refs, ...citedRefs]);
    const [verse] = likeliest(quotation, all);
    return verse && ofVerse(quotation, verse, { all, isNamed: true });
  }

  /** In what the answer speaks of, or else where the words before were found: somebody answers there. */
  function nearby(quotation: QuotedWords): Finding | undefined {
    const chapters = quotation.refsNear.map(({ book, chapter }) => ({ book, chapter }));
    const version = versionGiven(quotation);
    const lastChapter = last ? [{ book: last.book, chapter: last.chapter }] : [];
    const lists = [quotation.refsNear, chapters, lastChapter].map((refs) =>
      versesIn(quotation, refs),
    );
    // "The ASV has “the evil one”": where it has that, if another place was named since
    const ofVersion = lists.map((it) => it.filter((verse) => verse.version === version));
    const named = [...ofVersion, ...lists.slice(0, 2)].find((it) => it.length > 0);
    const places = named ?? lists.at(-1) ?? [];
    const [verse] = likeliest(quotation, isMeant(quotation, places) ? places : []);
    const [told = verse] = verse ? otherScenes(quotation, verse) : [];
    const isNamed = named?.length === 1 && named.every((it) => isSamePlace(it, told));
    const all = isNamed ? named : findAnywhere(quotation.words);
    return told && ofVerse(quotation, told, { all });
  }

  /**
   * Of a few words that stand in many places those of which their own sentence tells more than of a verse nearby:
   * "The shepherds: “Fear not”", below what Zacharias heard
   */
  function otherScenes(quotation: QuotedWords, near: PrintedVerse): PrintedVerse[] {
    const { words, sentence, refsNear, refs, speakers } = quotation;
    // “Behold the man!” said Pilate; Zechariah 6:12 has the same words.
    const isOthers =
      isSentence(words) &&
      speakers.length > 0 &&
      refs.length === 0 &&
      saidByNamed(quotation, [near]).length === 0;
    const his = isOthers ? saidByNamed(quotation, findAnywhere(words)) : [];
    if (his.length > 0) return likeliest(quotation, his);
    const anywhere = countWords(words) < FEWEST_OF_SENTENCE ? findAnywhere(words) : [];
    // "Romans 6:1 asks it, and Paul says, “By no means!”"
    const isNamed =
      HAS_REFERENCE.test(sentence) &&
      refsNear.some((it) => it.book === near.place.book && it.chapter === near.place.chapter);
    if (anywhere.length <= RARE || isNamed) return [];
    const ofNamed = saidByNamed(quotation, anywhere);
    const own = [...new Set(plainWords(sentence).trim().split(' '))];
    const tellingOf = ({ place, version }: PrintedVerse) => {
      const [book, chapter, first, last] = spanOf(place);
      const around = plainWords(
        bible.readVersions(book, chapter, first - BESIDE, last + BESIDE, version).join(' '),
      );
      return own
        .filter((it) => around.includes(` ${it} `))
        .reduce((sum, it) => sum + rarityOf(it), 0);
    };
    const isInBook = isNamedBook(sentence, near.place);
    const scenes = (ofNamed.length > 0 ? ofNamed : anywhere)
      .filter(({ place }) => !isInBook || place.book === near.place.book)
      // But not “I am” or “the gospel of Christ”
      .filter(({ place, version }) =>
        isClause(bible.readVersions(...spanOf(place), version).join(' '), words),
      )
      .map((verse) => ({ ...verse, telling: tellingOf(verse) }));
    const most = Math.max(...scenes.map(({ telling }) => telling));
    return most < tellingOf(near) + OF_SCENE ? [] : scenes.filter((it) => it.telling === most);
  }

  /**
   * But not if a book is named that has them, too, or somebody who says them elsewhere: "In 2 Thessalonians he
   * writes", "David had cried it before him"
   */
  function isMeant(quotation: QuotedWords, places: readonly PrintedVerse[]): boolean {
    const anywhere = places.length > 0 ? verses.findAnywhere(quotation.words) : [];
    const isOfNamed = ({ place }: PrintedVerse) => isNamedBook(quotation.fullClause, place);
    if (anywhere.some(isOfNamed)) return places.some(isOfNamed);
    // "God gives drink to “every beast of the field”" tells nothing that he says.
    const isSpeech = isSentence(quotation.words) || saysIt(quotation.ownClause);
    const all = [...places, ...anywhere];
    const ofNamed = isSpeech ? saidByNamed(quotation, all) : [];
    // "Repent:" is Jesus's in the version that has most, and in another one John's, too.
    const asQuoted = ofNamed.filter(({ version }) => version === anywhere[0]?.version);
    const said = asQuoted.length > 0 ? asQuoted : ofNamed;
    const meant = heardByNamed(quotation, said.length > 0 ? said : all);
    return places.some((it) => meant.includes(it));
  }

  function inBible(quotation: QuotedWords): Finding | undefined {
    const { words } = quotation;
    // “Thou shalt kill”, though the Law has that of an ox, too
    const forbidden = words.replace(/^(\W*(?:Thou|Ye|You) shal[lt]\b)(?! not)/, '$1 not');
    const [whole] =
      forbidden !== words && bible.isWholeVerse(forbidden) ? verses.findAnywhere(forbidden) : [];
    if (whole) return withSpeaker(ofOtherWords(whole.place, words), whole.place, quotation);
    const anywhere = verses.findAnywhere(words, versionFor(quotation));
    const ofNamed = saidByNamed(quotation, anywhere);
    const [verse] = likeliest(quotation, anywhere);
    if (!verse) return undefined;
    const isAnybodys =
      isEveryday(quotation, verse, ofNamed.length > 0 ? 0 : anywhere.length) ||
      // “Come in!”, which only Young's has
      (countWords(words) < FEWEST_OF_SENTENCE && !isQuotedMost(verse));
    if (isAnybodys && !bible.isWholeVerse(words)) return OWN_WORDS;
    const [told = verse] = otherScenes(quotation, verse);
    return ofVerse(quotation, told, { all: anywhere });
  }

  /** The verse that is said to have the words, or the chapter; but "In Matthew 5, 6 and 7" is right. */
  function wrongPlace(
    { words, ownClause, refsBeside, refs }: QuotedWords,
    { place }: PrintedVerse,
  ): Citation | undefined {
    // "2 Timothy 4:10", where the words go on into the next verse
    const there = place.verse ? eachVerseOf(place).map(nameOf) : [];
    // "Psalm 23:1; 27:1 – …"
    const isThere = [...refsBeside, ...refs]
      .flatMap(eachVerseOf)
      .some((it) => there.includes(nameOf(it)));
    // "Samuel has it so; Chronicles says, “”"
    const isNamed =
      isNamedBook(ownClause, place) &&
      !refsBeside.some(({ book, verse }) => verse && book === place.book);
    return isThere || isNamed
      ? undefined
      : refsBeside
          .filter(({ book, verse }) => verse || book !== place.book || book === 'Psalms')
          .find(
            (it) =>
              !isQuotedIn(it, place) &&
              (it.book === place.book ||
                !(isIn(it, words, isNearly) || isIn(it, words, hasSentenceLike))),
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
    return heardByNamed(quotation, ofNamed.length > 0 ? ofNamed : places)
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
    const isPhrase = count > RARE || isAlone;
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
    const [book, chapter, first, end] = spanOf(place);
    const read = (from: number, to: number) =>
      bible.readVersions(book, chapter, from, to, version).join(' ');
    const around = read(first - BESIDE, end + BESIDE);
    // "At the baptism:" tells more than what stands around it.
    const shared = sharedFamilies(context, around) + OF_CLAUSE * sharedTelling(ownClause, around);
    // "Romans 6:1 asks it. Paul says, “By no means!”"; a refrain stands in the verse that was read, or in the next one
    const isNext = [0, 1].includes(first - Number(last?.verse));
    const goesOn = isInLastChapter(place) ? OF_CLAUSE + (isNext ? OF_NEXT : 0) : 0;
    const there = read(first, end);
    // “Abide” is rather "abide in me" than "abide not".
    const isDenied = [...textsAround(there, words)].every((it) => isCutBeforeNot(it, words));
    // "Thy son liveth" is the servants', and "thy son liveth" what Jesus said.
    const isAsWritten = there.includes(words.replace(/\P{L}+$/u, ''));
    const [who = ''] = whoSays(words, place, there).split(QUOTED_BY);
    const named =
      // "The servants said"
      OF_SPEAKER * (sharedFamilies(fullClause, who) + (fullClause.includes(book) ? 2 : 0)) +
      sharedFamilies(fullClause, namesFor(words, place, there)[0]) -
      (isReported(words, place, there) ? OF_CLAUSE : 0);
    return (
      shared +
      named +
      goesOn +
      (isClause(there, words) ? OF_CLAUSE : 0) +
      (isAsWritten ? 1 : 0) -
      (isDenied ? OF_SPEAKER : 0)
    );
  }

  /** "Peter heard, “Get thee behind me”": the chapters that name him there, and not Luke 4:8; or else all places */
  function heardByNamed(quotation: QuotedWords, places: readonly PrintedVerse[]) {
    const { words, names, ownClause } = quotation;
    // "God gives drink to “every beast of the field”" tells nothing that he hears.
    if (places.length < 2 || (!isSentence(words) && !saysIt(ownClause))) return places;
    const heard = places.filter(({ place, version }) => {
      const print = bible.readVersions(...spanOf(place), version).join(' ');
      const there = names.map((name) => name.at(-1) ?? '').filter((it) => isNamed(it, print));
      const [speakers] = there.length > 0 ? namesFor(words, place, print) : [''];
      return there.some((it) => !isNamed(it, speakers));
    });
    const isBeside = ({ place }: PrintedVerse) =>
      heard.some((it) => it.place.book === place.book && it.place.chapter === place.chapter);
    return heard.length > 0 ? places.filter(isBeside) : places;
  }

  /** The places where somebody says the words whom the answer names for them */
  function saidByNamed({ words, speakers }: QuotedWords, places: readonly PrintedVerse[]) {
    const named = speakers.map((name) => name.join(' '));
    // “Lord” is everybody's.
    const isKnown = named.length > 0 && places.length <= MOST_SPEAKERS;
    const known = places.map(({ place, version }) =>
      isKnown
        ? namesFor(words, place, bible.readVersions(...spanOf(place), version).join(' '))
        : [],
    );
    const [found = []] = [0, 1]
      .map((of) => places.filter((_, at) => named.some((it) => isAmong(it, known[at]?.[of] ?? ''))))
      .filter((it) => it.length > 0);
    return found;
  }

  /** As a version has a verse that is not here, or as nobody has it: the verse stands below. */
  function wordedOtherwise(quotation: QuotedWords): Finding | undefined {
    const { words, refs } = quotation;
    const parts = sentencesOf(words).flatMap(piecesOf);
    const changed = parts.filter((part) => !refs.some((it) => isIn(it, part, isQuotedFrom)));
    // Of several sentences those that aren't there
    for (const part of [...(changed.length < parts.length ? changed : []), words]) {
      const place = placeIn(refs, part);
      const found = place && withEachVerse(ofOtherWords(place, part), place, words);
      // “For God so loved the world … everlasting life” is too little to tell, but has nothing changed.
      const isOnlyCut =
        changed.length === 0 &&
        piecesOf(words).length > 1 &&
        !parts.some((it) => refs.some((ref) => isIn(ref, it, isBehindNot)));
      if (found)
        return isOnlyCut && !found.isTurned
          ? { ...OWN_WORDS, isShortened: true }
          : withSpeaker(found, place, quotation);
    }
    return undefined;
  }

  function placeIn(refs: readonly Place[], words: string): Place | undefined {
    const named = refs.flatMap(eachVerseOf);
    // “Abide” stands in John 15:4, though 15:6 has "abide not".
    if (named.some((it) => isIn(it, words, hasItSo))) return undefined;
    const passage = refs.find((it) => it.verse && isIn(it, words, isLikeVerse));
    if (passage) return likestVerse(passage, words) ?? passage;
    const likenesses =
      countWords(words) < OF_RUN ? [isTurned] : [isTurned, isNearly, isShortened, hasSentenceLike];
    return likenesses.map((isLike) => named.find((it) => isIn(it, words, isLike))).find(Boolean);
  }

  function likestVerse(passage: Place, words: string): Place | undefined {
    const alike = eachVerseOf(passage).filter((it) => isIn(it, words, isLikeVerse));
    return mostFirst(alike, (it) =>
      Math.max(...bible.readVersions(...spanOf(it)).map((text) => sharedInOrder(text, words))),
    )[0];
  }

  function likenessOf(place: Place, words: string): number {
    const weigh = (word: string) => 1 + rarityOf(word);
    const texts = bible.readVersions(...spanOf(place));
    return Math.max(...texts.map((it) => weightInOrder(it, words, weigh)));
  }

  /** A word of few books tells more of a verse than one that each of them has. */
  function rarityOf(word: string): number {
    return Math.log2(books.length / Math.max(bible.booksWith(word).length, FEW));
  }

  /**
   * The same, wherever the verse is that somebody has with a word or two changed, or without its "not": first in the
   * chapter that the answer names for the words, however few they are.
   */
  function nearlyInBible(quotation: QuotedWords): Finding | undefined {
    const { words, refs, refsNear } = quotation;
    // "Paul said, ‘I can do all things’", as Spurgeon is said to have quoted him
    const own = words.replace(LEAD_WITHIN, '');
    const sentences = sentencesOf(own);
    // “Make a joyful noise unto the LORD, all ye kings. Serve the LORD with gladness.”
    const parts = sentences.filter((it) => sentences.length > 1 && countWords(it) > OF_RUN);
    for (const part of [...parts, own]) {
      if (findAnywhere(part).length > 0) continue;
      const anywhere = placeLike(part, quotation);
      const isNamed = refsNear.some(
        ({ book, chapter }) => book === anywhere?.book && chapter === anywhere.chapter,
      );
      // More words tell by themselves which verse is meant.
      const isLong = anywhere && countWords(part) > OF_SHORT;
      const place =
        (isNamed || isLong ? undefined : likestNamed(part, refs, OF_NAMED)) ??
        anywhere ??
        likestNamed(part, refsNear, OF_NEAR);
      if (place)
        return withSpeaker(withEachVerse(ofOtherWords(place, part), place, own), place, quotation);
    }
    return undefined;
  }

  /** The verses that have most of what the words tell, as some other translation may have them */
  function retoldInBible(quotation: QuotedWords): Finding | undefined {
    const { words, refs, refsNear } = quotation;
    const speakers = [...quotation.speakers, ...quotation.namesNear];
    const named =
      [refs, refsNear].find((it) => it.length > 0) ??
      speakers.flatMap((it) => chaptersNaming(it.at(-1) ?? ''));
    const isTold = refs.length + refsNear.length > 0;
    const retold = (text: string) => {
      const there = named.length > 0 ? retoldVerse(text, named) : undefined;
      return there && (isTold || there.nearness >= OF_HIS) ? there : retoldVerse(text);
    };
    const whole = retold(words);
    // “Drink from this cup”, says Jesus, and is no prophet.
    if (whole && whole.nearness < OF_OTHER && isSaidByOther(quotation, whole.place))
      return undefined;
    if (whole) return withSpeaker(ofOtherWords(whole.place, words), whole.place, quotation);
    // "By faith Abel offered … By faith Noah, being warned, constructed an ark"
    const found = piecesOf(words).map((it) => {
      const place = retold(it)?.place;
      return place && ofOtherWords(place, it);
    });
    const [first] = found;
    return first && found.every((it) => it !== undefined)
      ? {
          ...first,
          isChanged: found.some((it) => it.isChanged),
          note: joinNotes(found.map((it) => it.note ?? '')),
        }
      : undefined;
  }

  /** ‹compare Thomas, John 20:25›, ‹worded otherwise in Job 19:25, said by Job› */
  function withSpeaker(found: Finding, place: Place, quotation: QuotedWords): Finding {
    const who = whoSaysNearly(quotation.words, place);
    const note = found.note?.slice(1, -1) ?? '';
    if (!who || !note) return found;
    if (!found.isChanged) return { ...found, note: lookedUp(note.replace(COMPARE, `$&${who}, `)) };
    const isHis = quotation.speakers.some((name) => isAmong(name.join(' '), who));
    // “You can go home,” a governor tells Polycarp.
    const isFew = countWords(quotation.words) < FEWEST_OF_NOBODY && quotation.refs.length === 0;
    if (isFew && !isHis && quotation.speakers.length > 0) return NOWHERE;
    return quotation.speakers.length === 0 || isHis
      ? found
      : { ...found, note: lookedUp(`${note}, said by ${who}`) };
  }

  /** Of the verses and chapters that are named, the verse that has most of the words near one another */
  function likestNamed(words: string, refs: readonly Place[], fewest: number): Place | undefined {
    const named = refs.flatMap(eachVerseOf);
    const [likest] = [...new Map(named.map((it) => [nameOf(it), it])).values()]
      .map((place) => {
        const texts = bible
          .readVersions(...spanOf(place))
          .filter((it) => countWords(words) < OF_RUN || sharedFamilies(it, words) > 0);
        return { place, likeness: Math.max(0, ...texts.map((it) => likenessNear(it, words))) };
      })
      .sort((one, other) => other.likeness - one.likeness);
    return likest && likest.likeness >= fewest ? likest.place : undefined;
  }

  /** Rather where the answer is */
  function placeLike(words: string, quotation: QuotedWords): Place | undefined {
    const { refsNear, ownClause } = quotation;
    const named = refsNear.flatMap(eachVerseOf).map(nameOf);
    const nearness = (place: Place) =>
      (named.includes(nameOf(place)) ? 1 : 0) +
      (refsNear.some((it) => it.book === place.book && it.chapter === place.chapter) ? 1 : 0);
    const own = piecesOf(words).join(' ').trim().split(/\s+/);
    const length = own.length > OF_SHORT ? OF_RUN : OF_RUN - 1;
    const runsOf = (all: string[]) => all.map((_, at) => all.slice(at, at + length).join(' '));
    // "The LORD shall rule over you", as another version has it
    const inOtherTense = own.map((it) => (it === 'will' ? 'shall' : it === 'shall' ? 'will' : it));
    const runs =
      own.length > OF_RUN
        ? [...new Set([own, inOtherTense].flatMap(runsOf))]
        : [own, ...own.map((_, at) => own.toSpliced(at + 1, 0, 'not'))].map((it) => it.join(' '));
    /** How rare the runs are that a place has of the words */
    const rarities = new Map<string, number>();
    const places = runs
      .filter((run) => countWords(run) >= length && bible.booksWith(run).length <= FEW)
      .flatMap((run) => {
        // In small letters it may be torn from its "not".
        const having = findAnywhere(run.toLowerCase()).map(({ place }) => place);
        for (const it of having)
          rarities.set(nameOf(it), (rarities.get(nameOf(it)) ?? 0) + 1 / having.length);
        return having;
      })
      .filter(({ verse }) => verse);
    const rarityAt = (it: Place) => (rarities.get(nameOf(it)) ?? 0) / runs.length;
    const having = [...new Map(places.map((it) => [nameOf(it), it])).values()];
    const likest = mostFirst(
      mostFirst(having, (it) => nearness(it) + rarityAt(it)).slice(0, MOST_COMPARED),
      (it) => nearness(it) + likenessOf(it, words) + rarityAt(it),
    );
    // "Jonah prayed, “I will build thee a house in Nineveh”" is no prayer of David's.
    const isMeant = (it: Place) =>
      !isSaidByOther(quotation, it) || likenessOf(it, words) >= OF_OTHER;
    const ofNamed = likest.filter((it) => !isSaidByOther(quotation, it));
    // First where only the "not" is missing
    const found =
      likest.find((it) => isIn(it, inOtherTense.join(' '), isQuotedFrom)) ??
      [isQuotedFrom, isTurned]
        .map((isLike) => likest.find((it) => isIn(it, words, isLike)))
        .find(Boolean) ??
      // “The LORD will rule over you” is Gideon's, and not pieced together from Ezekiel.
      ofNamed.find((it) => isIn(it, words, isShortenedThere)) ??
      [...ofNamed, ...likest].find(
        (it) => isIn(it, words, isNearly) || (isIn(it, words, hasSentenceLike) && isMeant(it)),
      ) ??
      (saysIt(quotation.fullClause) ? ofNamed.find((it) => isIn(it, words, lacksOne)) : undefined);
    if (found) return found;
    // Of “The sword of Gideon, and of the LORD” another verse of the chapter may have more.
    const chapters = new Set(likest.map(({ book, chapter }) => nameOf({ book, chapter })));
    const told = (place: Place) =>
      Math.max(...bible.readVersions(...spanOf(place)).map((it) => sharedFamilies(ownClause, it)));
    return [...chapters]
      .slice(0, RARE)
      .flatMap((it) => findScriptureRefs(it, bible))
      .flatMap(eachVerseOf)
      .filter((it) => isIn(it, words, isNearly))
      .sort((one, other) => told(other) - told(one))[0];
  }

  /** Whether the answer names somebody for the words, and another one speaks there */
  function isSaidByOther(quotation: QuotedWords, place: Place): boolean {
    const { speakers } = quotation;
    const isOfBible = speakers.some((name) => bible.isSpeaker(name.join(' ').toLowerCase()));
    const [version = ''] = VERSION_IDS;
    return isOfBible && saidByNamed(quotation, [{ place, version }]).length === 0;
  }

  function isIn(
    place: Place,
    words: string,
    isLike: (verse: string, words: string) => boolean,
  ): boolean {
    return bible.readVersions(...spanOf(place)).some((text) => isLike(text, words));
  }

  /** Of a quotation over several verses those that it changes, first one of which it says the opposite */
  function withEachVerse(found: Finding, place: Place, quoted: string): Finding {
    const words = withoutVerseNumbers(quoted);
    const { book, chapter } = place;
    if (isIn(place, words, isInOtherOrder)) return found;
    const verses = eachVerseOf({ book, chapter });
    const { parts: all, shared } = partsIn(verses, words);
    const parts = all.map((it) => ({ ...it, place: verses[it.verse] }));
    const placed = parts.flatMap(({ place, ...it }) => (place ? [{ ...it, place }] : []));
    const [first] = placed;
    if (!first || parts.length < 2) return found;
    // “We may eat of the fruit of every tree”: the verse alone has nearly as many of them.
    const isOfOne = !place.rangeEnd && placed.length === parts.length;
    const isMost = (verse: string) => sharedInOrder(verse, words) > shared * OF_ALL;
    if (isOfOne && isIn(place, words, isMost)) return found;
    const changed = placed
      .filter((it) => !isIn(it.place, it.words, isQuotedFrom))
      .map((it) => ofOtherWords(it.place, it.words))
      .sort((one, other) => Number(other.isTurned) - Number(one.isTurned));

    if (changed.length > 0)
      return {
        ...found,
        isChanged: changed.some((it) => it.isChanged),
        note: joinNotes(changed.map((it) => it.note ?? '')),
      };
    const others = parts.filter(({ place }) => !place);
    const [other] = others.flatMap((it) => findAnywhere(it.words));
    const rest = other ? `, but partly in ${nameOf(other.place)}` : '';
    return others.length > 0
      ? { ...found, isChanged: true, note: lookedUp(`not all in ${nameOf(first.place)}${rest}`) }
      : found;
  }

  /** As the version has them that is most like the words */
  function partsIn(verses: readonly Place[], words: string) {
    const [likest = { parts: [], shared: 0 }] = VERSION_IDS.map((version) => {
      const texts = verses.map((it) => bible.readVersions(...spanOf(it), version).join(' '));
      const parts = partsByVerse(texts, words);
      const shared = parts.map((it) => sharedInOrder(texts[it.verse] ?? '', it.words));
      return { parts, shared: shared.reduce((sum, it) => sum + it, 0) };
    }).sort((one, other) => other.shared - one.shared);
    return likest;
  }

  function ofOtherWords(place: Place, words: string): Finding {
    const texts = bible.readVersions(...spanOf(place));
    // "Who knows whether you have not come": one version has that "not".
    const isLimitedSo = limitsAlike(texts, words);
    const isReverse = isIn(place, words, isTurned) && !isLimitedSo;
    const isExchangedThere = isIn(place, words, isExchanged);
    const isMoved = isIn(place, words, isInOtherOrder);
    const isChanged =
      isExchangedThere || isMoved || hasOtherWord(texts.join(' '), words) || !isLimitedSo;
    const told = isReverse ? `not so in ${nameOf(place)}` : `${OTHERWISE} ${nameOf(place)}`;
    return {
      isPrinted: false,
      note: lookedUp(isChanged ? told : COMPARE + nameOf(place)),
      isNearly: isIn(place, words, isNearly),
      lacksOne: isIn(place, words, lacksOne),
      isAlike: isIn(place, words, hasSentenceLike),
      isChanged,
      isOfOthers:
        !isReverse && !isExchangedThere && !hasOtherWord(texts.join(' '), withoutPersons(words)),
      isShortened: isIn(place, words, isShortened),
      isTurned: isReverse,
    };
  }

  /** Of all that have the words, the others in the book that the answer names, or where somebody says them whom it names */
  function rivalsOf(told: PrintedVerse, quotation: QuotedWords, all: readonly PrintedVerse[]) {
    const ofBook = all.filter(({ place }) => isNamedBook(quotation.fullClause, place));
    const ofNamed = saidByNamed(quotation, all);
    const isThere = (it: PrintedVerse) => isSamePlace(it, told);
    const meant = [ofBook, ofNamed].find((it) => it.some(isThere)) ?? all;
    return meant.filter((it) => !isThere(it));
  }

  /** Greek or Hebrew that its verse has with other words */
  function otherwiseInOriginal({ words, refs, refsNear }: QuotedWords): Finding | undefined {
    const own = plainWords(words).trim().split(' ');
    const shared = (text: string) =>
      own.filter((it) => plainWords(text).includes(` ${it} `)).length;
    for (const place of [...refs, ...refsNear].filter(({ verse }) => verse)) {
      const [likest = ''] = mostFirst(bible.readOriginals(...spanOf(place)), shared);
      if (own.length >= FEWEST_QUOTED && shared(likest) > own.length / 2)
        return {
          isPrinted: false,
          isChanged: true,
          note: lookedUp(`${OTHERWISE} ${nameOf(place)}`),
          around: lookedUp(`${nameOf(place)}: ${quotePrint(likest)}`),
        };
    }
    return undefined;
  }

  /** "Habakkuk 2:4", for what Romans 1:17 quotes */
  function prophetQuotedIn({ book, chapter, verse }: Place): string {
    const [quoted, ...others] = bible.quotedIn(book, chapter, verse ?? '');
    if (!quoted || others.length > 0) return 'Scripture';
    const [name, at, [first = null]] = quoted;
    return nameOf({ book: name, chapter: `${at}`, verse: first === null ? null : `${first}` });
  }

  /** Any of `all` that have the words may be meant; `isNamed`: the answer says that they stand in one of these. */
  function ofVerse(
    quotation: QuotedWords,
    told: PrintedVerse,
    { all, isNamed = false }: { all: readonly PrintedVerse[]; isNamed?: boolean },
  ): Finding {
    const { place, version } = told;
    const isOfNamed = saidByNamed(quotation, [told]).length > 0;
    const rivals = rivalsOf(told, quotation, all);
    const wrong = isNamed ? undefined : wrongPlace(quotation, told);
    const { words, ownClause, fullClause } = quotation;
    const print = bible.readVersions(...spanOf(place), version).join(' ');
    last = place;
    const chapter = bible.readVersions(place.book, Number(place.chapter), 1, LAST_VERSE, version);
    const own = whoSays(words, place, print);
    const [speaker = ''] = own.split(QUOTED_BY);
    const isMeant =
      !saysIt(ownClause) ||
      isOfNamed ||
      // "Two angels asked"
      sharedFamilies(fullClause, speaker) > 0 ||
      rivals.every((it) => whoSays(words, it.place).startsWith(speaker));
    // "In Paul’s letter", whatever he was called before
    // In his letters he is never called Saul.
    const around = own.endsWith('of Paul') ? '' : fullClause;
    const called = own.startsWith('in ') ? own : asCalledIn(`${around} ${chapter.join(' ')}`, own);
    const isQuoted = /^Scripture,/.test(called);
    const quoted = isQuoted ? called.replace('Scripture', prophetQuotedIn(place)) : called;
    const who = isMeant || isQuoted ? quoted : '';
    const where = inVersion(place, version) + (rivals.length > 0 ? ' and elsewhere' : '');
    // "In the King James Version it reads", where another one does
    const named = versionGiven(quotation);
    const isOther = named && named !== version;
    const there = isOther ? inVersion(wrong ?? place, named) : wrong && nameOf(wrong);
    const found = there ? [`not in ${there}, but in ${where}`, who] : [who, where];
    const prints = bible.readVersions(...spanOf(place)).filter((it) => isQuotedFrom(it, words));
    const { refsBeside, refsNear } = quotation;
    const isThere = [...refsBeside, ...refsNear]
      .flatMap(eachVerseOf)
      .map(nameOf)
      .includes(nameOf(place));
    const isAside =
      !isThere &&
      refsBeside.some((it) => it.verse && it.book !== place.book && !isQuotedIn(it, place));
    return {
      isPrinted: true,
      isAside: isAside && !wrong,
      print,
      prints,
      where: nameOf(place),
      note: lookedUp(found.filter(Boolean).join(', ')),
    };
  }
}
