export interface TitleBlock {
  /** Its kind, such as "title", "imprint" or "rule". */
  t: string;
  text?: string;
  /** Of an epigraph. */
  source?: string;
}

const NO_AUTHOR = /^(?:various|unknown|anonymous|n\/a|none|)$/i;
const IMPRINT_KINDS = ['rule', 'imprint', 'publisher', 'year', 'copyright', 'reprint'];
const LONGEST_PHRASED_LINE = 90;

export function isTitlePageHeading(title = ''): boolean {
  return /^\s*(?:front\s+matter\b|title\s+page\s*(?:\(.*\)\s*)?$)/i.test(title);
}

export function withAuthorLine(blocks: TitleBlock[], author: unknown): TitleBlock[] {
  const name = typeof author === 'string' ? author.trim() : '';
  if (NO_AUTHOR.test(name) || blocks.some(({ t }) => t === 'author')) return blocks;
  const imprint = blocks.findIndex(({ t }) => IMPRINT_KINDS.includes(t));
  const at = imprint < 0 ? blocks.length : imprint;
  const [editors] = name.split(/ \(editors?\)$/);
  const by = editors === name ? 'by' : 'edited by';
  return blocks.toSpliced(at, 0, { t: 'by', text: by }, { t: 'author', text: editors });
}

/** The phrases between which a line may break, each with the blanks that follow it. */
export function splitTitleLine(line: string): string[] {
  if (line.length > LONGEST_PHRASED_LINE) return [line];
  return line.match(/.*?(?:,(?=\s|$)|—)\s*|.+/g) ?? [line];
}

/** No line ends in "Rev." or beside an ampersand. */
export function tieShortWords(text: string): string {
  return text
    .replace(/(?<=\b[A-Z][a-z]{0,3}\.) (?=\S)/g, '\u00a0')
    .replaceAll(' & ', '\u00a0&\u00a0');
}

/** How many letters the narrowest line must hold, so that no word is broken. */
export function longestWord(text: string): number {
  const words = tieShortWords(text).split(/[ \r\n—-]+/);
  return Math.max(1, ...words.map(({ length }) => length));
}
