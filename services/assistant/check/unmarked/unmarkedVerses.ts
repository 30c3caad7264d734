/**
 * Finds the verses that a paragraph quotes without quotation marks: beside a reference, below that of a passage, among
 * quotations, with a gap to fill in, or with nothing that tells of them.
 */
import { lookedUp } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { endOf } from '@core/text/spans';
import type { Bible } from '../../../content/followBible';
import { nameOf, spanOf } from '../bible/verseLookUp';
import { FEWEST_QUOTED, type Finding, OWN_WORDS } from '../finding';
import type { createLookUp } from '../lookUp';
import { IS_OLD, isHeading, isRow, LEAD, type Part, partsOf } from '../reading/answerSentences';
import { type createHiddenReferences, hasText, REFERENCE } from '../reading/hiddenReferences';
import { passageNamer } from '../reading/namedPassage';
import { hasGap, withoutHints, withoutKey, withoutLetters } from '../reading/quizzes';
import { HAS_QUOTATION_MARK } from '../reading/quotationMarks';
import type { readSurroundings } from '../reading/surroundings';
import { sharesRun } from '../words/likeness';
import { countWords, isClause } from '../words/printedWords';
import { findAmongOwn, withoutInterruption } from './amongOwnWords';
import { findInLine, type PassageWords, spansOf } from './passageLines';

interface Paragraph {
  text: string;
  previous: string;
  next: string;
  heading: string;
}

type LookUp = ReturnType<typeof createLookUp>;
type References = ReturnType<typeof createHiddenReferences>;

interface Tools
  extends Pick<LookUp, 'findVerse' | 'findInPassage'>,
    Pick<References, 'refsIn' | 'show'> {
  bible: Bible;
  around(
    before: string,
    words: string,
    after: string,
    above?: string,
  ): ReturnType<typeof readSurroundings>;
  /** As if the words stood in quotation marks */
  findQuotation(before: string, words: string, after: string, numbers: number[]): Finding;
  isInMarks(sentence: string): boolean;
  mark(sentence: string, words: PassageWords): string;
  withVerseBelow(sentence: string, words: PassageWords): string;
}

/** Fewer words, which nothing gives as a quotation, stand in some verse by chance. */
const [FEWEST_OF_VERSE, FEWEST_LED] = [8, 4];
/** So many words are a verse's, though it has them in the middle of a sentence. */
const [FEWEST_OF_PART, FEWEST_OF_PART_LED] = [10, 6];
/** "**John 3:16** – For God so loved the church", but not "God loves all (John 3:16)", which may tell of it */
const PLACE_FIRST = new RegExp(
  String.raw`^[^\p{L}\p{Co}]*${REFERENCE}[*_)]*(?:\s*[:|–—]|\s+(?=[*_]*\p{Lu}))`,
  'u',
);

export function createUnmarkedChecker({
  findVerse,
  findInPassage,
  refsIn,
  show,
  bible,
  around,
  findQuotation,
  isInMarks,
  mark: markWords,
  withVerseBelow,
}: Tools) {
  return { checkUnmarked };

  /** What the answer says of its own around a verse, or within it, is not compared with that. */
  function mark(sentence: string, words: PassageWords): string {
    return markExact(sentence, words) ?? markWords(sentence, words);
  }

  function markExact(sentence: string, { from, to, found }: PassageWords): string | undefined {
    const refs = findScriptureRefs(found.note ?? '', bible);
    const verses = refs.flatMap((it) => bible.readVersions(...spanOf(it)));
    const quotation = findAmongOwn(sentence.slice(from, to), verses);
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

  function checkUnmarked({ text, previous, next, heading }: Paragraph): string {
    const passageOf = passageNamer(previous, text, next, heading);
    const header = text.split('\n').find(isRow)?.trimEnd();
    const start = `${previous}\n`;
    let above = start;
    return partsOf(text)
      .map((part) => {
        const { text: sentence, line } = part;
        const before = above;
        above += sentence;
        if (isInMarks(sentence) || line.trimEnd() === header) return sentence;
        if (hasGap(sentence))
          return markWithGap(
            before.slice(start.length),
            sentence,
            text.slice(above.length - start.length),
          );
        if (HAS_QUOTATION_MARK.test(sentence)) return sentence;
        const verse = findInNamed(part, isRow(line) ? '' : passageOf(line));
        if (!verse) return markVerse(sentence);
        // "| Man shall not live by bread alone … | Deuteronomy 8:3 |", as Jesus has it
        const exact = verse.found.isPrinted ? undefined : findVerseIn(sentence, FEWEST_OF_PART);
        if (exact?.found.isPrinted) return mark(sentence, exact);
        return verse.found.isPrinted || isMisquoted(part, verse.found)
          ? mark(sentence, verse)
          : withVerseBelow(sentence, verse);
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

  /** In the verse that stands beside it, or in the passage above: below "Psalm 121" each line may be a verse of that. */
  function findInNamed({ text, line, isHeading: isOwn }: Part, passage: string) {
    const own = refsIn(isRow(line) ? line : text);
    const refs = own.length > 0 ? own : refsIn(passage);
    if (isOwn || isHeading(line) || refs.length === 0 || !hasText(text)) return undefined;
    // A row may name its version.
    const label = isRow(line) ? line.slice(0, line.indexOf(text)) : passage;
    const named = { ...around(`${label}: `, text, ''), numbers: [], refs, refsNear: refs };
    return findInLine(text, (words) => findInPassage({ ...named, words }));
  }

  /** But "God loves all (John 3:16)" may only tell of it. */
  function isMisquoted({ text }: Part, { isNearly, isChanged, isOfOthers }: Finding): boolean {
    const mayTell = refsIn(text).length > 0 && !PLACE_FIRST.test(text);
    return !!isNearly && !!isChanged && !isOfOthers && !mayTell;
  }

  /** Whoever says it, and wherever it stands: "A. He is not risen; he is here" */
  function markVerse(sentence: string): string {
    const isPlaced = refsIn(sentence).length > 0;
    const [first] = [sentence, withoutInterruption(sentence)].flatMap((text) => {
      const verse = findVerseIn(
        text,
        [LEAD, IS_OLD].some((it) => it.test(text)) || isPlaced ? FEWEST_LED : FEWEST_OF_VERSE,
      );
      const own = text.slice(verse?.from, verse?.to);
      const fewest = LEAD.test(text) ? FEWEST_OF_PART_LED : FEWEST_OF_PART;
      const isQuoted = countWords(own) >= fewest || isClause(verse?.found.print ?? '', own);
      return verse && (isQuoted || !verse.found.isPrinted) ? verse : [];
    });
    // Beside a reference it was compared with that verse.
    if (!first || (!first.found.isPrinted && isPlaced)) return sentence;
    return first.found.isPrinted
      ? mark(sentence, first)
      : (markExact(sentence, first) ?? withVerseBelow(sentence, first));
  }

  function findVerseIn(sentence: string, fewest: number): PassageWords | undefined {
    const find = (least: number) => (words: string) =>
      countWords(words) < least
        ? OWN_WORDS
        : findVerse({ ...besideIn(sentence, words), numbers: [], words: show(words) });
    return findInLine(sentence, find(fewest), find(FEWEST_QUOTED));
  }

  /** "3 John 1:15: John bare witness of him" */
  function besideIn(sentence: string, words: string) {
    const at = refsIn(sentence).length > 0 ? sentence.indexOf(words) : -1;
    return at < 0
      ? around('', words, '')
      : around(sentence.slice(0, at), words, sentence.slice(at + words.length));
  }
}
