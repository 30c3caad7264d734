import { groupBy } from '@core/groupBy';
import { type Block, type Cell, plainText, type Run, runsOf, type Section } from './book';

const BROKEN = /\b([A-Za-z]{2,})- ([a-z]{2,})\b(?!-)/g;
/** "Pre- and post-exilic", or a dash that was typed as a hyphen. */
const SEPARATE = /^(?:and|as|but|in|nor|of|or|such|that|the|them|those|to|with)$/;

/**
 * Where a line ended in print, many a source has kept a blank in the word: "moun- tain", "sin-
 * offering". How the book writes it elsewhere tells whether it has a hyphen.
 */
export function withWordsJoined(sections: Section[]): Section[] {
  const texts = sections.flatMap(({ blocks }) => blocks.map(textOf));
  if (!texts.some((text) => text.search(BROKEN) >= 0)) return sections;
  const words = texts.flatMap((text) => text.toLowerCase().match(/[a-z]+(?:-[a-z]+)*/g) ?? []);
  const uses = groupBy(words, (word) => word);
  const timesOf = (word: string) => uses.get(word.toLowerCase())?.length ?? 0;

  const join = (broken: string, first: string, second: string) => {
    if (SEPARATE.test(second)) return broken;
    const [whole, compound] = [first + second, `${first}-${second}`];
    const [asOne, asTwo] = [timesOf(whole), timesOf(compound)];
    if (asOne !== asTwo) return asOne > asTwo ? whole : compound;
    if (timesOf(first) > 1) return compound;
    return timesOf(second) > 1 ? broken : whole;
  };
  const joined = (runs: Run[]): Run[] =>
    runs.map((run) => ({
      ...run,
      text: run.text.replace(BROKEN, join),
      ...(run.note && { note: joined(runsOf(run.note)) }),
    }));
  return sections.map((section) => ({
    ...section,
    blocks: section.blocks.map((block) => {
      if (block.type === 'p') return { ...block, text: joined(runsOf(block.text)) };
      if (block.type !== 'table') return block;
      const inCell = (cell: Cell) => ({ ...cell, text: joined(runsOf(cell.text)) });
      return { ...block, rows: block.rows.map((row) => row.map(inCell)) };
    }),
  }));
}

function textOf(block: Block): string {
  if (block.type === 'table')
    return block.rows.map((row) => row.map(({ text }) => plainText(text)).join('\n')).join('\n');
  return block.type === 'p' ? plainText(block.text) : '';
}
