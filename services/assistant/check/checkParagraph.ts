/** Checks one paragraph of an answer: `checkAnswer.ts` tells how. */
import {
  type AssistantSource,
  hasNote,
  isFound,
  lookedUp,
  NOTES,
  noteAfter,
  withoutNotes,
  withoutPlaces,
} from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { HAS_SAID } from '@core/text/sayingVerbs';
import { endOf, type Span, textOf } from '@core/text/spans';
import type { Bible } from '../../content/followBible';
import { isHeading, isLabel, isRow, mapSentences, partsOf } from './answerSentences';
import { asProse, isBlockQuotation, readBlockQuotation } from './blockQuotations';
import { withoutClaims } from './claimedChecks';
import { createHiddenReferences, hasText, REFERENCES, VERSION } from './hiddenReferences';
import { findImplied, type ImpliedQuotation, IS_ANSWER, isSummary } from './impliedQuotations';
import { createLayout } from './layout';
import { checkListed } from './listedWords';
import { createLookUp } from './lookUp';
import type { PrintedTexts } from './printedTexts';
import { IS_OPEN, inOwnMarks, inPrintMarks, QUOTATIONS, withUsualMarks } from './quotationMarks';
import type { AddSource } from './sourceLookUp';
import {
  insertNote,
  marksOfOpen,
  nameSources,
  numbersIn,
  readMarks,
  withoutMarks,
} from './sourceMarks';
import { readSurroundings } from './surroundings';
import { createUnquotedLookUp } from './unquotedLookUp';
import { createWovenVerses } from './wovenVerses';

