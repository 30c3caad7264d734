/**
 * Finds where words stand in print that an answer quotes. Nobody asks whether the answer has it right: the note
 * tells who says them and where, and the print around them stands below the paragraph.
 */
import { type AssistantSource, lookedUp } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import type { Citation } from '@core/bible/references/scriptureRef';
import { versionNamedIn } from '@core/search/namedVersion';
import { splitSentences } from '@core/text/sentences';
import { textOf } from '@core/text/spans';
import { IS_LEXICON } from '../../content/followOtherTexts';
import { quotationsIn } from '../../search/quotedParts';
import { toSource } from '../sources';
import { createKnownNames } from './knownNames';
import { isLikeVerse, printedAround, sentenceLike, sharedFamilies } from './printBelow';
import type { PrintedTexts } from './printedTexts';
import { countWords, isClause, isQuotedFrom, piecesOf } from './printedWords';
import { namesBible, namesLexicon, needsNoPrint, saysVerseHas } from './quotingSentence';
import { isAmong, sayerOf } from './sayer';
import { type AddSource, createSourceNames, type Source } from './sourceNames';
import type { QuotedWords } from './surroundings';
import { createVerseLookUp, inVersion, nameOf, type PrintedVerse, spanOf } from './verseLookUp';
import { createSpeakers } from './whoSays';

/** What is known of quoted words. */
export interface Finding {
  isPrinted: boolean;
  /** Who says them and where, or that they are nowhere; none for what need be in no print. */
  note?: string;
  /** The print around them, unless it is a verse. */
  around?: string;
  /** The text that has them */
  print?: string;
}

/** Fewer words are a term: the word “grace”. */
const FEWEST_QUOTED = 3;
/** Fewer may be a phrase that is anybody's. */
const FEWEST_OF_SENTENCE = 5;
/** In more verses than these it is nobody's. */
const RARE = 3;
/** So many places are compared with the answer, each with so many verses before and after it. */
const [MOST_COMPARED, BESIDE] = [30, 2];
const OF_CLAUSE = 3;
/** What the Vulgate or Luther's Bible hasn't: nobody looks into these. */
const HAS_ENGLISH =
  /\b(?:an?|all|and|are|be|but|for|has|have|he|his|I|is|it|my|not|of|our|shall|that|the|they|thy|to|we|were|who|will|with|you)\b/i;

const OWN_WORDS: Finding = { isPrinted: false };

const hasWords =
  ({ words }: Pick<QuotedWords, 'words'>) =>
  ({ text, title, sectionTitle = '' }: Source) =>
    [text, title, sectionTitle].some((it) => isQuotedFrom(it, words));

/** "Who said, “”?" */
const IS_QUIZ = /\bWho (?:said|asked|answered|cried|wrote|prayed|told)\b[^“]*“”/;

const isBeside = (source: Source, other: Source) =>
  source.bookId === other.bookId && Math.abs((source.pn ?? 0) - (other.pn ?? 0)) <= 1;

const FEWEST_OF_HALVES = 8;
/** Passages in which words may stand otherwise */
const MOST_LIKE = 10;

/** One at least stands in one piece where a word is spelled otherwise, or “it says who speaks,” as he said, “within”. */
function halvesOf(phrase: string): string[] {
  const words = phrase.trim().split(/\s+/);
  const middle = Math.ceil(words.length / 2);
  return words.length < FEWEST_OF_HALVES
    ? []
    : [words.slice(0, middle).join(' '), words.slice(middle).join(' ')];
}

