/**
 * Finds where words stand in print that an answer quotes, and says so unless it names the place itself.
 * A reader takes that for a proof of all that the sentence says, so the note also says what isn't so:
 * that the verse or the man whom the answer names for them doesn't have them.
 *
 * The words are looked up in the verse that is named for them, then in the source that they are marked
 * with, in the Bible and in the library. The first place that can tell anything of them has the say.
 */
import { type AssistantSource, NOTES, verseReads } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { asSpoken, formatScriptureRef } from '@core/bible/references/scriptureRef';
import { namesOtherVersion } from '@core/search/namedVersion';
import { plainWords } from '@core/text/plainWords';
import { IS_LEXICON } from '../../content/followOtherTexts';
import { toSource } from '../sources';
import { REFERENCE, VERSION } from './hiddenReferences';
import { createKnownNames } from './knownNames';
import { namesOf } from './names';
import type { PrintedTexts } from './printedTexts';
import { DENIAL, withoutOmissions } from './printedWords';
import {
  asksClass,
  isOwnSpeech,
  isReading,
  isSupposed,
  isTerm,
  namesLexicon,
  namesOtherText,
  saysVerseHas,
} from './quotingSentence';
import { createReadings } from './readings';
import { sayersIn, sayersOf } from './sayers';
import { type AddSource, createSourceLookUp, FEWEST_QUOTED, type Source } from './sourceLookUp';
import { createSpeakerLookUp, FEWEST_TO_SHOW } from './speakerLookUp';
import type { QuotedWords } from './surroundings';
import { countWords, createVerseLookUp, FEWEST_OF_VERSE, type Place } from './verseLookUp';

/** What a place tells of words: a note, or that none is due; undefined where others must tell. */
type Finding = string | typeof OWN_WORDS | undefined;
const NO_NOTE = '';
/** Of a term, a title or what somebody says in a story: they need be in no print. */
const OWN_WORDS = null;

const LONGEST_GLOSS = 5;
/** "**Matthew 10:29** – “”", whoever was named before */
const IS_LABELLED = new RegExp(`^\\P{L}*${REFERENCE}${VERSION}\\P{L}*“”`, 'u');

export const FEWEST_OF_LIBRARY = 8;

/** “A bad peace,” said Erasmus, “is better than a just war”: one half at least stands there in one piece. */
function halvesOf(phrase: string): string[] {
  const words = phrase.trim().split(/\s+/);
  const middle = Math.ceil(words.length / 2);
  return words.length < FEWEST_OF_LIBRARY
    ? []
    : [words.slice(0, middle).join(' '), words.slice(middle).join(' ')];
}

