/** Writes the catalogue of the debates whose texts could be built. */
import {
  DEBATE_CATALOG_FILE,
  type Debate,
  type DebateText,
  debateFile,
  type ScriptureUsageShard,
} from '@contract/debates';
import { debateTextKind } from '@core/debates/readingText';
import type { StepContext } from '../../step';
import { propositionsOf } from '../analysis/propositions';
import { RECORDS } from './records';
import type { debateCatalog } from './step';

export function build({ outputOf, output }: StepContext<typeof debateCatalog>): void {
  const texts = outputOf('debates/texts');
  const built = new Set(texts.list().map((path) => `/${path}`));
  const read = (path: string) => JSON.parse(texts.text(path));

  const debates = RECORDS.flatMap(({ key, ...record }): Debate[] => {
    const id = `deb-${key}`;
    if (!built.has(debateFile('text', id))) return [];
    const text: DebateText = read(debateFile('text', id));
    const usage: ScriptureUsageShard = read(debateFile('scripture-usage', id));
    const propositions = propositionsOf(key);
    return [
      {
        id,
        ...record,
        contentKind: debateTextKind(text),
        proposition: propositions[0]?.text,
        propositions,
        wordCount: wordsIn(text),
        scriptureRefsCount: usage.cites.length,
      },
    ];
  });
  output.json(DEBATE_CATALOG_FILE, debates);
}

function wordsIn(text: DebateText): number {
  const sittings = Object.values(text).flat();
  const words = sittings.flatMap(({ content = [] }) =>
    content.flatMap((item: { text?: string }) => item.text?.match(/\S+/g) ?? []),
  );
  return words.length;
}
