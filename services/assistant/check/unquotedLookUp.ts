/**
 * Looks up words that an answer gives without quotation marks. They are compared with the verse beside them, and
 * need be in no other print; nobody asks where they are, unless the answer has it wrong.
 */
import { type AssistantSource, isOnlyPlace, NOTES, verseReads } from '@contract/assistantService';
import type { Citation } from '@core/bible/references/scriptureRef';
import { HAS_SAID } from '@core/text/sayingVerbs';
import type { Bible } from '../../content/followBible';
import { isSummary } from './impliedQuotations';
import { type createLookUp, FEWEST_OF_LIBRARY } from './lookUp';
import { DENIAL } from './printedWords';
import { namesOrigin, namesOtherText } from './quotingSentence';
import type { QuotedWords } from './surroundings';
import { countWords, FEWEST_OF_VERSE, SOUNDS_OLD } from './verseLookUp';

interface Finding {
  note?: string | undefined;
  /** Whether they stand in print, and are given as they do. */
  isPrinted?: boolean;
  /** Whether they are surely a quotation. */
  isKnown?: boolean;
  /** Whether somebody is named for them who hasn't written them. */
  isInvented?: boolean;
}

/** "Titus 1:2 — God may lie" */
const LONGEST_MOTTO = 6;
/** "Money answereth all things" */
const FEWEST_OF_SAYING = 4;
/** "In his words, patience is", and then they follow. */
const OWN_SUBJECT = /^\p{Ll}+\s+(?:\p{Ll}+\s+)?(?:is|are|was|were)\s+(?=(?:\S+\s+){4})/u;
/** "Job, when he had lost his children, said", before a verse's own words */
const IS_LEAD = new RegExp(`${HAS_SAID}[^.]{0,30}$`);

/** "**His invitation:** …", below whoever he is */
const SAYS_HIS = /\b(?:his|her|their)\b[^“]*:\P{L}*“”/iu;

export function createUnquotedLookUp(
  given: readonly AssistantSource[],
  bible: Bible,
  {
    verses,
    isTitle,
    isInPrint,
    isGivenToVerse,
    hasWords,
    noteOn,
    tellReading,
  }: ReturnType<typeof createLookUp>,
) {
  const { isVerse, standsIn } = verses;

  /** Words that are set beside a verse or a name */
  function lookUpImplied(written: QuotedWords): Finding {
    const own = written.words.replace(OWN_SUBJECT, '');
    const isLed =
      written.refs.length === 0 &&
      own !== written.words &&
      !isInPrint(written.words) &&
      isInPrint(own);
    const quotation = isLed ? { ...written, words: own } : written;
    const { words, sentence, fullClause, refs, numbers, version } = quotation;
    const length = countWords(words);
    if (refs.some((ref) => standsIn(ref, words, sentence))) {
      const isOther = version !== undefined && !isVerse(words, version);
      const note = isOther ? NOTES.otherVersion : doubtOn(quotation);
      return { isPrinted: true, isKnown: length >= FEWEST_OF_VERSE, note };
    }
    // "Job said the LORD gave": they begin further on.
    const like = refs.length > 0 ? verses.findNearlyQuoted(words, refs, true) : undefined;
    if (like?.isPrinted && IS_LEAD.test(words.slice(0, like.from))) return {};
    const isNamed =
      (quotation.names.length + refs.length + numbers.length > 0 ||
        namesOrigin(fullClause) ||
        (SAYS_HIS.test(quotation.ownClause) && quotation.namesNear.length > 0) ||
        namesOtherText(quotation.textNear)) &&
      (bible.isWholeVerse(words) || !isTitle(words.replace(/[*_]/g, '')));
    if (!isNamed) return {};
    const isPrinted = isInPrint(words);
    const found = noteOnUnquoted(quotation, isPrinted);
    const note = found && tellReading(found, quotation);
    if (note || !isPrinted) return { note, isInvented: true };
    // A shorter one is met by chance.
    const isKnown =
      length >= FEWEST_OF_LIBRARY ||
      (length >= FEWEST_OF_VERSE && isVerse(words)) ||
      bible.isWholeVerse(words);
    return { isPrinted: isKnown, isKnown, note: isKnown ? doubtOn(quotation) : undefined };
  }

  /** What is wrong with words that no verse beside them has. */
  function noteOnUnquoted(quotation: QuotedWords, isPrinted: boolean): string | undefined {
    const { words, refs } = quotation;
    const isOfVerse = isGivenToVerse(quotation);
    if (isOfVerse && verses.isTurned(words, refs)) return NOTES.verse;
    // Only its own words count there, though some book may have these.
    const isOfBook = isPrinted && !isVerse(words) && countWords(words) >= FEWEST_OF_VERSE;
    const isShort =
      countWords(words) <= LONGEST_MOTTO && !isSummary(words) && verses.sharesWord(words, refs);
    if (isOfVerse && (isOfBook || isShort)) return showVerse(words, refs);
    if (isDenied(quotation)) return NOTES.cut;
    if (isPrinted || !verses.isLike(words, refs)) return undefined;
    return verses.isAltered(words, refs) && !verses.endsAs(words, refs)
      ? NOTES.verse
      : showVerse(words, refs);
  }

  /** Nobody can tell by program whether they say the same. */
  function showVerse(words: string, refs: readonly Citation[]): string | undefined {
    const verse = verses.readInstead(words, refs);
    return verse ? verseReads(verse) : undefined;
  }

  /** Whether a source has the words, and its sentence denies them. */
  const isDenied = (quotation: QuotedWords) =>
    !given.some(hasWords(quotation)) && given.some(hasWords({ ...quotation, ownClause: DENIAL }));

  /** "Ryle said that …", in another's very words */
  function noteOnReported(quotation: QuotedWords): string | undefined {
    const { words } = quotation;
    // “We should love one another” is anybody's.
    const isSaying = SOUNDS_OLD.test(words) && isVerse(words);
    const fewest = isSaying ? FEWEST_OF_SAYING : FEWEST_OF_LIBRARY;
    if (countWords(words) < fewest || !isInPrint(words)) return undefined;
    return doubtOn(quotation);
  }

  /** A note that says more than where they stand */
  function doubtOn(quotation: QuotedWords): string | undefined {
    const note = noteOn(quotation);
    return note && !isOnlyPlace(note) ? note : undefined;
  }

  return { lookUpImplied, noteOnReported, showVerse };
}
