/**
 * Language models invent, so each paragraph of an answer is checked before it is shown:
 *
 * 1. `quotationForms` finds the words that it sets as those of another, in quotation marks or without.
 * 2. `attribution` reads from what stands around them which man, verse or source it names for them.
 * 3. `lookUp` looks for them there.
 * 4. Words that are not there lose their quotation marks and the source's number, and a note says so.
 *    Of words without quotation marks, which may sum up, it says only that they aren't quoted.
 * 5. The answer's own sentences are compared with the verses they name: none may turn a verse's words.
 */
import { type AssistantSource, hasNote, NOTES, noteAfter } from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { SAYS } from '@core/text/sayingVerbs';
import { endOf, type Span, textOf } from '@core/text/spans';
import type { Bible } from '../content/followBible';
import {
  type Attribution,
  HEADING,
  ORIGIN_IN_QUOTATION,
  readAttribution,
  SENTENCE_START,
  VERSION,
  withoutOthersReferences,
} from './attribution';
import { createAnswerCleaner } from './cleanAnswer';
import { createHiddenReferences, REFERENCE } from './hiddenReferences';
import { createLookUp, type PrintedTexts } from './lookUp';
import { IS_OPEN, QUOTATION_FORMS, type QuotationForm } from './quotationForms';
import { MARKS, marksOfOpen, nameSources, numbersIn, readMarks, withoutMarks } from './sourceMarks';

