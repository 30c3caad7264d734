export type CsvCell = string | number;

/**
 * One row a line, quoted as spreadsheets expect it. An apostrophe keeps them from taking a text that
 * begins like a formula for one.
 */
export function rowsToCsv(rows: readonly (readonly CsvCell[])[]): string {
  return rows.map((row) => `${row.map(quote).join(',')}\r\n`).join('');
}

function quote(cell: CsvCell): string {
  const text = typeof cell === 'string' ? cell.replace(/^[=+\-@\t\r]/, "'$&") : String(cell);
  return /[",\r\n]|^\s|\s$/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}
