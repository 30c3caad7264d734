/**
 * Language models invent, so each paragraph of an answer is checked before it is shown:
 *
 * 1. `quotationMarks` finds what it quotes, and `surroundings` what it names beside the words.
 * 2. `lookUp` finds where they stand in print, and `sayers` who says them there. A note after them has the
 *    place, unless the answer names it, and says what the answer has wrong. Words that are in no print stand
 *    in brackets in place of quotation marks, and lose the source's number.
 * 3. `setOut` finds what the answer sets beside a verse or a name without quotation marks. It is compared
 *    with the verse, and where it is given as quoted and isn't, a note says so.
 * 4. Where the answer's own sentences nearly repeat a verse, a note says that it is worded otherwise.
 */
import {
  type AssistantSource,
  hasNote,
  isFound,
  NOTES,
  noteAfter,
  withoutNotes,
  withoutPlaces,
} from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { HAS_SAID } from '@core/text/sayingVerbs';
import { endOf, type Span, textOf } from '@core/text/spans';
import type { Bible } from '../content/followBible';
import {
  cellsOf,
  isHeading,
  isItem,
  isLabel,
  isRow,
  mapSentences,
  SENTENCE_START,
} from './answerSentences';
import { createAnswerCleaner } from './cleanAnswer';
import {
  createHiddenReferences,
  hasText,
  REFERENCE,
  REFERENCES,
  VERSION,
  withoutOthersReferences,
} from './hiddenReferences';
import { checkListed } from './listedWords';
import { createLookUp } from './lookUp';
import { NAME } from './names';
import type { PrintedTexts } from './printedTexts';
import { IS_OPEN, QUOTATIONS, withUsualMarks } from './quotationMarks';
import { setOutIn } from './setOut';
import type { AddSource } from './sourceLookUp';
import { MARKS, marksOfOpen, nameSources, numbersIn, readMarks, withoutMarks } from './sourceMarks';
import { readSurroundings } from './surroundings';

