/**
 * What a man's book prints that he hasn't written: advertisements, and the letters, documents and
 * verses that he quotes by the paragraph. The print's own quotation marks tell, and what is signed.
 */
import { findBook } from '@core/bible/books';
import { BOOK_NAME_FORMS } from '@core/bible/references/bookNames';
import { normalizeAuthorName } from '@core/citations/names';
import type { IsScripture } from '../formats/scriptureWords';
import { type Block, plainText, runsOf, type Section } from './book';
import { NO_PERSON } from './rightNames';
import { titleOf } from './titles';
import { curlQuotes } from './typography';

/** "April 7.", "Art. II." or "He adds:" may stand before the mark, and the source after the last one. */
const OPENING = /^(?:[^“”]{0,40}[.,:;—)\]]\s*)?“/;
const SOURCE = /^[^\p{L}]*$|^[^\p{L}“]*[—–([].{0,60}$/u;
/** Their editor may set marks round the whole, and then what has none is his. */
const PRIVATE_PAPERS = /\b(?:journal|diary|letters?)\b/i;
/** Many a British book has single marks. One behind a word may be an apostrophe. */
const SINGLE_OPENING = /^(?:[^‘’“”\]]{0,40}[.,:;—)]\s*)?‘(?=\p{Lu})/u;
const SINGLE_MARKS = /(?<!\p{L})‘|(?<!s)’(?= )|’(?=[.,;:?!)—]|$)|(?<=[.,;:?!)])’/gu;
/** Without one, as in transliterated Hebrew, the opening mark is a letter. */
const SINGLE_END = /[.?!]’(?:$|—)|’\.$/;
/** "Alex. Campbell once said:" */
const SAYS =
  /\b(?:s?he|(?<name>(?:\p{Lu}(?:\p{L}{0,4}\.|[\p{L}’]+) )*\p{Lu}[\p{L}’]+)) (?:(?:once|then|also|thus) )?(?:said|says|wrote|writes)(?: (?:as|at|from|in|of|on|to)\b[^.?!:“”]*)?:—?$/u;
const NO_FULL_NAME =
  /^(?:Again|And|Apostle|As|Bro|But|Brother|For|Here|In|King|Mr|Mrs|Now|Of|On|Once|Prophet|Sister|So|The|Then|There|Thus|What|When|Yet)\b/i;
const NUMBERED = /^\W?(?:\d+|[ivxIVX]+)\w{0,2}[.)\]]/;
/** Fewer are a term, or a title. */
const FEWEST_WORDS = 8;
/** A mark that closes later than this has been misprinted. */
const LONGEST_GAP = 12;
/** "—Henry Martyn.", below the words or at their end. */
const SIGNATURE = /(?:^|[.?!”’] ?)—\s?(?:Rev\. )?((?:\p{Lu}[\p{L}.]* ?){1,5})$/u;
const NO_NAME = /^(?:\p{L}\. ?)+$|^The /u;
/** "Birth.—College Life.—A Revolution." */
const SUMMARY = /\.—.*\.—/s;
/** The text of a sermon, with its place before or after it: "Matthew vi., 10." */
const PLACE = `(?:${BOOK_NAME_FORMS})\\.?,? [ivxlcIVXLC\\d]+[.,:][\\d., :&–-]*`;
const SERMON_TEXT = new RegExp(`^${PLACE}(?:—|(?=\\p{Lu}))[^“”]*$|^[^“”]{20,}—${PLACE}$`, 'u');

interface Marks {
  opens: boolean;
  /** How many quotations are still open at the end. */
  open: number;
  /** What follows the mark that ends what was open; null where there is none. */
  rest: string | null;
}