export function createLookUp(
  given: readonly AssistantSource[],
  texts: PrintedTexts,
  addSource?: AddSource,
) {
  const { bible, library } = texts;
  const passages = given.filter(({ kind }) => kind === 'passage');
  const names = createKnownNames(texts);
  const verses = createVerseLookUp(bible);
  const { whoSays, namesOfAll, isAnother } = createSpeakers(bible);
  const { isTitle, citeShort, citeBook } = createSourceNames(library, addSource);

  return { find, personsIn: names.personsIn, isWriter: names.isWriter };

  /** The first place that has the words tells of them. */
  function find(quotation: QuotedWords): Finding {
    const { words, fullClause } = quotation;
    // The place would give the answer of a quiz.
    if (IS_QUIZ.test(fullClause) && verses.findAnywhere(words).length > 0)
      return { isPrinted: true };
    const verse = inNamedVerse(quotation);
    if (verse) return verse;
    const count = countWords(words);
    if (count < FEWEST_OF_SENTENCE && namesLexicon(fullClause)) return ofGloss(words);
    const isOwn = needsNoPrint(quotation, isTitle(words), names.isWriter);
    const isShort = count < FEWEST_OF_SENTENCE && !bible.isWholeVerse(words);
    if (isShort && isOwn) return OWN_WORDS;
    if (isShort && count < FEWEST_QUOTED) return ofTerm(quotation);
    // “Under the sun” is the Preacher's, whoever repeats it; but Luther's “faith alone” is his.
    const isHis = isShort && (quotation.numbers.length > 0 || quotation.names.some(names.isWriter));
    const places = isHis
      ? [inCited, inLibrary, inBible]
      : [inBible, inCited, wordedOtherwise, inLibrary];
    for (const look of places) {
      const found = look(quotation);
      if (found) return found;
    }
    return isOwn ? OWN_WORDS : notFound(quotation);
  }

  function versesIn({ words, fullClause }: QuotedWords, refs: readonly Citation[]) {
    return refs.flatMap((ref) => verses.findIn(ref, words, versionNamedIn(fullClause)));
  }

  function inNamedVerse(quotation: QuotedWords): Finding | undefined {
    const { words, refs, refsBeside, numbers } = quotation;
    const cited = given.filter(({ n, kind }) => kind === 'verse' && numbers.includes(n));
    const citedRefs = cited.flatMap(({ title }) => findScriptureRefs(title, bible));
    const here = versesIn(quotation, [...refs, ...citedRefs]);
    const [first] = here;
    if (!first) return undefined;
    // "On Psalm 22:1 Jesus cried, “My God, my God”": he says it elsewhere.
    const isSure = refsBeside.length > 0 || countWords(words) < FEWEST_QUOTED;
    const said = isSure
      ? first
      : [...here, ...verses.findAnywhere(words)].find(isOfNamed(quotation));
    return ofVerse(quotation, said ?? first);
  }

  /** Of several places the one that tells of the same as the answer. */
  function inBible(quotation: QuotedWords): Finding | undefined {
    const { words, refsNear, fullClause } = quotation;
    const near = versesIn(quotation, refsNear);
    const anywhere = verses.findAnywhere(words, versionNamedIn(fullClause));
    const ofNamed = [...near, ...anywhere].filter(isOfNamed(quotation));
    const places = [ofNamed, near, anywhere].find((it) => it.length > 0) ?? [];
    const compared = places
      .slice(0, MOST_COMPARED)
      .map((it) => ({ ...it, ...compare(it, quotation) }))
      .sort((one, other) => other.nearness - one.nearness);
    const isPhrase = countWords(words) < FEWEST_OF_SENTENCE && anywhere.length > RARE;
    const isGiven = namesBible(fullClause) || bible.isWholeVerse(words);
    if (isPhrase && places === anywhere && !isGiven) return OWN_WORDS;
    const [verse, next] = compared;
    const isOpen = ofNamed.length === 0 && verse?.nearness === next?.nearness;
    return verse && ofVerse(quotation, verse, { wrong: verseBeside(quotation), isOpen });
  }

  /** What a place has in common with the answer, and whether the words are a clause of their own there. */
  function compare({ place, version }: PrintedVerse, { words, fullClause }: QuotedWords) {
    const [book, chapter, first, last] = spanOf(place);
    const read = (from: number, to: number) =>
      bible.readVersions(book, chapter, from, to, version).join(' ');
    const shared = sharedFamilies(fullClause, read(first - BESIDE, last + BESIDE));
    return { nearness: shared + (isClause(read(first, last), words) ? OF_CLAUSE : 0) };
  }

  /** Whether somebody speaks or writes there whom the answer names. */
  function isOfNamed({ names: named }: QuotedWords) {
    return ({ place }: PrintedVerse): boolean => {
      const all = namesOfAll(place);
      return named.some((name) => isAmong(name.join(' '), all));
    };
  }

  /** As a version has a verse that is not here, or as nobody has it: the verse stands below. */
  function wordedOtherwise({ words, refs, names: named }: QuotedWords): Finding | undefined {
    if (named.some(names.isWriter)) return undefined;
    const ref = refs.find(
      (it) =>
        it.verse && bible.readVersions(...spanOf(it)).some((text) => isLikeVerse(text, words)),
    );
    return ref && { isPrinted: false, note: lookedUp(`worded otherwise in ${nameOf(ref)}`) };
  }

  function ofGloss(words: string): Finding {
    return texts.findElsewhere(words).some(({ title }) => IS_LEXICON.test(title))
      ? OWN_WORDS
      : { isPrinted: false, note: lookedUp('not so in any lexicon here') };
  }

  /** A word or two stand in many a book, but not in each verse that is said to have them. */
  function ofTerm(quotation: QuotedWords): Finding {
    const { fullClause, refs, refsNear } = quotation;
    const [ref] = saysVerseHas(fullClause) ? [...refs, ...refsNear] : [];
    return (
      inCited(quotation) ??
      (ref ? { isPrinted: false, note: lookedUp(`not so in ${nameOf(ref)}`) } : OWN_WORDS)
    );
  }

  function isForeign(text: string): boolean {
    const words = text.match(/\p{L}+/gu) ?? [];
    const isKnown = (word: string) => bible.booksWith(word).length > 0;
    return !HAS_ENGLISH.test(text) && words.filter(isKnown).length < words.length / 2;
  }

  /** With the sentence of the cited source that is most like the words. */
  function notFound({ words, numbers }: QuotedWords): Finding {
    if (isForeign(words)) return OWN_WORDS;
    const cited = passages.filter(({ n }) => numbers.includes(n));
    const more = library.search({ query: words, limit: MOST_LIKE }).map(toSource);
    const [like] = [...cited, ...more].flatMap((source) => {
      const sentence = sentenceLike(source.text, words);
      return sentence ? [{ source, sentence }] : [];
    });
    if (!like) return { isPrinted: false, note: lookedUp('not so in any book here') };
    return {
      isPrinted: false,
      note: lookedUp(`worded otherwise in ${citeShort(like.source)}`),
      around: lookedUp(`${citeBook(like.source)}: “${like.sentence}”`),
    };
  }

  /** The verse that is said to have the words; on a verse a man may quote another one. */
  function verseBeside({ refsBeside, names: named }: QuotedWords): Citation | undefined {
    return named.some(names.isWriter) ? undefined : refsBeside.find(({ verse }) => verse);
  }

  /** `wrong` is the verse that is said to have the words; `isOpen`: several places may be meant. */
  function ofVerse(
    { words, ownClause }: QuotedWords,
    { place, version }: PrintedVerse,
    { wrong, isOpen }: { wrong?: Citation | undefined; isOpen?: boolean } = {},
  ): Finding {
    const who = isOpen ? '' : whoSays(words, place);
    const where = inVersion(place, version) + (isOpen ? ' and elsewhere' : '');
    const sayer = sayerOf(ownClause);
    const isWrong = sayer && isAnother(sayer, who, place);
    const found = wrong
      ? [`not in ${nameOf(wrong)}, but in ${where}`, who]
      : [isWrong ? `not ${sayer}, but ${who}` : who, where];
    const [book, chapter, first, last] = spanOf(place);
    const print = bible.readVersions(book, chapter, first, last, version).join(' ');
    return { isPrinted: true, print, note: lookedUp(found.filter(Boolean).join(', ')) };
  }

  function inCited(quotation: QuotedWords): Finding | undefined {
    const isCited = ({ n }: AssistantSource) => quotation.numbers.includes(n);
    const source = passages.filter(isCited).find(hasWords(quotation));
    return source && ofSource(quotation, source);
  }

  /** First in the books of whoever is named for the words. Two paragraphs may have a sentence each. */
  function inLibrary(quotation: QuotedWords): Finding | undefined {
    const { words, namesNear, numbers } = quotation;
    // A book that quotes a verse in other words isn't where they are from.
    if (verseBeside(quotation) && numbers.length === 0) return undefined;
    const writers = namesNear.filter(names.isWriter);
    const isHis = ({ author = '' }: Source) => writers.some((it) => names.isNamedIn(author, it));
    const having = (part: string): Source[] => {
      const [phrase = ''] = piecesOf(part);
      if (countWords(part) < FEWEST_QUOTED) return [];
      for (const run of [phrase, ...halvesOf(phrase)]) {
        const more = [...writers.map(names.surnameOf), ''].flatMap((name) =>
          library.passagesWith(run, name).map(toSource),
        );
        const found = [...passages, ...more, ...texts.findElsewhere(run)].filter(
          hasWords({ words: part }),
        );
        if (found.length > 0) return [...found.filter(isHis), ...found];
      }
      return [];
    };
    const [whole] = having(words);
    if (whole) return ofSource({ words }, whole);
    const [first = '', ...others] = splitSentences(words);
    if (others.length === 0 || countWords(first) < FEWEST_OF_SENTENCE) return undefined;
    const rest = others.map(having);
    const source = having(first).find((it) =>
      rest.every((sources) => sources.some((other) => isBeside(it, other))),
    );
    return source && ofSource({ words: first }, source);
  }

  function ofSource({ words }: Pick<QuotedWords, 'words'>, source: Source): Finding {
    const isQuoted = quotationsIn(source.text).some((it) =>
      isQuotedFrom(textOf(source.text, it), words),
    );
    const around = printedAround(source.text, words, (text) => names.personsIn(text).length > 0);
    return {
      isPrinted: true,
      print: source.text,
      note: lookedUp(`${isQuoted ? 'quoted in' : 'found in'} ${citeShort(source)}`),
      ...(around && { around: lookedUp(`${citeBook(source)}: “${around}”`) }),
    };
  }
}
