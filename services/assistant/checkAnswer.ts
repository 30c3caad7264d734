/**
 * Language models invent, so each paragraph of an answer is checked before it is shown:
 *
 * 1. `quotationMarks` finds what it quotes, and `attribution` reads from what stands around the words
 *    which man, verse or source it names for them.
 * 2. `lookUp` looks for them there. Words that are not there lose their quotation marks and the source's
 *    number, and a note says so.
 * 3. What stands without quotation marks, but in print, is looked up in the same way.
 * 4. The answer's own sentences are compared with the verses they name, and with whatever verse or source
 *    they nearly repeat: none may turn its words.
 * 5. Where they could be taken for the words of a verse or a man, a note says that they aren't quoted.
 */
import {
  type AssistantSource,
  hasNote,
  NOTES,
  type Note,
  noteAfter,
} from '@contract/assistantService';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { HAS_SAID, SAYS } from '@core/text/sayingVerbs';
import { endOf, type Span, textOf } from '@core/text/spans';
import type { Bible } from '../content/followBible';
import { isRow, mapSentences } from './answerSentences';
import {
  type Attribution,
  HAS_WORDS,
  ORIGIN_IN_QUOTATION,
  readAttribution,
  VERSION,
  withoutOthersReferences,
} from './attribution';
import { createAnswerCleaner } from './cleanAnswer';
import { createHiddenReferences, REFERENCE } from './hiddenReferences';
import { createLookUp, type PrintedTexts } from './lookUp';
import { findOwn, findPrinted, type Stretch } from './ownWords';
import { HAS_QUOTATION_MARK, IS_OPEN, QUOTATIONS, withUsualMarks } from './quotationMarks';
import { MARKS, marksOfOpen, nameSources, numbersIn, readMarks, withoutMarks } from './sourceMarks';