export function createLookUp(
  given: readonly AssistantSource[],
  texts: PrintedTexts,
  addSource?: AddSource,
) {
  const { bible, library } = texts;
  const names = createKnownNames(texts);
  const { isWriter, isOfBible, personsIn } = names;
  const verses = createVerseLookUp(bible);
  const { isVerse, standsIn } = verses;
  const { findSpeaker, sayersBeside, showPlace, showSpeaker, versesWith } = createSpeakerLookUp(
    bible,
    names,
    verses,
  );
  const sources = createSourceLookUp(texts, names, addSource);
  const { isTitle, titlesIn, hasWords, isNamedFor, citeSource, showContext, showSource } = sources;
  const tellReading = createReadings(given, verses, citeSource);

  const sourceWords = given.map(({ text }) => plainWords(text));
  const isInPrint = (quoted: string) =>
    withoutOmissions(quoted).every(
      (part) =>
        sourceWords.some((words) => words.includes(plainWords(part))) ||
        library.isPrinted(part) ||
        isVerse(part) ||
        texts.findElsewhere(part).length > 0,
    );

  const isInLexicon = (words: string) =>
    texts.findElsewhere(words).some(({ title }) => IS_LEXICON.test(title));

  /**
   * What is to be said of quoted words: where they stand, unless the answer tells it, or that they don't;
   * null where the answer itself speaks, in words that are in no print.
   */
  function noteOn(quotation: QuotedWords): string | null {
    const note = findNote(quotation);
    return note && tellReading(note, quotation);
  }

  function findNote(quotation: QuotedWords): string | null {
    for (const look of [inNamedVerse, inCitedSource, amongTerms, inBible, inLibrary]) {
      const found: Finding = look(quotation);
      if (found !== undefined)
        return found === OWN_WORDS && bible.isWholeVerse(quotation.words) ? NO_NOTE : found;
    }
    return isOwnSpeech(quotation) ? OWN_WORDS : NOTES.library;
  }

  const isOfOtherVersion = ({ words, version }: QuotedWords) =>
    version !== undefined && isVerse(words) && !isVerse(words, version);
  /** A man may say them of the verse. */
  const isGivenToVerse = ({ refs, names: named, ownClause }: QuotedWords) =>
    refs.some(({ verse }) => verse) && (!named.some(isWriter) || IS_LABELLED.test(ownClause));

  function inNamedVerse(quotation: QuotedWords): Finding {
    const { words, sentence, refs, refsNear } = quotation;
    const stands = (ref: Place) => standsIn(ref, words, sentence);
    const having = [refs, refsNear].find((named) => named.some(stands));
    if (having === refs && isOfOtherVersion(quotation)) return NOTES.otherVersion;
    if (having) {
      const note = showSpeaker(quotation, having.flatMap(versesWith(quotation)));
      const verse = !note && verses.isAsked(words, having) && verses.readInstead(words, having);
      return verse ? verseReads(verse) : note;
    }
    return refs.some((ref) => standsIn(ref, words, DENIAL)) ? NOTES.cut : undefined;
  }

  function inCitedSource(quotation: QuotedWords): Finding {
    const { words, refs, numbers } = quotation;
    const isBookTitle = isTitle(words) && sayersIn(quotation.ownClause, personsIn).length === 0;
    if (isBookTitle && refs.length === 0 && isInPrint(words)) return NO_NOTE;
    const cited = given.filter(({ n }) => numbers.includes(n));
    const having = cited.filter(hasWords(quotation));
    const ofVerse = having.find(({ kind }) => kind === 'verse');
    if (ofVerse)
      return showSpeaker(
        quotation,
        findScriptureRefs(ofVerse.title, bible).flatMap(versesWith(quotation)),
      );
    // "Romans 8:28 reads “”", with a commentator's words
    if (having[0] && isReading(quotation.fullClause)) return NOTES.verse;
    const ofHim = having.find((it) => isNamedFor(it, quotation));
    if (ofHim) return showContext(ofHim, quotation);
    if (having[0]) return showSource(having[0], quotation);
    // Single words are met in any book.
    const isShort = countWords(words) < FEWEST_QUOTED;
    return isShort && numbers.length > 0 && refs.length === 0 ? NOTES.source : undefined;
  }

  /** A word or two need be in no print, unless a verse is said to have them. */
  function amongTerms(quotation: QuotedWords): Finding {
    const { words, sentence, fullClause, refs, numbers } = quotation;
    const count = countWords(words);
    // "Siloam means “healed” (John 9:7)": there it is told.
    const isOfVerse = namesOf(quotation.ownClause).some((name) =>
      refs.some((ref) => standsIn(ref, name.join(' '))),
    );
    const mayBeGloss = count <= LONGEST_GLOSS && numbers.length === 0;
    if (mayBeGloss && namesLexicon(sentence)) return isInLexicon(words) ? NO_NOTE : NOTES.lexicon;
    const isGloss = mayBeGloss && isTerm(fullClause);
    if (isGloss && isOfVerse) return NOTES.verse;
    if (isGloss && !sayersIn(quotation.ownClause, personsIn).some(isWriter)) return OWN_WORDS;
    const isOtherVerse = refs.length > 0 && bible.isWholeVerse(words);
    if (count >= FEWEST_QUOTED || numbers.length > 0 || isOtherVerse) return undefined;
    const isChanged =
      isGivenToVerse(quotation) && count > 1 && !isTitle(words) && verses.sharesWord(words, refs);
    return isChanged || isMissing(quotation) ? NOTES.verse : OWN_WORDS;
  }

  /** Whether a verse that is said to have a word or two has nothing of the kind. */
  function isMissing({ words, fullClause, refs, refsNear, names: named }: QuotedWords): boolean {
    if (!saysVerseHas(fullClause) || named.some(isWriter)) return false;
    return countWords(words) > 1 || !verses.sharesWord(words, refs.length > 0 ? refs : refsNear);
  }

  function inBible(quotation: QuotedWords): Finding {
    const { words, sentence, fullClause, numbers } = quotation;
    if (isOfOtherVersion(quotation)) return NOTES.otherVersion;
    if (quotation.refs.length === 0 && namesOtherText(sentence)) return undefined;
    const isOfVerse = isGivenToVerse(quotation);
    if (verses.lacksNot(words)) return isOfVerse ? NOTES.verse : NOTES.bible;
    const places = isVerse(words) ? verses.placesOf(words) : [];
    if (places.length > 0) return showVerse(quotation, places);
    const isForClass =
      words.endsWith('?') && asksClass(fullClause) && sayersIn(fullClause, personsIn).length === 0;
    // A title that is a man's is in print as well.
    const isOwnTitle = isTitle(words) && !quotation.names.some(isWriter);
    if (numbers.length === 0 && (isOwnTitle || isForClass || isSupposed(fullClause)))
      return OWN_WORDS;
    if (!isOfVerse) return undefined;
    return namesOtherVersion(sentence) ? NOTES.version : NOTES.verse;
  }

  /** A few words are met in the Bible by chance, where nobody there is named. */
  function showVerse(quotation: QuotedWords, places: readonly Place[]): Finding {
    const { words, refs, numbers } = quotation;
    const sayers = sayersOf(quotation, personsIn);
    const isMeant =
      countWords(words) >= FEWEST_OF_VERSE ||
      (sayers.some(names.maySpeakInBible) && places.length === 1) ||
      (!isTitle(words) && (refs.length + numbers.length > 0 || bible.isWholeVerse(words)));
    if (!isMeant) return NO_NOTE;
    const said = findSpeaker(quotation, places, refs.length > 0 ? [] : sayersBeside(quotation));
    if (!said) return NO_NOTE;
    if (refs[0])
      return showPlace(said, `not in ${asSpoken(formatScriptureRef(refs[0]))}; these words are `);
    return showPlace(said);
  }

  function inLibrary(quotation: QuotedWords): Finding {
    const { words, refsNear, numbers } = quotation;
    const writers = quotation.namesNear.filter(isWriter);
    const [phrase = ''] = withoutOmissions(words);
    const surnames = writers.length > 0 ? writers.map(names.surnameOf) : [''];
    const find = (part: string) =>
      surnames.flatMap((name) => library.passagesWith(part, name)).map(toSource);
    const withPhrase = [...given, ...find(phrase)];
    const passages = withPhrase.some(hasWords(quotation))
      ? withPhrase
      : [...withPhrase, ...halvesOf(phrase).flatMap(find)];
    const inPassages: Source[] = passages.filter(hasWords(quotation));
    const printed =
      inPassages.length > 0 ? inPassages : texts.findElsewhere(phrase).filter(hasWords(quotation));
    if (!printed[0] && passages.some(hasWords({ ...quotation, ownClause: DENIAL })))
      return NOTES.cut;
    const isNamedForAny = printed.some((it) => isNamedFor(it, quotation));
    if (!isNamedForAny && isGivenToBible(quotation))
      return isOwnSpeech(quotation) ? OWN_WORDS : NOTES.bible;
    if (!printed[0])
      return isOwnSpeech(quotation) && verses.isNearlyScripture(words, refsNear)
        ? NOTES.bible
        : undefined;
    const isMet = !quotation.names.some(isWriter) && countWords(words) < FEWEST_TO_SHOW;
    // The number of another source is wrong, whoever is named.
    const isTold = numbers.length === 0 && (isMet || isNamedForAny);
    return isTold ? showContext(printed[0], quotation) : showSource(printed[0], quotation);
  }

  /** “There is no hell” stands in some book, but Jesus doesn't say it. */
  function isGivenToBible(quotation: QuotedWords): boolean {
    const { words, sentence, ownClause, refs, names: named, numbers } = quotation;
    // "He was sure that it was God's work, and told them: “”"
    const isHis = /\b(?:he|she|they)\b[^“]*“”/i.test(ownClause);
    return (
      (refs.length > 0 || (named.some(isOfBible) && !isHis)) &&
      !named.some(isWriter) &&
      // “justified by faith” is a term.
      (/^\p{Lu}/u.test(words) || countWords(words) >= FEWEST_TO_SHOW) &&
      // Their place is in a source.
      numbers.length === 0 &&
      !namesOtherText(quotation.textNear) &&
      titlesIn(sentence).length === 0
    );
  }

  return {
    personsIn,
    isWriter,
    verses,
    isTitle,
    isInPrint,
    isGivenToVerse,
    hasWords,
    noteOn,
    tellReading,
  };
}
