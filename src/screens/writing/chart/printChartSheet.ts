import { printPage } from '@/kit/printing/printPage';
import type { WritingDoc } from '@/shared/documents/writing/document';
import { writingDocTitle } from '@/shared/documents/writing/entries';
import { styleValue } from '@/shared/documents/writing/printPage';

/**
 * The sheet as it stands on the screen: its boxes bring their looks along. In full size its lower
 * edge would go on a second page of A4.
 */
export function printChartSheet(sheet: HTMLElement, doc: WritingDoc): Promise<void> {
  const copy = sheet.cloneNode(true) as HTMLElement;
  for (const part of copy.querySelectorAll('button, title, [data-hint]')) part.remove();
  const family = styleValue(doc.font || 'Georgia');
  const styles = `
    @page { size: landscape; margin: 24px; }
    body { margin: 0; }
    [data-chart-sheet] { container-type: inline-size; position: relative; box-sizing: border-box;
      width: 1000px; height: 750px; overflow: hidden; border: 3px solid #000;
      font-family: ${family}; zoom: 0.98; }
    [data-chart-sheet] > svg { position: absolute; inset: 0; width: 100%; height: 100%; }
    [data-sheet-item] { border-color: transparent !important; }
    p, div, ul, ol { margin: 0; }
    ul, ol { padding-left: 1.4em; }`;
  return printPage(writingDocTitle(doc), styles, copy.outerHTML);
}
