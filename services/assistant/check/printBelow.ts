/** The print that stands below a paragraph: the verses that it names, and what surrounds its quotations. */
import { hasDoubt, lookedUp, notesIn, withoutNotes } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { type Citation, formatScriptureRef } from '@core/bible/references/scriptureRef';
import { VERSION_IDS } from '@core/bible/versions';
import { versionNamedIn } from '@core/search/namedVersion';
import { plainWords } from '@core/text/plainWords';
import type { Bible } from '../../content/followBible';
import { createRetoldVerses } from './bible/retoldVerses';
import { eachVerseOf, inVersion, nameOf, type Place, spanOf } from './bible/verseLookUp';
import { isItem, isRow } from './reading/answerSentences';
import {
  type createHiddenReferences,
  REFERENCE,
  REFERENCES,
  VERSION,
} from './reading/hiddenReferences';
import { hasGap, hasKey } from './reading/quizzes';
import { quotePrint } from './words/printedAround';
import {
  countWords,
  isQuotedFrom,
  piecesOf,
  textAround,
  withoutVerseNumbers,
} from './words/printedWords';

/** A longer passage is there to be read, unless it stands alone behind its text. */
const [MOST_VERSES, MOST_OF_TEXT] = [3, 8];
/** A verse of which the answer has nearly all need not stand there twice. */
const NEARLY_ALL = 0.75;
const VERSIONS = ['KJV', 'BSB'];
/** So much more of its words the text must have, for another version to take its place. */
const CLEARLY = 0.1;
/** "[A Psalm of David.]" */
const PSALM_TITLE = /^\[[^\]]*\]\s*/;

