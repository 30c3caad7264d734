/** A book's tables are shown as bare table markup, whatever else the file holds. */
import { hasPipeTable, parsePipeTable } from '@core/books/text/pipeTables';
import { sanitizeHtml } from '@/utils/sanitizeHtml';

const TABLE_SCHEMA = {
  ALLOWED_TAGS: 'table thead tbody tfoot tr th td caption em strong br p'.split(' '),
  ALLOWED_ATTR: ['colspan', 'rowspan', 'scope'],
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
};
const ESCAPES = { '&lt;': '<', '&gt;': '>', '&quot;': '"', '&#39;': "'", '&amp;': '&' };
const FLASH_MS = 1600;

/** The table in a paragraph's text, not yet safe; null when it holds none. */
export function tableIn(text: string): { form: 'pipeTable' | 'table'; text: string } | null {
  const fromPipes = hasPipeTable(text) && parsePipeTable(text);
  if (fromPipes) return { form: 'pipeTable', text: fromPipes };
  return /(?:<|&lt;)\s*table[\s&>]/i.test(text) ? { form: 'table', text } : null;
}

export function sanitizeTableHtml(html: string): string {
  const isEscaped = /&lt;\s*table/i.test(html);
  const unescaped = Object.entries(isEscaped ? ESCAPES : {}).reduce(
    (text, [escaped, character]) => text.replaceAll(escaped, character),
    html,
  );
  const box = document.createElement('div');
  box.innerHTML = sanitizeHtml(unescaped, TABLE_SCHEMA);
  for (const table of box.querySelectorAll('table')) padRows(table);
  for (const emphasis of box.querySelectorAll('em')) {
    const number = /^\[n(\d+)\]$/.exec(emphasis.textContent)?.[1];
    if (!number) continue;
    emphasis.dataset.noteRef = number;
    emphasis.tabIndex = 0;
    emphasis.setAttribute('role', 'link');
  }
  // A search mark is put between tags by pattern, so no value may look like the end of one.
  for (const cell of box.querySelectorAll('*')) {
    for (const { name, value } of [...cell.attributes]) {
      if (!/^\w*$/.test(value)) cell.removeAttribute(name);
    }
  }
  return box.innerHTML;
}

/** A cell that spans rows takes its room in the rows below it too. */
function padRows(table: HTMLTableElement): void {
  const rows = [...table.rows];
  const widths = rows.map(() => 0);
  for (const [index, row] of rows.entries()) {
    for (const { colSpan, rowSpan } of row.cells) {
      const end = Math.min(rows.length, index + (rowSpan || 1));
      for (let below = index; below < end; below++) widths[below] = (widths[below] ?? 0) + colSpan;
    }
  }
  const widest = Math.max(0, ...widths);
  if (widest <= 1) return;
  for (const [index, row] of rows.entries()) {
    for (let width = widths[index] ?? 0; width < widest; width++) row.insertCell();
  }
}

type TableEvent = Pick<Event, 'target' | 'preventDefault' | 'stopPropagation'> & { key?: string };

/** The notes of a row stand in the wide row below it. */
export function jumpToTableNote(event: TableEvent): void {
  if (event.key !== undefined && event.key !== 'Enter') return;
  const reference = (event.target as Element).closest<HTMLElement>('[data-note-ref]');
  const row = reference?.closest('tr')?.nextElementSibling;
  if (!reference || !row?.querySelector('[colspan]')) return;
  event.preventDefault();
  event.stopPropagation();

  const label = [...row.querySelectorAll('strong')].find(
    ({ textContent }) => textContent.trim() === `Note n${reference.dataset.noteRef}.`,
  );
  const note = label?.parentElement ?? row;
  note.scrollIntoView({ block: 'center' });
  const backgroundColor = 'rgba(255, 213, 79, 0.45)';
  const held = [0.2, 0.8].map((offset) => ({ backgroundColor, offset }));
  note.animate(held, FLASH_MS + 400);
}
