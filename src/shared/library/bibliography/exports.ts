/*
 * Turns the bibliography into text that can leave the app. Plain text, HTML and RTF take finished
 * items, whose wording the chosen style has already set, and put that style's heading above them.
 * BibTeX and RIS take the raw entries instead and build a citation record from each, so no style
 * plays a part there.
 */
import { citationToBibTeX, citationToRis } from '@core/citations/records';
import type { BibliographyEntry } from './entries';
import { type BibliographyItem, bibliographyCitation } from './format';
import { bibliographyStyle } from './settings';

export function bibliographyToText(items: BibliographyItem[], style: string): string {
  return `${[bibliographyStyle(style).heading, ...items.map(({ text }) => text)].join('\n\n')}\n`;
}

export function bibliographyToHtml(items: BibliographyItem[], style: string): string {
  const paragraphs = items.map(
    ({ html }) => `<p style="padding-left:0.5in;text-indent:-0.5in">${html}</p>`,
  );
  return `<h2>${bibliographyStyle(style).heading}</h2>${paragraphs.join('')}`;
}

export function bibliographyToRtf(items: BibliographyItem[], style: string): string {
  return [
    String.raw`{\rtf1\ansi\deff0{\fonttbl{\f0 Times New Roman;}}\f0\fs24`,
    String.raw`\pard\sa200\b ${bibliographyStyle(style).heading}\b0\par`,
    ...items.map(({ html }) => String.raw`\pard\li720\fi-720\sa200 ${htmlToRtf(html)}\par`),
    '}',
  ].join('\n');
}

function htmlToRtf(html: string): string {
  return html
    .replace(/[\\{}]/g, '\\$&')
    .replace(/[\u0080-\uffff]/g, (unit) => `\\u${(unit.charCodeAt(0) << 16) >> 16}?`)
    .replaceAll('<i>', '{\\i ')
    .replaceAll('</i>', '}')
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replaceAll('&quot;', '"')
    .replaceAll('&amp;', '&');
}

export function bibliographyToBibTeX(entries: BibliographyEntry[]): string {
  const keys = new Map<string, number>();
  // Two volumes of one work would share a key, and BibTeX would drop the second.
  const numbered = (start: string) => {
    const count = (keys.get(start) ?? 0) + 1;
    keys.set(start, count);
    return count > 1 ? `${start}-${count}` : start;
  };
  // The match runs to the first comma, so entry type and key are counted together: a second equal
  // start gets "-2", a third "-3".
  return entries
    .map((entry) => citationToBibTeX(bibliographyCitation(entry)).replace(/^[^,]*/, numbered))
    .join('\n');
}

export function bibliographyToRis(entries: BibliographyEntry[]): string {
  return entries.map((entry) => citationToRis(bibliographyCitation(entry))).join('\n');
}
