import { plainText, type Run } from './book';

const OPENING_QUOTE = /(?<=^|[\s([{—]|(?:^|[\s([{—])["'“‘])["'](?![\s,.;:)]|$)/g;
const ELISION = /'(?=(?:t(?:ill|is|was|were|will|would|wixt)|em|mid|midst|neath|gainst|round)\b)/gi;

/** The length stays. */
export function curlQuotes(text: string): string {
  const curled = text
    .replace(ELISION, '’')
    .replace(OPENING_QUOTE, (quote) => (quote === '"' ? '“' : '‘'))
    .replaceAll('"', '”')
    .replace(/(?<=[\p{L}.,;:?!])“(?=\s|$)/gu, '”')
    .replaceAll("'", '’');
  return withTurns(curled);
}

/**
 * Where one mark alone is out of turn, the blank beside it was misprinted: 'he says:"Come!"' Behind a
 * mark that stands for the word above it comes a number, or another one; one behind a number counts
 * seconds or inches.
 */
function withTurns(text: string): string {
  const marks = [...text.matchAll(/[“”]/g)];
  const [wrong, another] = marks.filter(({ 0: mark }, at) => mark !== '“”'[at % 2]);
  if (!wrong || another || marks.length % 2 || /\d/.test(text.charAt(wrong.index - 1))) return text;
  const rest = text.slice(wrong.index).replace(/^”( ?)(?=[^\s\d,”])/, '$1“');
  return text.slice(0, wrong.index) + rest;
}

/** The reader curls quotes too, but beside a tag it cannot tell which way. */
export function withCurledQuotes(runs: Run[]): Run[] {
  return changeCharacters(runs, curlQuotes);
}

const BLANK_BEFORE_CLOSING = /(?<=(?:^|[\s([—"])"[^"]*[,.;:?!)—]) "(?=[^"]*(?:"[^"]*"[^"]*)*$)/g;

/**
 * For a source with the blank on the wrong side of closing quotes: 'Man, "says a wise author, "is
 * the glory'. After a closing one stands an even number.
 */
export function withQuotesClosed(runs: Run[]): Run[] {
  const closed = changeCharacters(runs, (text) =>
    text.replace(/ ""(?=\S)/g, '" "').replace(BLANK_BEFORE_CLOSING, '" '),
  );
  return closed.map((run) => ({ ...run, text: run.text.replace(/ {2,}/g, ' ') }));
}

/** The length stays. */
function changeCharacters(runs: Run[], change: (text: string) => string): Run[] {
  const text = plainText(runs);
  if (!/["']/.test(text)) return runs;
  const changed = change(text);
  let end = 0;
  return runs.map((run) => {
    end += run.text.length;
    return { ...run, text: changed.slice(end - run.text.length, end) };
  });
}
