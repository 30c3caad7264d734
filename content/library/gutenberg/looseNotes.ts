import { cutRuns, plainText, type Run } from '../book';
import { tidyRuns, withoutPrefix } from '../runs';
import type { SourceBlock } from './blocks';

const LABEL = /^(?:\[Footnote (\w{1,3}|\*+):|(\*{1,3}|[†‡]+|\[(?:\d{1,3}|[A-Z*])\]))\s*(?=[^\s*])/;
/** How many blocks may stand between a call and its note. */
const REACH = 40;

/** Notes that no link leads to: a block that begins with a mark which stands in the text above. */
export function attachLooseNotes(blocks: SourceBlock[]): SourceBlock[] {
  const kept: SourceBlock[] = [];
  for (const block of blocks) {
    const [, named, printed] = (block.rows ? null : LABEL.exec(block.text)) ?? [];
    const mark = named && named[0] !== '*' ? `[${named}]` : (named ?? printed);
    const caller = mark && kept.slice(-REACH).findLast(({ runs }) => callIn(runs, mark) > 0);
    if (!mark || !caller) {
      kept.push(block);
      continue;
    }
    const [before, rest] = cutRuns(caller.runs, callIn(caller.runs, mark));
    const note = withoutPrefix(block.runs, LABEL);
    const words = named ? cutRuns(note, plainText(note).replace(/\]$/, '').length)[0] : note;
    caller.runs = tidyRuns([
      ...before,
      { text: '', note: words },
      ...cutRuns(rest, mark.length)[1],
    ]);
    caller.text = plainText(caller.runs).replaceAll('\n', ' ');
  }
  return kept;
}

/** A row of stars is an omission, and "(*)" explains a sign: neither is a call. */
function callIn(runs: Run[], mark: string): number {
  const text = plainText(runs);
  const at = text.indexOf(mark);
  return /^(?:\s*\*|\))/.test(text.slice(at + mark.length)) ? -1 : at;
}
