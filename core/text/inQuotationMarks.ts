/** Some prints have straight marks. The places in the text stay. */
export const withCurlyMarks = (text: string) =>
  text.replace(/(?<=^|[\s([—–-])"/g, '“').replaceAll('"', '”');

/**
 * The whole of somebody's words as a quotation: what they quote themselves has single marks. Words that
 * are all one quotation get no second marks; it may have begun before them, or go on behind them.
 */
export function inQuotationMarks(words: string): string {
  const closed = withCurlyMarks(words)
    .replace(/^(?=[^“]*”)/, '“')
    .replace(/(?<=“[^”]*)$/, '”');
  const [, whole] = /^\s*“([^“”]*)”\s*$/.exec(closed) ?? [];
  return `“${whole ?? closed.replaceAll('“', '‘').replaceAll('”', '’')}”`;
}
