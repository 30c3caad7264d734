/** What Spurgeon took from others for his Treasury of David. Each extract is signed at its end. */
import { normalizeAuthorName } from '@core/citations/names';
import type { Block, Section } from '../book';
import { findQuoted } from '../quotedParagraphs';
import { createSignerFinder, textOf } from './signatures';

/** The kinds of parts that a psalm has. Other headings, such as “Title”, stand amid one. */
const PARTS: [heading: RegExp, part: Part][] = [
  [/^(?:Explanatory Notes|Notes Relating)/, 'extracts'],
  [/^Hints/, 'outlines'],
  [/^(?:Overview|Exposition|Division)\b/, 'exposition'],
  [/^Works? upon\b/i, 'works'],
];
type Part = 'extracts' | 'outlines' | 'exposition' | 'works';
const OPENING = /^(?:Ver(?:ses?|\.) |Whole Psalm|Title\b)/;
/** "From the Life of Fagius, 1651." ends an extract as a name does. */
const WORK_AT_END =
  /\p{L}[.?!”’)]+ ?(?:—? ?(?:From|Quoted) |—“)[^.?!]{3,120}[.”’]+(?: ?\d[^.]*\.)?$/u;

/** And this an outline, where "From duty." may be the last point. */
const PAPER_AT_END = /\. ?(?:—From \p{Lu}|—?From “)[^.?!]{3,80}[.”]+(?: ?\d{4}\.)?$/u;

/** Above the next outline, among Spurgeon's own. */
const BYLINE = /^Outlines .*\bby (?:Pastor )?(.+?)\.?$/i;
/** Above all that is not signed otherwise. */
const BYLINE_OF_ALL = /^All the suggestions under this Psalm\b.*\bby .*?Rev\. ([^,]+)/;

const LABEL = /^Ver(?:ses?|\.) [\d, -]+\. /;
/** In letters. Fewer may be the verse's. */
const SHORTEST_REPEATED = 80;

export function withExtractsSigned(sections: Section[]): Section[] {
  const paragraphs = sections.flatMap(({ blocks }) => {
    const parts = partsOf(blocks);
    return blocks.map((it, at) => ({ text: textOf(it), isExtract: parts[at] === 'extracts' }));
  });
  const signerOf = createSignerFinder(paragraphs);
  return sections.map((section) => withExtracts(section, signerOf));
}

function partsOf(blocks: Block[]): (Part | undefined)[] {
  let part: Part | undefined;
  return blocks.map((block) => {
    const text = textOf(block);
    // Some of these headings are paragraphs in the source.
    if (block.type === 'h2' || /^WORKS? UPON\b/.test(text))
      part = PARTS.find(([heading]) => heading.test(text))?.[1] ?? part;
    return part;
  });
}

type SignerOf = ReturnType<typeof createSignerFinder>;

function withExtracts(section: Section, signerOf: SignerOf): Section {
  const blocks: Block[] = section.blocks.map((block) => ({ ...block }));
  const parts = partsOf(blocks);
  /** What whoever signs next has written. */
  let piece: Block[] = [];
  for (const [at, block] of blocks.entries()) {
    const part = parts[at];
    if (part === 'works') {
      // A list of books, among which extracts have strayed.
      block.author = '';
      continue;
    }
    const isHeading = block.type !== 'p';
    if (isHeading || (part !== 'exposition' && OPENING.test(textOf(block)))) piece = [];
    // In an exposition, the first is Spurgeon's own comment on the verse that it names.
    if (isHeading && part !== 'exposition') continue;
    piece.push(block);
    if (part === 'exposition') signComment(piece, signerOf(block, false));
    else if (part === 'extracts') {
      if (signExtract(piece, signerOf, blocks[at + 1])) piece = [];
    } else {
      const author = signerOf(block, false) ?? (PAPER_AT_END.test(textOf(block)) ? '' : undefined);
      if (author === undefined) continue;
      for (const it of piece) it.author = author;
      piece = [];
    }
  }
  signOutlines(blocks);
  signRepeated(blocks);
  return { ...section, blocks };
}

/** Tells whether the extract ends here. */
function signExtract(piece: Block[], signerOf: SignerOf, next?: Block): boolean {
  // "By one of our poets: Giles Fletcher", and his verse follows: who wrote this signs below it.
  if (textOf(next).startsWith('“')) return false;
  const last = piece.at(-1) as Block;
  const author = signerOf(last, true);
  const isDoubtful =
    signsQuotation(piece, next) || piece.some((block) => signerOf(block, true) === '');
  for (const block of piece) block.author = isDoubtful ? '' : (author ?? '');
  return author !== undefined || WORK_AT_END.test(textOf(last));
}

/** An extract has one label. Where it goes on below a signed quotation, that man is only quoted. */
function signsQuotation(piece: Block[], next?: Block): boolean {
  const goesOn = next?.type === 'p' && !OPENING.test(textOf(next));
  return goesOn && !!findQuoted(piece.map(textOf)).at(-1);
}

/**
 * Where the heading between them was lost, extracts follow Spurgeon's own comment on a verse. Only
 * its beginning is surely his, and not even that where it is signed.
 */
function signComment([, first, ...others]: Block[], author?: string): void {
  const last = others.at(-1);
  if (!last && first && author) first.author = '';
  if (last && author) last.author = author;
  if (author || others.some((it) => it.author !== undefined))
    for (const it of others) it.author ??= '';
}

function signOutlines(blocks: Block[]): void {
  for (const [at, byline] of blocks.entries()) {
    const writerOfAll = BYLINE_OF_ALL.exec(textOf(byline))?.[1];
    if (writerOfAll) {
      byline.author = '';
      for (const block of blocks.slice(at + 1)) block.author ??= writerOfAll;
    }
    const name = BYLINE.exec(textOf(byline))?.[1];
    if (!name) continue;
    const isNext = (block: Block) => block.type !== 'p' || OPENING.test(textOf(block));
    const next = blocks.findIndex((block, later) => later > at + 1 && isNext(block));
    const outline = blocks.slice(at, next < 0 ? undefined : next);
    for (const part of outline) part.author = normalizeAuthorName(name);
  }
}

/** Some hints stand there a second time, without the name. */
function signRepeated(blocks: Block[]): void {
  const words = (block: Block) => textOf(block).replace(LABEL, '');
  const signed = blocks.filter(({ author }) => author);
  const signers = signed.map((block) => ({ author: block.author, text: words(block) }));
  for (const block of blocks) {
    const text = words(block);
    if (block.author !== undefined || text.length < SHORTEST_REPEATED) continue;
    block.author = signers.find((it) => it.text.startsWith(text))?.author;
  }
}
