/**
 * Large JSON files with each entry on a line of its own: to parse one at once would hold up the page
 * for a tenth of a second. They are plain JSON to everybody else.
 */
import { isPlainObject } from '../isPlainObject';
import type { Steps } from '../steps';

const LINES_IN_A_STEP = 20;

/** Also the entries of the object's own objects stand on lines of their own. */
export function writeJsonLines(file: object): string {
  const entries = (value: object, write: (value: unknown) => string) =>
    Object.entries(value).map(([key, entry]) => `${JSON.stringify(key)}:${write(entry)}`);
  const lines = (parts: string[]) => (parts.length > 0 ? `{\n${parts.join(',\n')}\n}` : '{}');
  return lines(
    entries(file, (value) =>
      isPlainObject(value) ? lines(entries(value, JSON.stringify)) : JSON.stringify(value),
    ),
  );
}

export function* readJsonLines<File>(text: string): Steps<File> {
  if (!text.includes('\n')) return JSON.parse(text);
  const file: Record<string, unknown> = {};
  let inner = file;
  let start = text.indexOf('\n') + 1;
  for (let count = 1; start > 0 && start < text.length; count++) {
    const newline = text.indexOf('\n', start);
    const end = newline < 0 ? text.length : newline;
    const line = text.slice(start, text[end - 1] === ',' ? end - 1 : end);
    start = end + 1;
    if (line === '}') inner = file;
    else if (line.endsWith(':{')) {
      inner = {};
      file[JSON.parse(line.slice(0, -2))] = inner;
    } else Object.assign(inner, JSON.parse(`{${line}}`));
    if (count % LINES_IN_A_STEP === 0) yield;
  }
  return file as File;
}

/** One entry of such a file, and of an object that is an entry all its own ones; no other is parsed. */
export function readJsonEntry<Entry>(text: string, key: string): Entry | undefined {
  const name = `\n${JSON.stringify(key)}:`;
  const at = text.indexOf(name);
  if (at < 0) return undefined;
  const start = at + name.length;
  const newline = text.indexOf('\n', start);
  const isObject = text.slice(start, newline) === '{';
  const end = isObject ? text.indexOf('\n}', start) + 2 : newline;
  return JSON.parse(text.slice(start, text[end - 1] === ',' ? end - 1 : end));
}
