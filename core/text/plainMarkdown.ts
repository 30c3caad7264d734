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

/** Models forget the space beside the stars. */
const withoutStars = (line: string): string =>
  line.replace(/(\*{1,3})([^*]+)\1/g, (all, _, words: string, at: number) => {
    const isGlued = /[\p{L}\p{N},;:]$/u.test(line.slice(0, at));
    const goesOn = /^[\p{L}\p{N}]/u.test(line.slice(at + all.length));
    return `${isGlued ? ' ' : ''}${words}${goesOn ? ' ' : ''}`;
  });
