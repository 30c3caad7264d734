/** A scanned table arrives as one paragraph, in which the rows of a pipe table follow each other. */

const RULE_ROW = /\|?\s*(?::?-{3,}:?\s*\|\s*)+:?-{3,}:?\s*\|?/;
const MOST_TABLES = 20;

export function hasPipeTable(text?: string | null): boolean {
  return Boolean(text?.includes('|') && RULE_ROW.test(text));
}

/** The text is copied as it is: sanitise the HTML before showing it. */
export function parsePipeTable(text?: string | null): string | null {
  if (!text || !hasPipeTable(text)) return null;
  let html = '';
  let rest = text;
  for (let count = 0; count < MOST_TABLES; count++) {
    const rule = findRule(rest);
    if (!rule) break;
    const headerStart =
      barBefore(rest, rule) ?? Math.max(0, rest.slice(0, rule.start).indexOf('|'));
    const header = cellsOf(rest.slice(headerStart, rule.start)).slice(-rule.columns);
    const after = rest.slice(rule.end);
    const next = findRule(after);
    const bodyEnd = next ? (barBefore(after, next) ?? 0) : after.length;
    const { rows, trailing } = layRows(cellsOf(after.slice(0, bodyEnd)), rule.columns);

    html += paragraphHtml(rest.slice(0, headerStart));
    html += tableHtml([...emptyCells(rule.columns - header.length), ...header], rows);
    html += paragraphHtml(trailing);
    rest = after.slice(bodyEnd);
  }
  return html + paragraphHtml(rest);
}

interface Rule {
  start: number;
  end: number;
  columns: number;
}

function findRule(text: string): Rule | null {
  const row = RULE_ROW.exec(text);
  if (!row) return null;
  const columns = row[0].match(/-{3,}/g)?.length ?? 0;
  return { start: row.index, end: row.index + row[0].length, columns };
}

/** The bar that opens the header row of a rule. */
function barBefore(text: string, { start, columns }: Rule): number | undefined {
  return [...text.slice(0, start).matchAll(/\|/g)].at(-columns - 1)?.index;
}

function cellsOf(row: string): string[] {
  const inner = row.trim().replace(/^\||\|$/g, '');
  return inner.split('|').map((cell) => cell.trim());
}

/** One cell left over is the text after the table. */
function layRows(cells: string[], columns: number): { rows: string[][]; trailing: string } {
  const rows: string[][] = [];
  let row: string[] = [];
  for (const cell of cells) {
    if (row.length < columns) {
      row.push(cell);
      continue;
    }
    rows.push(row);
    // Between two rows stand two bars, with nothing between them.
    row = cell ? [cell] : [];
  }
  if (row.length === 1) return { rows, trailing: row[0] ?? '' };
  if (row.length === columns || row.some(Boolean)) {
    rows.push([...row, ...emptyCells(columns - row.length)]);
  }
  return { rows, trailing: '' };
}

function emptyCells(count: number): string[] {
  return Array<string>(count).fill('');
}

function paragraphHtml(text: string): string {
  return text.trim() ? `<p>${text.trim()}</p>` : '';
}

function tableHtml(header: string[], rows: string[][]): string {
  const rowHtml = (cells: string[], tag: string) =>
    `<tr>${cells.map((cell) => `<${tag}>${cell}</${tag}>`).join('')}</tr>`;
  const head = header.some(Boolean) ? `<thead>${rowHtml(header, 'th')}</thead>` : '';
  return `<table>${head}<tbody>${rows.map((row) => rowHtml(row, 'td')).join('')}</tbody></table>`;
}
