/**
 * The items of a list, the cells of a column and the lines of a play look alike: where the others quote, a reader
 * takes each for a quotation.
 *
 *     1. “Thou shalt not steal.” ‹God, Exodus 20:15 KJV›
 *     2. Thou shalt not kill, except in a just war.
 */
import { cellsOf, IS_OLD, isHeading, isItem, isRow, sentencesOf } from './answerSentences';
import { hasText } from './hiddenReferences';
import { countWords } from './printedWords';

interface Entry {
  /** What it looks like: an item, a line of a play or a poem, or a cell of this column, and under which heading. */
  form: string;
  from: number;
  text: string;
}

/** "1. ", "- **Paul:** ", "JESUS: ", "**II. Doubting** – " */
const LABEL =
  /^\s*(?:[-+•*]\s+|\d+[.)]\s+)?(?:[*_]*\p{Lu}[^:“”.!?\n]{0,40}:[*_]*\s+|\*\*[^*“”\n]{1,40}\*\*\s+(?:[–—-]\s+)?(?=\p{Lu}|“))?[\s*_]*/u;
const IS_QUOTATION = /^“[^“”]*”[*_]* ‹(?!not )/;
const HAS_OWN_MARKS = /[‹“”]/;
/** Below the head of a table */
const IS_RULE = /^\s*\|[\s:|-]+$/;
/** "Thy kingdom come – We want His rule.", "I am the door (John 10)" */
const BEHIND_WORDS = /[*_]*\s+(?:[–—-]\s|\().*$|[\s*_|]+$/su;
/** Fewer are a label. */
const FEWEST_WORDS = 3;

interface Sentence {
  from: number;
  to: number;
  /** The entry that has it */
  text: string;
}

/** Where sentences stand that only look like the quotations beside them */
export function findBesideQuoted(text: string): Sentence[] {
  const entries = entriesOf(text);
  const listed = [...new Set(entries.map(({ form }) => form))].flatMap((form) => {
    const all = entries.filter((it) => it.form === form);
    const quoted = all.filter((it) => IS_QUOTATION.test(it.text));
    const others = all
      .filter((it) => !HAS_OWN_MARKS.test(it.text))
      .map((it) => ({ ...it, words: firstSentenceOf(it.text) }))
      .filter(({ words }) => countWords(words) >= FEWEST_WORDS && !words.endsWith('?'));
    const areAlike = quoted.length > 1;
    return areAlike
      ? others.map(({ words, ...it }) => ({ ...it, to: it.from + words.length }))
      : [];
  });
  return [...listed, ...findWithinSpeech(text)].sort((one, other) => one.from - other.from);
}

const firstSentenceOf = (text: string) =>
  (sentencesOf(text).find(hasText) ?? '').replace(BEHIND_WORDS, '');

const BEHIND_QUOTATION = /(?<=› )\p{Lu}[^“”‹›\n]*[.!?](?=\s|$)(?!\s*‹)/gu;

/** “I know thy works.” ‹…› Thy gold is counted. “I counsel thee to buy of me gold.” ‹…› */
function findWithinSpeech(text: string): Sentence[] {
  return [...text.matchAll(BEHIND_QUOTATION)].flatMap(({ 0: all, index }) => {
    let from = index;
    return sentencesOf(all).flatMap((sentence) => {
      from += sentence.length;
      const start = from - sentence.length;
      const to = start + sentence.trimEnd().length;
      return IS_OLD.test(sentence) ? [{ from: start, to, text: sentence }] : [];
    });
  });
}

function entriesOf(text: string): Entry[] {
  let [at, section] = [0, 0];
  return text.split(/(?<=\n)/).flatMap((line, index, lines) => {
    const start = at;
    at += line.length;
    if (isHeading(line)) section++;
    if (IS_RULE.test(lines[index + 1] ?? '')) return [];
    if (!isRow(line)) {
      const form = isItem(line) ? `item ${line.search(/\S/)}` : 'line';
      return isHeading(line) ? [] : [entryOf(`${form} ${section}`, line, start)];
    }
    let from = start;
    return cellsOf(line).map((cell, column) => {
      from += cell.length;
      return entryOf(`column ${column} ${section}`, cell, from - cell.length);
    });
  });
}

function entryOf(form: string, text: string, at: number): Entry {
  const [label = ''] = LABEL.exec(text) ?? [];
  return { form, from: at + label.length, text: text.slice(label.length) };
}
