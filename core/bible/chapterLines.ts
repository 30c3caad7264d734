/**
 * A long book as plain JSON, `{"chapters":[…]}`, with each chapter on a line of its own: the words of
 * Luke with their grammar are three megabytes, and a reader shows one chapter.
 */
export function writeChapterLines(chapters: readonly object[]): string {
  const lines = chapters.map((chapter) => JSON.stringify(chapter));
  return `{"chapters":[\n${lines.join(',\n')}\n]}`;
}

/**
 * Undefined for a chapter that the book does not have. Where its line is not that of the chapter, the
 * book is parsed whole.
 */
export function readChapterLine<Chapter extends { chapter: number }>(
  book: Uint8Array,
  chapter: number,
): Chapter | undefined {
  const line = toText(lineAt(book, chapter));
  if (line.startsWith(`{"chapter":${chapter},`)) return JSON.parse(line.replace(/,$/, ''));
  const { chapters }: { chapters: Chapter[] } = JSON.parse(toText(book));
  return chapters.find((it) => it.chapter === chapter);
}

const NEWLINE = 10;

function lineAt(bytes: Uint8Array, line: number): Uint8Array {
  let start = 0;
  for (let before = 0; before < line; before++) {
    start = bytes.indexOf(NEWLINE, start) + 1;
    if (start === 0) return new Uint8Array();
  }
  return bytes.subarray(start, bytes.indexOf(NEWLINE, start));
}

const toText = (bytes: Uint8Array) => new TextDecoder().decode(bytes);
