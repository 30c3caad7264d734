export type CsvCell = string | number;

/** One row a line, quoted as spreadsheets expect it. */
export function rowsToCsv(rows: readonly (readonly CsvCell[])[]): string {
  return rows.map((row) => `${row.map(quote).join(',')}\r\n`).join('');
}

function quote(cell: CsvCell): string {
  const text = String(cell);
  return /[",\r\n]|^\s|\s$/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}