export function withOthersWordsApart(section: Section): Section {
  const { title, blocks, author } = section;
  const texts = withDoubleMarks(
    blocks.map((block) => (block.type === 'p' ? curlQuotes(plainText(block.text)).trim() : '')),
  );
  const areQuoted = findQuoted(texts);
  const first = blocks.findIndex(({ type }) => type === 'p');
  const isMostlyQuoted = areQuoted.filter(Boolean).length * 2 > blocks.length;
  const isWholeQuoted = !!author && PRIVATE_PAPERS.test(title) && isMostlyQuoted;
  return {
    ...section,
    author: blocks.length > 0 && blocks.every(({ isAd }) => isAd) ? '' : author,
    blocks: blocks.map((block, at): Block => {
      const below = texts[at + 1]?.startsWith('—') ? signatureIn(texts[at + 1]) : '';
      const isQuoted = block.type === 'p' && areQuoted[at] !== isWholeQuoted;
      const isText = (at === first || at === first + 1) && SERMON_TEXT.test(texts[at] ?? '');
      const atEnd = signatureIn(texts[at]);
      const isOwn = isComment(block) || (!isQuoted && texts[at]?.startsWith('“'));
      const speaker = isOwn ? undefined : speakerAbove(texts, at);
      const isOthers = block.isAd || isQuoted || isText || below || atEnd || speaker !== undefined;
      if (block.author || (block.author === undefined && !isOthers)) return block;
      // Without marks, only the end may be by him who is named there.
      const isWhollyOthers = isQuoted || block.isAd || block.author === '';
      const signer = isWhollyOthers && atEnd.includes(' ') ? atEnd : '';
      return { ...block, author: below || signer || speaker || '' };
    }),
  };
}

/** Whoever prints a verse as a paragraph, such as the text of his sermon, has not written it. */
export function withScriptureApart(section: Section, isScripture: IsScripture): Section {
  const blocks = section.blocks.map((block): Block => {
    const isVerse = block.type === 'p' && !isComment(block) && isScripture(plainText(block.text));
    return isVerse ? { ...block, author: '' } : block;
  });
  return { ...section, blocks };
}

/** "He was in the world—Even from the creation." */
function isComment(block: Block): boolean {
  const [verse, comment] = block.type === 'p' ? runsOf(block.text) : [];
  return !!verse?.em && !!comment?.text.startsWith('—');
}

/** Whom the line above a paragraph announces: "" is a man without his full name. */
function speakerAbove(texts: string[], at: number): string | undefined {
  const said = NUMBERED.test(texts[at] ?? '') ? null : SAYS.exec(texts[at - 1] ?? '');
  if (!texts[at] || !said) return undefined;
  const name = said.groups?.name ?? '';
  const isFull = name.includes(' ') && !NO_FULL_NAME.test(name) && !NO_PERSON.test(name);
  return isFull ? normalizeAuthorName(name) : '';
}

function withDoubleMarks(texts: string[]): string[] {
  if (!texts.some((text) => SINGLE_END.test(text))) return texts;
  const toDouble = (mark: string) => (mark === '‘' ? '“' : '”');
  return texts.map((text) =>
    SINGLE_OPENING.test(text) ? text.replace(SINGLE_MARKS, toDouble) : text,
  );
}

function signatureIn(text = ''): string {
  const name = titleOf([SUMMARY.test(text) ? '' : (SIGNATURE.exec(text)?.[1] ?? '')]);
  return NO_NAME.test(name) || NO_PERSON.test(name) || findBook(name)
    ? ''
    : normalizeAuthorName(name);
}

function findQuoted(texts: string[]): boolean[] {
  const all = texts.map(readMarks);
  const areQuoted = all.map(
    ({ opens, open, rest }, at) =>
      opens &&
      (open > 0 || SOURCE.test(rest ?? '')) &&
      (texts[at] ?? '').split(' ').length >= FEWEST_WORDS,
  );
  for (const [at, { open }] of all.entries()) {
    if (open === 0) continue;
    // Not every paragraph of a long quotation opens it anew.
    const next = all.findIndex((it, later) => later > at && (it.opens || it.rest !== null));
    const isItsEnd = next > 0 && !all[next]?.opens && SOURCE.test(all[next]?.rest ?? '');
    if (isItsEnd && next - at <= LONGEST_GAP) areQuoted.fill(true, at + 1, next + 1);
  }
  return areQuoted;
}

function readMarks(text: string): Marks {
  const opens = OPENING.test(text);
  let open = 0;
  let rest: string | null = null;
  for (const { 0: mark, index } of text.matchAll(/[“”]/g)) {
    if (mark === '“') open += 1;
    else if (open > 1 || (open === 1 && !opens)) open -= 1;
    else {
      rest ??= text.slice(index + 1);
      open = 0;
    }
  }
  return { opens, open, rest };
}
