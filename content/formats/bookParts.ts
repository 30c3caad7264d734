import { type BookParts, bookPartsPath } from '@contract/bookParts';
import { writeJsonLines } from '@core/text/jsonLines';
import type { Output } from '../step';

/** The key of a line that begins a book or belongs to one: "1 john", or "1 John 3:16". */
const KEY = /^"([^"]*?[a-z])(?: \d+:\d+)?":/i;

/** Its keys are the books of the Bible, or verses in their order. */
export function writeWithBookParts(output: Output, path: string, file: object): void {
  const text = writeJsonLines(file);
  output.write(path, text);
  output.json(bookPartsPath(path), findBookParts(text));
}

function findBookParts(text: string): BookParts {
  const parts: BookParts = {};
  let part: BookParts[string] | undefined;
  let start = 0;
  // The last line closes the file.
  for (const line of text.split('\n').slice(0, -1)) {
    const end = start + Buffer.byteLength(line) + 1;
    const book = KEY.exec(line)?.[1]?.toLowerCase();
    if (book) {
      part = parts[book] ?? [start, end];
      parts[book] = part;
    }
    if (part) part[1] = end;
    start = end;
  }
  return parts;
}
