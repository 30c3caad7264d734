/*
 * Turns a research result into plain text for the clipboard or into an HTML page for printing.
 * Both take the answer separately from the result, since the caller passes null for a failure
 * text, and both list the sources that citedSources picks for it. The copy gives source lines
 * only; the print adds a short quotation from each passage.
 */
import { hasDoubt, isPrintBelow } from '@contract/assistantService';
import { asPrinted, quotation, sentencesAround } from '@core/printed';
import { escapeHtml } from '@core/text/escapeHtml';
import { printPage } from '@/kit/printing/printPage';
import type { OnlineResult } from '@/shared/search/backend/results';
import { citedSources } from '../library/answerText';

/**
 * The limit in characters for the passage text quoted under a printed source.
 */
const QUOTED_LENGTH = 350;

/**
 * Browsers tend to leave out backgrounds in print. Without print-color-adjust the white numbers of
 * the marks would stand on white paper.
 */
const STYLES = `
body { max-width: 700px; margin: 24px auto; color: #222; font: 12pt/1.6 Georgia, serif; }
h1, h2 { color: #2d0a4e; break-after: avoid; }
p { margin: 0 0 10px; }
.below { margin: -4px 0 10px 22px; font-size: 10pt; line-height: 1.45; }
.doubt { color: #c62828; font-weight: 700; print-color-adjust: exact; }
h2 { padding-top: 12px; border-top: 1px solid #2d0a4e; font-size: 14pt; }
b.mark { display: inline-block; min-width: 1.5em; border-radius: 1em; background: #2d0a4e; color: #fff;
  font-size: 8pt; text-align: center; print-color-adjust: exact; }
.pill { white-space: nowrap; padding: 1px 8px; border: 1px solid #2d0a4e; border-radius: 1em; }
footer { margin-top: 24px; color: #666; font-size: 10pt; }`;

export const today = () => new Date().toLocaleDateString();

export function answerText(result: OnlineResult, answer: string | null): string {
  const { query, bibleReferences, aiContext } = result;
  const references = bibleReferences.map(({ ref, context }) => `${ref} — ${context}`);
  const sources = citedSources(answer, aiContext).map(
    ({ index, source }) => `[${index}] ${source}`,
  );
  // The empty strings become blank lines between the parts. A heading is left out together with
  // its list when that list is empty.
  return [
    `RESEARCH FINDINGS: ${query}`,
    '',
    answer ?? '(No written answer, only sources.)',
    '',
    ...(references.length > 0 ? ['SCRIPTURE REFERENCES:', ...references, ''] : []),
    ...(sources.length > 0 ? ['SOURCES:', ...sources] : []),
  ].join('\n');
}

export function printAnswer(result: OnlineResult, answer: string | null): Promise<void> {
  const { query, bibleReferences, aiContext } = result;
  // Blank lines are dropped, as the margins of the paragraphs already part them.
  const written = answer
    ? answer.split('\n').filter(Boolean).map(printLine).join('\n')
    : '<p><i>No written answer, only sources.</i></p>';
  const pills = bibleReferences.map(({ ref }) => `<span class="pill">${escapeHtml(ref)}</span>`);
  const references =
    pills.length > 0 ? `<h2>Scripture References</h2><p>${pills.join(' ')}</p>` : '';
  const sources = citedSources(answer, aiContext).map(({ index, source, passage }) => {
    const words = sentencesAround(asPrinted(passage), 0, 0, QUOTED_LENGTH);
    // Compares with the trimmed passage, so that mere space at its end does not count as text left
    // out.
    const goesOn = words.length < passage.trim().length ? ' …' : '';
    // The ellipsis stands after the closing quotation mark, as it is not part of the quoted words.
    const quoted = escapeHtml(quotation(words) + goesOn);
    return `<p><b>[${index}] ${escapeHtml(source)}</b><br><i>${quoted}</i></p>`;
  });
  const list = sources.length > 0 ? `<h2>Sources</h2>${sources.join('')}` : '';
  const body = `<h1>${escapeHtml(query)}</h1>${written}${references}${list}
<footer>Quillmeridian Research · ${escapeHtml(today())}</footer>`;
  return printPage(`Research: ${query}`, STYLES, body);
}

/** The service sends plain text, in which each line stands by itself. */
function printLine(line: string): string {
  // Escaping comes first; the other way round, the added tags would be escaped too and show as
  // text. Both "[Source 3]" and "[3]" become a mark with 3.
  const html = escapeHtml(line).replace(/\[(?:Source )?(\d+)\]/g, '<b class="mark">$1</b>');
  // The test takes the raw line, the output the escaped one. Trimming must come before the slice,
  // which cuts off the first and last characters, the marks around the note.
  if (isPrintBelow(line)) return `<p class="below">${html.trim().slice(1, -1)}</p>`;
  // The note arrives already escaped and with its marks, which stay in the print.
  const printNote = (note: string) =>
    `<small${hasDoubt(note) ? ' class="doubt"' : ''}>${note}</small>`;
  return `<p>${html.replace(/‹[^‹›]*›/g, printNote)}</p>`;
}
