/** The cells of a table's row; none of the line under its head. */
export function tableCells(line: string): string[] | undefined {
  const [, row] = /^\s*\|(.+?)\|?\s*$/.exec(line) ?? [];
  if (row === undefined) return undefined;
  return /^[\s|:-]+$/.test(row) ? [] : row.split('|').map((cell) => cell.trim());
}

/** The words of a simple Markdown text, with a bullet before each item of a list. */
export function plainMarkdown(markdown: string): string {
  return markdown
    .split('\n')
    .flatMap((line) => {
      const cells = tableCells(line);
      return cells ? cells.filter(Boolean).join(' – ') || [] : [line];
    })
    .map((line) =>
      line
        .replace(/^\s*#{1,6}\s+/, '')
        .replace(/^\s*>\s?/, '')
        .replace(/^\s*[-*]\s+/, '• '),
    )
    .map(withoutStars)
    .join('\n');
}

const withoutStars = (line: string): string =>
  line.replace(/(\*{1,3})([^*]+)\1/g, (all, _, words: string, at: number) =>
    spacesBeside(line, at, at + all.length).join(words),
  );

/** Models forget the space beside the stars: what is missing before and behind a piece of a text that has them. */
export const spacesBeside = (text: string, start: number, end: number): [string, string] => [
  /[\p{L}\p{N},;:]$/u.test(text.slice(0, start)) ? ' ' : '',
  /^[\p{L}\p{N}]/u.test(text.slice(end)) ? ' ' : '',
];