const GAP = /_{2,}/;
/** "Answer: forgive", "Answers: 1 b, 2 forgive" */
const ANSWERS = /\b(?:Answer|Solution|Key)s?\b(?<answers>[^\n]*)/;
/** "Ryle said that …" */
const REPORTED = new RegExp(
  String.raw`${HAS_SAID}(?: \p{L}+){0,3}? that (?<words>[^"“”]+?)[.;!?]*(?:\s*(?:\[\d+\]|\([^()]*\)))*[.\s]*$`,
  'u',
);
/** What closes a sentence is the place of that sentence, and of no other. */
const EVIDENCE = /\([^()\n]*\)(?=[.!?]["”*_]*(?:\s|$))/g;
/** “I am the door” (looked up: spoken by Jesus) (John 10:9) */
const SPEAKER_BEFORE_PLACE = new RegExp(
  String.raw`\(looked up: ((?:spoken|said there) by [^()]*)\)([*_.,;:!?]*) \((${REFERENCES}${VERSION})\)`,
  'g',
);

export function createParagraphChecker(
  sources: readonly AssistantSource[],
  texts: PrintedTexts,
  question: string,
  addSource?: AddSource,
) {
  const lookUp = createLookUp(sources, texts, addSource);
  const unquoted = createUnquotedLookUp(sources, texts.bible, lookUp);
  const { hide, show, refsIn } = createHiddenReferences(texts.bible, question);
  const checkWovenVerses = createWovenVerses(lookUp, unquoted, refsIn);
  // "(v. 16)" may be of the chapter that was asked about, though the answer never names it.
  for (const { kind, title } of sources) if (kind === 'verse') hide(title);
  const asked = hide(question);
  let [previous, next, heading] = ['', '', ''];
  /** What the paragraph quotes, as the check leaves it: with quotation marks, or with a note. */
  let quotations: string[] = [];
  /** Each of them with the marks that it is to have. */
  const marksOf = new Map<string, string>();

  const around = (before: string, words: string, after: string, above = previous) =>
    readSurroundings(
      { before, words, after, previous: above, next, heading, asked },
      { refsIn, personsIn: lookUp.personsIn },
    );

  return function check(paragraph: string, following: string): string {
    const text = next || prepare(paragraph);
    next = prepare(following);
    quotations = [];
    marksOf.clear();
    const steps = isBlockQuotation(text, namesOrigin)
      ? [checkBlockQuotation, checkQuotations]
      : [checkQuotations, checkList, checkImplied, checkReported, checkVerseWords];
    const checked = steps.reduce((rest, step) => step(rest), text);
    previous = text;
    heading = text.split('\n').findLast(isHeading) ?? heading;
    const marked = [...marksOf].reduce(
      (rest, [it, own]) => rest.replaceAll(it, () => own),
      checked,
    );
    // Only a man's own words are set as a quotation.
    return show(withSpeakerInPlace(hasNote(withoutPlaces(marked)) ? asProse(marked) : marked));
  };

  /** Whether a line that is only a name has a verse's or a writer's. */
  function namesOrigin(line: string): boolean {
    return refsIn(line).length > 0 || lookUp.personsIn(line).some(lookUp.isWriter);
  }

  function prepare(paragraph: string): string {
    const written = withoutClaims(withoutNotes(paragraph));
    const text = nameSources(withUsualMarks(written), sources);
    return hide(checkReferences(text, texts.bible));
  }

  function checkBlockQuotation(text: string): string {
    const plain = asProse(text);
    if (/["“‘]/.test(plain)) return text;
    const { lead, words, origin } = readBlockQuotation(withoutMarks(plain));
    const named = { ...around(lead, words, origin), numbers: numbersIn(plain) };
    const parts = words.split(/\n\s*\n/).filter(hasText);
    const notes = parts.map((part) => lookUp.noteOn({ ...named, words: show(part) }));
    const note = notes.find((it) => it && !isFound(it)) ?? notes.find(Boolean);
    if (!note) return parts.reduce(markWithin, text);
    const [end = ''] = /\s*$/.exec(plain) ?? [];
    const shown = isFound(note) ? `“${words.trim()}”` : words.trimEnd();
    const quotation = `${shown} ${note}`;
    quotations.push(quotation);
    return `${lead}${quotation}${origin.trimEnd()}${end}`;
  }

  function checkQuotations(text: string): string {
    return QUOTATIONS.reduce(checkQuotationsIn, text);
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
      const isChecked = hasNote(words) || noteAfter(after) || isWithinChecked(text, found.index);
      if (hasNote(words)) marksOf.set(found[0], inOwnMarks(found[0]));
      if (!words || isChecked) continue;
      const marked = readMarks(before, words, after);
      // One that the next paragraph closes has its marks there.
      const marks = marked.marks || (after || !IS_OPEN.test(text) ? '' : marksOfOpen(next));
      const note = noteOnQuotation(before, words, after, numbersIn(words + marks));
      marksOf.set(found[0], note === null ? inOwnMarks(found[0]) : inPrintMarks(found[0]));
      const shown = note && !isFound(note) ? `[${words.trim()}]` : found[0];
      const quotation = note ? `${withoutMarks(shown)} ${note}` : shown;
      quotations.push(quotation);
      if (!note) continue;
      const checked = marked.before + quotation;
      text = checked + marked.after;
      from = checked.length;
    }
  }

  /** One with a gap is also looked up with the answers to it. */
  function noteOnQuotation(
    before: string,
    words: string,
    after: string,
    numbers: number[],
  ): string | null {
    const named = { ...around(before, words, after), numbers };
    const noteOn = (it: string) => lookUp.noteOn({ ...named, words: show(it) });
    const note = noteOn(withBeginning(words, quotations.at(-1)));
    if (note) return note;
    const notes = withAnswer(words, `${after}\n${next}`).map(noteOn);
    return (notes.every(Boolean) && notes[0]) || note;
  }

  /** Within one that has its note, or is in print with all that it quotes */
  function isWithinChecked(text: string, at: number): boolean {
    return quotations.some((it) => {
      const start = text.lastIndexOf(it, at);
      const isWithin = start >= 0 && start < at && at < start + it.length;
      return isWithin && (hasNote(it) || lookUp.isInPrint(it));
    });
  }

  function checkList(text: string): string {
    return checkListed(text, refsIn, lookUp.verses.standsIn);
  }

  /** "**Ryle:** …", without quotation marks */
  function checkImplied(text: string): string {
    const layout = createLayout(previous, text, next);
    const parts = partsOf(text);
    let above = `${previous}\n`;
    const found = parts.map(({ text: sentence, line, isHeading: isOwn }) => {
      if (isOwn) return [];
      const before = above;
      above += sentence;
      if (hasNote(sentence) || layout.isHeader(line)) return [];
      const setting = layout.settingOf(sentence, line);
      const numbers = numbersIn(isRow(line) ? line : sentence);
      return findImplied(sentence, line, setting)
        .map(withBeginningOfVerse)
        .map((it) => ({ ...it, ...readImplied(it, numbers, before), column: setting.column }));
    });
    // Among true quotations whatever begins as one is taken for it.
    const columnsWithPrint = new Set(
      found.flat().flatMap(({ isKnown, column }) => (isKnown ? [column] : [])),
    );
    return parts
      .map(({ text: sentence }, at) =>
        (found[at] ?? []).reduceRight((checked, it) => {
          const isAmongPrint =
            it.isOfVerse &&
            !it.isSetApart &&
            columnsWithPrint.has(it.column) &&
            /^\p{Lu}/u.test(it.words);
          const note = it.note ?? (it.isSaid || isAmongPrint ? it.noteIfSaid : undefined);
          const [closing = ''] = /^[.!?]?[*_]*/.exec(sentence.slice(it.to)) ?? [];
          const end = it.to + closing.length;
          if (note) quotations.push(`${sentence.slice(it.from, end)} ${note}`);
          const noted = note ? insertNote(checked, end, note) : checked;
          if (!it.isPrinted || (note && !isFound(note))) return noted;
          const to = /[.!?]/.test(sentence.charAt(it.to)) ? it.to + 1 : it.to;
          quotations.push(`“${sentence.slice(it.from, to)}”`);
          return inMarks(noted, it.from, to);
        }, sentence),
      )
      .join('');
  }

  function withBeginningOfVerse(it: ImpliedQuotation): ImpliedQuotation {
    const words = `${it.second}${it.words}`;
    return it.second && lookUp.verses.isVerse(words)
      ? { ...it, words, from: it.from - it.second.length }
      : it;
  }

  /** `noteIfSaid` is due only if the answer gives the words as quoted. */
  function readImplied(implied: ImpliedQuotation, numbers: number[], above: string) {
    const { words, label } = implied;
    // What stands behind the words may end with a stop.
    const named = around(`${label.replace(/[\s.!?]+$/, '')}: `, words, '', above);
    const refs = refsIn(label);
    const { note, isKnown, isPrinted, isInvented } = unquoted.lookUpImplied({
      ...named,
      // Beside a version's name the verse may be that of the text.
      refs: refs.length > 0 || !named.version ? refs : named.refsNear,
      numbers,
      words: show(words),
    });
    const isOfMan = implied.isSetApart && lookUp.personsIn(label).length > 0;
    const isOfCatechism = IS_ANSWER.test(label) && /catechism/i.test(named.textNear);
    const isOfVerse = refs.length > 0 && named.names.length === 0;
    // "Romans 13:4 says he bears no sword": woven into the answer's own sentence
    const isWoven = /^\p{Ll}/u.test(words) || lookUp.verses.endsAs(words, refs);
    const noteOnVerse = isWoven
      ? unquoted.showVerse(words, refs)
      : lookUp.tellReading(NOTES.verse, { words, refs, numbers });
    const noteOnOthers = isSummary(words) ? undefined : NOTES.unquoted;
    const noteOnInvented = isOfVerse ? noteOnVerse : noteOnOthers;
    return {
      note,
      noteIfSaid: isInvented ? noteOnInvented : undefined,
      isOfVerse,
      isSaid: implied.isSaid || isOfMan || isOfCatechism,
      isKnown,
      isPrinted,
    };
  }

  function checkVerseWords(text: string): string {
    const near = [previous, text, next]
      .filter((it) => it === text || isLabel(it))
      .join('')
      .replace(EVIDENCE, '');
    return checkWovenVerses({ text, near, quotations, around });
  }

  /** "Ryle said that he would set out to visit them", where another says it in these words */
  function checkReported(text: string): string {
    let before = '';
    return mapSentences(text, (sentence) => {
      const { words = '' } = (!hasNote(sentence) && REPORTED.exec(sentence)?.groups) || {};
      const start = sentence.lastIndexOf(words);
      const end = start + words.length;
      const [lead, rest] = [sentence.slice(0, start), sentence.slice(end)];
      const named = { ...around(before + lead, words, rest), numbers: numbersIn(rest) };
      const note = words && unquoted.noteOnReported({ ...named, words: show(words) });
      before += sentence;
      if (note) quotations.push(`${words} ${note}`);
      return note ? insertNote(sentence, end, note) : sentence;
    });
  }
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

function checkReferences(written: string, { verseExists }: Bible): string {
  // Nobody has looked up an address either; without its beginning it is no link.
  const text = written.replace(/\bhttps?:\/\//gi, '');
  const rejected: Span[] = [];
  findScriptureRefs(text, { verseExists, rejected });
  return rejected
    .filter((span) => /(?:\d|\b[ivxlc]+)\s?[:.]\s?\d/.test(textOf(text, span)))
    .sort((a, b) => b.index - a.index)
    .reduce((checked, span) => insertNote(checked, endOf(span), NOTES.noVerse), text);
}

/** Of a block quotation, each line of which may begin with ">" */
function markWithin(text: string, words: string): string {
  const lines = words
    .trim()
    .split(/\s*\n\s*/)
    .map(escapeRegExp);
  return text.replace(new RegExp(lines.join(String.raw`\s*\n[\s>]*`)), '“$&”');
}

const inMarks = (text: string, from: number, to: number) =>
  `${text.slice(0, from)}“${text.slice(from, to)}”${text.slice(to)}`;

const withSpeakerInPlace = (text: string) =>
  text.replace(SPEAKER_BEFORE_PLACE, (_, speaker, stop, place) => {
    const border = speaker.startsWith('spoken') ? ',' : ';';
    return lookedUp(`in ${place.replaceAll(';', ',')}${border} ${speaker}`) + stop;
  });
