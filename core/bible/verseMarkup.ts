import { splitTokens, stripTags } from './words';

/** A piece of text that is italic (`i`), bold (`b`), both or neither. */
export interface MarkupRun {
  t: string;
  i: boolean;
  b: boolean;
}

/** One word or one run of white space. */
export interface MarkupToken {
  token: string;
  runs: MarkupRun[];
}

type Marked = string | null | undefined;

export const NOT_NUMBERED_NOTE = 'not numbered in this edition';

/** Without tags, braces or marks of emphasis, on one line: for copying, searching and quoting. */
export function plainVerseText(marked: Marked): string {
  return stripTags(suppliedInBraces(marked ?? ''))
    .replaceAll('ˎ', ',')
    .replace(/[{}|‖‹›´]/g, '')
    .replace(/\s+/g, ' ')
    .replace(/ (?=[,;:.!?])/g, '')
    .trim();
}

const PSALM_TITLE = /^\s*\[[^\]]*\]\s*/;

/** The words of a verse to learn or to recite: a psalm's title, in brackets before them, is none. */
export function verseToLearn(ref: string, marked: string): string {
  const verse = /^\s*ps/i.test(ref) ? marked.replace(PSALM_TITLE, '') : marked;
  return plainVerseText(verse);
}

/** Braces and marks of emphasis pass through; only the tags become styles. */
export function markupTokens(marked: Marked): MarkupToken[] {
  const tokens: MarkupToken[] = [];
  for (const { t: text, i, b } of styledPieces(marked ?? ''))
    for (const t of splitTokens(text)) {
      const last = tokens.at(-1);
      // A tag in the middle of a word does not end the word.
      if (last && isSpace(last.token) === isSpace(t)) extend(last, { t, i, b });
      else tokens.push({ token: t, runs: [{ t, i, b }] });
    }
  return tokens;
}

function* styledPieces(marked: string): Generator<MarkupRun> {
  const depth = { i: 0, b: 0 };
  for (const [index, piece] of marked.split(/(<\/?[ib]>)/).entries()) {
    if (index % 2 === 0) yield { t: piece, i: depth.i > 0, b: depth.b > 0 };
    else {
      const style = piece.includes('i') ? 'i' : 'b';
      depth[style] = Math.max(0, depth[style] + (piece.includes('/') ? -1 : 1));
    }
  }
}

function extend(token: MarkupToken, run: MarkupRun): void {
  const last = token.runs.at(-1);
  token.token += run.t;
  if (last?.i === run.i && last.b === run.b) last.t += run.t;
  else token.runs.push(run);
}

function isSpace(text: string): boolean {
  return text.trim() === '';
}

/** "{ruled: Heb. judged}" reads "ruled: Heb. judged". */
export function translatorNoteText(note: Marked): string {
  const trimmed = (note ?? '').trim();
  const [whole, cue = '', rest = ''] = trimmed.match(/^\{([^{}:]*):(.*)\}$/s) ?? [];
  if (!whole) return trimmed;
  return cue.trim() ? `${cue.trim()}: ${rest.trim()}` : rest.trim();
}

/** Supplied words as italics: "it {was} good" gives "it <i>was</i> good". */
export function bracesToItalics(text: Marked): string {
  return (text ?? '')
    .replace(/\{([^{}]*)\}/g, (_pair, words: string) =>
      isSpace(words) ? words : `<i>${words}</i>`,
    )
    .replace(/[{}]/g, '');
}

/** The ASV marks its supplied words `like this'; every other version marks them {like this}. */
export function suppliedInBraces(marked: string): string {
  return marked.replace(/`([^`]*?)'(?![A-Za-z])/g, '{$1}').replaceAll('`', '');
}