const REPORTED = new RegExp(
  String.raw`${HAS_SAID}(?: \p{L}+){0,3}? that (?<words>[^"“”]+?)[.;!?]*(?:\s*\[\d+\])*[.\s]*$`,
  'u',
);
/** "Tip: read it aloud", set as a quotation */
const IS_NOTE = /^[*_\s]*\p{Lu}\p{Ll}+(?: \p{Ll}+){0,2}:/u;
const IS_LETTER = /^\P{L}*(?:Dear|Hello|Hi) \p{Lu}/u;
/** "**Galatians 6:2**", "— J. C. Ryle" */
const IS_ONLY_NAME = /^(?!\s*(?:[-+•]|\d+[.)])\s)(?:[^\p{Ll}]|\p{Lu}\p{Ll}+){1,40}$/u;
/** What else stands below a line belongs to what follows. */
const IS_SIGNATURE = /^[\s*_]*[—–(]/;
/** What closes a sentence is the place of that sentence, and of no other. */
const EVIDENCE = /\([^()\n]*\)(?=[.!?]["”*_]*(?:\s|$))/g;
/** A paragraph that is all quotation, with what it says of itself. */
const ORIGIN_IN_QUOTATION = new RegExp(
  String.raw`^(?<lead>\s*[*_(]*(?:${REFERENCES}${VERSION}|${NAME}(?=[:*_]*\s*\n))[)*_]*\s*[:—–-]?[*_]*\s*)?(?<words>[\s\S]*?)(?<origin>\s+[—–-]+\s*(?=[*_A-Z\d]|${REFERENCE})[^—–]*|[\s*_]*\(?${REFERENCES}${VERSION}[)*_.\s]*|\s*(?:\n[\s*_(~]*|\([*_]*|(?<=[.!?]\s+))(?!Amen)${NAME}(?:[*_]*,\s*[*_][^\n]*)?[)*_.\s]*)?$`,
  'u',
);
const GAP = /_{2,}/;
/** "Answer: forgive", "Answers: 1 b, 2 forgive" */
const ANSWERS = /\b(?:Answer|Solution|Key)s?\b(?<answers>[^\n]*)/;
/** Where an answer breaks off: nobody can look it up. */
const HALF_WORD = /\s\S*[\p{L}\p{N}]$/u;
const IN_BRACKETS = String.raw`\([^()]*\)`;
/**
 * A quotation may stand right below its heading; a list may have blank lines between its items, or after
 * what leads up to it, unless that is set as a quotation.
 */
const PARAGRAPH_END =
  /(?<=\n\s*\n)(?=\S)(?!(?:[-+•*]|\d+[.)])\s)|(?<=(?:^|\n)[ \t]*>[^\n]*\n\s*\n)(?=\S)|(?<=(?:^|\n)(?![ \t]*>)[^\n]+\n)(?=[ \t]*>)/;

/** An answer need not repeat whom, or what verse, the question names. */
export function createAnswerChecker(
  sources: readonly AssistantSource[],
  texts: PrintedTexts,
  question = '',
  addSource?: AddSource,
) {
  const cleaner = createAnswerCleaner(sources.length);
  const check = createParagraphChecker(sources, texts, question, addSource);
  let held = '';

  /** Each paragraph waits until the next one is whole. */
  function take(piece: string, isEnd = false): string {
    const text = held + piece;
    // Of a line that is still being written, nobody can tell whether it is an item of the list above.
    const whole = isEnd ? text.length : text.lastIndexOf('\n') + 1;
    const paragraphs = text.slice(0, whole).split(PARAGRAPH_END);
    const ready = isEnd ? paragraphs : paragraphs.slice(0, -2);
    held = paragraphs.slice(ready.length).join('') + text.slice(whole);
    return ready.map((paragraph, at) => check(paragraph, paragraphs[at + 1] ?? '')).join('');
  }

  return {
    add: (piece: string) => take(cleaner.add(piece)),
    end(isWhole = true) {
      held += cleaner.end();
      if (!isWhole) held = held.replace(HALF_WORD, '');
      return take('', true);
    },
  };
}

/** What a model has written at once, such as a translation. */
export function checkWhole(
  written: string,
  sources: readonly AssistantSource[],
  texts: PrintedTexts,
  question = '',
): string {
  const checker = createAnswerChecker(sources, texts, question);
  return (checker.add(written) + checker.end()).trim();
}

function createParagraphChecker(
  sources: readonly AssistantSource[],
  texts: PrintedTexts,
  question: string,
  addSource?: AddSource,
) {
  const { noteOn, findNearlyQuoted, ...known } = createLookUp(sources, texts, addSource);
  const { hide, show, refsIn } = createHiddenReferences(texts.bible, question);
  // "(v. 16)" may be of the chapter that was asked about, though the answer never names it.
  for (const { kind, title } of sources) if (kind === 'verse') hide(title);
  const asked = hide(question);
  let [previous, next, heading] = ['', '', ''];
  /** What the paragraph quotes, as the check leaves it: with quotation marks, or with a note. */
  let quotations: string[] = [];
  /** Within one that has its note, or is in print with all that it quotes */
  const isWithinChecked = (text: string, at: number) =>
    quotations.some((it) => {
      const start = text.lastIndexOf(it, at);
      const isWithin = start >= 0 && start < at && at < start + it.length;
      return isWithin && (hasNote(it) || known.isInPrint(it));
    });

  function prepare(paragraph: string): string {
    const text = nameSources(withUsualMarks(withoutNotes(paragraph)), sources);
    return hide(checkReferences(text, texts.bible));
  }

  const around = (before: string, words: string, after: string, above = previous) =>
    readSurroundings(
      { before, words, after, previous: above, next, heading, asked },
      { refsIn, personsIn: known.personsIn },
    );

  function checkQuotations(written: string, form: RegExp): string {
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
      if (!words || hasNote(words) || noteAfter(after) || isWithinChecked(text, found.index))
        continue;
      const marked = readMarks(before, words, after);
      const marks = marked.marks || (after || !IS_OPEN.test(text) ? '' : marksOfOpen(next));
      const named = { ...around(before, words, after), numbers: numbersIn(words + marks) };
      const noteOnWords = (it: string) => noteOn({ ...named, words: show(it) });
      const note =
        noteOnWords(withBeginning(words, quotations.at(-1))) ??
        noteOnEach(withAnswer(words, `${after}\n${next}`), noteOnWords);
      const quotation = note
        ? `${withoutMarks(isFound(note) ? found[0] : `[${words.trim()}]`)} ${note}`
        : found[0];
      quotations.push(quotation);
      if (!note) continue;
      const checked = `${marked.before}${quotation}`;
      text = checked + marked.after;
      from = checked.length;
    }
  }

  /** "**Ryle:** …", without quotation marks */
  function checkSetOut(text: string): string {
    const lines = `${previous.trimEnd()}\n${text.trimEnd()}\n${next}`.split('\n').filter(hasText);
    const [header = ''] = text.split('\n').filter(isRow);
    let before = '';
    const read = (sentence: string, line: string) => {
      if (hasNote(sentence) || line === header || `${header}\n` === line) return [];
      const at = lines.indexOf(line.trimEnd());
      const column = cellsOf(line).indexOf(sentence);
      const above = isRow(line)
        ? cellsOf(header)[column]
        : lines
            .slice(isItem(line) ? 0 : Math.max(at - 1, 0), at)
            .findLast((it) => !isItem(it) || indentOf(it) < indentOf(line));
      const [lineAbove = '', lineBelow = ''] = [lines[at - 1], lines[at + 1]];
      const signature = IS_SIGNATURE.test(lineBelow) ? lineBelow : '';
      const namesBeside = [lineAbove, signature].filter((it) => IS_ONLY_NAME.test(it));
      return setOutIn(sentence, line, above, namesBeside.join('\n')).map((it) => {
        const words = sentence.slice(it.from, it.to);
        const beside = around(it.label, words, '', `${previous}\n${before}`);
        const refs = refsIn(it.label);
        const found = known.readSetOut({
          ...beside,
          // Beside a version's name the verse may be that of the text.
          refs: refs.length > 0 || !beside.version ? refs : beside.refsNear,
          numbers: numbersIn(isRow(line) ? line : sentence),
          words: show(words),
        });
        const isSaid = it.isSaid || (it.isSetApart && known.personsIn(it.label).length > 0);
        const isOfVerse = refs.length > 0 && beside.names.length === 0;
        return { ...it, ...found, isSaid, isOfVerse, column };
      });
    };

    const all: ReturnType<typeof read>[] = [];
    mapSentences(text, (sentence, line) => {
      all.push(read(sentence, line));
      before += sentence;
      return sentence;
    });
    // Among true quotations whatever begins as one is taken for it.
    const columnsWithPrint = new Set(
      all.flat().flatMap(({ isKnown, column }) => (isKnown ? [column] : [])),
    );
    return mapSentences(text, (sentence) =>
      (all.shift() ?? []).reduceRight((checked, found) => {
        const { from, to, isSaid, isSetApart, isOfVerse, isPrinted, isNamed, column } = found;
        const isAmongPrint =
          !isSetApart && columnsWithPrint.has(column) && /^\p{Lu}/u.test(sentence.slice(from));
        const isGiven = isNamed && !isPrinted && (isSaid || isAmongPrint);
        // "Romans 13:4 says he bears no sword": woven into the answer's own sentence
        const isWoven = /^\p{Ll}/u.test(sentence.slice(from));
        const noteOnVerse = isWoven ? NOTES.retold : NOTES.verse;
        const noteOnGiven = isOfVerse ? noteOnVerse : NOTES.unquoted;
        const note = found.note ?? (isGiven ? noteOnGiven : undefined);
        if (!note) return checked;
        const [closing = ''] = /^[.!?]?[*_]*/.exec(sentence.slice(to)) ?? [];
        const end = to + closing.length;
        quotations.push(`${sentence.slice(from, end)} ${note}`);
        // It would seem to say so.
        const after = checked.slice(end).replace(new RegExp(`^${MARKS}`), '');
        return `${checked.slice(0, end)} ${note}${after}`;
      }, sentence),
    );
  }

  /** "Ryle said that he would set out to visit them", where another says it in these words */
  function checkReported(text: string): string {
    let before = '';
    return mapSentences(text, (sentence) => {
      const { words = '' } = (!hasNote(sentence) && REPORTED.exec(sentence)?.groups) || {};
      const start = sentence.lastIndexOf(words);
      const [lead, rest] = [sentence.slice(0, start), sentence.slice(start + words.length)];
      const named = { ...around(before + lead, words, rest), numbers: numbersIn(rest) };
      const note = words && known.noteOnReported({ ...named, words: show(words) });
      before += sentence;
      return note ? `${lead}${words} ${note}${rest}` : sentence;
    });
  }

  /** One that is set as a quotation, and needs no quotation marks to be one. */
  function checkQuotedParagraph(text: string): string {
    const plain = asProse(text);
    if (/["“‘]/.test(plain)) return text;
    const {
      lead = '',
      words = '',
      origin = '',
    } = ORIGIN_IN_QUOTATION.exec(withoutMarks(plain))?.groups ?? {};
    const named = { ...around(lead, words, origin), numbers: numbersIn(plain) };
    const note = show(words)
      .split(/\n\s*\n/)
      .filter(hasText)
      .map((part) => noteOn({ ...named, words: part }))
      .find(Boolean);
    if (!note) return text;
    const [end = ''] = /\s*$/.exec(plain) ?? [];
    return `${lead}${words.trimEnd()} ${note}${origin.trimEnd()}${end}`;
  }

  /** "God so loved the church (John 3:16)", without quotation marks */
  function checkVerseWords(text: string): string {
    // A paragraph names its verse itself, or what stands right above or below does.
    const near = [previous, text, next]
      .filter((it) => it === text || isLabel(it))
      .join('')
      .replace(EVIDENCE, '');
    const notOwn = new RegExp(`(${[...quotations.map(escapeRegExp), IN_BRACKETS].join('|')})`);
    return mapSentences(text, (cell, line) =>
      isRow(line)
        ? cell
            .split(SENTENCE_START)
            .map((sentence) => checkSentence(sentence, withoutOthersReferences(line)))
            .join('')
        : checkSentence(cell, near),
    );

    function checkSentence(sentence: string, around: string): string {
      const own = refsIn(sentence);
      const named = own.length > 0 ? own : refsIn(around);
      return sentence
        .split(notOwn)
        .map((piece, i, pieces) => {
          const isLead = quotations.includes(pieces[i + 1] ?? '');
          const found = i % 2 === 0 && !isLead && findNearlyQuoted(piece, named);
          if (!found) return piece;
          const isTurned = known.isTurned(piece.slice(found.from, found.to), named);
          const note = isTurned ? NOTES.verse : NOTES.retold;
          return `${piece.slice(0, found.end)} ${note}${piece.slice(found.end)}`;
        })
        .join('');
    }
  }

  return function check(paragraph: string, following: string): string {
    const text = next || prepare(paragraph);
    next = prepare(following);
    quotations = [];
    const plain = asProse(text);
    const isQuotation = plain !== text && !IS_NOTE.test(plain) && !IS_LETTER.test(plain);
    const checked = isQuotation
      ? QUOTATIONS.reduce(checkQuotations, checkQuotedParagraph(text))
      : checkVerseWords(
          checkReported(
            checkSetOut(
              checkListed(QUOTATIONS.reduce(checkQuotations, text), refsIn, known.standsIn),
            ),
          ),
        );
    previous = text;
    heading = text.split('\n').findLast(isHeading) ?? heading;
    // Only a man's own words are set as a quotation.
    return show(hasNote(withoutPlaces(checked)) ? asProse(checked) : checked);
  };
}

/** A quotation with a gap, filled with each answer that stands below: alone, and among other words. */
function withAnswer(words: string, below: string): string[] {
  const answers = GAP.test(words) ? (ANSWERS.exec(below)?.groups?.answers ?? '') : '';
  return answers
    .split(/[.,;()*_”"]/)
    .map((answer) => answer.replace(/^\P{L}+/u, '').trim())
    .filter(Boolean)
    .flatMap((answer) => [
      words.replace(GAP, ` ${answer} `),
      words.replace(GAP, ` … ${answer} … `),
    ]);
}

/** "… repent of one sin", after a quotation that ended in "…" */
const withBeginning = (words: string, last = '') =>
  /^\s*…/.test(words) && /…\W*$/.test(last) ? last.replace(/…\W*$/, '') + words : words;

/** The first note, if each has one. */
function noteOnEach(
  ways: string[],
  noteOn: (words: string) => string | undefined,
): string | undefined {
  const notes = ways.map(noteOn);
  return notes.every(Boolean) ? notes[0] : undefined;
}

const indentOf = (line: string) => line.search(/\S/);

function checkReferences(written: string, { verseExists }: Bible): string {
  // Nobody has looked up an address either; without its beginning it is no link.
  const text = written.replace(/\bhttps?:\/\//gi, '');
  const rejected: Span[] = [];
  findScriptureRefs(text, { verseExists, rejected });
  return rejected
    .filter((span) => /(?:\d|\b[ivxlc]+)\s?[:.]\s?\d/.test(textOf(text, span)))
    .sort((a, b) => b.index - a.index)
    .reduce((checked, span) => {
      const after = checked.slice(endOf(span)).replace(new RegExp(`^${MARKS}`), '');
      return `${checked.slice(0, endOf(span))} ${NOTES.noVerse}${after}`;
    }, text);
}

const asProse = (text: string) => text.replace(/^\s*> ?/gm, '');
