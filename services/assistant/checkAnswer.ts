/**
 * Language models invent, so each paragraph of an answer is checked before it is shown:
 *
 * 1. `quotationMarks` finds what it quotes, and `surroundings` what it names beside the words.
 * 2. `lookUp` finds where they stand in print, and `sayers` who says them there. A note after them has the
 *    place, unless the answer names it, and says what the answer has wrong. Words that are in no print stand
 *    in brackets in place of quotation marks, and lose the source's number.
 * 3. `setOut` finds what the answer sets beside a verse or a name without quotation marks. It is compared
 *    with the verse, and where it is given as quoted and isn't, a note says so.
 * 4. The answer's own sentences are compared with the verses they name, and with whatever verse or source
 *    they nearly repeat: none may turn its words.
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
import { HAS_SAID, SAYING_CLAUSE, SAYS } from '@core/text/sayingVerbs';
import { endOf, type Span, textOf } from '@core/text/spans';
import type { Bible } from '../content/followBible';
import { isRow, mapSentences } from './answerSentences';
import { createAnswerCleaner } from './cleanAnswer';
import { createHiddenReferences, REFERENCE } from './hiddenReferences';
import { createLookUp, type PrintedTexts } from './lookUp';
import { IS_OPEN, QUOTATIONS, withUsualMarks } from './quotationMarks';
import { setOutIn } from './setOut';
import type { AddSource } from './sourceLookUp';
import { MARKS, marksOfOpen, nameSources, numbersIn, readMarks, withoutMarks } from './sourceMarks';
import {
  HAS_WORDS,
  IS_HEADING,
  IS_ITEM,
  ORIGIN_IN_QUOTATION,
  readSurroundings,
  SENTENCE_START,
  VERSION,
  withoutOthersReferences,
} from './surroundings';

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
/** A label, or a clause; a verse has colons, too. */
const COLON = /(^\P{L}*(?:\p{L}+[’' ]+){0,3}\p{L}+:(?=\s)|:(?=\s))/u;
/** "When the son came home, the father said to him" */
const ENDS_WITH_SAYING = new RegExp(String.raw`${HAS_SAID}(?:\s+\p{L}+){0,3}$`, 'u');
/** How the answer's own sentence goes on after a quotation */
const TELLS_WHEN = /^(?:after|as|at|because|before|in|on|since|until|when|while)\b/;
/** The choices of a quiz, and what else parts an answer's own words. */
const PARTS = new RegExp(
  String.raw`(\b[a-h]\)|[()[\]|*\n]|\s[—–]\s|(?:${SAYS} |,? and in )?${REFERENCE}${VERSION}(?:(?: \p{Ll}+){0,2} ${SAYS}(?: us)?)?(?:,? that\b)?)`,
  'u',
);
/** No part of the verse beside it, as little as ", and nothing in" before its reference */
const WHO_SAYS = new RegExp(
  String.raw`(^\P{L}*${SAYING_CLAUSE}(?=,)|,\s+${SAYING_CLAUSE}(?=,|$)|,\s+(?:\p{L}+\s+){1,6}(?:in|of|from|to)\s*$)`,
  'u',
);
/** "If", "Remember that": they may lead up to a verse's own words. */
const LEADS_TO_VERSE = /^(?:(?:if|when|since|because|as|though|while)|(?:\p{L}+ ){1,3}that) /iu;
const LONGEST_HEADING = 15;
/** What closes a sentence is the place of that sentence, and of no other. */
const EVIDENCE = /\([^()\n]*\)(?=[.!?]["”*_]*(?:\s|$))/g;
const GAP = /_{2,}/;
/** "Answer: forgive", "Answers: 1 b, 2 forgive" */
const ANSWERS = /\b(?:Answer|Solution|Key)s?\b(?<answers>[^\n]*)/;
/** Where an answer breaks off: nobody can look it up. */
const HALF_WORD = /\s\S*[\p{L}\p{N}]$/u;
/** Where a paragraph quotes nothing */
const NO_MATCH = '(?!)';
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
  const { noteOn, noteOnChanged, isMisquoted, isPutTogether, ...known } = createLookUp(
    sources,
    texts,
    addSource,
  );
  const { opensVerse } = known;
  const { hide, show, refsIn } = createHiddenReferences(texts.bible, question);
  // "(v. 16)" may be of the chapter that was asked about, though the answer never names it.
  for (const { kind, title } of sources) if (kind === 'verse') hide(title);
  const asked = hide(question);
  let [previous, next, heading] = ['', '', ''];
  /** What the paragraph quotes, as the check leaves it: with quotation marks, or with a note. */
  let quotations: string[] = [];
  const isNoted = (words: string) => quotations.some((it) => hasNote(it) && it.includes(words));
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
    const lines = `${previous.trimEnd()}\n${text.trimEnd()}\n${next}`.split('\n').filter(hasWords);
    const [header = ''] = text.split('\n').filter(isRow);
    let before = '';
    const read = (sentence: string, line: string) => {
      if (hasNote(sentence) || line === header || `${header}\n` === line) return [];
      const at = lines.indexOf(line.trimEnd());
      const column = cellsOf(line).indexOf(sentence);
      const above = isRow(line)
        ? cellsOf(header)[column]
        : lines
            .slice(IS_ITEM.test(line) ? 0 : Math.max(at - 1, 0), at)
            .findLast((it) => !IS_ITEM.test(it) || indentOf(it) < indentOf(line));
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
        const isSaid = it.isSaid || (it.isSetApart && beside.names.length > 0);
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
        const noteOnGiven = isOfVerse ? NOTES.verse : NOTES.unquoted;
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
    if (/["“„«‘]/.test(plain)) return text;
    const {
      lead = '',
      words = '',
      origin = '',
    } = ORIGIN_IN_QUOTATION.exec(withoutMarks(plain))?.groups ?? {};
    const named = { ...around(lead, words, origin), numbers: numbersIn(plain) };
    const note = show(words)
      .split(/\n\s*\n/)
      .filter(hasWords)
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
      .filter((it) => it === text || isShort(it))
      .join('')
      .replace(EVIDENCE, '');
    const quoted = new RegExp(`(${[...quotations.map(escapeRegExp), NO_MATCH].join('|')})`);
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
      const parts = sentence
        .split(quoted)
        .flatMap((piece, i) => (i % 2 === 1 ? piece : piece.split(PARTS)))
        .flatMap((part, i) => (i % 2 === 1 || opensVerse(part, named) ? part : part.split(COLON)))
        .flatMap((part, i) => (i % 2 === 1 ? part : part.split(WHO_SAYS)));
      return parts
        .map((part, i) => {
          const written = part.replace(/^\P{L}+/u, '');
          const ledUpTo = written.replace(LEADS_TO_VERSE, '');
          const isLed = ledUpTo !== written && !known.isVerse(written) && known.isVerse(ledUpTo);
          const words = isLed ? ledUpTo : written;
          const isBesideQuotation =
            [i - 1, i + 1].some((at) => quotations.includes(parts[at] ?? '')) ||
            // "He wept “over it” (Luke 19:41) as he rode down"
            (TELLS_WHEN.test(words) &&
              quotations.includes(parts.slice(0, i).findLast(hasLetters) ?? ''));
          const isLead = parts[i + 1] === ':' && ENDS_WITH_SAYING.test(part);
          const isOwn = isBesideQuotation || isLead || isNoted(words) || known.isTitle(words);
          if (i % 2 === 1 || isOwn) return part;
          const isWrong =
            named.length > 0 &&
            (isMisquoted(words, named, own.length > 0) ||
              // A sentence that names its verse may tell it.
              (own.length === 0 && isPutTogether(words, named)));
          const isRetold = known.retells(words, named);
          const noteOnOther = isRetold ? undefined : noteOnChanged(words);
          const note = isWrong ? NOTES.verse : noteOnOther;
          return note ? part.replace(/\P{L}*$/u, (end) => ` ${note}${end}`) : part;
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
      : checkVerseWords(checkReported(checkSetOut(QUOTATIONS.reduce(checkQuotations, text))));
    previous = text;
    heading = text.split('\n').findLast((line) => IS_HEADING.test(line)) ?? heading;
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

const isShort = (text: string) => text.trim().split(/\s+/).length <= LONGEST_HEADING;
const hasWords = (text = '') => HAS_WORDS.test(text);
const indentOf = (line: string) => line.search(/\S/);
const cellsOf = (row: string) => row.split(/(?<=\|)/);
const hasLetters = (text: string) => /\p{L}/u.test(text);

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
