/**
 * Checks what a paragraph quotes without quotation marks: beside a name or a verse, below a passage, among
 * quotations, or with a gap to fill in.
 */
import { hasDoubt, lookedUp } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { namesOtherVersion, versionNamedIn } from '@core/search/namedVersion';
import { SAYS, TO_SAY } from '@core/text/sayingVerbs';
import { endOf } from '@core/text/spans';
import type { Bible } from '../../content/followBible';
import { findAmongOwn, withoutInterruption } from './amongOwnWords';
import { isHeading, isRow, type Part, partsOf } from './answerSentences';
import { findBesideQuoted } from './besideQuoted';
import { FEWEST_QUOTED, type Finding, NOWHERE, OWN_WORDS } from './finding';
import { type createHiddenReferences, hasText } from './hiddenReferences';
import { findImplied, type ImpliedQuotation, isSummary } from './impliedQuotations';
import { ASKS_FOR_QUOTATIONS, createLayout } from './layout';
import { likenessNear, sharesRun } from './likeness';
import type { createLookUp } from './lookUp';
import {
  areQuoted,
  findBehindLabel,
  findInLine,
  isReading,
  type PassageWords,
  spansOf,
} from './passageLines';
import { countWords, isClause } from './printedWords';
import { hasGap, withoutHints, withoutKey, withoutLetters } from './quizzes';
import { HAS_QUOTATION_MARK } from './quotationMarks';
import { namesLexicon } from './quotingSentence';
import { createRetoldVerses } from './retoldVerses';
import { numbersIn } from './sourceMarks';
import type { readSurroundings } from './surroundings';
import { eachVerseOf, inVersion, nameOf, spanOf } from './verseLookUp';

interface Paragraph {
  text: string;
  previous: string;
  next: string;
  heading: string;
  /** Whether it cites a source, and so may quote it */
  isSourced: boolean;
}

type LookUp = ReturnType<typeof createLookUp>;
type References = ReturnType<typeof createHiddenReferences>;

interface Tools
  extends Pick<
      LookUp,
      'find' | 'findVerse' | 'findInPassage' | 'personsIn' | 'isWriter' | 'isOfBible'
    >,
    Pick<References, 'refsIn' | 'show'> {
  bible: Bible;
  asked: string;
  around(
    before: string,
    words: string,
    after: string,
    above?: string,
  ): ReturnType<typeof readSurroundings>;
  /** As if the words stood in quotation marks */
  findQuotation(before: string, words: string, after: string, numbers: number[]): Finding;
  isInMarks(sentence: string): boolean;
  namesOrigin(line: string): boolean;
  mark(sentence: string, words: PassageWords): string;
  withVerseBelow(sentence: string, words: PassageWords): string;
}

/** Fewer words, which nothing gives as a quotation, stand in some book by chance. */
const [FEWEST_UNMARKED, FEWEST_OF_BOOK] = [6, 8];
/** So many words are a verse's, though it has them in the middle of a sentence. */
const FEWEST_OF_PART = 10;
/** "What does the Bible say about money?" */
const ASKS_WHAT_IS_SAID = new RegExp(
  `${SAYS}|${TO_SAY}|\\b(?:[Ww]ords|[Ss]ayings|[Qq]uot\\w+|[Ll]ines?)\\b`,
  'u',
);
const IS_SPEECH =
  /\b(?:I|me|my|we|us|our|you|your|thou|thee|thy|thine|ye|hath|is|are|shall|will|must|let|be)\b/iu;
const TELLS_WHO_SPEAKS = /\b(?:says?|said|saith|tells|told|writes|wrote|reads)\b/;
/** "He says" names nobody. */
const HE = /\b(?:he|she|they)\b/i;

