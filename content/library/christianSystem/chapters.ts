import { toRomanNumeral } from '@core/bible/references/romanNumerals';
import { textContent } from 'domutils';
import { parseDocument } from 'htmlparser2';
import { micromark } from 'micromark';
import { type Block, type Run, runsOf, type Section } from '../book';
import { markupBlocks } from '../markupBlocks';
import { titleOf } from '../titles';

const NOTE = /^<su[bp]>(\d+)(?:<\/sup>)?: (.*?)(?:<\/su[bp]>)?\s*$/gm;
/** A transcriber's stand-in for a note that was not copied. */
const PLACEHOLDER = /^\[\^\d+\]:.*$/gm;
const CALL =
  / ?(?:\[\^?|\^)(\d+)\]?|(?<=[a-z]{2}\*?[.,;?!]\*?["']{1,2}|[a-z]{4}[.,]?)(\d{1,2})(?=\s)/g;

export function chapterSection(markdown: string): Section {
  const notes = new Map(
    [...markdown.matchAll(NOTE)].map(([, number, text = '']) => [number, runsIn(blocksOf(text))]),
  );
  const body = markdown
    .replace(NOTE, '')
    .replace(PLACEHOLDER, '')
    .replace(/ ## a(?=\p{Lu})/gu, ' ')
    .replace(CALL, '<sup>$1$2</sup>');
  const [heading, ...blocks] = blocksOf(body, (element) => {
    if (element.name !== 'sup') return undefined;
    const note = notes.get(textContent(element)) ?? [];
    notes.delete(textContent(element));
    return note;
  });
  // A note whose call was lost goes with the chapter's last words.
  const last = blocks.findLast((block) => block.type === 'p');
  if (last)
    last.text = [...runsOf(last.text), ...[...notes.values()].map((note) => ({ text: '', note }))];
  return { title: chapterTitle(heading?.type === 'h2' ? heading.text : ''), blocks };
}

function blocksOf(markdown: string, noteOf?: Parameters<typeof markupBlocks>[1]): Block[] {
  return markupBlocks(
    parseDocument(micromark(markdown, { allowDangerousHtml: true })).children,
    noteOf,
  ).map(withoutStars);
}

/** Emphasis that the source opens or closes beside a quotation mark is not read as such. */
function withoutStars(block: Block): Block {
  if (block.type !== 'p') return block;
  const text = runsOf(block.text).map((run) => ({ ...run, text: run.text.replaceAll('*', '') }));
  return { ...block, text };
}

function runsIn(blocks: Block[]): Run[] {
  return blocks.flatMap((block) => (block.type === 'p' ? runsOf(block.text) : []));
}

/** The reader takes a title that begins with a number for a subheading, and one that ends so for a page. */
function chapterTitle(heading: string): string {
  const roman = (digits: string) => toRomanNumeral(Number(digits));
  return titleOf([heading])
    .replace(/^(\d+)[.:]/, (_, digits) => `Chapter ${roman(digits)}.`)
    .replace(/\d+$/, roman);
}