/** "Tip: read it aloud", set as a quotation */
const IS_NOTE = /^[*_\s]*\p{Lu}\p{Ll}+(?: \p{Ll}+){0,2}:/u;
const IS_LETTER = /^\P{L}*(?:Dear|Hello|Hi) \p{Lu}/u;
const ENDS_WITH_MARK = /\[\d+\]\W*$/;
/** "KJV: Be still", or a cell of a table */
const BESIDE_LABEL =
  /(?<=(?:^|\n)[^\p{L}\n]*\p{Lu}[\p{L} ]+[*_]*\s*[:—–][^\p{L}\n]*|\|[^\p{L}\n]*)\p{L}[^|\n]*\p{L}/gu;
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
const LONGEST_HEADING = 15;
/** What closes a sentence is the place of that sentence, and of no other. */
const EVIDENCE = /\([^()\n]*\)(?=[.!?]["”*_]*(?:\s|$))/g;
const GAP = /_{2,}/;
/** "Answer: forgive", "Answers: 1 b, 2 forgive" */
const ANSWERS = /\b(?:Answer|Solution|Key)s?\b(?<answers>[^\n]*)/;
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
  const { noteOn, noteOnChanged, isMisquoted, isPutTogether, ...known } = createLookUp(
    sources,
    texts,
  );
  const { opensVerse, isKnown, isRetold } = known;
  const { hide, show, refsIn } = createHiddenReferences(texts.bible, question);
  const inPrint = { ...known, isInPrint: (words: string) => known.isInPrint(show(words)) };
  // "(v. 16)" may be of the chapter that was asked about, though the answer never names it.
  for (const { kind, title } of sources) if (kind === 'verse') hide(title);
  const asked = hide(question);
  let [previous, next] = ['', ''];
  /** What the paragraph quotes, as the check leaves it: with quotation marks, or with a note. */
  let quotations: string[] = [];
  /** And what it has in print without them. */
  let printed: string[] = [];
  const isNoted = (words: string) => quotations.some((it) => hasNote(it) && it.includes(words));

  function prepare(paragraph: string): string {
    const text = nameSources(withUsualMarks(paragraph), sources);
    return hide(checkReferences(text, texts.bible));
  }

  const attribute = (before: string, words: string, after: string): Attribution =>
    readAttribution({ before, words, after, previous, next, asked }, { refsIn, ...known });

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
      if (!words || hasNote(words) || noteAfter(after) || isNoted(words)) continue;
      const around = readMarks(before, words, after);
      const marks = around.marks || (after || !IS_OPEN.test(text) ? '' : marksOfOpen(next));
      const named = { ...attribute(before, words, after), numbers: numbersIn(words + marks) };
      const noteOnWords = (it: string) => noteOn({ ...named, words: show(it) });
      const note =
        noteOnWords(withBeginning(words, quotations.at(-1))) ??
        noteOnEach(withAnswer(words, `${after}\n${next}`), noteOnWords);
      const quotation = note ? `${withoutMarks(words)} ${note}` : found[0];
      quotations.push(quotation);
      if (!note) continue;
      const checked = `${around.before}${quotation}`;
      text = checked + around.after;
      from = checked.length;
    }
  }

  /** "Romans 8:1 – There is therefore now no condemnation": without quotation marks, but in print. */
  function checkPrinted(text: string): string {
    let end = 0;
    return mapSentences(text, (sentence, line) => {
      const start = text.indexOf(sentence, end);
      end = start + sentence.length;
      const found = mayBeQuoted(sentence) && findPrinted(sentence, inPrint);
      if (!found) return sentence;
      const words = sentence.slice(found.from, found.to);
      const before = text.slice(0, start + found.from);
      const after = text.slice(start + found.to);
      const note = noteOn({
        ...attribute(before, words, after),
        words: show(words),
        numbers: numbersIn(readMarks(before, words, after).marks ?? ''),
      });
      if (note && !isKnown(show(words))) return sentence;
      printed.push(words);
      const refs = refsIn(isRow(line) ? line : sentence);
      const isRecited = note === NOTES.verse && refs.length === 0;
      const isTold = note !== NOTES.otherVersion && isRetold(words, refs);
      if (!note || isRecited || isTold) return sentence;
      quotations.push(`${words} ${note}`);
      return `${sentence.slice(0, found.to)} ${note}${sentence.slice(found.to)}`;
    });
  }

  /** "- KJV: Be still, and know": beside a version's name, what is like a verse is given as one. */
  const checkVersions = (text: string): string =>
    text.replace(BESIDE_LABEL, (words: string, at: number) => {
      if (!mayBeQuoted(words)) return words;
      const named = attribute(text.slice(0, at), words, text.slice(at + words.length));
      const isVerse = named.version && known.isNearlyScripture(show(words), named.refs);
      const note = isVerse ? noteOn({ ...named, words: show(words), numbers: [] }) : undefined;
      if (note) quotations.push(`${words} ${note}`);
      return note ? `${words} ${note}` : words;
    });

  function readQuoted(plain: string) {
    const {
      lead = '',
      words = '',
      origin = '',
    } = ORIGIN_IN_QUOTATION.exec(withoutMarks(plain))?.groups ?? {};
    return { lead, words, origin, named: attribute(lead, words, origin) };
  }

  /** A letter, a notice or an opening, which the answer itself has written and only sets apart. */
  function isDraft(plain: string): boolean {
    const { speakers, writers, refs, isAnybodys } = readQuoted(plain).named;
    const isNamed = [...speakers, ...writers, ...refs].length > 0 || ENDS_WITH_MARK.test(plain);
    return IS_LETTER.test(plain) || (isAnybodys && !isNamed);
  }

  /** One that is set as a quotation, and needs no quotation marks to be one. */
  function checkQuotedParagraph(text: string): string {
    const plain = asProse(text);
    if (/["“„«‘]/.test(plain)) return text;
    const { lead, words, origin, named } = readQuoted(plain);
    const note = show(words)
      .split(/\n\s*\n/)
      .filter(hasWords)
      .map((part) =>
        noteOn({ ...named, words: part, isAnybodys: false, numbers: numbersIn(plain) }),
      )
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
    return mapSentences(text, (sentence, line) =>
      isRow(line)
        ? checkSentence(sentence, line, withoutOthersReferences(line))
        : checkSentence(sentence, sentence),
    );

    function checkSentence(sentence: string, line: string, around = near): string {
      const own = refsIn(sentence);
      const named = own.length > 0 ? own : refsIn(around);
      const parts = sentence
        .split(quoted)
        .flatMap((piece, i) => (i % 2 === 1 ? piece : piece.split(PARTS)))
        .flatMap((part, i) => (i % 2 === 1 || opensVerse(part, named) ? part : part.split(COLON)));
      return parts
        .map((part, i) => {
          const words = part.replace(/^\P{L}+/u, '');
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
          const note = isWrong ? NOTES.verse : noteOnChanged(words, line);
          return note ? part.replace(/\P{L}*$/u, (end) => ` ${note}${end}`) : part;
        })
        .join('');
    }
  }

  /** What could be taken for the words of a man or a verse, and is in no print. */
  function noteOwnWords(text: string): string {
    const sentences: string[] = [];
    const lines: string[] = [];
    mapSentences(text, (sentence, line) => {
      sentences.push(sentence);
      lines.push(line);
      return sentence;
    });
    const above = previous.split('\n').findLast(hasWords) ?? '';
    const below = next.split('\n').find(hasWords) ?? '';
    const own = sentences.map((sentence, at) => {
      if (!mayBeQuoted(sentence)) return undefined;
      const line = lines[at] ?? '';
      const isCell = isRow(line);
      const isBeside = (_: string, i: number) => !isCell || lines[i] === line;
      const row = lines.indexOf(line);
      const cellIn = (other: number) => sentences[other + at - row] ?? '';
      const before =
        sentences.slice(0, at).filter(isBeside).findLast(hasWords) ?? (isCell ? '' : above);
      const after =
        sentences.slice(at + 1).find((it, i) => isBeside(it, at + 1 + i) && hasWords(it)) ??
        (isCell ? '' : below);
      const cellAbove = cellIn(lines.indexOf(lines[row - 1] ?? ''));
      const refs = refsIn(refsIn(sentence).length > 0 ? sentence : before + after);
      return findOwn(sentence, {
        ...inPrint,
        before,
        after,
        isAmongQuotations: printedIn(isCell ? cellAbove : before) !== undefined,
        columnHead:
          isCell && known.isInvented(sentence, numbersIn(sentence))
            ? cellIn(lines.findIndex(isRow))
            : '',
        printed: printedIn(sentence),
        isRetold: (words) => isRetold(words, refs),
      });
    });

    let at = -1;
    return mapSentences(text, (sentence) => {
      at += 1;
      const found = own[at];
      // One note is enough for several sentences.
      if (!found || own[at + 1]) return sentence;
      const isWrong = isMisquoted(sentence.slice(found.from, found.to), refsIn(sentence), true);
      const note = isWrong ? NOTES.verse : NOTES.unquoted;
      return `${sentence.slice(0, found.to)} ${note}${sentence.slice(found.to)}`;
    });
  }

  function printedIn(sentence: string): Stretch | undefined {
    const words = printed.find((it) => sentence.includes(it));
    if (words === undefined) return undefined;
    const from = sentence.indexOf(words);
    return { from, to: from + words.length };
  }

  return function check(paragraph: string, following: string): string {
    const text = next || prepare(paragraph);
    next = prepare(following);
    quotations = [];
    printed = [];
    const plain = asProse(text);
    const isQuotation = plain !== text && !IS_NOTE.test(plain) && !isDraft(plain);
    const checked = isQuotation
      ? QUOTATIONS.reduce(checkQuotations, checkQuotedParagraph(text))
      : noteOwnWords(
          checkVerseWords(checkPrinted(checkVersions(QUOTATIONS.reduce(checkQuotations, text)))),
        );
    previous = text;
    return show(checked !== text ? asProse(checked) : checked);
  };
}

/** A gap in a quotation, filled with each answer that stands below it: as it is, and with more words around it. */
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
function noteOnEach(ways: string[], noteOn: (words: string) => Note | undefined): Note | undefined {
  const notes = ways.map(noteOn);
  return notes.every(Boolean) ? notes[0] : undefined;
}

const isShort = (text: string) => text.trim().split(/\s+/).length <= LONGEST_HEADING;
const hasWords = (text: string) => HAS_WORDS.test(text);
const hasLetters = (text: string) => /\p{L}/u.test(text);
/** Though it has no quotation marks, nor a note already. */
const mayBeQuoted = (sentence: string) =>
  hasWords(sentence) && !HAS_QUOTATION_MARK.test(sentence) && !hasNote(sentence);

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
