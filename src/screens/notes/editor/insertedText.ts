/** What becomes of text that is pasted, dropped or sent into a note. */
import type { PageEvents } from '@contract/events';
import { findBook } from '@core/bible/books';
import { BOOK_ORDINAL } from '@core/bible/references/bookNames';
import { isEnglishWord, OTHER_NUMBER } from '@core/bible/references/englishWords';
import { escapeRegExp } from '@core/text/escapeRegExp';
import { getViewerHistory } from '@/shared/web/viewerHistory';
import { NOTE_BOOK_ABBREVIATIONS, NOTE_BOOK_NAMES } from '@/store/noteText/noteBookNames';
import { escapeLinkLabel } from '@/store/noteText/noteLinks';
import { parseNoteRef } from '@/store/noteText/noteRefs';

const NAMES = [...NOTE_BOOK_NAMES, 'Song of Songs', ...Object.keys(NOTE_BOOK_ABBREVIATIONS)]
  .map((name) => name.toLowerCase().replace(/^\d ?/, ''))
  .sort((a, b) => b.length - a.length)
  .map(escapeRegExp);

const LEFT_ALONE = [
  /```[\s\S]*?(?:```|$)|`[^`\n]*`/,
  /\[\[[^\]]*\]\]/,
  /\[(?:\\.|[^\\\]\n])*\]\([^)\n]*\)/,
  /<[a-z/][^<>\n]*>|\b[a-z]+:\/\/\S+/,
].map(({ source }) => source);

const NAME = `(?:(?<numeral>[123]|I{1,3}|${BOOK_ORDINAL}) ?)??(?<name>${[...new Set(NAMES)].join('|')})`;
const NUMBERS = String.raw`\d+(?<verse>:\d+)?(?: *[-‒–—] *\d+(?::\d+)?)?`;
const REFERENCE = new RegExp(
  String.raw`${LEFT_ALONE.join('|')}|(?<![\p{L}\p{N}_#])${NAME}\.?[ \t\u00a0]+(?!${OTHER_NUMBER})${NUMBERS}(?![\p{L}\p{N}]|:\d)`,
  'giu',
);

/** Puts the Bible references of a text into double brackets. */
export function linkReferences(text: string): string {
  return text.replace(REFERENCE, (match, ...rest) => {
    const { numeral = '', name, verse } = rest.at(-1);
    if (!name || isEnglishWord(name, !!verse)) return match;
    if (isPassage(match)) return `[[${closedUp(match)}]]`;
    // "chapter 2 Romans 8": the number was no part of the name.
    const withoutNumeral = match.slice(numeral.length + 1);
    const isApart = numeral && match[numeral.length] === ' ' && isPassage(withoutNumeral);
    return isApart ? `${numeral} [[${closedUp(withoutNumeral)}]]` : match;
  });
}

function closedUp(reference: string): string {
  return reference.replace(/ *([-‒–—]) */, '$1');
}

function isPassage(text: string): boolean {
  const ref = parseNoteRef(closedUp(text));
  return !!ref && ref.chapter >= 1 && ref.chapter <= (findBook(ref.book)?.chapters ?? 0);
}

/** A web address by itself becomes a link, under its title if the Web Viewer has shown the page. */
export function pastedText(text: string): string {
  const address = text.trim();
  if (!/^https?:\/\/\S+$/i.test(address)) return text;
  const visit = getViewerHistory().find(({ url, title }) => url === address && title);
  return visit ? markdownLink(visit.title, address) : `<${address}>`;
}

/** A bracket in the address would end the link. */
function markdownLink(title: string, url: string): string {
  const address = url.replaceAll('(', '%28').replaceAll(')', '%29');
  return `[${escapeLinkLabel(title)}](${address})`;
}

export function citationText({ text, title, url }: PageEvents['qm-insert-citation']): string {
  if (!title || !url) return `\n${text}\n`;
  const link = `“${markdownLink(title, url)}`;
  const linked = text.replace(`“${title}`, () => link);
  return `\n${linked === text ? `${text} <${url}>` : linked}\n`;
}
