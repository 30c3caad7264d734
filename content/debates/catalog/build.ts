/** Writes the catalogue of the debates whose texts could be built. */
import {
  DEBATE_CATALOG_FILE,
  type Debate,
  type DebateText,
  debateFile,
  type ScriptureUsageShard,
} from '@contract/debates';
import { debateTextKind, normalizeDebateContent } from '@core/debates/readingText';
import type { StepContext } from '../../step';
import { propositionsOf } from './propositions';
import { RECORDS } from './records';
import type { debateCatalog } from './step';

const GAPS = 'In the text, • is an unread letter, and […] missing words.';

export function build({ outputOf, output }: StepContext<typeof debateCatalog>): void {
  const texts = outputOf('debates/texts');
  // The listed paths have no leading slash while those from debateFile do, so one is added to make
  // them comparable.
  const built = new Set(texts.list().map((path) => `/${path}`));
  const read = (path: string) => JSON.parse(texts.text(path));

  const debates = RECORDS.flatMap(({ key, sourceNote = '', ...record }): Debate[] => {
    const id = `deb-${key}`;
    // The texts step skips a debate whose source is absent, so its record is dropped here instead
    // of failing at the read below.
    if (!built.has(debateFile('text', id))) return [];
    const text: DebateText = read(debateFile('text', id));
    const usage: ScriptureUsageShard = read(debateFile('scripture-usage', id));
    // With '' as the default note, joining and trimming gives the note, GAPS, both with a space
    // between, or ''. The call to propositionsOf throws when marked words have moved, and that
    // stops the whole catalogue.
    return [
      {
        id,
        ...record,
        sourceNote: [sourceNote, hasGaps(text) ? GAPS : ''].join(' ').trim(),
        contentKind: debateTextKind(text),
        ...propositionsOf(key, normalizeDebateContent(text)),
        wordCount: wordsIn(text),
        scriptureRefsCount: usage.cites.length,
      },
    ];
  });
  output.json(DEBATE_CATALOG_FILE, debates);
}

function hasGaps(text: DebateText): boolean {
  return paragraphsOf(text).some((paragraph) => /•|\[…\]/.test(paragraph));
}

function wordsIn(text: DebateText): number {
  // Counts runs of characters without white space, so "a — b" is three words. For a paragraph with
  // none, match gives null, hence the empty list.
  return paragraphsOf(text).flatMap((paragraph) => paragraph.match(/\S+/g) ?? []).length;
}

function paragraphsOf(text: DebateText): string[] {
  return normalizeDebateContent(text).flatMap(({ content }) =>
    content.map((item) => item.text ?? ''),
  );
}
