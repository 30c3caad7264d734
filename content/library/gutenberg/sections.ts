/*
 * Turns the flat, outlined blocks of a book into titled sections of paragraphs, headings and
 * tables. The blocks are first cut at their headings into drafts; drafts that hold no more than a
 * half title are then merged into a neighbour, and last the blocks of each draft are converted.
 * Ranks steer all of this and are gone from the result. Notes of a heading travel in blocks with
 * runs but no text, until a paragraph or table can take them.
 */
import { type Block, plainText, type Run, type Section } from '../book';
import { isOnlyLabel, shortened, titleOf } from '../titles';
import { type OutlinedBlock, PROSE_LENGTH } from './outline';
import type { Recipe } from './recipe';

interface Draft extends Omit<Section, 'blocks'> {
  blocks: OutlinedBlock[];
}

const FRONT_MATTER = 'Front Matter';
const LONGEST_NAME = 110;

export function cutIntoSections(blocks: OutlinedBlock[], recipe: Recipe): Section[] {
  const drafts = withoutHalfTitles(cut(blocks));
  // The recipe renames only here, after merging, so the test for front matter and the index test
  // in `body` see the name from before.
  return drafts.map(({ blocks: source, ...section }) => ({
    ...section,
    title: recipe.rename?.(section.title) ?? section.title,
    blocks: section.title === FRONT_MATTER ? frontMatter(source) : body(source, section.title),
  }));
}

function cut(blocks: OutlinedBlock[]): Draft[] {
  // This first draft catches what stands before any heading, and ensures that there is a last
  // draft to push to.
  const drafts: Draft[] = [{ title: FRONT_MATTER, blocks: [] }];
  for (let at = 0; at < blocks.length; at += 1) {
    const block = blocks[at] as OutlinedBlock;
    if (block.title) {
      drafts.push({ title: block.title, blocks: [block] });
    } else if (block.opens) {
      const heading = headingAt(blocks, at);
      drafts.push(openSection(heading));
      // Skips the name that `headingAt` took along, which would otherwise be repeated as text.
      at += heading.length - 1;
    } else {
      drafts.at(-1)?.blocks.push(block);
    }
  }
  return drafts;
}

/** "CHAPTER IV." takes the block after it along, when that is the chapter's name. */
function headingAt(blocks: OutlinedBlock[], at: number): OutlinedBlock[] {
  const [block, next] = blocks.slice(at, at + 2) as [OutlinedBlock, OutlinedBlock?];
  // Two labels in a row stay apart, since the second is no name for the first.
  if (!next || next.rows || !isOnlyLabel(block.text) || isOnlyLabel(next.text)) return [block];
  if (/^(?:chap|sect)\w*\.? [IVX\d]/i.test(next.text)) return [block];
  // Under a bare numeral, a line is more often a motto than a name.
  if (/^[IVX]+$/.test(block.text) && !next.rank) return [block];
  return !next.title && readsAsName(next) ? [block, next] : [block];
}

