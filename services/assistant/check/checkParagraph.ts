/** Checks one paragraph of an answer: `checkAnswer.ts` tells how. */
import {
  type AssistantSource,
  hasDoubt,
  isPrintBelow,
  noteAfter,
} from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { isHeading, isRow, type Part, partsOf } from './answerSentences';
import { asProse, isBlockQuotation, isStanza, readBlockQuotation } from './blockQuotations';
import { withoutClaims } from './claimedChecks';
import { FEWEST_QUOTED, type Finding, OTHER_WORDS, OWN_WORDS } from './finding';
import { createHiddenReferences, hasText } from './hiddenReferences';
import { findImplied, type ImpliedQuotation, isSummary } from './impliedQuotations';
import { createLayout } from './layout';
import { createLookUp } from './lookUp';
import type { Name } from './names';
import { areQuoted, findInLine, type PassageWords } from './passageLines';
import { type Checked, createPrintBelow } from './printBelow';
import type { PrintedTexts } from './printedTexts';
import { countWords, isClause } from './printedWords';
import { answersTo, fillGap, hasGap } from './quizzes';
import { IS_OPEN, inOwnMarks, inPrintMarks, QUOTATIONS, withUsualMarks } from './quotationMarks';
import {
  insertNote,
  marksOfOpen,
  nameSources,
  numbersIn,
  readMarks,
  withoutMarks,
} from './sourceMarks';
import type { AddSource } from './sourceNames';
import { readSurroundings } from './surroundings';
import { checkReferences } from './writtenReferences';

/** Fewer words, which nothing gives as a quotation, stand in some book by chance. */
const [FEWEST_UNMARKED, FEWEST_OF_BOOK] = [6, 8];
const MARKS_BESIDE = /^(?:\s*\[\d+\])+/;
/** "He says" names nobody. */
const HE = /\b(?:he|she|they)\b/i;

