/** References as an answer writes them: whole, and with a note behind those that lead to no verse. */
import { books } from '@core/bible/books';
import { findScriptureRefs } from '@core/bible/references/findScriptureRefs';
import { findSaidPassages } from '@core/search/passages';
import {
  cutAtSpans,
  endOf,
  inTextOrder,
  overlapsAny,
  type Span,
  spanOf,
  textOf,
} from '@core/text/spans';
import type { Bible } from '../../../content/followBible';
import { NO_VERSE } from '../finding';
import { withPlainNumbers } from './hiddenReferences';
import { insertNote } from './sourceMarks';

const EMPHASIS = String.raw`\*{1,3}|(?<!_)_{1,2}(?!_)`;
const EACH_MARK = new RegExp(EMPHASIS, 'g');
const EACH_CHARACTER = new RegExp(`${EMPHASIS}|(?<character>.)`, 'gs');

/** Other editions count it. */
const OTHER_NUMBER = /\bRevelation 12:18\b/;

/** "Hezekiah 3:5", "2 Hesitations 4:1", but not "1 Maccabees 2:5", "the first of Peter 5:8" or "Jonathan 10:30" */
const NO_BOOK =
  /(?<!\bof )\b(?<number>[1-3] )?(?!Baruch|Barnabas|Clement|Enoch|Esdras|Macc|Wisdom)(?<name>\p{Lu}\p{Ll}+) \d{1,3}:(?!00|15|30|45)\d{1,3}\b/gu;

/** "**1** John 3:16": the first of several, and no letter */
const NUMBER_BEFORE_JOHN = /(?<=\*\*)\d(?=\*\* John \d)/g;

export function checkReferences(written: string, bible: Bible): string {
  // Nobody has looked up an address either; without its beginning it is no link.
  const text = withWholeEmphasis(
    written.replace(/\bhttps?:\/\//gi, '').replace(NUMBER_BEFORE_JOHN, '$&.'),
    bible,
  );
  return readReferences(text, bible)
    .rejected.filter((span) => {
      const reference = textOf(text, span);
      const isWhole = /^\P{L}*\p{L}[^\n]*(?:\d|\b[ivxlc]+)\s?[:.]\s?\d/u.test(reference);
      const [around = ''] = /[^.!?\n]*$/.exec(text.slice(0, endOf(span))) ?? [];
      const rest = text.slice(endOf(span)).split(/[.!?\n]/)[0];
      return isWhole && !OTHER_NUMBER.test(reference) && !/\bHebrew\b/.test(around + rest);
    })
    .reduceRight((checked, span) => insertNote(checked, endOf(span), NO_VERSE), text);
}

function readReferences(text: string, { verseExists, isSpeaker }: Bible) {
  const rejected: Span[] = [];
  const refs = findScriptureRefs(withPlainNumbers(text), { verseExists, rejected });
  const invented = [...text.matchAll(NO_BOOK)]
    .filter(({ groups: { number, name = '' } = {} }) => number || isSpeaker(name.toLowerCase()))
    .filter(({ groups: { name = '' } = {} }) => !books.some((it) => it.name.includes(name)))
    .map(spanOf)
    .filter((it) => !overlapsAny(it, [...refs, ...rejected]));
  return { refs, rejected: inTextOrder([...rejected, ...invented]) };
}

/** "**Joel** 2:13" as "**Joel 2:13**": only a reference without marks within it is read. */
function withWholeEmphasis(text: string, bible: Bible): string {
  const characters = [...text.matchAll(EACH_CHARACTER)].filter(({ groups }) => groups?.character);
  const plain = characters.map(([character]) => character).join('');
  const { refs, rejected } = readReferences(plain, bible);
  const spans = cutAtSpans<Span>(plain, [...rejected, ...findSaidPassages(plain), ...refs]);
  return spans.reduceRight<string>((whole, span) => {
    if (typeof span === 'string') return whole;
    const [from = 0, last = 0] = [span.index, endOf(span) - 1].map((at) => characters[at]?.index);
    const reference = text.slice(from, last + 1);
    if (reference.includes('\n')) return whole;
    const marks = [...reference.matchAll(EACH_MARK)];
    // Those that open and close within it are gone; of the others one end stands outside.
    const single = marks.filter(
      ({ 0: mark }, at) =>
        marks.findIndex(([it]) => it === mark) === at &&
        marks.filter(([it]) => it === mark).length % 2 === 1,
    );
    const isOpening = ({ 0: mark, index }: RegExpExecArray) =>
      /[^\p{L}\p{N}]$/u.test(reference.slice(0, index)) &&
      /^[\p{L}\p{N}]/u.test(reference.slice(index + mark.length));
    const opening = single.filter(isOpening).join('');
    const closing = single.filter((it) => !isOpening(it)).join('');
    const unmarked = opening + reference.replace(EACH_MARK, '') + closing;
    return whole.slice(0, from) + unmarked + whole.slice(last + 1);
  }, text);
}