function readsAsName({ element, isName, rank, runs, text }: OutlinedBlock): boolean {
  const isSetApart = Object.keys(element?.attribs ?? {}).length > 0 || runs.every(({ em }) => em);
  const isLine = isSetApart && text.length < LONGEST_NAME && !/^[“"‘'\d]|,$/.test(text);
  // A chapter's summary has at least two such dashes: "Of sin.—Its root.—Its cure." splits into
  // three.
  const isSummary = text.length < 900 && text.split(/\.(?:—|--)/).length > 2;
  return !!isName || !!rank || text === text.toUpperCase() || isLine || isSummary;
}

/** A name that is too long for the contents stays in the text too; so do a heading's notes. */
function openSection(heading: OutlinedBlock[]): Draft {
  const [first, last] = [heading[0], heading.at(-1)] as [OutlinedBlock, OutlinedBlock];
  const title = titleOf(heading.flatMap(({ runs }) => plainText(runs).split('\n')));
  const isLong = title.length > LONGEST_NAME;
  // Only the last block of a long heading keeps its words. The rest shrink to their notes, and
  // those without notes are dropped below. Without a rank, the kept words become a paragraph and
  // not a second heading.
  const kept = heading.map((block) => (isLong && block === last ? block : onlyNotes(block)));
  return {
    title: isLong ? shortened(title) : title,
    level: first.opens,
    blocks: kept.filter(({ runs }) => runs.length > 0).map((b) => ({ ...b, rank: undefined })),
  };
}

function onlyNotes(block: OutlinedBlock): OutlinedBlock {
  return { ...block, text: '', runs: notesOf(block) };
}

function notesOf({ runs }: OutlinedBlock): Run[] {
  return runs.filter(({ note }) => note).map(({ note }) => ({ text: '', note }));
}

/** A heading on a leaf of its own is followed by the same again, or by the first chapter. */
function withoutHalfTitles(drafts: Draft[]): Draft[] {
  const kept: Draft[] = [];
  for (const [at, draft] of drafts.entries()) {
    const [last, next] = [kept.at(-1), drafts[at + 1]];
    const hasProse = draft.blocks.some(({ rank, text }) => text && !rank);
    // The comparison is with the last draft kept, not the last one read, so a repeated title still
    // merges after a half title was passed on between them.
    if (last && draft.level !== 3 && isSameTitle(last.title, draft.title)) {
      last.blocks.push(...draft.blocks);
    } else if (hasProse || draft.level === 1 || (next && (next.level ?? 2) > (draft.level ?? 2))) {
      // A missing level counts as 2, and a higher number lies deeper: a draft without prose stays
      // if the next one is below it, as a part stands over its chapters.
      kept.push(draft);
    } else if (at === 0 || !next) {
      if (draft.blocks.length > 0) kept.push(draft);
    } else {
      const { title: text, blocks } = draft;
      // The full stops make whole words match: "Faith" is repeated by "Faith. Part One", but not
      // by "Faithful Men".
      const isRepeated = `${next.title}.`.startsWith(`${text}.`) || text === 'Contents';
      const halfTitle = isRepeated ? [] : [{ text, runs: [{ text }], rank: 2 }];
      // The next draft is changed before the loop reaches it, so several half titles in a row pile
      // up, in order, on the first draft that is kept.
      next.blocks.unshift(...halfTitle, ...blocks);
    }
  }
  return kept;
}

function isSameTitle(a: string, b: string): boolean {
  return a.toLowerCase().replace(/\W/g, '') === b.toLowerCase().replace(/\W/g, '');
}

/** What stands before the first prose is the printed title page. */
function frontMatter(blocks: OutlinedBlock[]): Block[] {
  const prose = blocks.findIndex(({ text, isAd }) => !isAd && text.length > PROSE_LENGTH);
  // Rank is not looked at here, so headings of the front matter become paragraphs too. If no block
  // is long enough for prose, all but the advertisements count as title page.
  return blocks.map((block, at) => ({
    ...toParagraph(block, []),
    isTitlePage: !block.isAd && (prose < 0 || at < prose),
  }));
}

/** A printed title page amid the text, or a motto, has a heading's markup on each of its lines. */
const FEWEST_TITLE_LINES = 4;

function withoutStaircases(source: OutlinedBlock[], title: string): OutlinedBlock[] {
  const joined: OutlinedBlock[] = [];
  let isOnTitlePage = false;
  for (let at = 0; at < source.length; at += 1) {
    const block = source[at] as OutlinedBlock;
    isOnTitlePage &&= block.text.length < PROSE_LENGTH;
    // `lines` is this block and the ranked ones right after it; without a later unranked block, it
    // runs to the end.
    const next = source.findIndex(({ rank }, later) => later > at && !rank);
    const lines = source.slice(at, next < 0 ? undefined : next);
    const others = lines.filter(({ text }) => !endsAlike(title, text));
    // Exactly one line has to repeat the end of the section's title. That line is left out, and
    // the others become one heading.
    if (block.rank && lines.length > 2 && others.length === lines.length - 1) {
      joined.push(asHeading(others));
      at += lines.length - 1;
      continue;
    }
    if (!block.rank || lines.length < FEWEST_TITLE_LINES) {
      // After a title page, stray short headings lose their rank, until a block of prose length
      // ends that state.
      joined.push(isOnTitlePage ? { ...block, rank: undefined } : block);
      continue;
    }
    const isList = lines.some(({ text }) => isOnlyLabel(text));
    isOnTitlePage = !isList;
    joined.push(isList ? asList(lines) : asTitle(lines));
    at += lines.length - 1;
  }
  return joined;
}

/** The author and his years, over a title that the section has already. */
function asHeading(lines: OutlinedBlock[]): OutlinedBlock {
  const text = [...new Set(lines.map((line) => titleOf([line.text])))].join(', ');
  return { ...(lines[0] as OutlinedBlock), runs: [{ text }, ...lines.flatMap(notesOf)], text };
}

function endsAlike(title: string, line: string): boolean {
  const [whole = '', end = ''] = [title, line].map((it) => it.toLowerCase().replace(/\W/g, ''));
  // Short endings match by chance, so six characters are needed: "Part I" leaves only five, while
  // "On Grace" leaves seven.
  return end.length > 5 && whole.endsWith(end);
}

function asTitle(lines: OutlinedBlock[]): OutlinedBlock {
  const title = titleOf(lines.flatMap(({ runs }) => plainText(runs).split('\n')));
  return asParagraph(lines, [{ text: title, em: true }, ...lines.flatMap(notesOf)]);
}

/** Contents, whose numbers and names are headings in turn. */
function asList(lines: OutlinedBlock[]): OutlinedBlock {
  // What goes before a line depends on the line above: a blank after a label, so that number and
  // name share a line, and a line break after a name.
  const runs = lines.flatMap((line, at): Run[] => [
    { text: at === 0 ? '' : isOnlyLabel(lines[at - 1]?.text ?? '') ? ' ' : '\n' },
    { text: titleOf([line.text]) + (isOnlyLabel(line.text) ? '.' : '') },
    ...notesOf(line),
  ]);
  return asParagraph(lines, runs);
}

function asParagraph([first]: OutlinedBlock[], runs: Run[]): OutlinedBlock {
  const text = plainText(runs).replaceAll('\n', ' ');
  return { ...(first as OutlinedBlock), rank: undefined, runs, text };
}

/** The entries of an index are often only lines of one paragraph for each letter. */
function withEntriesApart(block: OutlinedBlock): OutlinedBlock[] {
  const entries: Run[][] = [[]];
  for (const run of block.runs) {
    // The first line of a run continues the open entry, and each later one starts a new entry:
    // "Abel, 4\nAdam" and then ", 7" give "Abel, 4" and "Adam, 7".
    const [first = '', ...lines] = run.text.split('\n');
    const pieces = [first, ...lines].map((text) => ({ ...run, text, note: undefined }));
    // The pieces were made without the note, so that it comes once, at the last of them.
    if (run.note && pieces.length > 0) Object.assign(pieces.at(-1) as Run, { note: run.note });
    entries.at(-1)?.push(pieces[0] as Run);
    entries.push(...pieces.slice(1).map((piece) => [piece]));
  }
  return entries
    .map((runs) => ({ ...block, runs, text: plainText(runs) }))
    .filter(({ text }) => text.trim() && text !== 'PAGE');
}

/** Headings carry no notes in a book file: theirs go to the paragraph that follows. */
function body(blocksOfSection: OutlinedBlock[], title: string): Block[] {
  const isIndex = /\bindex\b/i.test(title);
  const source = withoutStaircases(blocksOfSection, title).flatMap((block) =>
    isIndex && !block.rank && !block.rows && block.text ? withEntriesApart(block) : block,
  );
  // The smallest rank in the section becomes h2 and all others h3: ranks 2, 3 and 4 give h2, h3
  // and h3.
  const topRank = source.reduce((top, { rank = top }) => Math.min(top, rank), 6);
  const blocks: Block[] = [];
  let notes: Run[] = [];
  for (let at = 0; at < source.length; at += 1) {
    const block = source[at] as OutlinedBlock;
    if (!block.text) {
      notes.push(...block.runs);
    } else if (block.rank) {
      // Only a ranked block may be joined to a label here, so a paragraph is never drawn into the
      // heading.
      const heading = source[at + 1]?.rank ? headingAt(source, at) : [block];
      const text = titleOf(heading.flatMap(({ runs }) => plainText(runs).split('\n')));
      blocks.push({ type: block.rank === topRank ? 'h2' : 'h3', text, page: block.page });
      notes.push(...heading.flatMap(notesOf));
      at += heading.length - 1;
    } else {
      blocks.push(toParagraph(block, notes));
      notes = [];
    }
  }
  // Notes that no paragraph followed get one of their own at the end, or they would be lost.
  return notes.length > 0 ? [...blocks, { type: 'p', text: notes }] : blocks;
}

function toParagraph(block: OutlinedBlock, notes: Run[]): Block {
  const { runs, rows, page, lastPage, isAd } = block;
  // An empty author marks words that are not the book's own; `withSourcesNamed` can later put a
  // name in its place.
  const author = block.isOthers ? '' : undefined;
  if (!rows) return { type: 'p', text: [...notes, ...runs], page, lastPage, isAd, author };
  const first = rows[0]?.[0];
  // In a table, notes follow the words of the first cell. This writes into the block's own rows,
  // so a second pass would add them again.
  if (first && notes.length > 0) first.text = [...(first.text as Run[]), ...notes];
  return { type: 'table', rows, page, isAd, author };
}