export function createParagraphChecker(
  sources: readonly AssistantSource[],
  texts: PrintedTexts,
  question: string,
  addSource?: AddSource,
) {
  const lookUp = createLookUp(sources, texts, addSource);
  const references = createHiddenReferences(texts.bible, question);
  const { hide, show, refsIn, likelyRefsIn } = references;
  const withPrintBelow = createPrintBelow(texts.bible, references);
  // "(v. 16)" may be of the chapter that was asked about, though the answer never names it.
  hide(sources.flatMap(({ kind, title }) => (kind === 'verse' ? title : [])).join('; '));
  const asked = hide(question);
  let [previous, next, heading] = ['', '', ''];
  /** Whether the paragraph cites a source, and so may quote it */
  let isSourced = false;
  /** What the paragraph quotes */
  let quotations: Checked[] = [];
  /** Each quotation with the marks that it is to have. */
  const marksOf = new Map<string, string>();

  const around = (before: string, words: string, after: string, above = previous) =>
    readSurroundings(
      { before, words, after, previous: above, next, heading, asked },
      { refsIn, likelyRefsIn, ...lookUp },
    );

  return function check(paragraph: string, following: string): string {
    const text = next || prepare(paragraph);
    next = prepare(following);
    quotations = [];
    isSourced = numbersIn(previous + text).length > 0;
    marksOf.clear();
    const isSetApart = isBlockQuotation(text, namesOrigin) || isStanza(text, previous);
    const checked = isSetApart
      ? checkBlockQuotation(text)
      : checkImplied(QUOTATIONS.reduce(checkQuotationsIn, text));
    previous = text;
    heading = text.split('\n').findLast(isHeading) ?? heading;
    return withPrintBelow(
      withOwnMarks(checked),
      quotations.map((it) => ({ ...it, shown: withOwnMarks(it.shown) })),
      !following,
    );
  };

  /** Only what is in print stands in double marks. */
  function withOwnMarks(text: string): string {
    return [...marksOf].reduce(
      // The same word may have a note in one place, and none in another.
      (rest, [it, own]) => rest.replace(new RegExp(`${escapeRegExp(it)}(?! ‹)`, 'g'), () => own),
      text,
    );
  }

  /** Whether a line that is only a name has a verse's or a writer's. */
  function namesOrigin(line: string): boolean {
    return refsIn(line).length > 0 || lookUp.personsIn(line).some(isKnownWriter);
  }

  /** But not the Hope or the Law of a heading */
  function isKnownWriter(name: Name): boolean {
    return lookUp.isWriter(name) && texts.library.isProperName(name.at(-1) ?? '');
  }

  function prepare(paragraph: string): string {
    const text = nameSources(withUsualMarks(withoutClaims(withoutPrintBelow(paragraph))), sources);
    return hide(checkReferences(text, texts.bible));
  }

  function checkBlockQuotation(text: string): string {
    const plain = asProse(text);
    if (/["“‘]/.test(plain)) {
      const checked = QUOTATIONS.reduce(checkQuotationsIn, text);
      return hasDoubt(checked) ? asProse(withOwnMarks(checked)) : checked;
    }
    const { lead, words, origin } = readBlockQuotation(withoutMarks(plain));
    const named = { ...around(lead, words, origin), numbers: numbersIn(plain) };
    const parts = words.split(/\n\s*\n/).filter(hasText);
    const found = parts.map((part) => lookUp.find({ ...named, words: show(part) }));
    const worst = found.find(({ isPrinted }) => !isPrinted) ?? found[0];
    // "**to do justly** – treat people right", and below such lines their place
    const isOfVerse = refsIn(origin).length > 0;
    if (plain === text && !worst?.isPrinted && (isOfVerse || (!origin && !worst?.isAlike))) {
      const checked = checkImplied(text);
      if (checked !== text || !worst?.isAlike) return checked;
    }
    const [end = ''] = /\s*$/.exec(plain) ?? [];
    const marked = `“${words.trim()}”`;
    // Its marks tell which words a note speaks of.
    const own = worst?.note && plain !== text ? inOwnMarks(marked) : words.trimEnd();
    const quoted = worst?.isPrinted ? inPrintMarks(marked, worst.print) : own;
    const shown = [quoted, worst?.note].filter(Boolean).join(' ');
    for (const it of found) quotations.push({ shown, around: it.around });
    const checked = `${lead}${shown}${origin.trimEnd()}${end}`;
    // Only a man's own words are set as a quotation.
    return worst?.isPrinted ? checked.replace(/^(?=.*\S)/gm, '> ') : checked;
  }

  function checkQuotationsIn(written: string, form: RegExp): string {
    let text = written;
    let from = 0;
    for (;;) {
      form.lastIndex = from;
      const found = form.exec(text);
      if (!found) return text;
      const words = found.groups?.words ?? '';
      const before = text.slice(0, found.index);
      const after = text.slice(found.index + found[0].length);
      from = found.index + Math.max(found[0].length, 1);
      if (!hasText(words) || noteAfter(after) || isWithinQuotation(text, found.index)) continue;
      const marked = readMarks(before, words, after);
      // One that the next paragraph closes has its marks there.
      const marks = marked.marks || (after || !IS_OPEN.test(text) ? '' : marksOfOpen(next));
      const { isPrinted, note, around, print } = findQuotation(
        before,
        words,
        after,
        numbersIn(words + marks),
      );
      const quoted = note ? withoutMarks(found[0]) : found[0];
      const shown = [quoted, note].filter(Boolean).join(' ');
      const own = isPrinted ? inPrintMarks(quoted, print) : inOwnMarks(quoted);
      marksOf.set(shown, [own, note].filter(Boolean).join(' '));
      quotations.push({ shown, around });
      if (!note) continue;
      // The other numbers of its sentence stand for what the answer says itself.
      const rest = isPrinted ? { before, after: after.replace(MARKS_BESIDE, '') } : marked;
      const checked = rest.before + shown;
      text = checked + rest.after;
      from = checked.length;
    }
  }

  function findQuotation(before: string, words: string, after: string, numbers: number[]): Finding {
    const named = { ...around(before, words, after), numbers };
    const look = (it: string) => lookUp.find({ ...named, words: show(it) });
    const joined = withFirstPart(words, before);
    const asOne = joined ? look(joined) : undefined;
    if (asOne?.isPrinted || asOne?.isNearly || asOne?.isTurned) return asOne;
    const found = look(withBeginning(words, quotations.at(-1)?.shown));
    return hasGap(words) ? fillGap(words, found, answersTo({ before, after, next }), look) : found;
  }

  function isWithinQuotation(text: string, at: number): boolean {
    return quotations.some(({ shown }) => {
      const start = text.lastIndexOf(shown, at);
      return start >= 0 && start < at && at < start + shown.length;
    });
  }

  /** Whether a sentence stands in quotation marks, perhaps with others. */
  function isInMarks(sentence: string): boolean {
    const words = sentence.trim();
    return words.includes('‹') || quotations.some(({ shown }) => words && shown.includes(words));
  }

  /** "**Ryle:** …", without quotation marks */
  function checkImplied(text: string): string {
    const layout = createLayout(previous, text, next, heading);
    let above = `${previous}\n`;
    const parts = partsOf(text);
    const ofPassage = findVerses(parts, layout);
    return parts
      .map((part) => {
        const { text: sentence, line, isHeading: isOwn } = part;
        const before = above;
        above += sentence;
        if (isInMarks(sentence) || layout.isHeader(line)) return sentence;
        if (isOwn) return markVerse(sentence);
        const verse = ofPassage.get(part);
        if (verse) return verse.isRetold ? withVerseBelow(sentence, verse) : mark(sentence, verse);
        const numbers = numbersIn(isRow(line) ? line : sentence);
        const written = { sentence, line, namesOrigin, ...layout.settingOf(sentence, line) };
        const marked = findImplied(written).reduceRight(
          (checked, it) => markImplied(checked, it, numbers, before),
          sentence,
        );
        return marked === sentence && !isRow(line) ? markVerse(sentence) : marked;
      })
      .join('');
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
      const find = (words: string) => lookUp.findInPassage({ ...named, words });
      return [[part, findInLine(sentence, find)]];
    });
    const isQuoted = areQuoted(found.map(([, it]) => it));
    return new Map(
      found.flatMap(([part, it]) =>
        it
          ? [[part, { ...it, isRetold: !it.found.isPrinted && !(isQuoted && it.found.isChanged) }]]
          : [],
      ),
    );
  }

  /** "Fear God, and keep his commandments: for this is …": what looked like its label or its end is a part of it. */
  function wholeVerse(sentence: string, implied: ImpliedQuotation): ImpliedQuotation {
    const start = sentence.search(/(?<=^[\s*_>]*(?:[-+•]|\d+[.)])?[\s*_]*)\p{L}/u);
    const end = sentence.search(/[\s*_]*(?:\([^()]*\))?[\s*_|.]*$/);
    const spans = [
      [start, end],
      [start, implied.to],
      [implied.from, end],
    ] as const;
    const whole = spans.find(
      ([from, to]) =>
        from >= 0 &&
        to - from > implied.words.length &&
        texts.bible.booksWith(show(sentence.slice(from, to))).length > 0,
    );
    const [from, to] = whole ?? [implied.from, implied.to];
    return { ...implied, words: sentence.slice(from, to), from, to };
  }

  /** What stands beside a verse is compared with it below; a man's words must be in print. */
  function markImplied(
    sentence: string,
    implied: ImpliedQuotation,
    numbers: number[],
    above: string,
  ): string {
    const { words, label, from, to } = wholeVerse(sentence, implied);
    // What stands behind the words may end with a stop.
    const named = around(`${label.replace(/[\s.!?]+$/, '')}: `, words, '', above);
    const found = lookUp.find({ ...named, numbers, words: show(words) });
    const { isPrinted, isNearly, isTurned, print = '' } = found;
    // "**Luther:** …" may be what he taught; a source's number makes it a quotation.
    const isOfMan =
      implied.isSetApart && numbers.length > 0 && lookUp.personsIn(label).some(lookUp.isWriter);
    const isOfVerse = refsIn(label).length > 0 && !isOfMan;
    // "The church has always said: one God, three persons.", "He is practical: Ask first for bread."
    const isOfSomebody = HE.test(label) || lookUp.personsIn(label).length > 0;
    const isRetold = /^\P{L}*\p{Ll}/u.test(words)
      ? numbers.length === 0 && !(isOfSomebody && named.namesNear.some(lookUp.isWriter))
      : HE.test(label) && !isSourced;
    const isSaid = (implied.isSaid && (isOfVerse || !isRetold)) || isOfMan;
    const count = countWords(words);
    const isMet =
      // An answer to a quiz: "The LORD (Genesis 18:14)"
      (isPrinted && count < FEWEST_QUOTED) ||
      ((isPrinted || !isSaid) && !isOfVerse && count < FEWEST_UNMARKED);
    const isByChance =
      isPrinted &&
      !isSaid &&
      (!isClause(print, words) ||
        (countWords(words) < FEWEST_OF_BOOK &&
          findScriptureRefs(found.note ?? '', texts.bible).length === 0));
    // "*The great supper* (Luke 14)" is no verse of the Revelation.
    const isElsewhere =
      isPrinted && isOfVerse && hasDoubt(found.note ?? '') && countWords(words) < FEWEST_UNMARKED;
    if (isMet || isByChance || isElsewhere) return sentence;
    const isDoubted =
      isTurned ||
      (isOfVerse && (implied.isSetApart || !implied.isSummary) && isNearly) ||
      // But not "**James:** Abraham was justified by works when he offered Isaac."
      (!implied.isSummary && (isNearly || found.isAlike) && found.isChanged) ||
      (isSaid && !isOfVerse && !isSummary(words));
    const note = isPrinted || isDoubted ? found.note : isSaid && isOfVerse && OTHER_WORDS;
    const isVerse = () =>
      lookUp.findInPassage({ ...named, numbers, words: inParts(show(words)) }).isPrinted;
    if (!note || (!isPrinted && isVerse())) return sentence;
    return mark(sentence, { from, to, found: { ...found, note } });
  }

  /** Whoever says it, and wherever it stands: "A. He is not risen; he is here" */
  function markVerse(sentence: string): string {
    // Beside a reference it was compared with that verse.
    if (/["“”‘]/.test(sentence) || refsIn(sentence).length > 0) return sentence;
    const find = (words: string) =>
      countWords(words) < FEWEST_OF_BOOK
        ? OWN_WORDS
        : lookUp.findVerse({ ...around('', words, ''), numbers: [], words: show(words) });
    const verse = findInLine(sentence, find);
    const { isPrinted, isNearly, isChanged, print = '' } = verse?.found ?? OWN_WORDS;
    const isVerse = isPrinted
      ? isClause(print, sentence.slice(verse?.from, verse?.to))
      : isNearly && isChanged;
    return verse && isVerse ? mark(sentence, verse) : sentence;
  }

  /** What tells of a verse need not have its words. */
  function withVerseBelow(sentence: string, { from, to, found }: PassageWords): string {
    const verses = findScriptureRefs(found.note ?? '', texts.bible);
    quotations.push({ shown: sentence.slice(from, to), verses });
    return sentence;
  }

  /** Sets words in print marks, if they are in print, and their note behind them. */
  function mark(sentence: string, { from, to, found }: PassageWords): string {
    const { isPrinted, print, note, around: below } = found;
    if (!note) return sentence;
    const end = /[.!?]/.test(sentence.charAt(to)) ? to + 1 : to;
    const quoted = sentence.slice(from, end);
    const marked = isPrinted ? inPrintMarks(`“${quoted}”`, print) : quoted;
    quotations.push({ shown: `${marked} ${note}`, around: below });
    const checked = sentence.slice(0, from) + marked;
    return insertNote(checked + sentence.slice(end), checked.length, note);
  }
}

/** A verse's parts, without what the answer adds in brackets or joins them with: "to do justly, and to love mercy" */
const inParts = (words: string) =>
  words.replace(/\s*\([^()]*\)/g, ' [] ').replace(/[,;]\s+(?:and\s+)?/g, ' [] ');

/** A model may write lines that look like those of the program. */
const withoutPrintBelow = (text: string) =>
  text
    .split('\n')
    .filter((line) => !isPrintBelow(line))
    .join('\n');

/** “The soul that sinneth,” says Ezekiel 18:20, “it shall die.” */
const FIRST_PART = /["“‘](?<first>[^"“”‘]*,)["”’](?: ‹[^‹›]*›)?[^"“”‘.;:!?]*$/;
function withFirstPart(words: string, before: string): string | undefined {
  const first = /^\p{Ll}/u.test(words) && FIRST_PART.exec(before)?.groups?.first;
  return first ? `${first} ${words}` : undefined;
}

/** "… repent of one sin", after a quotation that ended in "…" */
const withBeginning = (words: string, last = '') =>
  /^\s*…/.test(words) && /…\W*$/.test(last) ? last.replace(/…\W*$/, '') + words : words;
