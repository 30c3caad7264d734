/**
 * `npm run debate-places -- <drafts> [<verdicts>]`: records where the words stand that readers
 * quoted in their drafts, `KEY.tags.jsonl` and the like, and what second readers said of them.
 */
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { type DebateText, debateFile } from '@contract/debates';
import { normalizeDebateContent } from '@core/debates/readingText';
import type { DebateMarks } from '../../marks/marks';
import { type Draft, placeDraft } from './placeDraft';
import { addVerdicts, type VerdictRecord } from './verdicts';

const [drafts, verdicts] = process.argv.slice(2);
if (!drafts) throw new Error('Name the folder of the drafts.');

/**
 * The tags file decides which debates are handled. The other three drafts may be missing and then
 * count as empty.
 */
const keys = readdirSync(drafts).flatMap((file) => /^(.+)\.tags\.jsonl$/.exec(file)?.[1] ?? []);
for (const key of keys) {
  const text = readJson<DebateText>(join('build/content', debateFile('text', `deb-${key}`)));
  // Needs the built text of the debate. Without it the debate is passed over and its record file
  // stays as it was.
  if (!text) {
    console.log(`${key}: the text is not built`);
    continue;
  }
  const draft: Draft = {
    propositions: readLines(join(drafts, `${key}.propositions.jsonl`)),
    tags: readLines(join(drafts, `${key}.tags.jsonl`)),
    summaries: readLines(join(drafts, `${key}.summaries.jsonl`)),
    replies: readLines(join(drafts, `${key}.replies.jsonl`)),
  };
  const missing: string[] = [];
  // The offsets in the marks count characters of this normalized text, so whoever reads them must
  // normalize in the same way.
  const tabs = normalizeDebateContent(text);
  const marks = placeDraft(key, tabs, draft, (words) => missing.push(words));
  const file = `content/debates/marks/records/${key}.json`;
  const records = verdicts ? readLines<VerdictRecord>(join(verdicts, `${key}.verdicts.jsonl`)) : [];
  // The old record is read as an argument, before the write replaces it, so that addVerdicts can
  // carry over earlier verdicts even when no folder of verdicts is given.
  writeFileSync(file, oneRecordALine(addVerdicts(marks, readJson(file), records)));
  console.log(`${key}: ${marks.tags.length} tags, ${missing.length} quotations not found`);
  for (const words of missing) console.log(`  ${words}`);
}

function readJson<Value>(file: string): Value | undefined {
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined;
}

/**
 * Blank lines are skipped, so a newline at the end does no harm. A line that isn't valid JSON
 * throws and stops the run, with the records of earlier debates already written.
 */
function readLines<Value>(file: string): Value[] {
  const lines = existsSync(file) ? readFileSync(file, 'utf8').split('\n') : [];
  return lines.filter((line) => line.trim()).map((line) => JSON.parse(line));
}

/** So that a change to one mark is a change to one line. */
function oneRecordALine(marks: DebateMarks): string {
  // Each field of the marks must be a list, since map is called on it. An empty one is written as
  // [] on a single line.
  const lists = Object.entries(marks).map(([name, records]) => {
    const lines = records.map((record: object) => JSON.stringify(record));
    return `${JSON.stringify(name)}: [${lines.length ? `\n${lines.join(',\n')}\n` : ''}]`;
  });
  return `{\n${lists.join(',\n')}\n}\n`;
}