/** "## The shepherd (John 10:11)", "What does John 10:11 say?" */
const LEADS_UP = /^(?:#[^\n]*|\*\*[^*\n]+\*\*|[^\n]*\?[*_]*)$/;
/** "### Joshua 3:14-17", "**Scripture reading: Joshua 3:14-17**", "(Esther 7:7-10)" */
const IS_PASSAGE = new RegExp(
  String.raw`^[^\p{L}\p{Co}]*(?:\p{L}+:?\s+){0,2}${REFERENCES}${VERSION}\P{L}*$`,
  'u',
);
/** "Here are the Beatitudes (Matthew 5:3-10):" */
const LEADS_ON = /:[\s*_]*$/;
const IS_BEHIND = /^[\s*_]*[(—–]/;
const IS_HEADING = /^(?:#|\*\*[^*\n]+\*\*$)/;
const NUMBERS_AFTER_NOTE = /(‹[^‹›]*›[*_.,;:”’"]*)(?:\s*\[\d+\])+/g;
/** “I am the door” ‹Jesus, John 10:9 KJV› (John 10:9) */
const PLACE_TWICE = new RegExp(
  String.raw`(‹[^‹›]*›[*_]*)([.,;:]?) \((${REFERENCES})${VERSION}\)`,
  'g',
);

const QUOTED = /“[^“”]*”/g;
/** “… cleanseth us from all sin” ‹1 John 1:7 KJV›, save murder */
const FILLED_UP =
  /“[^“”]*” ‹[^‹›]*›,? (?:after|and|but|except|if|nor|only|save|unless|until|when|with)\b/g;
/** What the user wants to read with a program stays as it is. */
const IS_FILE = /^\s*```(?:csv|json|toml|tsv|xml|ya?ml)\b[\s\S]*```\s*$/i;
export const isFile = (text: string): boolean => IS_FILE.test(text);
/** A verse would fill in its own gap, unless that has an answer, and a wrong one. */
const isAsked = (text: string) => hasGap(text) && !text.includes('‹not ‘');

/** "1. Cain 2. Esau" */
const numbersOf = (text: string): string[] => text.match(/(?<![\d:])\d{1,2}(?=[.)]\s|: )/g) ?? [];

/** A quotation as the check leaves it, with the print around that. */
export interface Checked {
  shown: string;
  around?: string | undefined;
  /** Verses that it tells in fewer words */
  verses?: readonly Place[];
  /** What a quiz asks, to stand below its key */
  answer?: string | undefined;
}

export function createPrintBelow(
  bible: Bible,
  { show, refsIn, likelyRefsIn }: ReturnType<typeof createHiddenReferences>,
  asked: string,
) {
  const printVerses = createVersePrinter(bible, asked);
  const { versesRetoldIn } = createRetoldVerses(bible);
  /** The last paragraph as it is shown */
  let last = '';
  /** Verses that a heading or a question names */
  let waiting: Citation[] = [];
  /** What the paragraphs under a heading have the text of, or retell */
  let passage: Citation[] = [];
  /** What the answers to a quiz tell, which stand further below */
  const awaited: Citation[] = [];
  /** What they are, each with the number of its question */
  let answers: { number: string; print: string }[] = [];
  let isKeyBegun = false;
  /** What the table has that follows a colon */
  let lead: Citation[] = [];

  function placesIn(text: string) {
    return notesIn(text).flatMap((note) => findScriptureRefs(note, bible));
  }

  /** Below each item of a list, or else below the whole paragraph. A heading or a question has it below what follows. */
  return function withPrintBelow(
    text: string,
    quotations: readonly Checked[],
    isLast: boolean,
  ): string {
    const printed = new Set<string>();
    const hasUnits = !isFile(text) && (text.split('\n').some(isItem) || hasGap(text));
    const units = hasUnits ? text.split(/(?<=\n)(?!\s*\|)/) : [text];
    const leftOut = units.filter(isAsked).flatMap(versesNamedIn).map(formatScriptureRef);
    last = units
      .map((unit, at) => {
        const shown = show(withoutPlacesTwice(unit));
        if (!shown.trim()) return shown;
        const isEnd = isLast && !units.slice(at + 1).some((it) => it.trim());
        const names = readNames(unit, shown, leftOut, isEnd);
        const own = quotations.filter((it) => units.length === 1 || unit.includes(it.shown));
        const [number = ''] = numbersOf(unit);
        answers.push(...own.flatMap(({ answer }) => (answer ? { number, print: answer } : [])));
        if (names.isLead || isAsked(unit)) return shown;
        const added = printOf(unit, shown, own, names)
          // Where a verse is named again, something else may be said of it.
          .filter(
            (it) =>
              names.written.some((verse) => it.startsWith(`‹${nameOf(verse)} `)) ||
              !(last.includes(it) || printed.has(it)),
          )
          .filter((it, _, all) => !all.some((other) => isWithin(it, other)));
        for (const it of added) printed.add(it);
        const [end = ''] = /\s*$/.exec(shown) ?? [];
        return [shown.trimEnd(), ...added].join('\n') + end;
      })
      .join('');
    return last;
  };

  /** What a paragraph or an item names, with what was named for it above; the next ones may go on from it. */
  function readNames(unit: string, shown: string, leftOut: readonly string[], isEnd: boolean) {
    const isAnswer = hasKey(shown) && !hasGap(unit);
    isKeyBegun ||= isAnswer;
    const isPassage = IS_PASSAGE.test(unit.trim());
    const names = {
      named: [...waiting, ...versesNamedIn(unit)]
        .filter((it) => !leftOut.includes(formatScriptureRef(it)))
        .concat(isAnswer ? awaited.splice(0) : []),
      /** In its own words */
      written: [...waiting, ...likelyRefsIn(withoutNotes(unit))].flatMap(eachVerseOf),
      /** Passages that it may be about */
      above: [...waiting, ...passage, ...lead],
      isPassage,
      // "(Esther 7:7-10)", behind a text without quotation marks
      isBehindText: isPassage && IS_BEHIND.test(unit) && !withoutNotes(last).includes('“'),
    };
    const { named, isBehindText } = names;
    const leadsUp = isPassage || LEADS_UP.test(shown.trim());
    const isLead = leadsUp && !isBehindText && !isEnd && !unit.includes('‹');
    if (isAsked(unit) && !unit.includes('‹')) awaited.push(...versesNamedIn(unit));
    if (IS_HEADING.test(shown.trim()) || (isLead && isPassage)) passage = isPassage ? named : [];
    if (LEADS_ON.test(shown)) lead = named;
    waiting = isLead ? named : [];
    return { ...names, isLead };
  }

  function printOf(
    unit: string,
    shown: string,
    quotations: readonly Checked[],
    { named, above, isPassage, isBehindText }: ReturnType<typeof readNames>,
  ): string[] {
    const long = named.filter((it) => eachVerseOf(it).length > MOST_VERSES);
    // "Job 19:25" is told of no chapter that was asked about.
    const isPlaced = named.some(({ verse }) => verse);
    const retold = versesRetoldIn(unit, [
      ...long,
      ...(isPlaced ? [] : [...above, ...refsIn(asked)]),
    ]);
    const told = quotations.flatMap((it) => it.verses ?? []);
    const most = isBehindText ? MOST_OF_TEXT : MOST_VERSES;
    // A place alone tells where the words above it stand.
    const textAbove = isPassage ? last : '';
    const isTable = isRow(shown.trimStart());
    return [
      ...new Set([
        ...answersTo(unit),
        ...printVerses(shown, [...named, ...retold, ...told], most, textAbove),
        ...printVersions(unit, isTable ? [...above, ...refsIn(unit)] : []),
        ...quotations.flatMap((it) => it.around ?? []),
      ]),
    ];
  }

  /** Of the questions that a line of the key answers */
  function answersTo(unit: string): string[] {
    if (!isKeyBegun) return [];
    const numbers = numbersOf(unit);
    const isDue = ({ number }: (typeof answers)[number]) =>
      !number || numbers.length === 0 || numbers.includes(number);
    const due = answers.filter(isDue);
    answers = answers.filter((it) => !isDue(it));
    return due.map(({ print }) => print);
  }

  /** "| ASV | and the Word was a god |", below the verse's place: what that version has */
  function printVersions(table: string, refs: readonly Citation[]): string[] {
    const [place, ...others] = new Set(refs.flatMap(eachVerseOf).map(nameOf));
    const [ref] = refs;
    if (!place || !ref?.verse || others.length > 0) return [];
    return table.split('\n').flatMap((row) => {
      const version = row.includes('“') ? undefined : versionNamedIn(row);
      const verse = version && bible.readVersions(...spanOf(ref), version).join(' ');
      return verse ? lookedUp(`${inVersion(ref, version)}: ${quotePrint(verse)}`) : [];
    });
  }

  /** As they follow one another, in the answer's words or behind a quotation */
  function versesNamedIn(text: string): Citation[] {
    const known = placesIn(text).map(formatScriptureRef);
    // What a book quotes needs no more print.
    const own = text.replace(QUOTED, '');
    const named = own.match(new RegExp(`‹[^‹›]*›|${REFERENCE}`, 'g')) ?? [];
    // "‹found in *The Treasury of David*: Psalm 119›" names no verse.
    const isOfBook = (it: string) => it.startsWith('‹') && it.includes('*');
    return named
      .filter((it) => !isOfBook(it))
      .flatMap((it) => (it.startsWith('‹') ? placesIn(it) : likelyRefsIn(it, known)));
  }

  function withoutPlacesTwice(text: string): string {
    return text
      .replace(NUMBERS_AFTER_NOTE, '$1')
      .replace(PLACE_TWICE, (all, note: string, stop: string, written: string) => {
        if (hasDoubt(note)) return all;
        const named = refsIn(written).flatMap(eachVerseOf).map(formatScriptureRef);
        const told = placesIn(note).map(formatScriptureRef);
        return named.every((it) => told.includes(it)) ? note + stop : all;
      });
  }
}

/** ‹Thomas Moore, *Hymns*: “Come, ye disconsolate …”› */
const PRINT = /^‹(?<place>.*?): “(?:… )?(?<words>.*?)(?: ?…)?”›$/;
/** Whether another print of the same place has all of one, and more */
function isWithin(print: string, other: string): boolean {
  const [one, whole] = [print, other].map((it) => PRINT.exec(it)?.groups);
  return (
    other !== print &&
    one?.place === whole?.place &&
    plainWords(whole?.words ?? '').includes(plainWords(one?.words ?? ''))
  );
}

function createVersePrinter({ readVerse }: Bible, asked: string) {
  /** The verses that a text names, but for those that it quotes. */
  return function printVerses(
    text: string,
    refs: readonly Place[],
    most: number,
    above = '',
  ): string[] {
    const quoted = `${above}${text}`.replace(FILLED_UP, '').match(QUOTED) ?? [];
    const cut = quoted
      .map(piecesOf)
      .filter(({ length }) => length > 1)
      .flat();
    // Of a longer passage those that are quoted with others left out
    const isCut = (place: Place) => cut.some((it) => isQuotedFrom(readLike(text, place).verse, it));
    const places = refs
      .filter(({ verse }) => verse)
      .map(eachVerseOf)
      .flatMap((verses) => (verses.length <= most ? verses : verses.filter(isCut)));
    const all = plainWords(quoted.map(withoutVerseNumbers).join(' '));
    const lines = places.flatMap((place) => {
      const { title, verse } = readLike(text, place);
      const isQuoted =
        all.includes(plainWords(verse)) ||
        quoted.some((it) => isMostOf(verse, withoutVerseNumbers(it)));
      return verse && !isQuoted ? [lookedUp(`${title}: ${quotePrint(verse)}`)] : [];
    });
    return [...new Set(lines)];
  };

  /** In the version that is quoted or named, or else the one that is more like the text. */
  function readLike(text: string, place: Place) {
    const own = new Set(pairsOf(text));
    const named = versionNamedIn(withoutNotes(text)) ?? versionNamedIn(asked);
    const likeness = ({ title, verse }: { title: string; verse: string }) => {
      const pairs = pairsOf(verse);
      const shared = pairs.filter((it) => own.has(it)).length / pairs.length;
      if (notesIn(text).some((note) => note.includes(title))) return 2;
      return title.endsWith(` ${named}`) ? 1 : shared + (title.endsWith('KJV') ? CLEARLY : 0);
    };
    const { book, chapter, verse } = place;
    const quoted = VERSION_IDS.filter((version) => text.includes(`${inVersion(place, version)}›`));
    const versions = new Set([...quoted, ...(named ? [named] : []), ...VERSIONS]);
    const [best = { title: '', verse: '' }] = [...versions]
      .map((version) => ({
        title: inVersion(place, version),
        verse: withoutTitle(readVerse(book, Number(chapter), Number(verse), version), text),
      }))
      .filter((it) => it.verse)
      .sort((one, other) => likeness(other) - likeness(one));
    return best;
  }
}

/** Of words that follow one another: little ones alone stand in every version. */
const pairsOf = (text: string) =>
  [...plainWords(text).matchAll(/(?<= )(?=(\S+ \S+) )/g)].map(([, pair = '']) => pair);

/** "David did that which was right, | save only in the matter of Uriah" */
const LIMITS = /\b(?:but|except|if|neither|no[rt]?|only|sav(?:e|ing)|unless|yet)\b/i;

const TELLS_OF_TITLE = /\b(?:headed|heading|superscription|title)\b/i;
/** A psalm's title is no part of its first verse, unless that is what the text quotes or speaks of. */
function withoutTitle(verse: string, text: string): string {
  const [title = ''] = PSALM_TITLE.exec(verse) ?? [];
  const isQuoted = title && (text.match(QUOTED) ?? []).some((it) => isQuotedFrom(title, it));
  return isQuoted || TELLS_OF_TITLE.test(text) ? verse : verse.slice(title.length);
}

/** Whether words have a verse from its start on, with nothing left out or added. */
function isMostOf(verse: string, quoted: string): boolean {
  const around = textAround(verse, quoted);
  const isWhole = piecesOf(quoted).length === 1 && !quoted.includes('[') && !hasGap(quoted);
  return (
    around !== undefined &&
    isWhole &&
    isQuotedFrom(verse, quoted) &&
    !/\p{L}/u.test(around.before) &&
    !LIMITS.test(around.after) &&
    countWords(quoted) >= countWords(verse) * NEARLY_ALL
  );
}
