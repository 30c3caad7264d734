/*
 * Prints a year's sermon plan as one table, drawn as JSX and rendered to an HTML page before it
 * goes to the printer. Days without a sermon are dropped first, and a failed start ends in an
 * alert.
 */
import { printHtml } from '@/kit/printing/printHtml';
import { renderDocument } from '@/kit/printing/renderDocument';
import { showAlert } from '@/kit/showAlert';
import { formatDay } from './formatDay';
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
  const content = <PrintedPlan title={title} days={days.filter(({ entry }) => entry)} />;
  const html = await renderDocument({ title, styles: STYLES, fonts: [], content });
  // For 2025 the suggested name is "Sermon Plan 2025.pdf".
  const result = await printHtml(html, { mode: 'print', suggestedName: `${title}.pdf` });
  if (!result.ok && !result.canceled) await showAlert(title, 'Printing did not start.');
}

/**
 * React escapes the texts by itself, and a missing topic, text or series leaves an empty cell. The
 * date serves as the row key, so no two days may share one. Markers show only their names, even
 * when they fall on a neighboring day.
 */
function PrintedPlan({ title, days }: { title: string; days: PreachingDay[] }) {
  return (
    <>
      <h1>{title}</h1>
      <table>
        <thead>
          <tr>
            <th>Date</th>
            <th>Holiday / Event</th>
            <th>Topic</th>
            <th>Text</th>
            <th>Series</th>
          </tr>
        </thead>
        <tbody>
          {days.map(({ date, markers, entry }) => (
            <tr key={date}>
              <td>{formatDay(date)}</td>
              <td>{markers.map(({ name }) => name).join(', ')}</td>
              <td>{entry?.topic}</td>
              <td>{entry?.text}</td>
              <td>{entry?.series}</td>
            </tr>
          ))}
        </tbody>
      </table>
    </>
  );
}
