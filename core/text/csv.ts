export type CsvCell = string | number;

/** Without it spreadsheets take Greek letters and curly quotation marks for others. */
const BYTE_ORDER_MARK = '\uFEFF';

/**
 * The text of a file: one row a line, quoted as spreadsheets expect it. An apostrophe keeps them from taking a text that
 * begins like a formula for one.
 */
export function rowsToCsv(rows: readonly (readonly CsvCell[])[]): string {
  return BYTE_ORDER_MARK + rows.map((row) => `${row.map(quote).join(',')}\r\n`).join('');
}

function quote(cell: CsvCell): string {
  const text = typeof cell === 'string' ? cell.replace(/^[=+\-@\t\r]/, "'$&") : String(cell);
  return /[",\r\n]|^\s|\s$/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}
