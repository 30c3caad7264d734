import { plainText, type Run } from './book';

const OPENING_QUOTE = /(?<=^|[\s([{—]|(?:^|[\s([{—])["'“‘])["'](?![\s,.;:)]|$)/g;
const ELISION = /'(?=(?:t(?:is|was|were|will|would|wixt)|em|mid|midst|neath|gainst|round)\b)/gi;

/** The length stays. */
export function curlQuotes(text: string): string {
  return text
    .replace(ELISION, '’')
    .replace(OPENING_QUOTE, (quote) => (quote === '"' ? '“' : '‘'))
    .replaceAll('"', '”')
    .replaceAll("'", '’');
}

/** The reader curls quotes too, but beside a tag it cannot tell which way. */
export function withCurledQuotes(runs: Run[]): Run[] {
  const straight = plainText(runs);
  if (!/["']/.test(straight)) return runs;
  const curled = curlQuotes(straight);
  let end = 0;
  return runs.map((run) => {
    end += run.text.length;
    return { ...run, text: curled.slice(end - run.text.length, end) };
  });
}
