/**
 * A long book as plain JSON, `{"chapters":[…]}`, with each chapter on a line of its own: the words of
 * Luke with their grammar are three megabytes, and a reader shows one chapter.
 */
export function writeChapterLines(chapters: readonly object[]): string {
  const lines = chapters.map((chapter) => JSON.stringify(chapter));
  return `{"chapters":[\n${lines.join(',\n')}\n]}`;
}

/** Undefined for a chapter that the book does not have. A book without lines is parsed whole. */
export function readChapterLine<Chapter extends { chapter: number }>(
  book: Uint8Array,
  chapter: number,
): Chapter | undefined {
  const text = (start: number, end?: number) => new TextDecoder().decode(book.subarray(start, end));
  if (!book.includes(NEWLINE)) {
    const { chapters }: { chapters: Chapter[] } = JSON.parse(text(0));
    return chapters.find((it) => it.chapter === chapter);
  }
  let start = 0;
  for (let line = 0; line < chapter; line++) {
    start = book.indexOf(NEWLINE, start) + 1;
    if (start === 0) return undefined;
  }
  const line = text(start, book.indexOf(NEWLINE, start));
  return line.startsWith('{') ? JSON.parse(line.replace(/,$/, '')) : undefined;
}

const NEWLINE = 10;
