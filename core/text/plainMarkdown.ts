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
        .replace(/^\s*[-*]\s+/, '• ')
        .replace(/\*\*([^*]+)\*\*/g, '$1')
        .replace(/\*([^*]+)\*/g, '$1'),
    )
    .join('\n');
}
