/** Finds quoted words in the Bible, and tells who says them there. */
import { type AssistantSource, lookedUp } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import type { Citation } from '@core/bible/references/scriptureRef';
import { versionNamedIn } from '@core/search/namedVersion';
import type { Bible } from '../../content/followBible';
import { FEWEST_OF_SENTENCE, FEWEST_QUOTED, type Finding, OWN_WORDS } from './finding';
import { isLikeVerse, sharedFamilies } from './likeness';
import { countWords, isClause } from './printedWords';
import { namesBible } from './quotingSentence';
import { isAmong, sayerOf } from './sayer';
import type { QuotedWords } from './surroundings';
import { createVerseLookUp, inVersion, nameOf, type PrintedVerse, spanOf } from './verseLookUp';
import { createSpeakers } from './whoSays';

/** In more verses than these a phrase is nobody's. */
const RARE = 3;
/** So many places are compared with the answer, each with so many verses before and after it. */
const [MOST_COMPARED, BESIDE] = [30, 2];
const OF_CLAUSE = 3;

export function createBibleLookUp(bible: Bible, given: readonly AssistantSource[]) {
  const verses = createVerseLookUp(bible);
  const { whoSays, namesOfAll, isAnother } = createSpeakers(bible);

  return {
    inNamedVerse,
    inBible,
    wordedOtherwise,
    isVerse: (words: string) => verses.findAnywhere(words).length > 0,
  };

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
      : saidByNamed(quotation, [...here, ...verses.findAnywhere(words)])[0];
    return ofVerse(quotation, said ?? first);
  }

  /** Of several places the one that tells of the same as the answer. */
  function inBible(quotation: QuotedWords): Finding | undefined {
    const { words, refsNear, fullClause } = quotation;
    const near = versesIn(quotation, refsNear);
    const anywhere = verses.findAnywhere(words, versionNamedIn(fullClause));
    const ofNamed = saidByNamed(quotation, [...near, ...anywhere]);
    const places = [ofNamed, near, anywhere].find((it) => it.length > 0) ?? [];
    const compared = places
      .slice(0, MOST_COMPARED)
      .map((it) => ({ ...it, ...compare(it, quotation) }))
      .sort((one, other) => other.nearness - one.nearness);
    const isNobodys = anywhere.length > RARE || quotation.names.length === 0;
    const isPhrase = countWords(words) < FEWEST_OF_SENTENCE && isNobodys;
    const isGiven = namesBible(fullClause) || bible.isWholeVerse(words);
    if (isPhrase && places === anywhere && !isGiven) return OWN_WORDS;
    const [verse, next] = compared;
    const isOpen = places === anywhere && verse?.nearness === next?.nearness;
    return (
      verse &&
      ofVerse(quotation, verse, { wrong: quotation.refsBeside.find((it) => it.verse), isOpen })
    );
  }

  /** What a place has in common with the answer, and whether the words are a clause of their own there. */
  function compare({ place, version }: PrintedVerse, { words, fullClause }: QuotedWords) {
    const [book, chapter, first, last] = spanOf(place);
    const read = (from: number, to: number) =>
      bible.readVersions(book, chapter, from, to, version).join(' ');
    const shared = sharedFamilies(fullClause, read(first - BESIDE, last + BESIDE));
    return { nearness: shared + (isClause(read(first, last), words) ? OF_CLAUSE : 0) };
  }

  /** The places where somebody speaks or writes whom the answer names: whoever says the words, or else another. */
  function saidByNamed(
    { ownClause, names }: QuotedWords,
    places: readonly PrintedVerse[],
  ): readonly PrintedVerse[] {
    const ofAny = (named: readonly string[]) =>
      places.filter(({ place }) => named.some((name) => isAmong(name, namesOfAll(place))));
    const sayer = sayerOf(ownClause);
    const ofSayer = sayer ? ofAny([sayer]) : [];
    return ofSayer.length > 0 ? ofSayer : ofAny(names.map((name) => name.join(' ')));
  }

  /** As a version has a verse that is not here, or as nobody has it: the verse stands below. */
  function wordedOtherwise({ words, refs }: QuotedWords): Finding | undefined {
    const ref = refs.find(
      (it) =>
        it.verse && bible.readVersions(...spanOf(it)).some((text) => isLikeVerse(text, words)),
    );
    return ref && { isPrinted: false, note: lookedUp(`worded otherwise in ${nameOf(ref)}`) };
  }

  /** `wrong` is the verse that is said to have the words; `isOpen`: several places may be meant. */
  function ofVerse(
    { words, ownClause }: QuotedWords,
    { place, version }: PrintedVerse,
    { wrong, isOpen }: { wrong?: Citation | undefined; isOpen?: boolean } = {},
  ): Finding {
    const [book, chapter, first, last] = spanOf(place);
    const print = bible.readVersions(book, chapter, first, last, version).join(' ');
    const who = isOpen ? '' : whoSays(words, place, print);
    const where = inVersion(place, version) + (isOpen ? ' and elsewhere' : '');
    const sayer = sayerOf(ownClause);
    const isWrong = who && sayer && isAnother(sayer, words, place);
    const found = wrong
      ? [`not in ${nameOf(wrong)}, but in ${where}`, who]
      : [isWrong ? `not ${sayer}, but ${who}` : who, where];
    return { isPrinted: true, print, note: lookedUp(found.filter(Boolean).join(', ')) };
  }
}
