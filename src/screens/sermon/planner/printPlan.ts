/*
 * Prints a year's sermon plan as one table in an HTML page put together from strings. The days
 * with a sermon become rows, the page goes to the printer under a suggested file name, and a
 * failed start ends in an alert.
 */
import { escapeHtml } from '@core/text/escapeHtml';
import { printHtml } from '@/kit/printing/printHtml';
import { showAlert } from '@/kit/showAlert';
import { formatDay, markerLabel } from './formatDay';
import type { PreachingDay } from './year';

const STYLES = `
  body { margin: 30px; font-family: Georgia, serif; }
  table { width: 100%; border-collapse: collapse; }
  th, td { padding: 6px 8px; border: 1px solid #999; font-size: 13px; text-align: left; }
  th { background: #ede7f6; }
  tr { break-inside: avoid; }`;

/** Every day that has a sermon. */
export async function printSermonPlan(year: number, days: PreachingDay[]): Promise<void> {
  const title = `Sermon Plan ${year}`;
  const suggestedName = `${title}.pdf`;
  const result = await printHtml(planDocument(title, days), { mode: 'print', suggestedName });
  // Canceling is the user's own choice, so it brings no alert.
  if (!result.ok && !result.canceled) await showAlert(title, 'Printing did not start.');
}

function planDocument(title: string, days: PreachingDay[]): string {
  const rows = days.flatMap(({ date, markers, entry }) => {
    // An empty list adds nothing to the flattened rows, so a day without a sermon leaves no blank
    // line.
    if (!entry) return [];
    const markerNames = markers.map((marker) => markerLabel(marker, date)).join(', ');
    const { topic = '', text = '', series = '' } = entry;
    return rowHtml('td', [formatDay(date), markerNames, topic, text, series]);
  });
  return `<!doctype html><html><head><meta charset="utf-8">
<title>${title}</title><style>${STYLES}</style></head>
<body><h1>${title}</h1>
<table><thead>${rowHtml('th', ['Date', 'Holiday / Event', 'Topic', 'Text', 'Series'])}</thead>
${rows.join('\n')}</table></body></html>`;
}

function rowHtml(cell: 'th' | 'td', texts: string[]): string {
  // Escaping here covers header and body alike, so a topic with "<" or "&" can't break the table.
  return `<tr>${texts.map((text) => `<${cell}>${escapeHtml(text)}</${cell}>`).join('')}</tr>`;
}
