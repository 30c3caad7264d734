/*
 * Turns labelled pieces of text into one simple styled page and hands it to the print kit. Labels,
 * values and the title are escaped here, so callers pass plain text.
 */
import { COLORS } from '@contract/colors';
import { escapeHtml } from '@core/text/escapeHtml';
import { PAGE_NUMBERS } from '@/kit/printing/pageNumbers';
import { printPage } from '@/kit/printing/printPage';

interface PrintedSection {
  label: string;
  value: string;
}

const STYLES = `${PAGE_NUMBERS}
  body { max-width: 7.5in; margin: 0.5in auto; color: #222; font: 11pt/1.5 Georgia, serif }
  h1 { padding-bottom: 6px; border-bottom: 2px solid ${COLORS.deepPlum}; color: ${COLORS.deepPlum};
    font-size: 22pt }
  h2 { margin: 22px 0 6px; color: ${COLORS.deepPlum}; font-size: 13pt; text-transform: uppercase;
    letter-spacing: 0.05em; break-after: avoid }
  pre { margin: 0; font: inherit; white-space: pre-wrap; overflow-wrap: anywhere }
  @media print { body { margin: 0.4in } }`;

/** Prints a lesson as it was typed. Sections without a text are left out. */
export async function printSections(title: string, sections: PrintedSection[]): Promise<void> {
  // Trimming only decides whether a section counts as blank. The value itself goes into the `pre`
  // untouched, with its indents and line breaks.
  const parts = sections
    .filter(({ value }) => value.trim())
    .map(({ label, value }) => `<h2>${escapeHtml(label)}</h2><pre>${escapeHtml(value)}</pre>`);
  // If every section is blank, the title is still printed alone.
  await printPage(title, STYLES, `<h1>${escapeHtml(title)}</h1>${parts.join('')}`);
}
