/** Says of each block what it is in the book's outline. */
import type { Section } from '../book';
import { NUMBERED } from '../paragraphKinds';
import { isOnlyLabel, titleOf } from '../titles';
import type { SourceBlock } from './blocks';
import { type Pick, picks, type Recipe } from './recipe';

export interface OutlinedBlock extends SourceBlock {
  /** Of a heading: 1 to 6, as in HTML. */
  rank?: number;
  /** The level of the section that it opens. */
  opens?: Section['level'];
  /** Of the section that it opens, when the block is no heading of it. */
  title?: string;
  /** It may be the name of the chapter whose number stands before it. */
  isName?: boolean;
  isAd?: boolean;
  /** Its words are not the author's. */
  isOthers?: boolean;
}

const PART = /^(?:part|book) (?:[IVX]+|\d+|first|second|third|\w+th)\b/i;
const BOOK_MATTER =
  /^(?:the |table of |general |editor.s )?(?:preface|contents|introduction|foreword|dedication|index|appendix|postscript)\W*$|^index of/i;
const NOTES_HEADING = /^(?:foot)?notes?\W*$/i;
const LONGEST_HEADING = 250;
/** A poem, or a letter, a text or a document that the words before it introduce. */
const isPoem = picks(
  ':is(.poem, .poetry, .stanza, .linegroup, .quotectn), :is(.poem, .quotectn) *',
);
const SET_APART =
  'blockquote, .blockquot, .blockquote, .blkquot, .bq, .cite, .quote, .quotes, .tei-quote';
const isSetApart = picks(`:is(${SET_APART}), :is(${SET_APART}) *`);
const INTRODUCES = /[:,—–][”"]?$/;
/** "To this I made the following reply:" */
const OWN =
  /^[^"“].*\b(?:I (?:have |then |had )?(?:added|answered|made|replied|said|wrote)|(?:by|of) myself)\b[^.?!]*$/s;
/** A paragraph of this length is the book's own prose, and stands on no title page. */
export const PROSE_LENGTH = 350;

export function outline(source: SourceBlock[], recipe: Recipe): OutlinedBlock[] {
  const isPart = picks(...(recipe.parts ?? [['h1, h2, h3', PART]]));
  const isChapter = picks(...(recipe.chapters ?? ['h2']), ['h1, h2', BOOK_MATTER]);
  const isSection = picks(...(recipe.sections ?? []));
  const isHeading = picks(...(recipe.headings ?? []));
  const isName = picks('h1, h2, h3, h4, h5, h6', ...(recipe.names ?? []));
  const isMatter = picks(['h3, h4, p, div, center', BOOK_MATTER]);

  const blocks = source.map((block): OutlinedBlock => {
    if (block.rows) return block;
    const opens = isPart(block) ? 1 : isChapter(block) ? 2 : isSection(block) ? 3 : undefined;
    const level = /^h(\d)$/.exec(block.element?.name ?? '')?.[1];
    const rank = level ? Number(level) : opens || isHeading(block) ? 4 : undefined;
    const fits = opens || block.text.length <= LONGEST_HEADING;
    return { ...block, opens, rank: fits ? rank : undefined, isName: isName(block) };
  });

  markOthers(blocks, recipe);
  markAds(blocks, recipe);
  markTitles(blocks, recipe);
  const isPiece = recipe.pieces ? picks(recipe.pieces) : () => false;
  for (const block of blocks.filter((it) => !it.isAd && isPiece(it)))
    Object.assign(block, { title: titleOf([block.text]), rank: 4, opens: undefined });
  // Before the first chapter, a preface needs no heading of the chapters' rank.
  const first = blocks.findIndex((block, at) => block.opens && leadsToProse(blocks, at));
  for (const block of blocks.slice(0, Math.max(first, 0))) {
    if (!block.isAd && isMatter(block)) Object.assign(block, { opens: 2, rank: block.rank ?? 4 });
  }
  for (const block of blocks.slice(0, startOf(blocks, recipe))) block.opens = undefined;
  return blocks.filter((_, at) => !headsNoNotes(blocks, at));
}

function markOthers(blocks: OutlinedBlock[], { others }: Recipe): void {
  const isOthers = others && picks(...others);
  let isExtract = false;
  for (const [at, block] of blocks.entries()) {
    isExtract = isSetApart(block) && (isExtract || isIntroduced(blocks, at));
    block.isOthers = isOthers?.(block) ?? (isExtract || isPoem(block));
  }
}

/**
 * Under a heading, what is set apart is a motto, unless nothing else stands there. A list is mostly the
 * author's own.
 */
function isIntroduced(blocks: OutlinedBlock[], at: number): boolean {
  const before = blocks[at - 1];
  if (NUMBERED.test(blocks[at]?.text.replace(/^Ver\. /, '') ?? '')) return false;
  const next = blocks.slice(at).find((block) => !isSetApart(block));
  return before?.rank ? !!next && !next.rank : introducesOthers(before?.text ?? '');
}

const introducesOthers = (text: string) => INTRODUCES.test(text) && !OWN.test(text);

function markAds(blocks: OutlinedBlock[], { ads, adRuns = [] }: Recipe): void {
  const runs = adRuns.map(([from, until]) => {
    const start = indexOf(from, blocks);
    return blocks.slice(start, indexOf(until, blocks, start + 1));
  });
  const last = ads ? blocks.slice(indexOf(ads, blocks, Math.floor(blocks.length / 2))) : [];
  for (const block of [...runs.flat(), ...last]) {
    Object.assign(block, { isAd: true, opens: undefined, rank: undefined });
  }
  if (last[0]) last[0].title = 'Advertisements';
}

function markTitles(blocks: OutlinedBlock[], { titles = [] }: Recipe): void {
  let at = -1;
  for (const [opening, title] of titles) {
    at = indexOf(opening, blocks, at + 1);
    Object.assign(blocks[at] as OutlinedBlock, { title, opens: undefined });
  }
}

function indexOf(pick: Pick, blocks: OutlinedBlock[], from = 0): number {
  const at = blocks.slice(from).findIndex(picks(pick));
  if (at < 0) throw new Error(`no block is ${pick}`);
  return from + at;
}

/** The lines of a title page are often marked as headings too. */
function startOf(blocks: OutlinedBlock[], { start }: Recipe): number {
  if (start) return indexOf(start, blocks);
  return blocks.findIndex(({ opens, text }, at) => {
    const isPlain = BOOK_MATTER.test(text) || PART.test(text) || isOnlyLabel(text);
    return opens && (isPlain || leadsToProse(blocks, at));
  });
}

function leadsToProse(blocks: OutlinedBlock[], at: number): boolean {
  if (/^by\b/i.test(blocks[at]?.text ?? '')) return false;
  const next = blocks.slice(at + 1, at + 5).find((b) => b.opens || b.text.length > PROSE_LENGTH);
  return !!next && !next.opens && !next.isAd;
}

/** "Footnotes", when all of them have gone to their places. */
function headsNoNotes(blocks: OutlinedBlock[], at: number): boolean {
  const { text = '' } = blocks[at] ?? {};
  const next = blocks[at + 1];
  if (!NOTES_HEADING.test(text)) return false;
  return /^foot/i.test(text) || !next || !!next.opens || !!next.isAd;
}