/** Of a play: what he tells is nobody's. */
const IS_TOLD = /^\P{L}*(?:narrator|storyteller)\b/iu;
/** A cell with its letter or number */
const CHOICE = /\|\s*\(?(?:\p{L}|\d+)[.)]\s/gu;
/** With less of its verse it tells about a version. */
const LIKE_VERSION = 0.25;
/** What a writer is only said to hold has none of these; but "I" may be the answer's own. */
const IS_OWN_SPEECH = /\b(?:I|me|my|thou|thee|thy|thine)\b/i;

export function createUnmarkedChecker({
  find: findWords,
  findVerse,
  findInPassage,
  personsIn,
  isWriter,
  isOfBible,
  refsIn,
  show,
  bible,
  asked,
  around,
  findQuotation,
  isInMarks,
  namesOrigin,
  mark: markWords,
  withVerseBelow,
}: Tools) {
  const { retoldVerse } = createRetoldVerses(bible);
  return { checkImplied, checkBesideQuoted };

  /** What the answer says of its own around a verse, or within it, is not compared with that. */
  function mark(sentence: string, words: PassageWords): string {
    return markExact(sentence, words) ?? markWords(sentence, words);
  }

  function markExact(sentence: string, { from, to, found }: PassageWords): string | undefined {
    const isNowhere = found.note === NOWHERE.note;
    const own = sentence.slice(from, to);
    // What retells a verse has that below it.
    if (isNowhere && (isInPrint(own) || retoldVerse(own))) return sentence;
    const refs = findScriptureRefs(found.note ?? '', bible);
    const verses = refs.flatMap((it) => bible.readVersions(...spanOf(it)));
    const quotation = findAmongOwn(own, verses);
    if (!quotation) return undefined;
    const [start, end] = [from + quotation.index, from + endOf(quotation)];
    const quoted = sentence.slice(start, end).replace(/\P{L}+$/u, '');
    const exact = findInPassage({ ...around('', quoted, ''), numbers: [], words: quoted, refs });
    if (!exact.isPrinted) return undefined;
    const rest = markVerse(sentence.slice(end));
    return markWords(sentence.slice(0, end) + rest, {
      from: start,
      to: start + quoted.length,
      found: exact,
    });
  }

  /** Wherever that is: then nobody may say "in no text here". */
  function isInPrint(text: string): boolean {
    const words = show(text);
    return (
      countWords(words) >= FEWEST_QUOTED &&
      findWords({ ...around('', words, ''), numbers: [], words }).isPrinted
    );
  }

  /** "**Ryle:** …", without quotation marks */
  function checkImplied({ text, previous, next, heading, isSourced }: Paragraph): string {
    const layout = createLayout(previous, text, next, heading, asked);
    const start = `${previous}\n`;
    let above = start;
    const parts = partsOf(text);
    const { ofPassage, inReading } = findVerses(parts, layout);
    return parts
      .map((part) => {
        const { text: sentence, line, isHeading: isOwn } = part;
        const before = above;
        above += sentence;
        if (isInMarks(sentence) || layout.isHeader(line)) return sentence;
        if (hasGap(sentence))
          return markWithGap(
            before.slice(start.length),
            sentence,
            text.slice(above.length - start.length),
          );
        if (isOwn) return markVerse(sentence);
        const verse = ofPassage.get(part);
        if (verse) return verse.isRetold ? withVerseBelow(sentence, verse) : mark(sentence, verse);
        const left = inReading.get(part);
        if (left) {
          const all = { from: 0, to: sentence.trimEnd().length };
          withVerseBelow(sentence, { ...all, found: { isPrinted: false, note: left } });
          return mark(sentence, { ...all, found: NOWHERE });
        }
        const numbers = numbersIn(isRow(line) ? line : sentence);
        const namesPerson = (it: string) => personsIn(it).length > 0;
        const setting = layout.settingOf(sentence, line);
        const written = { sentence, line, namesOrigin, namesPerson, ...setting };
        const implied = findImplied(written);
        const marked = implied.reduceRight(
          (checked, it) => markImplied(checked, it, { numbers, isSourced, above: before }),
          sentence,
        );
        if (marked !== sentence) return marked;
        const checked = isRow(line) ? sentence : markVerse(sentence);
        const speech =
          checked === sentence &&
          refsIn(sentence).length === 0 &&
          implied.find((it) => isSpeechOfBible(it, sentence));
        if (speech && !around(`${speech.label}: `, speech.words, '', before).isMadeUp)
          return mark(sentence, { ...speech, found: NOWHERE });
        return checked;
      })
      .join('');
  }

  /** "1. The wages of sin is ______ (Romans 6:23)" is looked up as if it stood in quotation marks. */
  function markWithGap(before: string, sentence: string, after: string): string {
    const spans = spansOf(withoutKey(sentence)).filter(
      ({ to, words }) =>
        hasGap(words) &&
        /\p{L}/u.test(words) &&
        refsIn(words).length === 0 &&
        !/^\**:/.test(sentence.slice(to)),
    );
    const beside = { ...around('', sentence, after), refs: refsIn(sentence), numbers: [] };
    const isThere = (words: string) => findInPassage({ ...beside, words }).isPrinted;
    const span = spans.find(({ words }) => isThere(withoutHints(words))) ?? spans[0];
    if (!span) return sentence;
    const { from, to, words } = span;
    const [lead, rest] = [before + sentence.slice(0, from), sentence.slice(to) + after];
    const found = findQuotation(lead, words, rest, []);
    const isVerse = findScriptureRefs(found.where ?? '', bible).length > 0;
    const isTold = found.isPrinted ? isVerse : found.isNearly && found.isChanged;
    if (isTold) return mark(sentence, { from, to, found });
    // "One Lord, one faith, two ______": its verse below would fill the gap.
    const changed = isThere(withoutLetters(words))
      ? undefined
      : refsIn(sentence)
          .filter(({ verse }) => verse)
          .find((it) => bible.readVersions(...spanOf(it)).some((verse) => sharesRun(verse, words)));
    const note = changed && lookedUp(`worded otherwise in ${nameOf(changed)}`);
    return note ? mark(sentence, { from, to, found: { isPrinted: false, note } }) : sentence;
  }

  /** Below "Psalm 121" each line may be one of its verses. */
  function findVerses(parts: readonly Part[], layout: ReturnType<typeof createLayout>) {
    const found = parts.flatMap((part): [Part, PassageWords | undefined][] => {
      const { text: sentence, line } = part;
      if (part.isHeading || isRow(line) || isHeading(line) || /["“”‘]/.test(sentence)) return [];
      if (isInMarks(sentence)) return [];
      const { passage } = layout.settingOf(sentence, line);
      const refs = refsIn(passage);
      if (refs.length === 0 || refsIn(sentence).length > 0 || !hasText(sentence)) return [];
      const named = { ...around(`${passage}: `, sentence, ''), numbers: [], refs, refsNear: refs };
      const find = (words: string) => findInPassage({ ...named, words });
      return [[part, findInLine(sentence, find)]];
    });
    const isQuoted = areQuoted(found.map(([, it]) => it));
    const ofPassage = new Map(
      found.flatMap(([part, it]) =>
        it
          ? [[part, { ...it, isRetold: !it.found.isPrinted && !(isQuoted && saysOther(it.found)) }]]
          : [],
      ),
    );
    return {
      ofPassage,
      inReading: isReading(found.map(([part, it]) => [part.text, it]))
        ? leftOutIn(found)
        : new Map(),
    };
  }

  /** What a reading has in place of its verses, or between them, with the names of those that it leaves out there */
  function leftOutIn(found: readonly [Part, PassageWords | undefined][]): Map<Part, string> {
    const places = found.map(([, it]) =>
      it?.found.isPrinted ? findScriptureRefs(it.found.note ?? '', bible).flatMap(eachVerseOf) : [],
    );
    return new Map(
      found.flatMap(([part, it], at): [Part, string][] => {
        const last = places.slice(0, at).flat().at(-1);
        const next = places.slice(at).flat()[0];
        // "slow to speak – think before you talk" has more than its verse.
        const isPlain = spansOf(part.text).length === 1 && countWords(part.text) >= FEWEST_QUOTED;
        if (it || !last || !next || !isPlain) return [];
        const left = eachVerseOf({ ...last, rangeEnd: next.verse }).slice(1, -1);
        return [[part, lookedUp(left.map(nameOf).join('; '))]];
      }),
    );
  }

  /** "Fear God, and keep his commandments: for this is …": what looked like its label or its end is a part of it. */
  function wholeVerse(sentence: string, implied: ImpliedQuotation): ImpliedQuotation {
    const end = sentence.search(/[\s*_]*(?:\([^()]*\))?[\s*_|.]*$/);
    const starts = [...sentence.slice(0, implied.from).matchAll(/(?<!\p{L}[\s*_]*)\p{Lu}/gu)]
      .map(({ index }) => index)
      .filter((from) => !TELLS_WHO_SPEAKS.test(sentence.slice(from, implied.from)));
    const whole = [...starts, implied.from]
      .flatMap((from) => [end, implied.to].map((to) => [from, to] as const))
      .find(
        ([from, to]) =>
          to - from > implied.words.length &&
          bible.booksWith(show(sentence.slice(from, to))).length > 0,
      );
    const [from, to] = whole ?? [implied.from, implied.to];
    return { ...implied, words: sentence.slice(from, to), from, to };
  }

  /** What stands beside a verse is compared with it below; a man's words must be in print. */
  function markImplied(
    sentence: string,
    implied: ImpliedQuotation,
    { numbers, isSourced, above }: { numbers: number[]; isSourced: boolean; above: string },
  ): string {
    const { label, to, ...whole } = wholeVerse(sentence, implied);
    // What stands behind the words may end with a stop.
    const named = around(`${label.replace(/[\s.!?]+$/, '')}: `, whole.words, '', above);
    const find = (it: string) => findWords({ ...named, numbers, words: show(it) });
    const found = find(whole.words);
    // "B – Believe: believe on the Lord", "Said to the angels: They have taken away my Lord"
    const verse = found.isPrinted || !found.note ? undefined : findBehindLabel(sentence, find);
    const isVerseThere = findScriptureRefs(verse?.found.note ?? '', bible).length > 0;
    if (verse?.found.isPrinted && isVerseThere) return mark(sentence, verse);
    const { isPrinted, isNearly, isTurned, print = '', address = '' } = found;
    const from = whole.from + address.length;
    const words = sentence.slice(from, to);
    // "**Luther:** …" may be what he taught; a source's number makes it a quotation.
    const men = personsIn(label);
    const isOfMan = implied.isSetApart && numbers.length > 0;
    const isOfVerse = refsIn(label).length > 0;
    // "The church has always said: one God, three persons.", "He is practical: Ask first for bread."
    const isOfSomebody = HE.test(label) || men.length > 0;
    const isRetold = /^\P{L}*\p{Ll}/u.test(words)
      ? numbers.length === 0 &&
        !namesLexicon(label) &&
        !(isOfSomebody && named.namesNear.some(isWriter))
      : HE.test(label) && men.length === 0 && !isSourced;
    const isSaid = (implied.isSaid && (isOfVerse || !isRetold)) || isOfMan;
    const count = countWords(words);
    const isInBible = findScriptureRefs(found.note ?? '', bible).length > 0;
    const isMet =
      // An answer to a quiz: "The LORD (Genesis 18:14)"
      (isPrinted && count < FEWEST_QUOTED) ||
      (!(isSaid && (!isPrinted || (isInBible && isClause(print, words)))) &&
        !isOfVerse &&
        count < FEWEST_UNMARKED);
    const fewest = implied.isSetApart ? FEWEST_UNMARKED : FEWEST_OF_BOOK;
    const isByChance =
      isPrinted &&
      !isSaid &&
      (!isClause(print, words) || (!isInBible && (count < fewest || !men.some(isWriter))));
    // "*The great supper* (Luke 14)" is no verse of the Revelation.
    const isElsewhere =
      isPrinted && isOfVerse && hasDoubt(found.note ?? '') && countWords(words) < FEWEST_UNMARKED;
    // "b. and a light unto my path", in a table whose halves are to be matched: its place would tell the answer.
    const choices = `|${sentence}${label}`.match(CHOICE) ?? [];
    const isToMatch = isPrinted && choices.length > 1;
    if (isMet || isByChance || isElsewhere || isToMatch) return sentence;
    const isThere = (it: string) => findInPassage({ ...named, numbers, words: it }).isPrinted;
    // "| Judges 3:31 | Slew six hundred men |", but not "| Amos 5:24 | Let judgment run down as a storm |"
    const [start = ''] = /^(?:\S+\s+){2}\S+/.exec(show(words)) ?? [];
    const isCell = /\|\s*$/.test(sentence);
    // "**Moses:** He told me to go to Pharaoh."
    const isRetelling = implied.isSummary || (!isOfVerse && isSummary(words));
    const isTold = isRetelling && !(isCell && isThere(start));
    const isDoubted =
      isTurned ||
      (isOfVerse && (implied.isSetApart || !isTold) && isNearly) ||
      // But not "**James:** Abraham was justified by works when he offered Isaac."
      (!isTold &&
        (isNearly || found.isAlike) &&
        (isInBible || !IS_TOLD.test(label)) &&
        (isOfVerse ? found.isChanged : saysOther(found))) ||
      (isSaid && !isOfVerse) ||
      // "… the widest of all: *for few nations shall come and worship before thee*"
      (/[*_]$/.test(sentence.slice(0, from)) &&
        implied.isSaid &&
        isInBible &&
        (isNearly || found.isAlike));
    const [head = ''] = isCell ? label.split('|') : [];
    const places = [isDoubted ? (found.note ?? '') : '', head, label];
    const ofVersion =
      isPrinted || isTurned ? undefined : slipOfVersion(words, label, isCell ? places : []);
    // What another version may have is beside its verse, too.
    const isClaimed = isDoubted && !namesOtherVersion(label);
    const note = ofVersion ?? (isPrinted || isClaimed ? found.note : undefined);
    // Nobody is misquoted whom the answer doesn't name.
    const isBooks = !isPrinted && !isInBible && found.isAlike;
    if (isBooks && numbers.length === 0 && !named.namesNear.some(isWriter)) return sentence;
    if (!note || (!isPrinted && isThere(inParts(show(words))))) return sentence;
    return mark(sentence, { from, to, found: { ...found, note } });
  }

  /** "| KJV | The LORD is my shepherd; I lack nothing |": told of that version, whatever stands beside it */
  function slipOfVersion(words: string, label: string, places: string[]): string | undefined {
    const version = versionNamedIn(label);
    const refs = places.map((it) => [...refsIn(it), ...findScriptureRefs(it, bible)]);
    const [place, ...others] = refs.find((it) => it.length > 0) ?? [];
    if (!version || !place?.verse || others.length > 0) return undefined;
    const verse = bible.readVersions(...spanOf(place), version).join(' ');
    return likenessNear(verse, words) > LIKE_VERSION
      ? lookedUp(`worded otherwise in ${inVersion(place, version)}`)
      : undefined;
  }

  /** "**Jesus:** Blessed are the rich.", but not "**Aaron:** Moses’s brother, and the first high priest." */
  function isSpeechOfBible(
    { words, label, from, isSaid, isSetApart }: ImpliedQuotation,
    sentence: string,
  ) {
    const isWhole =
      countWords(words) >= (/[.!?]\W*$/.test(words) ? FEWEST_QUOTED : FEWEST_UNMARKED);
    const isSentence = isWhole && /^\P{L}*\p{Lu}[^?]*$/u.test(words) && !isSummary(words);
    if (isSaid) return isSentence;
    const before = sentence.slice(0, from);
    const isLed = /[:–—-][\s*_]*$/.test(before);
    const isCell = /\|\s*$/.test(sentence);
    const men = personsIn(label);
    // "Augustine opens with a prayer: Thou hast made us", "| Judas |" over "| I have sold the sun |"
    if (isSentence && (isCell ? isSetApart : isLed) && IS_OWN_SPEECH.test(words))
      return men.some(isOfBible) || men.some(isWriter);
    // "| Bounds | Prayer is …", for who asks for quotations
    if (isSentence && isCell && men.some(isWriter) && ASKS_FOR_QUOTATIONS.test(asked))
      return IS_SPEECH.test(words) || /^\P{L}*On\b/u.test(label);
    return (
      isSetApart &&
      isLed &&
      isWhole &&
      !isSummary(words) &&
      men.some((it) =>
        ASKS_WHAT_IS_SAID.test(asked)
          ? isOfBible(it) || isWriter(it)
          : isOfBible(it) && IS_SPEECH.test(words),
      )
    );
  }

  /** Whoever says it, and wherever it stands: "A. He is not risen; he is here" */
  function markVerse(sentence: string): string {
    // Beside a reference it was compared with that verse.
    if (/["“”‘]/.test(sentence) || refsIn(sentence).length > 0) return sentence;
    const [first] = [sentence, withoutInterruption(sentence)].flatMap((text) => {
      const verse = findVerseIn(text, FEWEST_OF_BOOK);
      const own = text.slice(verse?.from, verse?.to);
      const isQuoted = countWords(own) >= FEWEST_OF_PART || isClause(verse?.found.print ?? '', own);
      return verse && (isQuoted || !verse.found.isPrinted) ? verse : [];
    });
    if (!first) return sentence;
    // What is nearly a verse has that below it.
    return first.found.isPrinted ? mark(sentence, first) : (markExact(sentence, first) ?? sentence);
  }

  function findVerseIn(sentence: string, fewest: number): PassageWords | undefined {
    const find = (least: number) => (words: string) =>
      countWords(words) < least
        ? OWN_WORDS
        : findVerse({ ...around('', words, ''), numbers: [], words: show(words) });
    return findInLine(sentence, find(fewest), find(FEWEST_QUOTED));
  }

  function checkBesideQuoted(text: string, written: string): string {
    // With marks of its own, an answer tells what it quotes.
    if (HAS_QUOTATION_MARK.test(written)) return text;
    return findBesideQuoted(text).reduceRight((checked, { from, to, text: all }) => {
      // Beside "(John 7:37)" that verse is printed.
      const isPrintedBelow = refsIn(all).some(({ verse }) => verse);
      return isPrintedBelow
        ? checked
        : checked.slice(0, from) + markListed(checked.slice(from, to)) + checked.slice(to);
    }, text);
  }

  /** Of a sentence that looks like the quotations beside it */
  function markListed(sentence: string): string {
    const verse = findVerseIn(sentence, FEWEST_QUOTED);
    if (!verse) return mark(sentence, { from: 0, to: sentence.length, found: NOWHERE });
    const { found } = verse;
    return found.isPrinted || isMisquoted(found)
      ? mark(sentence, verse)
      : withVerseBelow(sentence, verse);
  }
}

/** A verse's parts, without what the answer adds in brackets or joins them with: "to do justly, and to love mercy" */
const inParts = (words: string) =>
  words
    .replace(/\s*\([^()]*\)/g, ' [] ')
    .replace(/[,;]\s+(?:and\s+)?|\s+and\s+(?=\p{Lu})/gu, ' [] ');

const saysOther = ({ isChanged, isOfOthers }: Finding) => isChanged && !isOfOthers;
const isMisquoted = (found: Finding) => found.isNearly && saysOther(found);