/** Other marks that a reader takes for quotation marks. */
const OTHER_MARKS: [RegExp, string][] = [
  [/^\s*```\w*/gm, ''],
  [/&(?:quot|[lr]dquo|bdquo|[lr]aquo|#34|#x22);/gi, '"'],
  [/&(?:apos|[lr]squo|sbquo|#39|#x27);/gi, "'"],
  [/[‹❮❝〝‟「『《〈]/g, '“'],
  [/[›❯❞〞〟」』》〉]/g, '”'],
  [/＂|``|''/g, '"'],
  [/`([^`\n]+)`/g, '“$1”'],
  [/(?<![\p{L}\p{N}_])_([^_\n]+)_(?![\p{L}\p{N}_])/gu, '*$1*'],
];
/** "Tip: read it aloud", set as a quotation */
const IS_NOTE = /^[*_\s]*\p{Lu}\p{Ll}+(?: \p{Ll}+){0,2}:/u;
/** A label, or a clause; a verse has colons, too. */
const COLON = /(^\P{L}*(?:\p{L}+[’' ]+){0,3}\p{L}+:(?=\s)|:(?=\s))/u;
/** The choices of a quiz, and what else parts an answer's own words. */
const PARTS = new RegExp(
  String.raw`(\b[a-h]\)|[()[\]|*\n]|\s[—–]\s|(?:${SAYS} |,? and in )?${REFERENCE}${VERSION}(?:(?: \p{Ll}+){0,2} ${SAYS}(?: us)?)?(?:,? that\b)?)`,
  'u',
);
/** Where a paragraph quotes nothing */
const NO_MATCH = '(?!)';
/** A quotation may stand right below its heading. */
const PARAGRAPH_END = /(?<=\n\s*\n)(?=\S)|(?<=(?:^|\n)(?![ \t]*>)[^\n]+\n)(?=[ \t]*>)/;

/** An answer need not repeat whom, or what verse, the question names. */
export function createAnswerChecker(
  sources: readonly AssistantSource[],
  texts: PrintedTexts,
  question = '',
) {
  const cleaner = createAnswerCleaner(sources.length);
  const check = createParagraphChecker(sources, texts, question);
  let held = '';

  /** Each paragraph waits until the next one is whole. */
  function take(piece: string, isEnd = false): string {
    const paragraphs = (held + piece).split(PARAGRAPH_END);
    const ready = isEnd ? paragraphs : paragraphs.slice(0, -2);
    held = paragraphs.slice(ready.length).join('');
    return ready.map((paragraph, at) => check(paragraph, paragraphs[at + 1] ?? '')).join('');
  }

  return {
    add: (piece: string) => take(cleaner.add(piece)),
    end: () => take(cleaner.end(), true),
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
) {
  const {
    noteOn,
    noteOnUnmarked,
    isMisquoted,
    isPutTogether,
    opensVerse,
    isInPrint,
    isTitle,
    isVerse,
    ...names
  } = createLookUp(sources, texts);
  const { hide, show, refsIn } = createHiddenReferences(texts.bible, question);
  const known = { refsIn, ...names };
  const asked = hide(question);
  let [previous, next] = ['', ''];
  /** What the paragraph quotes, as the check leaves it: with quotation marks, or with a note. */
  let quotations: string[] = [];
  const isNoted = (words: string) => quotations.some((it) => hasNote(it) && it.includes(words));
  const overlapsChecked = (words: string) =>
    quotations.some((it) => it.includes(words) || words.includes(it));

  function prepare(paragraph: string): string {
    const text = OTHER_MARKS.reduce((rest, [mark, usual]) => rest.replace(mark, usual), paragraph);
    return hide(checkReferences(nameSources(text, sources), texts.bible));
  }

  const attribute = (before: string, words: string, after: string): Attribution =>
    readAttribution({ before, words, after, previous, next, asked }, known);

  function checkQuotations(written: string, { form, mayQuote }: QuotationForm): string {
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
      if (!words || hasNote(words) || noteAfter(after) || isNoted(words)) continue;
      if (mayQuote && overlapsChecked(words)) continue;
      const isSetOff = found[0] !== words;
      const named = attribute(before, words, after);
      const context = { ...named, words, before, after, previous };
      if (mayQuote?.({ ...context, ...known, isInPrint, isTitle, isVerse }) === false) {
        // Within "In short, Luther says: …" the words may begin later.
        if (!isSetOff) from = found.index + words.search(/\s|$/);
        continue;
      }

      const around = readMarks(before, words, after);
      const marks = around.marks || (after || !IS_OPEN.test(text) ? '' : marksOfOpen(next));
      const claimed = { ...named, words: show(words), numbers: numbersIn(words + marks) };
      const note = mayQuote
        ? noteOnUnmarked(claimed, isSetOff)
        : noteOn({ ...claimed, isQuoted: true });
      // Summaries keep the number of their source.
      const isSummary = note === NOTES.unquoted;
      const quotation = note ? `${isSummary ? found[0] : withoutMarks(words)} ${note}` : found[0];
      // "A soft answer turneth away friends: but grievous words stir up anger" is right only at its end.
      const isRest = mayQuote && !note && /^\p{Ll}/u.test(words);
      if (!isRest) quotations.push(quotation);
      if (!note) continue;
      const checked = `${isSummary ? before : around.before}${quotation}`;
      text = checked + (isSummary ? after : around.after);
      from = checked.length;
    }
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
    const named = attribute(lead, words, origin);
    const quotation = {
      ...named,
      words: show(words),
      isQuoted: true,
      isAnybodys: false,
      numbers: numbersIn(plain),
    };
    const note = noteOn(quotation);
    if (!note) return text;
    const [end = ''] = /\s*$/.exec(plain) ?? [];
    return `${lead}${words.trimEnd()} ${note}${origin.trimEnd()}${end}`;
  }

  /** "God so loved the church (John 3:16)", without quotation marks */
  function checkVerseWords(text: string): string {
    const quoted = new RegExp(`(${[...quotations.map(escapeRegExp), NO_MATCH].join('|')})`);
    return text
      .split(/(?<=\n)/)
      .flatMap((line) => {
        const [heading = ''] = HEADING.exec(line) ?? [];
        if (!/^\s*\|/.test(line))
          return [
            heading,
            ...sentencesOf(line.slice(heading.length)).map((it) => checkSentence(it)),
          ];
        const shared = withoutOthersReferences(line);
        return line.split(/(?<=\|)/).map((cell) => checkSentence(cell, shared));
      })
      .join('');

    function checkSentence(sentence: string, around = previous + text + next): string {
      const own = refsIn(sentence);
      const named = own.length > 0 ? own : refsIn(around);
      if (named.length === 0) return sentence;
      const parts = sentence
        .split(quoted)
        .flatMap((piece, i) => (i % 2 === 1 ? piece : piece.split(PARTS)))
        .flatMap((part, i) => (i % 2 === 1 || opensVerse(part, named) ? part : part.split(COLON)));
      return parts
        .map((part, i) => {
          const isBesideQuotation = [i - 1, i + 1].some((at) =>
            quotations.includes(parts[at] ?? ''),
          );
          const words = part.replace(/^\P{L}+/u, '');
          const isOwn = i % 2 === 1 || isBesideQuotation || isNoted(words) || isTitle(words);
          const isWrong =
            isMisquoted(words, named, own.length > 0) ||
            // A sentence that names its verse may tell it.
            (own.length === 0 && isPutTogether(words, named));
          if (isOwn || !isWrong) return part;
          return part.replace(/\P{L}*$/u, (end) => ` ${NOTES.verse}${end}`);
        })
        .join('');
    }
  }

  return function check(paragraph: string, following: string): string {
    const text = next || prepare(paragraph);
    next = prepare(following);
    quotations = [];
    const plain = asProse(text);
    const isQuotation = plain !== text && !IS_NOTE.test(plain);
    const checked = isQuotation
      ? QUOTATION_FORMS.reduce(checkQuotations, checkQuotedParagraph(text))
      : checkVerseWords(QUOTATION_FORMS.reduce(checkQuotations, text));
    previous = text;
    return show(checked !== text ? asProse(checked) : checked);
  };
}

/** A quotation of several sentences stays whole, and a number or a reference alone is no sentence. */
function sentencesOf(line: string): string[] {
  const sentences: string[] = [];
  let begun = '';
  for (const piece of line.split(SENTENCE_START)) {
    begun += piece;
    const isQuotationOpen = (begun.match(/["“”]/g)?.length ?? 0) % 2 === 1;
    if (isQuotationOpen || !/\p{L}/u.test(begun)) continue;
    sentences.push(begun);
    begun = '';
  }
  return [...sentences, begun];
}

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
