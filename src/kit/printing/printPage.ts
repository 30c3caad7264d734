/*
 * Wraps a title, styles and a body in a complete document and has it printed.
 */
import { escapeHtml } from '@core/text/escapeHtml';
import { showAlert } from '../showAlert';
import { printHtml } from './printHtml';

/** The body is HTML that has been sanitised. */
export async function printPage(title: string, styles: string, body: string): Promise<void> {
  const html = `<!doctype html><html><head><meta charset="utf-8">
<title>${escapeHtml(title)}</title><style>${styles}</style></head><body>${body}</body></html>`;
  const result = await printHtml(html, { mode: 'print', suggestedName: `${title}.pdf` });
  // A cancelled job is not ok either, but it raises no alert.
  if (!result.ok && !result.canceled) await showAlert(title, 'Printing did not start.');
}
