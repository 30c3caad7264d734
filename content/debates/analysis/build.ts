/** Makes what the debate screens know of the debates beside their texts. */
import {
  BOOK_TAGS_FILE,
  CURATED_VERSES_FILE,
  DEBATE_CATALOG_FILE,
  DEBATE_GRAPH_FILE,
  DEBATE_TAGS_FILE,
  type Debate,
  type DebateText,
  type DebateVerseIndex,
  debateFile,
  debateVerseFile,
  type ScriptureUsageShard,
} from '@contract/debates';
import { normalizeDebateContent } from '@core/debates/readingText';
import { parseDebateRef } from '@core/debates/references';
import { createSignWords, type SignWords } from '@core/debates/signWords';
import { groupBy } from '@core/groupBy';
import { createReadOutTest, versesIn } from '../../formats/scriptureWords';
import type { Folder, StepContext } from '../../step';
import { marksOf } from '../marks/allMarks';
import type { AnalysedDebate } from './analysedDebate';
import { bookTagsFile } from './bookTags';
import { curatedVerses } from './curatedVerses';
import { writeEvolution } from './evolution';
import { debateGraph } from './graph';
import { rebuttalsFile, summariesFile } from './readings';
import type { debateAnalysis } from './step';
import { makeTags, outlineAudit, tagIndex } from './tags';
import { debateVerseIndex } from './verseIndex';

/**
 * Without a catalog the list of debates is empty: no file for a single debate is written, but the
 * common files still are. The debates are all analysed before the first file is written, since the
 * index, the graph and the verses need them together.
 */
export function build({ outputOf, output }: StepContext<typeof debateAnalysis>): void {
  const catalog = readJson<Debate[]>(outputOf('debates/catalog'), DEBATE_CATALOG_FILE) ?? [];
  const signWords = createSignWords(createReadOutTest(versesIn(outputOf('bibles'))));
  const debates = catalog.map((debate) => analyse(debate, outputOf('debates/texts'), signWords));

  output.write(DEBATE_TAGS_FILE, asciiJson(tagIndex(debates)));
  for (const analysed of debates) {
    const { id } = analysed.debate;
    output.json(debateFile('outline-audit', id), outlineAudit(analysed));
    // Null or undefined means that there is nothing to show, and then no file is made. Readers
    // must expect it to be absent.
    const summaries = summariesFile(analysed);
    if (summaries) output.json(debateFile('summaries', id), summaries);
    const rebuttals = rebuttalsFile(analysed);
    if (rebuttals) output.json(debateFile('rebuttals', id), rebuttals);
  }
  writeEvolution(debates, signWords, output);
  output.json(DEBATE_GRAPH_FILE, debateGraph(debates));
  output.json(CURATED_VERSES_FILE, curatedVerses(debates));
  output.json(BOOK_TAGS_FILE, bookTagsFile(outputOf('library')));
  for (const [book, verses] of byBook(debateVerseIndex(debates, signWords))) {
    output.json(debateVerseFile(book), verses);
  }
}

/** The page decodes and parses a large file in half the time when all its letters are ASCII. */
function asciiJson(value: unknown): string {
  return JSON.stringify(value).replace(
    /[\u0080-\uffff]/g,
    (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );
}

function analyse(debate: Debate, texts: Folder, signWords: SignWords): AnalysedDebate {
  const tabs = normalizeDebateContent(
    readJson<DebateText>(texts, debateFile('text', debate.id)) ?? {},
  );
  // A debate without marks goes on with empty lists, so the later steps need no case of their own
  // for it.
  const marks = marksOf(debate.id.replace('deb-', '')) ?? {
    propositions: [],
    tags: [],
    summaries: [],
    replies: [],
  };
  const usage = readJson<ScriptureUsageShard>(texts, debateFile('scripture-usage', debate.id));
  return { debate, tabs, marks, usage, tags: makeTags(debate, tabs, marks, signWords) };
}

function readJson<Value>(folder: Folder, path: string): Value | null {
  // The list of the folder has its paths without the leading slash, while the paths of the
  // contract begin with one. Asking the list first makes an absent file null and not an error.
  return folder.list().includes(path.slice(1)) ? JSON.parse(folder.text(path)) : null;
}

/** None where the Bible could not be built. */
function byBook(index: DebateVerseIndex): [book: string, verses: DebateVerseIndex][] {
  // "Acts 2:38" goes under "Acts". The keys stay whole inside a book's file, so a reader looks up
  // the full reference there.
  const books = groupBy(Object.entries(index), ([key]) => parseDebateRef(key)?.book ?? '');
  return [...books].map(([book, verses]) => [book, Object.fromEntries(verses)]);
}
